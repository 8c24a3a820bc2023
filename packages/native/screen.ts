import { keepFieldVisible } from './keyboard.ts';
import { onIos, onPhone } from './platform.ts';

/** Locks the phone to portrait, ignores the phone's text size, and makes the system bars transparent. */
export function prepareScreen(): void {
  if (!onPhone) {
    fixTextSizeInWechat();
    return;
  }
  // Prevents iPhones from zooming in when the user taps a field with small text, because the app has no way
  // to zoom out again. In browsers, users can zoom out, so zooming stays possible there.
  const viewport = document.querySelector<HTMLMetaElement>('meta[name=viewport]');
  if (viewport) viewport.content += ', maximum-scale=1';
  // After a reload, the status bar icons still have the colour that the previous page set, so reset it.
  void setStatusBarIcons('dark');
  // The screen gets wider when a folding phone is opened.
  addEventListener('resize', () => setStatusBarIcons(wantedIcons));

  keepFieldVisible();
  // The steps run in parallel, and each may fail without affecting the others.
  for (const step of [watchBars, holdUpright, fixTextSize]) step().catch(console.warn);
}

/** Locks the screen to portrait. Both phone projects already declare this, but iPads only follow this call. */
async function holdUpright(): Promise<void> {
  const { ScreenOrientation } = await import('@capacitor/screen-orientation');
  await ScreenOrientation.lock({ orientation: 'portrait' });
}

async function fixTextSize(): Promise<void> {
  const { TextZoom } = await import('@capacitor/text-zoom');
  await TextZoom.set({ value: 1 });
}

interface WechatBrowser {
  WeixinJSBridge?: { invoke(method: 'setFontSizeCallback', size: { fontSize: string }): void };
}

/**
 * Resets the text size in WeChat's browser, which enlarges text but not its surroundings. "2" is the normal
 * size. On iPhones, WeChat uses CSS instead, which Screen.module.css overrides.
 */
function fixTextSizeInWechat(): void {
  const fix = () =>
    (window as WechatBrowser).WeixinJSBridge?.invoke('setFontSizeCallback', { fontSize: '2' });
  fix();
  document.addEventListener('WeixinJSBridgeReady', fix);
}

/**
 * Sets the size of the system bars as CSS variables for Screen.module.css, because Android's web views
 * provide them only since version 140.
 */
async function watchBars(): Promise<void> {
  if (onIos) return;
  const { SafeArea } = await import('capacitor-plugin-safe-area');
  const leaveRoom = async () => {
    const { insets } = await SafeArea.getSafeAreaInsets();
    for (const edge of ['top', 'bottom'] as const) {
      document.documentElement.style.setProperty(`--safe-area-inset-${edge}`, `${insets[edge]}px`);
    }
  };
  addEventListener('resize', leaveRoom);
  // Switching between gesture and button navigation also makes the user leave the app.
  document.addEventListener('visibilitychange', leaveRoom);
  // Right after the start, the phone may not know the sizes yet.
  setTimeout(leaveRoom, 2000);
  await leaveRoom();
}

let wantedIcons: 'dark' | 'light' = 'dark';

/**
 * Sets the colour of the icons in the status bar (time, network, battery). Use dark icons on light pages, and
 * light icons on dark ones.
 */
export async function setStatusBarIcons(wanted: 'dark' | 'light'): Promise<void> {
  if (!onPhone) return;
  wantedIcons = wanted;
  // On a wide screen, the app is shown in a frame on a light background (Screen.module.css).
  const icons = matchMedia('(min-width: 600px)').matches ? 'dark' : wanted;
  const { SystemBars, SystemBarsStyle, SystemBarType } = await import('@capacitor/core');
  // The plugin's styles name the background, not the icons.
  const style = icons === 'dark' ? SystemBarsStyle.Light : SystemBarsStyle.Dark;
  await SystemBars.setStyle({ style, bar: SystemBarType.StatusBar });
}
