import type { RestoredListenerEvent } from '@capacitor/app';
import type { Photo } from '@capacitor/camera';
import { chooseFiles } from './chooseFiles.ts';
import { canReachCameraFolder, deleteFromPhone, requireRoom } from './phoneFile.ts';
import { onIos, onPhone } from './platform.ts';
import { openStorage } from './storage.ts';

export type PictureSource = 'camera' | 'album';

/** In a browser the user picks through the browser itself, which needs no leave of theirs for that. */
export const pickingNeedsPermission = onPhone;

/**
 * Lets the user take or choose one picture; undefined when they don't. Fails with `StorageFull` on a full phone. The
 * `place` is where `restorePhoto` looks for it if the phone ends the app meanwhile.
 */
export const pickPicture = (source: PictureSource, place = ''): Promise<File | undefined> =>
  onPhone ? pickOnPhone(source, place) : pickInBrowser(source);

/** Where the photo belongs that is being taken. */
const placeKey = 'photoPlace';

/**
 * Phones with little memory end the app behind their camera. Android keeps the photo until the app listens, and gives
 * it once; iPhones lose it.
 */
export async function restorePhoto(place: string): Promise<File | undefined> {
  const storage = await openStorage();
  if (storage.get(placeKey) !== place) return undefined;
  await storage.remove(placeKey);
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
async function pickOnPhone(source: PictureSource, place: string): Promise<File | undefined> {
  const { Camera, CameraDirection, CameraResultType, CameraSource } = await import('@capacitor/camera');
  // Without room, Android's camera answers as if the user had given up, and its album ends the app.
  if (!onIos) await requireRoom();
  const storage = await openStorage();
  await storage.set(placeKey, place);
  try {
    const photo = await Camera.getPhoto({
      source: source === 'camera' ? CameraSource.Camera : CameraSource.Photos,
      direction: CameraDirection.Rear,
      resultType: CameraResultType.Uri,
    });
    return await takeFile(photo, source);
  } catch (error) {
    if (/cancel/i.test((error as Error).message)) return undefined;
    await requireRoom();
    throw error;
  } finally {
    void storage.remove(placeKey);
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
