import { chooseFiles } from './chooseFiles.ts';
import { onPhone } from './platform.ts';

export type PictureSource = 'camera' | 'album';

/** In a browser the user picks through the browser itself, which needs no leave of theirs for that. */
export const pickingNeedsPermission = onPhone;

/** Lets the user take or choose one picture; undefined when they don't. */
export const pickPicture = (source: PictureSource): Promise<File | undefined> =>
  onPhone ? pickOnPhone(source) : pickInBrowser(source);

/**
 * By the phone's own camera and album: a web view opens its file chooser only right after a touch, and after the
 * question for a permission that is long ago.
 */
async function pickOnPhone(source: PictureSource): Promise<File | undefined> {
  const { Camera, CameraDirection, CameraResultType, CameraSource } = await import('@capacitor/camera');
  try {
    const { webPath = '', format } = await Camera.getPhoto({
      source: source === 'camera' ? CameraSource.Camera : CameraSource.Photos,
      direction: CameraDirection.Rear,
      resultType: CameraResultType.Uri,
    });
    // With the host in front, the phone's HTTP client would look for the file in the network.
    const bytes = await (await fetch(new URL(webPath).pathname)).blob();
    return new File([bytes], `${Date.now()}.${format}`, { type: `image/${format}` });
  } catch (error) {
    if (/cancel/i.test((error as Error).message)) return undefined;
    throw error;
  }
}

async function pickInBrowser(source: PictureSource): Promise<File | undefined> {
  const [picture] = await chooseFiles({ accept: 'image/*', fromCamera: source === 'camera' });
  return picture;
}
