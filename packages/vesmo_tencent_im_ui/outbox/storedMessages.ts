import type { OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import {
  deletePrivateFile,
  listPrivateFiles,
  readPrivateFile,
  writePrivateFile,
} from '#native/privateFile.ts';
import { openStorage } from '#native/storage.ts';

/** Used as `after` if the conversation hadn't been loaded when the message was written. */
export const unknownPosition = Number.MAX_SAFE_INTEGER;

/** An unsent message as it is saved on the phone. */
export interface StoredMessage {
  /** The author. */
  userId: string;
  /** Name of the other user or the group. */
  receiver: string;
  /** Time of writing in ms. Always larger than that of the previous message. */
  order: number;
  /** Position of the message after which this one is shown; 0 if there is none. */
  after: number;
  /** Whether the service has refused the message. */
  isRefused?: boolean;
  /** Whether the user has deleted the message although it may have been sent. It has to be recalled. */
  isWithdrawn?: boolean;
  message: OutgoingMessage;
  /** The file to upload. Once that is done, the message's content contains its URL instead. */
  file?: File;
}

/** The file itself is saved separately. */
interface Entry extends Omit<StoredMessage, 'file'> {
  file?: { name: string; type: string };
}

const entriesOf = (userId: string) => `unsent_${userId}_`;
const keyOf = ({ userId, message }: StoredMessage) => entriesOf(userId) + message.id;
const filePrefix = 'unsent_';
const fileOf = (message: OutgoingMessage) => filePrefix + message.id;

/** Saves the file first and the message last, so that a saved message is always complete. */
export async function saveMessage(stored: StoredMessage): Promise<void> {
  try {
    if (stored.file) await writePrivateFile(fileOf(stored.message), stored.file);
  } catch (error) {
    await deletePrivateFile(fileOf(stored.message));
    throw error;
  }
  await writeEntry(stored);
}

/** Saves changes, unless another browser window has sent or deleted the message. */
export async function updateMessage(stored: StoredMessage): Promise<void> {
  if (!(await isRemovedElsewhere(stored))) await writeEntry(stored);
}

async function writeEntry(stored: StoredMessage): Promise<void> {
  const entry: Entry = { ...stored, file: stored.file && { name: stored.file.name, type: stored.file.type } };
  await (await openStorage()).set(keyOf(stored), JSON.stringify(entry));
}

export async function isRemovedElsewhere(stored: StoredMessage): Promise<boolean> {
  const text = (await openStorage()).get(keyOf(stored));
  const entry: Entry | null = text ? JSON.parse(text) : null;
  return !entry || (!!entry.isWithdrawn && !stored.isWithdrawn);
}

export async function removeMessage(stored: StoredMessage): Promise<void> {
  try {
    await (await openStorage()).remove(keyOf(stored));
    await deletePrivateFile(fileOf(stored.message));
  } catch (error) {
    console.error(error);
  }
}

/**
 * Returns the saved messages of this user in the order of writing. If the phone has deleted a file because
 * its storage was low, the message is lost, and `onMissing` is called.
 */
export async function readStoredMessages(
  userId: string,
  onMissing: (message: Pick<StoredMessage, 'receiver'>) => void,
): Promise<StoredMessage[]> {
  const storage = await openStorage();
  const messages: StoredMessage[] = [];
  for (const key of storage.keys().filter((key) => key.startsWith(entriesOf(userId)))) {
    const text = storage.get(key);
    // Another browser window may send or delete messages while this one reads files.
    if (!text) continue;
    const entry: Entry = JSON.parse(text);
    try {
      const { message, file } = entry;
      messages.push({ ...entry, file: file && (await readCopy(message, file)) });
    } catch (error) {
      console.error(error);
      if ((error as Error).name !== 'NotFoundError' || !storage.get(key)) continue;
      await storage.remove(key);
      onMissing(entry);
    }
  }
  await deleteLeftFiles(storage.keys()).catch(console.error);
  return messages.sort((a, b) => a.order - b.order);
}

/** Returns the saved copy of the file, because the user may have deleted or changed the original. */
export async function readCopy(
  message: OutgoingMessage,
  file: { name: string; type: string },
): Promise<File> {
  return new File([await readPrivateFile(fileOf(message))], file.name, { type: file.type });
}

/** Deletes files whose message was never saved because the app was closed while the file was being copied. */
async function deleteLeftFiles(entries: readonly string[]): Promise<void> {
  for (const { name, lastModified } of await listPrivateFiles()) {
    const isOwn = name.startsWith(filePrefix);
    const hasEntry = entries.some((entry) => entry.endsWith(name.slice(filePrefix.length)));
    // Another window may still be copying a newer file.
    if (isOwn && !hasEntry && Date.now() - lastModified > 3_600_000) await deletePrivateFile(name);
  }
}
