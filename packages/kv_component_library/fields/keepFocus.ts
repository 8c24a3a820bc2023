import { isInReach } from '#kv_ui/findMissedTarget.ts';

/**
 * Use as the `ref` of a button next to a text field. A tap on the button keeps the focus in the field, so the
 * keyboard stays open.
 */
export function keepFocus(button: HTMLButtonElement): () => void {
  const preventBlur = (event: Event) => event.preventDefault();
  /** A touch whose default action was prevented fires no click, so this sends one. */
  const click = ({ changedTouches: [touch] }: TouchEvent) => {
    if (!touch || !isInReach(button, touch.clientX, touch.clientY)) return;
    const { clientX, clientY } = touch;
    // Looks like the click of a finger. `button.click()` would count as a key press, and as half of a double
    // tap.
    button.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1, clientX, clientY }));
  };
  button.addEventListener('mousedown', preventBlur);
  // On iPhones, only preventing `touchstart` keeps the focus. A listener in JSX could be passive, and passive
  // listeners can't prevent anything.
  button.addEventListener('touchstart', preventBlur, { passive: false });
  button.addEventListener('touchend', click);
  return () => {
    button.removeEventListener('mousedown', preventBlur);
    button.removeEventListener('touchstart', preventBlur);
    button.removeEventListener('touchend', click);
  };
}
