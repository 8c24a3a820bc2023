import { keepFieldInSight } from './keyboard.ts';
import { onPhone } from './platform.ts';

/**
 * Portrait only, text at the app's own size whatever the phone's font setting, and a transparent status
 * bar over the app's background.
 */
export async function prepareScreen(): Promise<void> {
  if (!onPhone) return;
  // iPhones would enlarge the page for a field with small text, and nobody can pinch it back here. In browsers
  // people can, and keep that.
  const viewport = document.querySelector<HTMLMetaElement>('meta[name=viewport]');
  if (viewport) viewport.content += ', maximum-scale=1';

  const [{ ScreenOrientation }, { StatusBar }, { TextZoom }] = await Promise.all([
    import('@capacitor/screen-orientation'),
    import('@capacitor/status-bar'),
    import('@capacitor/text-zoom'),
  ]);
  await ScreenOrientation.lock({ orientation: 'portrait' });
  await TextZoom.set({ value: 1 });
  await StatusBar.setOverlaysWebView({ overlay: true });
  await setStatusBarSigns('dark');
  await keepFieldInSight();
}

/** Time, network and battery: dark over a light page, light over a dark one. */
export async function setStatusBarSigns(signs: 'dark' | 'light'): Promise<void> {
  if (!onPhone) return;
  const { StatusBar, Style } = await import('@capacitor/status-bar');
  // The plugin names the ground, not the signs.
  await StatusBar.setStyle({ style: signs === 'dark' ? Style.Light : Style.Dark });
}
