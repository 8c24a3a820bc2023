import { configure } from 'mobx';
import { beforeEach, expect, test, vi } from 'vitest';
import type { Message, MessageContent, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';

const files = new Map<string, Blob>();
let left: File[] = [];
let isFull = false;
vi.mock('#native/privateFile.ts', () => ({
  async writePrivateFile(name: string, content: Blob) {
    if (isFull) throw await fullPhone();
    files.set(name, content);
  },
  readPrivateFile: async (name: string) => files.get(name),
  listPrivateFiles: async () => left,
  deletePrivateFile: async (name: string) => void files.delete(name),
}));
vi.mock('#native/appState.ts', () => ({ watchAppState: async () => {} }));
/** The messages that were shown to the user. */
const toasts: string[] = [];
vi.mock('./showMessageResult.ts', () => ({ showMessageResult: (text: string) => toasts.push(text) }));
/** Time in ms that the storage needs for writing. Browsers write at once, phones don't. */
let writeTime = 0;
vi.mock('#native/storage.ts', async (load: () => Promise<typeof import('#native/storage.ts')>) => {
  const storage = await (await load()).openStorage();
  const set = async (key: string, value: string) => {
    await storage.set(key, value);
    if (writeTime) await new Promise((resolve) => setTimeout(resolve, writeTime));
  };
  return { openStorage: async () => ({ ...storage, set }) };
});

type Trouble = 'none' | 'late' | 'slow' | 'lost' | 'answerLost' | 'refused' | 'fileTrouble' | 'fullPhone';

/** How the next calls fail. */
let troubles: Trouble[] = [];
let uploadTroubles: Trouble[] = [];
/** Messages stored by the service. */
const stored = new Map<string, MessageContent>();
const recalled: string[] = [];
/** Time in ms that the service needs for a recall. */
let recallTime = 0;

function meet(trouble: Trouble | undefined, now: Trouble): void {
  if (trouble !== now) return;
  const codes: Partial<Record<Trouble, string>> = { refused: 'CALL_REFUSED', fileTrouble: 'FILE_TROUBLE' };
  throw Object.assign(new Error(trouble), { code: codes[trouble] });
}

const service = {
  login: async () => {},
  logout: async () => {},
  fetchConversations: async () => ({ conversations: [] }),
  addListener: async () => ({ remove: async () => {} }),
  async recall({ id }: { id: string }) {
    const isKnown = stored.has(id);
    await new Promise((resolve) => setTimeout(resolve, recallTime));
    if (!isKnown) meet('refused', 'refused');
    recalled.push(id);
  },
  async send(message: OutgoingMessage): Promise<Message> {
    const trouble = troubles.shift();
    meet(trouble, 'lost');
    meet(trouble, 'refused');
    if (trouble === 'late') await new Promise((resolve) => setTimeout(resolve, 1000));
    if (!stored.has(message.id)) stored.set(message.id, message.content);
    meet(trouble, 'answerLost');
    const position = [...stored.keys()].indexOf(message.id) + 1;
    return { ...message, senderId: 'me', senderName: '', time: 0, position };
  },
};

const fullPhone = async () => new (await import('#native/StorageError.ts')).StorageError();

async function storeFile({ name }: File): Promise<string> {
  const trouble = uploadTroubles.shift();
  const time = trouble === 'slow' ? 60_000 : 14_000;
  if (trouble === 'late' || trouble === 'slow') await new Promise((resolve) => setTimeout(resolve, time));
  meet(trouble, 'lost');
  meet(trouble, 'refused');
  meet(trouble, 'fileTrouble');
  if (trouble === 'fullPhone') throw await fullPhone();
  return `https://files/${name}`;
}

const storage = {
  getItem(this: Record<string, string>, key: string) {
    return this[key] ?? null;
  },
  setItem(this: Record<string, string>, key: string, value: string) {
    this[key] = value;
  },
  removeItem(this: Record<string, string>, key: string) {
    delete this[key];
  },
};

const load = async () => ({
  ...(await import('#kv_tencent_im_sdk/Messaging.ts')),
  ...(await import('./Outbox.ts')),
});
let app: Awaited<ReturnType<typeof load>> | undefined;

/** Simulates a restart of the app. Nobody is signed in any more. */
async function startApp(): Promise<void> {
  await app?.messaging.signOut();
  vi.resetModules();
  app = await load();
  await app.messaging.use(service as never, storeFile);
  app.outbox.start();
}

const signIn = (userId = 'me') => app?.messaging.signIn({ appId: 1, userId, signature: '' });
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);
const waiting = () => app?.outbox.messagesTo('c2c_1').map(({ message }) => message.id);

const text = (id: string): OutgoingMessage => ({
  id,
  conversationId: 'c2c_1',
  content: { kind: 'text', text: id },
});
const withFile = (id: string, kind: 'image' | 'file') =>
  ({ ...text(id), content: { kind, url: '', name: '', width: 9, height: 9, size: 3 } }) as OutgoingMessage;
