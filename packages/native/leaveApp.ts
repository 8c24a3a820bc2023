import { onIos, onPhone } from './platform.ts';

/** Ends the app. iOS lets no app end itself: there the user stays where they are. */
export async function leaveApp(): Promise<void> {
  if (onIos) return;
  if (onPhone) {
    const { App } = await import('@capacitor/app');
    await App.exitApp();
  } else {
    location.replace('about:blank');
  }
}
