/**
 * Whether a key press belongs to an input method that composes a word. `event.isComposing` isn't reliable:
 * Android's keyboards send "search" or "next" while the last word is still being composed.
 */
export const isComposing = (event: KeyboardEvent): boolean => event.keyCode === 229;
