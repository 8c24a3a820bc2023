import { absoluteUrl } from './absoluteUrl.ts';
import { download } from './download.ts';
import { deleteFromPhone, requireFreeSpace } from './phoneFile.ts';
import { onPhone } from './platform.ts';
import { sanitizeFileName } from './sanitizeFileName.ts';

export interface SharedFile {
  /** With its ending; the receiver sees it. */
  name: string;
  /** Where it can be fetched. */
  address: string;
  text?: string;
}

/**
 * Fetches a file and hands it to the phone's share sheet; where there is none, it is downloaded. Ends when the
 * sheet opens: what happens there is the user's. Fails when the file can't be fetched, with `StorageFull` when the
 * phone has no room for it.
 */
export async function shareFile(file: SharedFile): Promise<void> {
  const name = sanitizeFileName(file.name);
  await (onPhone ? shareOnPhone : shareInBrowser)({ ...file, name });
}

async function shareOnPhone({ name, address, text }: SharedFile): Promise<void> {
  const [{ Directory, Filesystem }, { Share }] = await Promise.all([
    import('@capacitor/filesystem'),
    import('@capacitor/share'),
  ]);
  const target = { directory: Directory.Cache, path: name };
  try {
    await Filesystem.downloadFile({ ...target, url: absoluteUrl(address) });
  } catch (error) {
    // What has come of it still takes the room that it lacks.
    await requireFreeSpace().finally(() => deleteFromPhone(name));
    throw error;
  }
  const { uri } = await Filesystem.getUri(target);
  // A closed share sheet counts as an error there.
  Share.share({ files: [uri], title: name, text }).catch(() => {});
}

async function shareInBrowser({ name, address, text }: SharedFile): Promise<void> {
  const response = await fetch(address).catch(() => null);
  // Another host may refuse to be read by scripts and still let the browser download.
  if (!response) return download(address, name);
  if (!response.ok) throw new Error(`${address} responded with ${response.status}`);
  const blob = await response.blob();
  const content = { files: [new File([blob], name, { type: blob.type })], title: name, text };
  if (!navigator.canShare?.(content)) return download(blob, name);
  navigator.share(content).catch((error: DOMException) => {
    // Too long after the tap, browsers refuse to open the sheet.
    if (error.name !== 'AbortError') download(blob, name);
  });
}
