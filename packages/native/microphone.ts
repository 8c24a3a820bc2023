import { openStorage } from './storage.ts';

const allowedKey = 'microphoneAllowed';

/** Opens it. Fails where there is none, and when the user refuses it. */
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

/** It opened last time. On phones nothing else tells: web views don't know it before they ask. */
export const wasMicrophoneAllowed = async (): Promise<boolean> =>
  (await openStorage()).get(allowedKey) !== null;
