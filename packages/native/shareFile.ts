import { absoluteUrl } from './absoluteUrl.ts';
import { download } from './download.ts';
import { deleteFromPhone, requireFreeSpace } from './phoneFile.ts';
import { onPhone } from './platform.ts';
import { sanitizeFileName } from './sanitizeFileName.ts';

/** In ms. `readTimeout` is the time without any data. Without these limits, Android would wait forever. */
const timeouts = { connectTimeout: 15_000, readTimeout: 60_000 };

export interface SharedFile {
  /** With its extension. The receiver sees this name. */
  name: string;
  /** URL of the file. */
  address: string;
  text?: string;
}

/**
 * Loads a file and opens the phone's share sheet. If there is none, the file is downloaded. Resolves when the
 * sheet opens, whatever the user does there. Throws if the file can't be loaded, and `StorageError` if the
 * phone has no space for it.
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
    await Filesystem.downloadFile({ ...target, ...timeouts, url: absoluteUrl(address) });
  } catch (error) {
    // The incomplete file still occupies space, so delete it after the check.
    await requireFreeSpace().finally(() => deleteFromPhone(name));
    throw error;
  }
  const { uri } = await Filesystem.getUri(target);
  // On phones, closing the share sheet counts as an error.
  Share.share({ files: [uri], title: name, text }).catch(() => {});
}

async function shareInBrowser({ name, address, text }: SharedFile): Promise<void> {
  const response = await fetch(address).catch(() => null);
  // If the host sends no CORS headers, scripts can't read the file, but the browser can still download it.
  if (!response) return download(address, name);
  if (!response.ok) throw new Error(`${address} responded with ${response.status}`);
  const blob = await response.blob();
  const content = { files: [new File([blob], name, { type: blob.type })], title: name, text };
  if (!navigator.canShare?.(content)) return download(blob, name);
  navigator.share(content).catch((error: DOMException) => {
    // Browsers don't open the sheet if the tap was too long ago.
    if (error.name !== 'AbortError') download(blob, name);
  });
}
