import { afterEach, beforeEach, expect, test, vi } from 'vitest';
// biome-ignore lint/plugin/rooms: the client can only be tested together with its service.
import { serve } from '../../local-platform/serve.ts';
import { Messaging } from './Messaging.ts';
import {
  isMessagingError,
  type Message,
  MessagingErrorCode,
  type MessagingEvent,
} from './MessagingService.ts';
import { PlatformMessaging } from './PlatformMessaging.ts';

vi.mock('#native/network.ts', () => ({ watchConnectivity: () => () => {} }));

/** A minimal EventSource, because Node.js has none. */
class Line extends EventTarget {
  static open = new Set<Line>();
  onmessage?: (event: MessageEvent) => void;
  onerror?: () => void;
  readonly #end = new AbortController();

  constructor(address: string) {
    super();
    Line.open.add(this);
    this.#read(address).catch(() => {
      if (Line.open.delete(this)) this.onerror?.();
    });
  }

  close(): void {
    Line.open.delete(this);
    this.break();
  }

  break(): void {
    this.#end.abort();
  }

  async #read(address: string): Promise<void> {
    const { body } = await fetch(address, this.#end);
    let text = '';
    for await (const piece of (body as ReadableStream).pipeThrough(new TextDecoderStream())) {
      const events = (text + piece).split('\n\n');
      text = events.pop() ?? '';
      for (const event of events) {
        const { event: type = 'message', ...rest } = Object.fromEntries(
          event.split('\n').map((line) => [line.split(':')[0], line.replace(/^\w+: /, '')]),
        );
        const message = new MessageEvent(type, { data: rest.data, lastEventId: rest.id });
        if (type === 'message') this.onmessage?.(message);
        else this.dispatchEvent(message);
      }
    }
  }
}

const phone = '13800000001';
const zhao = 'c2c_dev_1100000000000000001_driver';
let server: Awaited<ReturnType<typeof serve>>;

beforeEach(async () => {
  vi.stubGlobal('EventSource', Line);
  server = await serve({ port: 0, appFolder: 'local-platform' });
  return () => server.close();
});
afterEach(() => {
  for (const line of [...Line.open]) line.close();
});

const post = async (path: string, body: object) => {
  const response = await fetch(`${server.address}/platform${path}`, {
    method: 'POST',
    body: JSON.stringify(body),
  });
  return response.headers.get('content-type')?.includes('json') ? response.json() : undefined;
};
const driverWrites = (text: string) => post('/control/messages', { phone, from: '陕AD07715', text });

async function userOf(accountName: string) {
  const login = { loginType: 2, accountName, password: 'Vesmo1234' };
  const { data } = await post('/bff/gas-station-bff/api/login', login);
  const signed = await post('/im/account/login-signature', { sourceUserId: data.bizAccountId });
  return { appId: 1, userId: `dev_${data.bizAccountId}_aftermarket`, signature: signed.data.signature };
}

/** Simulates the app in a browser window. */
async function openWindow(user: Awaited<ReturnType<typeof userOf>>) {
  const service = new PlatformMessaging(`${server.address}/platform/im`);
  const events: MessagingEvent[] = [];
  await service.addListener('event', (event) => events.push(event));
  const messaging = new Messaging();
  await messaging.use(service);
  await messaging.signIn(user);
  const received: string[] = [];
  messaging.onNewMessage((message) => received.push(textOf(message)));
  return { service, messaging, received, events };
}

const textOf = ({ content }: Message) => (content.kind === 'text' ? content.text : '');

test('delivers missed messages once and in order after reconnecting, in two windows', async () => {
  const user = await userOf(phone);
  const windows = [await openWindow(user), await openWindow(user)];
  await driverWrites('一');
  await vi.waitUntil(() => windows.every(({ received }) => received.length === 1));
  for (const line of [...Line.open]) line.break();
  await vi.waitUntil(() => windows.every(({ messaging }) => !messaging.isOnline));
  await driverWrites('二');
  await driverWrites('三');
  await vi.waitUntil(() => windows.every(({ messaging }) => messaging.isOnline), 5000);
  await driverWrites('四');
  await vi.waitUntil(() => windows.every(({ messaging }) => messaging.conversations[0]?.unread === 4));
  for (const { received, messaging } of windows) {
    expect(received).toEqual(['一', '二', '三', '四']);
    expect(messaging.conversations[0]).toMatchObject({ name: '马永强', unread: 4 });
  }
  const [one, other] = windows;
  await one?.messaging.markRead(one.messaging.conversations[0]?.id ?? '');
  await vi.waitUntil(() => other?.messaging.conversations[0]?.unread === 0);
});

test('delivers missed messages in order after a new login', async () => {
  const user = await userOf(phone);
  const { messaging, received } = await openWindow(user);
  await post('/control/trouble', { path: '/sdk/connect', status: 403 });
  for (const line of [...Line.open]) line.break();
  await vi.waitUntil(() => messaging.needsLogin, 5000);
  await driverWrites('一');
  await driverWrites('二');
  await messaging.signIn(user);
  await vi.waitUntil(() => received.length === 2);
  expect(received).toEqual(['一', '二']);
});

test('replaces a connection that has been silent for too long', async () => {
  const { messaging, received, events } = await openWindow(await userOf(phone));
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 30_000 });
  await vi.waitUntil(() => events.length === 2, 5000);
  vi.useRealTimers();
  expect(messaging.isOnline).toBe(true);
  await driverWrites('一');
  await vi.waitUntil(() => received.length === 1);
});

test('sends a message once when it is retried after a lost response', async () => {
  const { service, received } = await openWindow(await userOf(phone));
  const message = { id: 'a', conversationId: zhao, content: { kind: 'text', text: '您好' } } as const;
  await post('/control/trouble', { path: '/sdk/send', drop: 'answered' });
  const failure = await service.send(message).catch((error) => error);
  expect(isMessagingError(failure, MessagingErrorCode.call)).toBe(false);
  const sent = await service.send(message);
  expect(await service.send(message)).toEqual(sent);
  await vi.waitUntil(() => received.length > 0, 5000);
  const { messages } = await service.fetchHistory({ conversationId: zhao, count: 2 });
  expect(messages.map(({ position }) => position)).toEqual([sent.position, sent.position + 1]);
  expect(messages[0]).toMatchObject({ id: 'a', isRead: true });
});

test("gives access only to the signature's own user, until the logout", async () => {
  const [owner, other] = [await userOf(phone), await userOf('13800000006')];
  const rejection = await openWindow({ ...owner, signature: other.signature }).catch((error) => error);
  expect(isMessagingError(rejection, MessagingErrorCode.signature)).toBe(true);

  const { messaging, service, received } = await openWindow(other);
  expect(await service.fetchHistory({ conversationId: zhao, count: 9 })).toEqual({ messages: [] });
  const group = service.fetchHistory({ conversationId: 'group_purchase_7', count: 9 });
  expect(isMessagingError(await group.catch((error) => error), MessagingErrorCode.call)).toBe(true);

  await messaging.signIn(owner);
  expect(messaging.conversations.length).toBeGreaterThan(3);
  await messaging.signOut();
  await driverWrites('在吗');
  await expect(service.fetchConversations()).rejects.toThrow();
  expect([messaging.conversations, messaging.userId, received]).toEqual([[], '', []]);
});
