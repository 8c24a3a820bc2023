interface Bridge {
  triggerEvent(event: string, target: 'window', data?: object): void;
}

/**
 * Simulates the on-screen keyboard. Runs in the page. The keyboard opens and closes with the focus, covers
 * the lower part of the screen, and sends the same events as the Keyboard plugin on the given system.
 */
export function showKeyboard(isAndroid: boolean): void {
  const { Capacitor } = window as unknown as { Capacitor: Bridge };
  const keys = document.createElement('div');
  Object.assign(keys.style, {
    position: 'fixed',
    inset: 'auto 0 0',
    background: 'silver',
    zIndex: 2 ** 31 - 1,
  });
  // Tapping a key must not move the focus.
  keys.onmousedown = (event) => event.preventDefault();
  let height = 0;
  let timer = 0;

  const rise = (to: number) => {
    if (to === height) return;
    clearTimeout(timer);
    const wasOpen = height > 0;
    height = to;
    const data = to ? { keyboardHeight: to } : {};
    const emit = (moment: string) =>
      Capacitor.triggerEvent(`keyboard${moment}${to ? 'Show' : 'Hide'}`, 'window', data);
    emit('Will');
    timer = window.setTimeout(() => {
      // When an open keyboard only changes its height, Android's plugin doesn't send a "Did" event.
      if (!isAndroid || !to || !wasOpen) emit('Did');
      keys.style.height = `${to}px`;
      document.documentElement.append(keys);
    }, 250);
  };
  const watch = () => {
    const field = document.activeElement as HTMLInputElement | null;
    const isText = field?.matches('textarea, input:not([type=checkbox], [type=radio], [type=file])');
    if (!isText || field?.inputMode === 'none') return rise(0);
    rise(/numeric|decimal|tel/.test(field?.inputMode ?? '') ? 260 : 300);
  };
  // The system reacts to a focus change with a short delay.
  for (const change of ['focusin', 'focusout']) addEventListener(change, () => setTimeout(watch, 20));
}
