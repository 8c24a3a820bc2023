import { onIos, onPhone } from './platform.ts';

/** Closes the app. Returns false on iOS, where apps can't close themselves. */
export async function leaveApp(): Promise<boolean> {
  if (onIos) return false;
  if (onPhone) {
    const { App } = await import('@capacitor/app');
    await App.exitApp();
  } else {
    location.replace('about:blank');
  }
  return true;
}
