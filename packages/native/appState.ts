import { onPhone } from './platform.ts';

/** Tells each change between foreground and background, never the same state twice. */
export async function watchAppState(onChange: (inBackground: boolean) => void): Promise<void> {
  let background = false;
  const report = (value: boolean) => {
    if (value === background) return;
    background = value;
    onChange(value);
  };
  if (onPhone) {
    const { App } = await import('@capacitor/app');
    await App.addListener('pause', () => report(true));
    await App.addListener('resume', () => report(false));
  } else {
    document.addEventListener('visibilitychange', () => report(document.hidden));
  }
}
