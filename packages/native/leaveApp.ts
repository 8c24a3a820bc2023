import { onIos, onPhone } from './platform.ts';

/** Ends the app. False on iOS, which lets no app end itself. */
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
