import { isInReach } from '#kv_ui/findMissedTarget.ts';

/**
 * The `ref` of a button beside a text field: a tap on it leaves the focus in the field, and with it the keyboard up.
 */
export function keepFocus(button: HTMLButtonElement): () => void {
  const preventBlur = (event: Event) => event.preventDefault();
  /** No click follows a touch that may not do what touches do. */
  const click = ({ changedTouches: [touch] }: TouchEvent) => {
    if (!touch || !isInReach(button, touch.clientX, touch.clientY)) return;
    const { clientX, clientY } = touch;
    // Like a finger's own: `click()` would count as a key's, and half of a double tap with it.
    button.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 1, clientX, clientY }));
  };
  button.addEventListener('mousedown', preventBlur);
  // iPhones heed nothing else. Listeners that stand in JSX may be passive.
  button.addEventListener('touchstart', preventBlur, { passive: false });
  button.addEventListener('touchend', click);
  return () => {
    button.removeEventListener('mousedown', preventBlur);
    button.removeEventListener('touchstart', preventBlur);
    button.removeEventListener('touchend', click);
  };
}
