import { chooseFiles } from './chooseFiles.ts';
import { canReachCameraFolder, deleteFromPhone, requireRoom } from './phoneFile.ts';
import { onIos, onPhone } from './platform.ts';

export type PictureSource = 'camera' | 'album';

/** In a browser the user picks through the browser itself, which needs no leave of theirs for that. */
export const pickingNeedsPermission = onPhone;

/** Lets the user take or choose one picture; undefined when they don't. Fails with `StorageFull` on a full phone. */
export const pickPicture = (source: PictureSource): Promise<File | undefined> =>
  onPhone ? pickOnPhone(source) : pickInBrowser(source);

/**
 * By the phone's own camera and album: a web view opens its file chooser only right after a touch, and after the
 * question for a permission that is long ago.
 */
async function pickOnPhone(source: PictureSource): Promise<File | undefined> {
  const { Camera, CameraDirection, CameraResultType, CameraSource } = await import('@capacitor/camera');
  // Without room, Android's camera answers as if the user had given up, and its album ends the app.
  if (!onIos) await requireRoom();
  try {
    const { webPath = '', format } = await Camera.getPhoto({
      source: source === 'camera' ? CameraSource.Camera : CameraSource.Photos,
      direction: CameraDirection.Rear,
      resultType: CameraResultType.Uri,
    });
    const bytes = await (await fetch(webPath)).blob();
    void deleteCopy(webPath, source);
    return new File([bytes], `${Date.now()}.${format}`, { type: `image/${format}` });
  } catch (error) {
    if (/cancel/i.test((error as Error).message)) return undefined;
    await requireRoom();
    throw error;
  }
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
