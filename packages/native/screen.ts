import { keepFieldInSight } from './keyboard.ts';
import { onIos, onPhone } from './platform.ts';

/**
 * Portrait only, text at the app's own size whatever the phone's font setting, and transparent bars over the app's
 * background.
 */
export async function prepareScreen(): Promise<void> {
  if (!onPhone) return;
  // iPhones would enlarge the page for a field with small text, and nobody can pinch it back here. In browsers
  // people can, and keep that.
  const viewport = document.querySelector<HTMLMetaElement>('meta[name=viewport]');
  if (viewport) viewport.content += ', maximum-scale=1';

  if (!onIos) {
    await leaveRoomForBars();
    // A change between gestures and keys, too, takes the user out of the app.
    addEventListener('resize', leaveRoomForBars);
    document.addEventListener('visibilitychange', leaveRoomForBars);
  }
  const [{ ScreenOrientation }, { TextZoom }] = await Promise.all([
    import('@capacitor/screen-orientation'),
    import('@capacitor/text-zoom'),
  ]);
  await ScreenOrientation.lock({ orientation: 'portrait' });
  await TextZoom.set({ value: 1 });
  await keepFieldInSight();
}

/** Android's web views tell pages what lies over them only from version 140 on. Screen.module.css reads it. */
async function leaveRoomForBars(): Promise<void> {
  const { SafeArea } = await import('capacitor-plugin-safe-area');
  const { insets } = await SafeArea.getSafeAreaInsets();
  for (const edge of ['top', 'bottom'] as const) {
    document.documentElement.style.setProperty(`--safe-area-inset-${edge}`, `${insets[edge]}px`);
  }
}

/** Time, network and battery: dark over a light page, light over a dark one. */
export async function setStatusBarSigns(signs: 'dark' | 'light'): Promise<void> {
  if (!onPhone) return;
  const { SystemBars, SystemBarsStyle, SystemBarType } = await import('@capacitor/core');
  // The plugin names the ground, not the signs.
  const style = signs === 'dark' ? SystemBarsStyle.Light : SystemBarsStyle.Dark;
  await SystemBars.setStyle({ style, bar: SystemBarType.StatusBar });
}
