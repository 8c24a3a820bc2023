/**
 * Calls back when the app goes to the background or returns. Uses the web view's event, because Android's own
 * events also fire when the system asks for a permission.
 */
export function watchAppState(onChange: (inBackground: boolean) => void): void {
  document.addEventListener('visibilitychange', () => onChange(document.hidden));
}
