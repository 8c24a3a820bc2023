/**
 * Whether a key has only chosen a word of an input method. `isComposing` doesn't tell: Android's keyboards leave a word
 * open while they send their "search" or "next".
 */
export const isComposing = (event: KeyboardEvent): boolean => event.keyCode === 229;
