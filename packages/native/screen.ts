import { keepFieldVisible } from './keyboard.ts';
import { onIos, onPhone } from './platform.ts';

/**
 * Portrait only, text at the app's own size whatever the phone's font setting, and transparent bars over the app's
 * background.
 */
export function prepareScreen(): void {
  if (!onPhone) {
    fixTextSizeInWechat();
    return;
  }
  // iPhones would enlarge the page for a field with small text, and nobody can pinch it back here. In browsers
  // people can, and keep that.
  const viewport = document.querySelector<HTMLMetaElement>('meta[name=viewport]');
  if (viewport) viewport.content += ', maximum-scale=1';
  // A page that was loaded anew finds them as the last one left them.
  void setStatusBarIcons('dark');
  // Unfolded, a phone has a wide screen.
  addEventListener('resize', () => setStatusBarIcons(wantedIcons));

  keepFieldVisible();
  // None waits for another, or fails with it.
  for (const step of [watchBars, holdUpright, fixTextSize]) step().catch(console.warn);
}

/** Both phone projects declare it already; iPads go by this alone. */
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
 * WeChat enlarges the letters of web pages, but nothing around them; "2" is their usual size. On iPhones it does so by
 * style: Screen.module.css.
 */
function fixTextSizeInWechat(): void {
  const fix = () =>
    (window as WechatBrowser).WeixinJSBridge?.invoke('setFontSizeCallback', { fontSize: '2' });
  fix();
  document.addEventListener('WeixinJSBridgeReady', fix);
}

/** Android's web views tell pages what lies over them only from version 140 on. Screen.module.css reads it. */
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
  // A change between gestures and keys, too, takes the user out of the app.
  document.addEventListener('visibilitychange', leaveRoom);
  // In its first moments the phone may not know yet.
  setTimeout(leaveRoom, 2000);
  await leaveRoom();
}

let wantedIcons: 'dark' | 'light' = 'dark';

/** Time, network and battery: dark over a light page, light over a dark one. */
export async function setStatusBarIcons(wanted: 'dark' | 'light'): Promise<void> {
  if (!onPhone) return;
  wantedIcons = wanted;
  // On a wide screen the app stands in a frame on light ground (Screen.module.css).
  const icons = matchMedia('(min-width: 600px)').matches ? 'dark' : wanted;
  const { SystemBars, SystemBarsStyle, SystemBarType } = await import('@capacitor/core');
  // The plugin names the ground, not the signs.
  const style = icons === 'dark' ? SystemBarsStyle.Light : SystemBarsStyle.Dark;
  await SystemBars.setStyle({ style, bar: SystemBarType.StatusBar });
}
