import { absoluteUrl } from './absoluteUrl.ts';
import { onPhone } from './platform.ts';

/** Elsewhere the app itself runs in a browser. */
export const hasInAppBrowser = onPhone;

/**
 * Lays a browser with the web page on the app. It shows what no frame may, keeps the page away from the app, and
 * asks the user itself when the page wants the camera or the position. Ends when it stands there.
 */
export async function openInAppBrowser(url: string): Promise<void> {
  const { Browser } = await import('@capacitor/browser');
  await Browser.open({ url: absoluteUrl(url) });
}
