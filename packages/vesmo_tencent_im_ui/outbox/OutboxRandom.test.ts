import { configure } from 'mobx';
import { expect, vi } from 'vitest';
import { pass, type Random, testRandomly, wait } from '#kv_component_library/testing/testRandomly.ts';
import { UnreliableNetwork } from '#kv_component_library/testing/UnreliableNetwork.ts';
import {
  type Message,
  MessagingErrorCode,
  type OutgoingMessage,
} from '#kv_tencent_im_sdk/MessagingService.ts';

/*
 * Users write and delete messages while requests and responses get lost and the phone kills the app. In the
 * end, the service must have all messages in order, except the deleted ones.
 */

let random: Random;
let network: UnreliableNetwork;

/** Time in ms that the phone needs to write to its storage. */
const writeTime = 20;
/** The phone's storage. The running app reads its own copy, in which changes are visible at once. */
const disk = new Map<string, string>();
let memory = new Map<string, string>();
vi.mock('#native/storage.ts', () => ({
  openStorage: async () => ({
    get: (key: string) => memory.get(key) ?? null,
    keys: () => [...memory.keys()],
    async set(key: string, value: string) {
      memory.set(key, value);
      await wait(writeTime);
      disk.set(key, value);
    },
    async remove(key: string) {
      memory.delete(key);
      await wait(writeTime);
      disk.delete(key);
    },
  }),
}));
const files = new Map<string, Blob>();
vi.mock('#native/privateFile.ts', () => ({
  writePrivateFile: async (name: string, content: Blob) => void files.set(name, content),
  readPrivateFile: async (name: string) => files.get(name),
  listPrivateFiles: async () => [],
  deletePrivateFile: async (name: string) => void files.delete(name),
}));
vi.mock('#native/appState.ts', () => ({ watchAppState: async () => {} }));
vi.mock('./showMessageResult.ts', () => ({ showMessageResult: () => {} }));

/** The messages that the service has stored, in order. */
let stored: Message[] = [];
let user = '';
let notifyApp: (event: object) => void;
function store(message: Message): void {
  stored = [...stored.filter(({ id }) => id !== message.id), message].sort((a, b) => a.position - b.position);
  setTimeout(() => notifyApp({ kind: 'message', message, isNew: false }), random.below(400));
}
const service = {
  login: async ({ userId }: { userId: string }) => {
    user = userId;
  },
  logout: async () => {},
  fetchConversations: async () => ({ conversations: [] }),
  addListener: async (_: string, listener: typeof notifyApp) => {
    notifyApp = listener;
  },
  send(message: OutgoingMessage) {
    const senderId = user;
    return network.request(() => {
      const known = stored.find(({ id }) => id === message.id);
      if (known) return known;
      const position = stored.length + 1;
      store({ ...message, senderId, senderName: '', time: Date.now(), position });
      return stored.at(-1);
    });
  },
  recall: ({ id }: { id: string }) =>
    network.request(() => {
      const known = stored.find((message) => message.id === id);
      if (!known) throw Object.assign(new Error(), { code: MessagingErrorCode.call });
      store({ ...known, isRecalled: true });
    }),
};
const storeFile = ({ name }: File) => network.request(() => `https://files/${name}`);

const load = async () => ({
  ...(await import('#kv_tencent_im_sdk/Messaging.ts')),
  ...(await import('./Outbox.ts')),
});
let app: Awaited<ReturnType<typeof load>>;

/** Kills the running app with everything that it is waiting for, and starts it again. */
async function restart(): Promise<void> {
  const now = Date.now();
  vi.clearAllTimers();
  // `clearAllTimers` has set the clock back.
  vi.setSystemTime(now);
  memory = new Map(disk);
  vi.resetModules();
  app = await load();
  await app.messaging.use(service as never, storeFile);
  app.outbox.start();
  await signIn(user);
}

const signIn = (userId: string) => app.messaging.signIn({ appId: 1, userId, signature: '' });

async function changeUser(): Promise<void> {
  const next = user === 'a' ? 'b' : 'a';
  random.steps.push(`log in as ${next}`);
  await app.messaging.signOut();
  // Logging in takes longer than saving a text, after which the outbox sends it without checking the user again.
  await pass(1000);
  await signIn(next);
}

/** The texts of a chat must stay in order, and so must files that were sent together. */
const groupOf = (id: string) => id.split(',')[0] ?? '';
const byGroup = (ids: string[]) => [...ids].sort((a, b) => groupOf(a).localeCompare(groupOf(b)));

testRandomly('delivers messages in order despite lost requests and restarts', 60, async (run) => {
  random = run;
  network = new UnreliableNetwork(random);
  configure({ enforceActions: 'never' });
  disk.clear();
  [stored, user] = [[], 'a'];
  await restart();
  let expected: string[] = [];

  function write(step: number): void {
    const conversationId = random.oneOf(['c2c_1', 'c2c_2']);
    const kind = random.oneOf(['text', 'image', 'file']);
    const group = `${user} ${conversationId} ${kind === 'text' ? 'texts' : `${kind}s of step ${step}`}`;
    const count = kind === 'text' ? 1 : random.oneOf([1, 3]);
    for (let index = 0; index < count; index++) {
      const id = `${group}, ${step}.${index}`;
      const file = kind === 'text' ? undefined : new File(['1'], id, { type: 'image/gif' });
      app.outbox.send({ id, conversationId, content: { kind, text: id, url: '' } } as never, '', file);
      expected.push(id);
      random.steps.push(`write ${id}`);
    }
  }

  async function deleteOne(): Promise<void> {
    const { message } = random.oneOf(app.outbox.messages) ?? {};
    if (!message) return;
    random.steps.push(`delete ${message.id}`);
    app.outbox.cancel([message]);
    expected = expected.filter((id) => id !== message.id);
    await pass(5 * writeTime);
  }

  async function kill(): Promise<void> {
    random.steps.push('kill');
    // A message is lost if the phone had no time to save it.
    const isStored = (id: string) => stored.some((message) => message.id === id);
    expected = expected.filter((id) => disk.has(`unsent_${id[0]}_${id}`) || isStored(id));
    await restart();
  }

  for (let step = 0; step < 25; step++) {
    await random.oneOf([write, write, write, write, deleteOne, kill, changeUser])(step);
    const ms = random.oneOf([0, 20, 200, 1000, 6000, 20_000]);
    random.steps.push(`${ms} ms`);
    await pass(ms);
  }
  network.state = 'reliable';
  for (const _ of ['a', 'b']) {
    await pass(300_000);
    await changeUser();
  }
  const received = stored.filter(({ isRecalled }) => !isRecalled).map(({ id }) => id);
  expect(byGroup(received)).toEqual(byGroup(expected));
  expect(stored.filter(({ id, senderId }) => !id.startsWith(senderId))).toEqual([]);
  expect(app.outbox.messages).toEqual([]);
});
