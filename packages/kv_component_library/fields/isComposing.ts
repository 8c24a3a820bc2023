/** Whether a key has only chosen a word of an input method. Safari says so by the code alone. */
export const isComposing = (event: KeyboardEvent): boolean => event.isComposing || event.keyCode === 229;
