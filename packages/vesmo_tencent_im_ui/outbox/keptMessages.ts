import type { OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import {
  deletePrivateFile,
  listPrivateFiles,
  readPrivateFile,
  writePrivateFile,
} from '#native/privateFile.ts';
import { openStorage } from '#native/storage.ts';

/** What has yet to go up, by the field of the message's content that will tell where it lies. */
export type MessageFiles = Partial<Record<'url' | 'coverUrl', File>>;

/** A message that the service hasn't stored yet, as the phone keeps it over a restart. */
export interface KeptMessage {
  /** Who has written it. */
  userId: string;
  /** The name of the person or group. */
  receiver: string;
  /** Counts up in the order of writing. */
  order: number;
  /** The place of the message behind which it was written; 0 for the first of a conversation. */
  after: number;
  /** The service doesn't take it. */
  isRefused: boolean;
  message: OutgoingMessage;
  files: MessageFiles;
}

/** Its files lie beside it: this names them. */
interface Entry extends Omit<KeptMessage, 'files'> {
  files: [field: string, name: string, type: string][];
}

const entriesOf = (userId: string) => `unsent_${userId}_`;
const keyOf = ({ userId, message }: KeptMessage) => entriesOf(userId) + message.id;
const placeOf = ({ id }: OutgoingMessage, field: string) => `unsent_${id}_${field}`;

/** Before the message itself: what is kept is whole. */
export async function keepFiles({ message, files }: KeptMessage): Promise<void> {
  for (const [field, file] of Object.entries(files)) await writePrivateFile(placeOf(message, field), file);
}

export async function keepMessage(kept: KeptMessage): Promise<void> {
  const files = Object.entries(kept.files).map(([field, { name, type }]) => [field, name, type]);
  await (await openStorage()).set(keyOf(kept), JSON.stringify({ ...kept, files }));
}

/** False once it has been sent, or deleted, in another window of the browser. */
export const isKept = async (kept: KeptMessage): Promise<boolean> =>
  (await openStorage()).get(keyOf(kept)) !== null;

export async function forgetMessage(kept: KeptMessage): Promise<void> {
  await (await openStorage()).remove(keyOf(kept));
  for (const field of ['url', 'coverUrl']) await deletePrivateFile(placeOf(kept.message, field));
}

/** What this user has written and not yet sent, in the order of writing. */
export async function readKeptMessages(userId: string): Promise<KeptMessage[]> {
  const storage = await openStorage();
  const messages: KeptMessage[] = [];
  for (const key of storage.keys().filter((key) => key.startsWith(entriesOf(userId)))) {
    try {
      const entry: Entry = JSON.parse(storage.get(key) ?? '');
      messages.push({ ...entry, files: await readFiles(entry) });
    } catch (error) {
      console.error(error);
      // Without its file, nobody could be shown what it was.
      if ((error as Error).name === 'NotFoundError') await storage.remove(key);
    }
  }
  await deleteLeftFiles(storage.keys()).catch(console.error);
  return messages.sort((a, b) => a.order - b.order);
}

/** Those of messages that were never kept, since the app ended while their files were copied. */
async function deleteLeftFiles(entries: readonly string[]): Promise<void> {
  for (const { name, lastModified } of await listPrivateFiles()) {
    const [, id = ''] = /^unsent_([^_]+)_/.exec(name) ?? [];
    // Younger ones another window may be copying just now.
    const isOver = Date.now() - lastModified > 3_600_000 && !entries.some((entry) => entry.endsWith(id));
    if (id && isOver) await deletePrivateFile(name);
  }
}

async function readFiles({ message, files }: Entry): Promise<MessageFiles> {
  const read = files.map(async ([field, name, type]) => {
    const bytes = await readPrivateFile(placeOf(message, field));
    return [field, new File([bytes], name, { type })];
  });
  return Object.fromEntries(await Promise.all(read));
}
