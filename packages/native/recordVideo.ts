import { chooseFiles } from './chooseFiles.ts';
import { deleteFromPhone, requireRoom } from './phoneFile.ts';
import { onIos, onPhone } from './platform.ts';

/** An iPhone's web view opens the camera only right after a touch. */
export const recordingNeedsTouch = onIos;

/** Lets the user record a video; undefined when they don't. Fails with `StorageFull` on a full phone. */
export async function recordVideo(): Promise<File | undefined> {
  // The web view of an iPhone records smaller videos than the plugin; that of Android ends the app with some cameras.
  if (onPhone && !onIos) return recordOnAndroid();
  const [video] = await chooseFiles({ accept: 'video/*', fromCamera: true });
  return video;
}

async function recordOnAndroid(): Promise<File | undefined> {
  const { Camera } = await import('@capacitor/camera');
  await requireRoom();
  try {
    const { webPath = '' } = await Camera.recordVideo({ isPersistent: false });
    const bytes = await (await fetch(webPath)).blob();
    const name = webPath.slice(webPath.lastIndexOf('/') + 1);
    void deleteFromPhone(name);
    return new File([bytes], name, { type: 'video/mp4' });
  } catch (error) {
    if (/cancel/i.test((error as Error).message)) return undefined;
    await requireRoom();
    throw error;
  }
}
