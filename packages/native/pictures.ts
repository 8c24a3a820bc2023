import type { RestoredListenerEvent } from '@capacitor/app';
import type { Photo } from '@capacitor/camera';
import { chooseFiles } from './chooseFiles.ts';
import { canReachCameraFolder, deleteFromPhone, requireFreeSpace } from './phoneFile.ts';
import { onIos, onPhone } from './platform.ts';
import { openStorage } from './storage.ts';

export type PictureSource = 'camera' | 'album';

/** In a browser the user picks through the browser itself, which needs no leave of theirs for that. */
export const pickingNeedsPermission = onPhone;

/**
 * Lets the user take or choose one picture; undefined when they don't. Fails with `StorageFull` on a full phone. The
 * `restoreKey` is where `restorePhoto` looks for it if the phone ends the app meanwhile.
 */
export const pickPicture = (source: PictureSource, restoreKey = ''): Promise<File | undefined> =>
  onPhone ? pickOnPhone(source, restoreKey) : pickInBrowser(source);

/** Under which the phone notes that a photo is being taken for this place. */
const keyOf = (restoreKey: string): string => `photo/${restoreKey}`;

/**
 * Phones with little memory end the app behind their camera. Android keeps the photo until the app listens, and gives
 * it once; iPhones lose it.
 */
export async function restorePhoto(restoreKey: string): Promise<File | undefined> {
  const storage = await openStorage();
  if (!storage.get(keyOf(restoreKey))) return undefined;
  await storage.remove(keyOf(restoreKey));
  const { App } = await import('@capacitor/app');
  const { success, data } = await new Promise<RestoredListenerEvent>((resolve) => {
    // The question for the right to install updates can end the app, too.
    void App.addListener('appRestoredResult', (result) => result.pluginId === 'Camera' && resolve(result));
  });
  return success ? takeFile(data, 'camera') : undefined;
}

/**
 * By the phone's own camera and album: a web view opens its file chooser only right after a touch, and after the
 * question for a permission that is long ago.
 */
async function pickOnPhone(source: PictureSource, restoreKey: string): Promise<File | undefined> {
  const { Camera, CameraDirection, CameraResultType, CameraSource } = await import('@capacitor/camera');
  const storage = await openStorage();
  if (restoreKey) {
    // The phone keeps the newest photo only.
    for (const key of storage.keys()) if (key.startsWith(keyOf(''))) void storage.remove(key);
    await storage.set(keyOf(restoreKey), 'true');
  }
  const options = {
    source: source === 'camera' ? CameraSource.Camera : CameraSource.Photos,
    direction: CameraDirection.Rear,
    resultType: CameraResultType.Uri,
  };
  try {
    return await unlessCancelled(async () => takeFile(await Camera.getPhoto(options), source));
  } finally {
    if (restoreKey) void storage.remove(keyOf(restoreKey));
  }
}

async function unlessCancelled(pick: () => Promise<File>): Promise<File | undefined> {
  // Without room, Android's camera answers as if the user had given up, and its album ends the app.
  if (!onIos) await requireFreeSpace();
  try {
    return await pick();
  } catch (error) {
    if (/cancel/i.test((error as Error).message)) return undefined;
    await requireFreeSpace();
    throw error;
  }
}

async function takeFile({ webPath = '', format }: Photo, source: PictureSource): Promise<File> {
  const bytes = await (await fetch(webPath)).blob();
  void deleteCopy(webPath, source);
  return new File([bytes], `${Date.now()}.${format}`, { type: `image/${format}` });
}

/** What the phone has written for this app, it would keep for good: photos of certificates among them. */
async function deleteCopy(address: string, source: PictureSource): Promise<void> {
  const name = decodeURIComponent(address.slice(address.lastIndexOf('/') + 1));
  if (onIos || source === 'album') await deleteFromPhone(name, 'Temporary');
  else if (await canReachCameraFolder()) await deleteFromPhone(`Pictures/${name}`, 'External');
}

async function pickInBrowser(source: PictureSource): Promise<File | undefined> {
  const [picture] = await chooseFiles({ accept: 'image/*', fromCamera: source === 'camera' });
  return picture;
}

/** An iPhone's web view opens the camera only right after a touch. */
export const recordingNeedsTouch = onIos;

/**
 * Lets the user record a video; undefined when they don't. Fails with `StorageFull` on a full phone. The web view of an
 * iPhone records smaller ones than the plugin; that of Android ends the app with some cameras.
 */
export async function recordVideo(): Promise<File | undefined> {
  if (onPhone && !onIos) return unlessCancelled(recordOnAndroid);
  const [video] = await chooseFiles({ accept: 'video/*', fromCamera: true });
  return video;
}

async function recordOnAndroid(): Promise<File> {
  const { Camera } = await import('@capacitor/camera');
  const { webPath = '' } = await Camera.recordVideo({ isPersistent: false });
  const bytes = await (await fetch(webPath)).blob();
  const name = webPath.slice(webPath.lastIndexOf('/') + 1);
  void deleteFromPhone(name);
  return new File([bytes], name, { type: 'video/mp4' });
}
