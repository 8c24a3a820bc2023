import type { RestoredListenerEvent } from '@capacitor/app';
import type { Photo } from '@capacitor/camera';
import { chooseFiles } from './chooseFiles.ts';
import { canReachCameraFolder, deleteFromPhone, requireFreeSpace } from './phoneFile.ts';
import { onIos, onPhone } from './platform.ts';
import { openStorage } from './storage.ts';

export type PictureSource = 'camera' | 'album';

/** False in browsers, which need no permission for pictures that the user selects. */
export const pickingNeedsPermission = onPhone;

/**
 * Lets the user take or choose a picture. Returns undefined if they cancel. Throws `StorageError` if the
 * phone's storage is full. If the phone kills the app meanwhile, `restorePhoto` finds the picture with the
 * same `restoreKey`.
 */
export const pickPicture = (source: PictureSource, restoreKey = ''): Promise<File | undefined> =>
  onPhone ? pickOnPhone(source, restoreKey) : pickInBrowser(source);

/** Storage key that marks that a photo is being taken for this `restoreKey`. */
const keyOf = (restoreKey: string): string => `photo/${restoreKey}`;

/**
 * Returns a photo that was taken while the phone had killed the app, which happens on phones with little
 * memory. Android keeps the photo until the app asks for it, and returns it only once. On iPhones, it is
 * lost.
 */
export async function restorePhoto(restoreKey: string): Promise<File | undefined> {
  const storage = await openStorage();
  if (!storage.get(keyOf(restoreKey))) return undefined;
  await storage.remove(keyOf(restoreKey));
  const { App } = await import('@capacitor/app');
  const { success, data } = await new Promise<RestoredListenerEvent>((resolve) => {
    // The app can also be killed while the user allows the installation of updates. That result is for
    // another plugin.
    void App.addListener('appRestoredResult', (result) => result.pluginId === 'Camera' && resolve(result));
  });
  return success ? takeFile(data, 'camera') : undefined;
}

/**
 * Uses the phone's own camera and album instead of the web view's file chooser. That one only opens right
 * after a touch, which is too long ago if the user had to grant a permission first.
 */
async function pickOnPhone(source: PictureSource, restoreKey: string): Promise<File | undefined> {
  const { Camera, CameraDirection, CameraResultType, CameraSource } = await import('@capacitor/camera');
  const storage = await openStorage();
  if (restoreKey) {
    // Android keeps only the latest photo.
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
  // Without free space, Android's camera reports that the user cancelled, and its album crashes the app.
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

/** Deletes the phone's copy of the picture, which would otherwise stay forever. It may show a certificate. */
async function deleteCopy(address: string, source: PictureSource): Promise<void> {
  const name = decodeURIComponent(address.slice(address.lastIndexOf('/') + 1));
  if (onIos || source === 'album') await deleteFromPhone(name, 'Temporary');
  else if (await canReachCameraFolder()) await deleteFromPhone(`Pictures/${name}`, 'External');
}

async function pickInBrowser(source: PictureSource): Promise<File | undefined> {
  const [picture] = await chooseFiles({ accept: 'image/*', fromCamera: source === 'camera' });
  return picture;
}

/** On iPhones, the web view opens the camera only right after a touch. */
export const recordingNeedsTouch = onIos;

/**
 * Lets the user record a video. Returns undefined if they cancel. Throws `StorageError` if the phone's storage
 * is full. On iPhones, the web view is used because its videos are smaller than those of the plugin. On
 * Android, the plugin is used because the web view crashes the app with some cameras.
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
