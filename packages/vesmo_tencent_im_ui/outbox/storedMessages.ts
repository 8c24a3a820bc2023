import type { OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import {
  deletePrivateFile,
  listPrivateFiles,
  readPrivateFile,
  writePrivateFile,
} from '#native/privateFile.ts';
import { openStorage } from '#native/storage.ts';

/** Stands for that of a message in a conversation of which nothing was known. */
export const unknownPosition = Number.MAX_SAFE_INTEGER;

/** A message that the service hasn't stored yet, as the phone keeps it over a restart. */
export interface StoredMessage {
  /** Who has written it. */
  userId: string;
  /** The name of the person or group. */
  receiver: string;
  /** When it was written, in ms; counts up in any case. */
  order: number;
  /** The place of the message behind which it stands in the conversation; 0 for the first. */
  after: number;
  /** The service doesn't take it. */
  isRefused?: boolean;
  /** The user doesn't want it any more, but it may have gone out: it has to be taken back. */
  isWithdrawn?: boolean;
  message: OutgoingMessage;
  /** Has yet to go up: then the message's content tells where it lies. */
  file?: File;
}

/** Its file lies beside it. */
interface Entry extends Omit<StoredMessage, 'file'> {
  file?: { name: string; type: string };
}

const entriesOf = (userId: string) => `unsent_${userId}_`;
const keyOf = ({ userId, message }: StoredMessage) => entriesOf(userId) + message.id;
const filePrefix = 'unsent_';
const fileOf = (message: OutgoingMessage) => filePrefix + message.id;

/** The message after its file: what is kept is whole. */
export async function saveMessage(stored: StoredMessage): Promise<void> {
  try {
    if (stored.file) await writePrivateFile(fileOf(stored.message), stored.file);
  } catch (error) {
    await deletePrivateFile(fileOf(stored.message));
    throw error;
  }
  await writeEntry(stored);
}

/** What has changed since; unless another window of the browser has sent or deleted it meanwhile. */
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
 * What this user has written and not yet sent, in the order of writing. Phones that are short of room may have deleted
 * a file: its message is lost.
 */
export async function readStoredMessages(
  userId: string,
  onMissing: (message: Pick<StoredMessage, 'receiver'>) => void,
): Promise<StoredMessage[]> {
  const storage = await openStorage();
  const messages: StoredMessage[] = [];
  for (const key of storage.keys().filter((key) => key.startsWith(entriesOf(userId)))) {
    const text = storage.get(key);
    // Another window of the browser may send or delete any of them while this one reads files.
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

/** The phone's own copy: the user may have deleted or changed what they had chosen. */
export async function readCopy(
  message: OutgoingMessage,
  file: { name: string; type: string },
): Promise<File> {
  return new File([await readPrivateFile(fileOf(message))], file.name, { type: file.type });
}

/** Those of messages that were never kept, since the app ended while their files were copied. */
async function deleteLeftFiles(entries: readonly string[]): Promise<void> {
  for (const { name, lastModified } of await listPrivateFiles()) {
    const isOwn = name.startsWith(filePrefix);
    const hasEntry = entries.some((entry) => entry.endsWith(name.slice(filePrefix.length)));
    // Younger ones another window may be copying just now.
    if (isOwn && !hasEntry && Date.now() - lastModified > 3_600_000) await deletePrivateFile(name);
  }
}
