interface Bridge {
  triggerEvent(event: string, target: 'window', data?: object): void;
}

/**
 * Runs in the page: the phone's keyboard. It comes and goes with the focus, takes the touches of what it covers, and
 * tells its height as each system does.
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
  // A tap on it takes the focus from nobody.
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
      // Android's plugin keeps silent about a keyboard that only changes its height; MainActivity has told the first.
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
  // The system hears of it a little later.
  for (const change of ['focusin', 'focusout']) addEventListener(change, () => setTimeout(watch, 20));
}
