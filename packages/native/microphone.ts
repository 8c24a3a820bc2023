import { openStorage } from './storage.ts';

const allowedKey = 'microphoneAllowed';

/** Opens the microphone. Throws if there is none or the user denies the permission. */
export async function openMicrophone(): Promise<MediaStream> {
  const storage = await openStorage();
  try {
    const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
    if (!storage.get(allowedKey)) void storage.set(allowedKey, 'true');
    return stream;
  } catch (error) {
    if ((error as Error).name === 'NotAllowedError') void storage.remove(allowedKey);
    throw error;
  }
}

/**
 * Whether the microphone could be opened last time. On phones, a web view can't find out the permission
 * without asking for it.
 */
export const wasMicrophoneAllowed = async (): Promise<boolean> =>
  (await openStorage()).get(allowedKey) !== null;
