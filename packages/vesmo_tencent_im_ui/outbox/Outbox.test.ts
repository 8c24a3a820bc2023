import { configure } from 'mobx';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import {
  type Message,
  type MessageContent,
  type MessagingService,
  type OutgoingMessage,
  RefusalCode,
} from '#kv_tencent_im_sdk/MessagingService.ts';
import { forgetMessage, type KeptMessage, readKeptMessages } from './keptMessages.ts';
import { Outbox } from './Outbox.ts';
import type { UnsentMessage } from './UnsentMessage.ts';

const files = new Map<string, Blob>();
vi.mock('#native/privateFile.ts', () => ({
  writePrivateFile: async (name: string, content: Blob) => void files.set(name, content),
  readPrivateFile: async (name: string) => files.get(name),
  listPrivateFiles: async () => [],
  deletePrivateFile: async (name: string) => void files.delete(name),
}));
vi.mock('#native/appState.ts', () => ({ watchAppState: async () => {} }));

/** The service: keeps each id once, and does what a test wants with the next calls. */
const stored: string[] = [];
const contents: MessageContent[] = [];
const recalled: string[] = [];
const uploads = { isBroken: false };
let troubles: ('none' | 'lost' | 'answerLost' | 'refused')[] = [];
const fail = (code?: string) => Object.assign(new Error('trouble'), { code });

const service = {
  login: async () => {},
  logout: async () => {},
  fetchConversations: async () => ({ conversations: [] }),
  addListener: async () => ({ remove: async () => {} }),
  recall: async ({ id }: { id: string }) => void recalled.push(id),
  async send(message: OutgoingMessage) {
    const trouble = troubles.shift();
    if (trouble === 'lost') throw fail();
    if (trouble === 'refused') throw fail(RefusalCode.call);
    if (!stored.includes(message.id)) stored.push(message.id);
    contents.push(message.content);
    if (trouble === 'answerLost') throw fail();
    return { ...message, senderId: messaging.userId, senderName: '', time: 0, position: 1 } as Message;
  },
} as unknown as MessagingService;

const signIn = (userId: string) => messaging.signIn({ appId: 1, userId, signature: '' });
const message = (id: string): OutgoingMessage => ({
  id,
  conversationId: 'c2c_1',
  content: { kind: 'text', text: id },
});
const idsIn = (outbox: Outbox) => outbox.messagesTo('c2c_1').map(({ message: { id } }) => id);

beforeAll(() => configure({ enforceActions: 'never' }));
beforeEach(async () => {
  vi.useFakeTimers();
  await messaging.signOut();
  stored.length = 0;
  troubles = [];
  await messaging.use(service, async ({ name }) => {
    if (uploads.isBroken) throw fail();
    return `https://files/${name}`;
  });
});

function openApp(): Outbox {
  const outbox = new Outbox();
  outbox.start();
  return outbox;
}

test('all arrive once and in order, whatever is lost; a refused one steps aside', async () => {
  const outbox = openApp();
  await signIn('me');
  troubles = ['answerLost', 'lost', 'none', 'refused'];
  for (const id of ['一', '二', '三']) outbox.send(message(id), '赵师傅');
  expect(idsIn(outbox)).toEqual(['一', '二', '三']);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(stored).toEqual(['一', '三']);
  expect(idsIn(outbox)).toEqual(['二']);
  outbox.retry(outbox.messages[0] as UnsentMessage);
  await vi.advanceTimersByTimeAsync(0);
  expect(stored).toEqual(['一', '三', '二']);
});

test('what is written before the service lets the user in goes out then; what is deleted elsewhere doesn’t', async () => {
  const outbox = openApp();
  messaging.userId = 'me';
  outbox.send(message('一'), '赵师傅');
  outbox.send(message('二'), '赵师傅');
  await vi.advanceTimersByTimeAsync(20_000);
  expect(outbox.isSending('二')).toBe(false);
  // In another window, which knows what the phone keeps.
  const [, second] = await readKeptMessages('me');
  await forgetMessage(second as KeptMessage);
  await signIn('me');
  await vi.advanceTimersByTimeAsync(20_000);
  expect([stored, idsIn(outbox)]).toEqual([['一'], []]);
});

test('what the last run could not send goes out when its writer is back, with its files', async () => {
  let outbox = openApp();
  await signIn('me');
  troubles = ['lost', 'lost', 'lost'];
  outbox.send(message('一'), '赵师傅');
  const picture = {
    ...message('二'),
    content: { kind: 'image', url: '', width: 9, height: 9, size: 3 },
  } as const;
  uploads.isBroken = true;
  outbox.send(picture, '赵师傅', new File(['jpg'], '秤单.jpg'));
  await vi.advanceTimersByTimeAsync(2000);
  // The app is closed.
  outbox.messages = [];
  troubles = [];
  uploads.isBroken = false;

  outbox = openApp();
  await signIn('somebody else');
  await vi.advanceTimersByTimeAsync(20_000);
  expect([idsIn(outbox), stored]).toEqual([[], []]);

  await signIn('me');
  await vi.advanceTimersByTimeAsync(20_000);
  expect(stored).toEqual(['一', '二']);
  expect(contents.at(-1)).toMatchObject({ url: 'https://files/秤单.jpg', width: 9 });
  expect([idsIn(outbox), files.size]).toEqual([[], 0]);
  expect(await readKeptMessages('me')).toEqual([]);
});

test('a message that is deleted while it goes out is taken back', async () => {
  const outbox = openApp();
  await signIn('me');
  troubles = ['answerLost'];
  outbox.send(message('一'), '赵师傅');
  await vi.advanceTimersByTimeAsync(10);
  outbox.withdraw([message('一')]);
  expect(idsIn(outbox)).toEqual([]);
  // The service tells that it has arrived.
  outbox.settle({ ...message('一'), senderId: 'me', senderName: '', time: 0, position: 7 });
  expect(recalled).toEqual(['一']);
  // What is written now stands behind it.
  outbox.send(message('二'), '赵师傅');
  expect(outbox.messages[0]?.after).toBe(7);
});
