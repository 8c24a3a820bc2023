import { configure } from 'mobx';
import { expect, vi } from 'vitest';
import { pass, type Random, testRandomly } from '#kv_component_library/testing/testRandomly.ts';
import { UnreliableNetwork } from '#kv_component_library/testing/UnreliableNetwork.ts';
import { type Message, MessagingErrorCode } from '#kv_tencent_im_sdk/MessagingService.ts';
// biome-ignore lint/plugin/rooms: the mock backend already knows what each user should see.
import { MessageStore } from '../../local-platform/messaging/MessageStore.ts';

/*
 * A user and a driver write, delete and recall messages while requests get lost and events arrive late. The user's
 * messages must always be visible in the order of writing. In the end, the chat must show what the service has.
 */

vi.mock('#native/privateFile.ts', () => ({
  listPrivateFiles: async () => [],
  deletePrivateFile: async () => {},
}));
vi.mock('#native/appState.ts', () => ({ watchAppState: async () => {} }));
vi.mock('./outbox/showMessageResult.ts', () => ({ showMessageResult: () => {} }));
/** The phone's storage. */
const disk = new Map<string, string>();
vi.mock('#native/storage.ts', () => ({
  openStorage: async () => ({
    get: (key: string) => disk.get(key) ?? null,
    keys: () => [...disk.keys()],
    set: async (key: string, value: string) => void disk.set(key, value),
    remove: async (key: string) => void disk.delete(key),
  }),
}));

/** The messaging service with a user and a driver who has already written some messages. */
function createService(random: Random) {
  const network = new UnreliableNetwork(random);
  const store = new MessageStore();
  const user = store.add('dev_1_x', '');
  const driver = store.add('dev_2_x', '');
  const chatId = `c2c_${driver.userId}`;
  const driversChatId = `c2c_${user.userId}`;
  const sendAsDriver = (id: string) =>
    void store.send(driver, driversChatId, { id, content: { kind: 'text' } });
  for (let index = random.below(60); index >= 0; index--) sendAsDriver(`old ${index}`);

  const service = {
    login: async () => {},
    fetchConversations: () => network.request(() => ({ conversations: store.conversationsOf(user) })),
    fetchHistory: ({ before, count }: { before?: number; count: number }) =>
      network.request(() => ({ messages: store.history(user, chatId, before, count) })),
    send: (message: { id: string; content: { kind: string } }) =>
      network.request(() => store.send(user, chatId, message)),
    recall: ({ id }: { id: string }) =>
      network.request(() => {
        if (!user.sent.has(id)) throw Object.assign(new Error(), { code: MessagingErrorCode.call });
        store.recall(user, id);
      }),
    delete: ({ ids }: { ids: string[] }) => network.request(() => store.delete(user, chatId, ids)),
    markRead: () => network.request(() => store.markRead(user, chatId)),
    /** Events arrive in order, some time after they have happened. */
    async addListener(_: string, notifyApp: (event: unknown) => void) {
      let next = user.events.length;
      const deliverNext = () => {
        if (network.state !== 'down' && next < user.events.length) notifyApp(user.events[next++]);
        setTimeout(deliverNext, random.below(network.state === 'reliable' ? 100 : 10_000));
      };
      deliverNext();
    },
  };
  return { network, store, user, driver, chatId, driversChatId, sendAsDriver, service };
}

const loadApp = async () => ({
  ...(await import('#kv_component_library/navigation/Lifetime.ts')),
  ...(await import('#kv_component_library/state/failures.ts')),
  ...(await import('#kv_tencent_im_sdk/Messaging.ts')),
  ...(await import('./ChatController.ts')),
  ...(await import('./outbox/Outbox.ts')),
  ...(await import('./selection/changeMessages.ts')),
});

const summary = ({ id, isRecalled, isRead }: Pick<Message, 'id' | 'isRecalled' | 'isRead'>) =>
  id + (isRecalled ? ' recalled' : '') + (isRead ? ' read' : '');

testRandomly('shows all messages in order despite lost requests and late events', 100, async (random) => {
  configure({ enforceActions: 'never' });
  vi.resetModules();
  disk.clear();
  const { messaging, outbox, failures, ChatController, Lifetime, deleteMessages } = await loadApp();
  const { network, store, user, driver, chatId, driversChatId, sendAsDriver, service } =
    createService(random);
  await messaging.use(service as never);
  outbox.start();
  // Chats are opened from the list of conversations, so that is loaded first.
  network.state = 'reliable';
  void messaging.signIn({ appId: 1, userId: user.userId, signature: '' });
  await pass(1000);
  network.state = 'unreliable';

  const openChat = () => {
    const route = new Lifetime();
    const pageArguments = { conversationId: chatId, name: '' };
    Object.assign(route, { arguments: pageArguments, isOnTop: true, controller: () => chat });
    const opened = route.run(() => new ChatController(route as never));
    opened.start();
    return opened;
  };
  let chat = openChat();
  /** Without the messages that the user wanted to delete, because a deletion can fail. */
  let written: string[] = [];

  const actions = {
    write(id: string) {
      written.push(id);
      outbox.send({ id, conversationId: chatId, content: { kind: 'text', text: id } }, '');
    },
    delete() {
      const message = random.oneOf(chat.messages.slice(-5));
      if (!message) return;
      written = written.filter((id) => id !== message.id);
      void deleteMessages(chat.route, [message]);
    },
    scroll: () => void (chat.history.state === 'idle' && chat.history.loadMore()),
    reopen() {
      // Responses that arrive afterwards can show a deleted message again, or hide a new one for a moment.
      if (network.inFlight > 0) return;
      chat.route.dispose();
      chat = openChat();
    },
    switchNetwork() {
      network.state = network.state === 'down' ? 'unreliable' : 'down';
      messaging.isOnline = network.state !== 'down';
    },
    driverWrites: sendAsDriver,
    driverReads: () => store.markRead(driver, driversChatId),
    driverRecalls: () => store.recall(driver, random.oneOf([...driver.sent.keys()])),
  };
  const names = Object.keys(actions) as (keyof typeof actions)[];

  for (let step = 0; step < 15; step++) {
    const name = random.oneOf([...names, 'write', 'write'] as const);
    const ms = random.oneOf([0, 200, 1000, 6000, 20_000]);
    random.steps.push(`${name} ${step}, then ${ms} ms`);
    actions[name](`${name} ${step}`);
    await pass(ms);
    const shown = chat.messages.map(({ id }) => id).filter((id) => written.includes(id));
    if (chat.history.isKnown) expect(shown).toEqual(written);
  }
  network.state = 'reliable';
  // The app only retries to mark messages as read when it connects again.
  messaging.isOnline = false;
  messaging.isOnline = true;
  for (let retry = 0; retry < 5; retry++) {
    await pass(20_000);
    failures.retryNetworkErrors();
    actions.scroll();
  }
  await pass(20_000);
  expect(chat.history.messages.map(summary)).toEqual(store.history(user, chatId, undefined, 99).map(summary));
  const [conversation] = store.conversationsOf(user);
  const lastMessage = { id: conversation?.lastMessage?.id };
  expect(messaging.conversations).toMatchObject([{ unread: 0, lastMessage }]);
});
