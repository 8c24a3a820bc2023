import { settings } from '#common/settings.ts';
import { handToInstaller } from '#native/installer.ts';
import { deletePrivateFile, type PrivateFile, withPrivateFile } from '#native/privateFile.ts';
import { readRemoteFile, readRemoteSize } from '#native/remoteFile.ts';
import { readState, resumeState, saveState } from './DownloadState.ts';
import { downloadChunks } from './downloadChunks.ts';
import { isCompleteArchive } from './isCompleteArchive.ts';
import { planChunks } from './planChunks.ts';

interface Package {
  url: string;
  /** What the bytes must amount to; without it, any complete archive will do. */
  md5?: string;
  /** Under which the package is kept. */
  name: string;
  /** From 0 to 1. */
  onProgress(part: number): void;
}

/** The package got damaged on its way; nothing of it is left. */
export class CorruptedPackage extends Error {}

/**
 * Downloads and checks a package of any size; answers where it lies. Goes on when the network returns, and
 * where it stopped when the app was closed.
 */
export async function downloadPackage({ url, md5 = '', name, onProgress }: Package): Promise<string> {
  const isProduction = settings.environment === 1;
  if (!url || (isProduction && !url.startsWith('https://'))) throw new Error(`Unusable address: ${url}`);
  const stateName = `${name}.download_state`;
  const checksum = md5.toLowerCase().replace(/[^a-f0-9]/g, '');
  const length = await readRemoteSize(url);

  const isIntact = await withPrivateFile(name, async (file) => {
    if (length === 0) await downloadWhole(url, file);
    else {
      await withPrivateFile(stateName, (stateFile) =>
        downloadRest({ url, length, identity: checksum || url, file, stateFile, onProgress }),
      );
    }
    return (await isCompleteArchive(file)) && (!checksum || (await file.md5()) === checksum);
  });

  if (!isIntact) {
    await Promise.all([deletePrivateFile(name), deletePrivateFile(stateName)]);
    // With a wrong checksum it may have come whole: the platform can have announced another one.
    throw checksum ? new Error(`Incomplete package or wrong checksum: ${url}`) : new CorruptedPackage(url);
  }
  const path = await handToInstaller(name);
  await deletePrivateFile(stateName);
  return path;
}

interface Rest {
  url: string;
  length: number;
  identity: string;
  file: PrivateFile;
  stateFile: PrivateFile;
  onProgress(part: number): void;
}

/** Downloads what earlier runs have left to do. */
async function downloadRest({ url, length, identity, file, stateFile, onProgress }: Rest): Promise<void> {
  const { chunks, parallel } = planChunks(length);
  const fresh = { contentLength: length, received: chunks.map(() => 0), package: identity };
  // The file may be gone, or another package's, while the state has stayed.
  const state = (await file.size()) === length ? resumeState(await readState(stateFile), fresh) : fresh;
  await saveState(stateFile, state);
  await file.resize(length);

  const { received } = state;
  const report = () => onProgress(received.reduce((sum, bytes) => sum + bytes) / length);
  report();
  const save = async () => {
    // Only what is sure to stand in the file counts later.
    const arrived = { ...state, received: [...received] };
    await file.flush();
    await saveState(stateFile, arrived);
  };
  // What can't be saved now can be in a moment, or is fetched anew by a later run.
  const saving = setInterval(() => save().catch(() => {}), 2000);
  try {
    await downloadChunks({ url, file, chunks, parallel, received, onReceived: report });
  } finally {
    clearInterval(saving);
    await save();
  }
}

/** For servers that don't tell the length: ranges can't be planned, nor the progress shown. */
async function downloadWhole(url: string, file: PrivateFile): Promise<void> {
  await file.resize(0);
  let at = 0;
  for await (const piece of readRemoteFile(url)) {
    const { length } = piece;
    await file.write(at, piece);
    at += length;
  }
}
