import { onPhone } from './platform.ts';

/**
 * Portrait only, text at the app's own size whatever the phone's font setting, and a transparent status
 * bar with dark signs over the app's background.
 */
export async function prepareScreen(): Promise<void> {
  if (!onPhone) return;
  const [{ ScreenOrientation }, { StatusBar, Style }, { TextZoom }] = await Promise.all([
    import('@capacitor/screen-orientation'),
    import('@capacitor/status-bar'),
    import('@capacitor/text-zoom'),
  ]);
  await ScreenOrientation.lock({ orientation: 'portrait' });
  await TextZoom.set({ value: 1 });
  await StatusBar.setOverlaysWebView({ overlay: true });
  await StatusBar.setStyle({ style: Style.Light });
}
