/**
 * Tells each change between foreground and background. Web views know it better than the phone's own events: on
 * Android, those also tell of a pause when the system asks for a permission over the app.
 */
export function watchAppState(onChange: (inBackground: boolean) => void): void {
  document.addEventListener('visibilitychange', () => onChange(document.hidden));
}