const file = new File(['123'], '磅单.jpg');

beforeEach(async () => {
  vi.useFakeTimers();
  vi.stubGlobal('localStorage', Object.create(storage));
  configure({ enforceActions: 'never' });
  [troubles, uploadTroubles] = [[], []];
  left = [];
  isFull = false;
  toasts.length = 0;
  files.clear();
  stored.clear();
  recalled.length = 0;
  [recallTime, writeTime] = [0, 0];
  await startApp();
});

const send = (message: OutgoingMessage, file?: File) => app?.outbox.send(message, '赵师傅', file);
const sent = () => [...stored.keys()];

test('delivers messages once and in order after connection errors', async () => {
  await signIn();
  troubles = ['answerLost', 'lost', 'none', 'refused'];
  for (const id of ['一', '二', '三']) send(text(id));
  expect(waiting()).toEqual(['一', '二', '三']);
  await pass(60_000);
  expect([sent(), waiting()]).toEqual([['一', '三'], ['二']]);
  const [refused] = app?.outbox.messages ?? [];
  if (refused) app?.outbox.retry(refused);
  await pass(0);
  expect(sent()).toEqual(['一', '三', '二']);
});

test('sends messages that were written before the login had finished', async () => {
  if (app) app.messaging.userId = 'me';
  send(text('一'));
  await pass(20_000);
  expect(app?.outbox.messages.map(app.outbox.isHeldUp)).toEqual([true]);
  await signIn();
  await pass(20_000);
  expect([sent(), waiting()]).toEqual([['一'], []]);
});

test('sends unsent messages and files after a restart, only for their author', async () => {
  await signIn();
  troubles = ['lost', 'lost', 'lost'];
  send(text('一'));
  send(withFile('二', 'image'), file);
  await pass(2000);

  await startApp();
  await signIn('somebody else');
  await pass(20_000);
  expect([waiting(), sent()]).toEqual([[], []]);
  await signIn();
  await pass(20_000);
  expect([sent(), waiting()]).toEqual([['一', '二'], []]);
  expect(stored.get('二')).toMatchObject({ url: 'https://files/磅单.jpg', width: 9 });

  await startApp();
  await signIn();
  await pass(0);
  expect([waiting(), files.size]).toEqual([[], 0]);
});

test('keeps pictures and texts in order, but lets texts overtake files', async () => {
  await signIn();
  uploadTroubles = ['refused'];
  send(withFile('文件', 'file'), file);
  send(withFile('照片', 'image'), file);
  send(text('说明'));
  await pass(500);
  expect([sent(), waiting()]).toEqual([['照片', '说明'], ['文件']]);
  const [refused] = app?.outbox.messages ?? [];
  uploadTroubles = ['lost'];
  if (refused) app?.outbox.retry(refused);
  await pass(20_000);
  expect(stored.get('文件')).toMatchObject({ url: 'https://files/磅单.jpg' });
});

test('delays texts some seconds for the photos before them', async () => {
  await signIn();
  uploadTroubles = ['late', 'late', 'lost'];
  for (const id of ['照片1', '照片2', '照片3']) send(withFile(id, 'image'), file);
  send(text('说明'));
  await pass(4000);
  expect(sent()).toEqual([]);
  await pass(2000);
  expect(sent()).toEqual(['说明']);
  await pass(60_000);
  expect([sent(), waiting(), uploadTroubles]).toEqual([['说明', '照片1', '照片2', '照片3'], [], []]);

  uploadTroubles = ['lost'];
  send(withFile('照片4', 'image'), file);
  send(text('价格'));
  await pass(500);
  expect(sent().slice(4)).toEqual(['价格']);
  await pass(1000);
  expect(sent().slice(4)).toEqual(['价格', '照片4']);
});

test('sends a photo behind a text that takes longer than 5 s', async () => {
  await signIn();
  troubles = ['lost', 'lost', 'lost'];
  send(text('一'));
  send(withFile('照片', 'image'), file);
  await pass(60_000);
  expect([sent(), waiting()]).toEqual([['一', '照片'], []]);
});

test('sends a slow photo before a larger file that is still uploading', async () => {
  await signIn();
  uploadTroubles = ['slow', 'late'];
  send(withFile('文件', 'file'), file);
  send(withFile('照片', 'image'), file);
  await pass(15_000);
  expect([sent(), waiting()]).toEqual([['照片'], ['文件']]);
});

test.each([
  { trouble: 'fileTrouble', what: "a file that the server can't process", times: 8 },
  { trouble: 'fullPhone', what: 'a file when the storage is full', times: 1 },
] as const)('tries $what $times time(s)', async ({ trouble, times }) => {
  await signIn();
  uploadTroubles = Array(times + 1).fill(trouble);
  send(withFile('照片', 'image'), file);
  send(text('说明'));
  await pass(600_000);
  expect([sent(), waiting(), uploadTroubles.length]).toEqual([['说明'], ['照片'], 1]);
});

