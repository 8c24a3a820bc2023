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
  /** The expected checksum. If omitted, any complete archive is accepted. */
  md5?: string;
  /** File name of the saved package. */
  name: string;
  /** Called with the progress from 0 to 1. */
  onProgress(part: number): void;
}

/** Thrown if the downloaded package is damaged. It has been deleted. */
export class CorruptedPackage extends Error {}

/**
 * Downloads and verifies a package of any size, and returns the path of the file. The download continues when
 * the network returns, or after a restart of the app.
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
    // If a checksum was given, the package may be complete but different: the platform may have announced the
    // checksum of another one.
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

/** Downloads the chunks that are still missing. */
async function downloadRest({ url, length, identity, file, stateFile, onProgress }: Rest): Promise<void> {
  const { chunks, parallel } = planChunks(length);
  const fresh = { contentLength: length, received: chunks.map(() => 0), package: identity };
  // The state is useless if the package was deleted or belongs to another version.
  const state = (await file.size()) === length ? resumeState(await readState(stateFile), fresh) : fresh;
  await saveState(stateFile, state);
  await file.resize(length);

  const { received } = state;
  const report = () => onProgress(received.reduce((sum, bytes) => sum + bytes) / length);
  report();
  const save = async () => {
    // Save the state after the data was written to the disk, so that it never claims more than the file contains.
    const arrived = { ...state, received: [...received] };
    await file.flush();
    await saveState(stateFile, arrived);
  };
  // If saving fails, the next attempt follows soon. At worst, some data is downloaded again.
  const saving = setInterval(() => save().catch(() => {}), 2000);
  try {
    await downloadChunks({ url, file, chunks, parallel, received, onReceived: report });
  } finally {
    clearInterval(saving);
    await save();
  }
}

/** For servers that don't send the length. The file can't be divided into chunks then, and no progress is shown. */
async function downloadWhole(url: string, file: PrivateFile): Promise<void> {
  await file.resize(0);
  let at = 0;
  for await (const piece of readRemoteFile(url)) {
    const { length } = piece;
    await file.write(at, piece);
    at += length;
  }
}
