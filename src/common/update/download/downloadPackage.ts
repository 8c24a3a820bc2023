import { settings } from '#common/settings.ts';
import { handToInstaller } from '#native/installer.ts';
import { deletePrivateFile, type PrivateFile, withPrivateFile } from '#native/privateFile.ts';
import { readRemoteFile, readRemoteSize } from '#native/remoteFile.ts';
import { readState, resumeState, saveState } from './DownloadState.ts';
import { downloadChunks } from './downloadChunks.ts';
import { isCompleteArchive } from './isCompleteArchive.ts';
import { type Chunk, planChunks } from './planChunks.ts';

interface Package {
  url: string;
  /** What the bytes must amount to; without it, any complete archive will do. */
  md5?: string;
  /** Under which the package is kept. */
  name: string;
  /** From 0 to 1; back again when the connection breaks. */
  onProgress(part: number): void;
}

/** The package is not the one that the platform announced; nothing of it is left. */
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
    throw new CorruptedPackage(url);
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
  const fresh = {
    chunkCount: chunks.length,
    contentLength: length,
    completedChunks: chunks.map(() => false),
    package: identity,
  };
  // The file may be gone, or another package's, while the state has stayed.
  const state = (await file.size()) === length ? resumeState(await readState(stateFile), fresh) : fresh;
  await saveState(stateFile, state);
  await file.resize(length);

  const received = chunks.map((chunk) => (state.completedChunks[chunk.index] ? chunk.end - chunk.start : 0));
  const report = () => onProgress(received.reduce((sum, bytes) => sum + bytes) / length);
  const onReceived = ({ index }: Chunk, bytes: number) => {
    received[index] = bytes;
    report();
  };
  report();
  await downloadChunks({
    url,
    file,
    chunks: chunks.filter(({ index }) => !state.completedChunks[index]),
    parallel,
    onReceived,
    async onCompleted(chunk) {
      await file.flush();
      state.completedChunks[chunk.index] = true;
      onReceived(chunk, chunk.end - chunk.start);
      await saveState(stateFile, state);
    },
  });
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