test('warns that a restart loses a message when the storage is full', async () => {
  await signIn();
  isFull = true;
  uploadTroubles = ['lost', 'lost', 'lost'];
  send(withFile('照片', 'image'), file);
  await pass(20_000);
  expect(toasts).toEqual(['手机存储空间不足，给赵师傅的消息发出前请勿关闭应用']);
  expect(sent()).toEqual(['照片']);
});

test('asks for another file if the chosen one was deleted', async () => {
  await signIn();
  isFull = true;
  const deleted = new File([], '磅单.jpg');
  deleted.slice = () => ({ arrayBuffer: () => Promise.reject(new Error()) }) as unknown as Blob;
  send(withFile('文件', 'file'), deleted);
  await pass(500);
  expect(toasts).toEqual(['给赵师傅的消息发送失败，文件已无法读取，请重新选择']);
});

test('saves a message on retry if the phone has space again', async () => {
  await signIn();
  isFull = true;
  uploadTroubles = ['fullPhone'];
  send(withFile('照片', 'image'), file);
  await pass(1000);
  isFull = false;
  uploadTroubles = Array(50).fill('lost');
  for (const unsent of app?.outbox.messages ?? []) app?.outbox.retry(unsent);
  await pass(20_000);
  await startApp();
  uploadTroubles = [];
  await signIn();
  await pass(1000);
  expect(sent()).toEqual(['照片']);
});

test("doesn't send deleted messages, and recalls those that have arrived", async () => {
  await signIn();
  troubles = ['answerLost', 'lost', 'lost'];
  send(text('一'));
  await pass(10);
  app?.outbox.cancel([text('一')]);
  // The service reports that the message has arrived.
  app?.outbox.markStored({ ...text('一'), senderId: 'me', senderName: '', time: 0, position: 7 });
  expect(waiting()).toEqual([]);
  // The recall continues after a restart.
  await startApp();
  await signIn();
  await pass(2000);
  expect(recalled).toEqual(['一']);

  app?.outbox.markStored({ ...text('零'), senderId: 'driver', senderName: '', time: 0, position: 7 });
  send(text('二'));
  // Messages written from now on are shown after this one.
  expect(app?.outbox.messages[0]?.after).toBe(7);
  await pass(10);
  localStorage.removeItem('unsent_me_二');
  await pass(20_000);
  expect([waiting(), sent()]).toEqual([[], ['一']]);
});

test("doesn't send a message that is deleted while it is being saved", async () => {
  writeTime = 50;
  await signIn();
  send(text('一'));
  await pass(10);
  app?.outbox.cancel([text('一')]);
  await pass(1000);
  expect([sent(), Object.keys(localStorage)]).toEqual([[], []]);
});

test('sends the remaining messages if another window has sent one meanwhile', async () => {
  await signIn();
  [uploadTroubles, troubles] = [['lost', 'lost'], ['lost']];
  send(withFile('照片', 'image'), file);
  await pass(10);
  send(text('说明'));
  await pass(10);
  await startApp();
  vi.spyOn(files, 'get').mockImplementationOnce(() => {
    localStorage.removeItem('unsent_me_说明');
    return file;
  });
  await signIn();
  await pass(20_000);
  expect([sent(), waiting()]).toEqual([['照片'], []]);
});

test.each([0, 1500])('recalls a message that was deleted while being sent, in %i ms', async (time) => {
  await signIn();
  troubles = ['late'];
  recallTime = time;
  send(text('一'));
  send(text('二'));
  await pass(10);
  app?.outbox.cancel([text('一')]);
  await pass(500);
  expect([waiting(), recalled]).toEqual([['二'], []]);
  await pass(1000 + 2 * time);
  expect([waiting(), sent(), recalled]).toEqual([[], ['一', '二'], ['一']]);
  expect(Object.keys(localStorage)).toEqual([]);
});

test('deletes files without a message, except those in use', async () => {
  const names = ['unsent_a', 'unsent_b', 'unsent_c', 'map'];
  for (const name of names) files.set(name, new Blob());
  localStorage.setItem('unsent_somebody_b', '{}');
  const anHourAgo = Date.now() - 3_600_001;
  left = names.map(
    (name) => new File([], name, { lastModified: name === 'unsent_c' ? Date.now() : anHourAgo }),
  );
  await signIn();
  await pass(0);
  expect([...files.keys()]).toEqual(['unsent_b', 'unsent_c', 'map']);
});

test('recalls a deleted message after a restart, once it has arrived', async () => {
  await signIn();
  troubles = ['late'];
  send(text('一'));
  await pass(10);
  app?.outbox.cancel([text('一')]);
  await pass(100);
  await startApp();
  await pass(2000);
  expect(sent()).toEqual(['一']);
  await signIn();
  await pass(0);
  expect(recalled).toEqual(['一']);
});
