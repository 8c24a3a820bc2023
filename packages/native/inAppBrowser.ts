import { absoluteUrl } from './absoluteUrl.ts';
import { onPhone } from './platform.ts';

/** False in browsers, where the app itself is a web page. */
export const hasInAppBrowser = onPhone;

/**
 * Opens a web page in a browser on top of the app. Unlike a frame, it can show any page. It separates the
 * page from the app, and asks the user itself if the page wants to use the camera or the position. Resolves
 * when the page is open.
 */
export async function openInAppBrowser(url: string): Promise<void> {
  const { Browser } = await import('@capacitor/browser');
  await Browser.open({ url: absoluteUrl(url) });
}
