import type {
  Conversation,
  Message,
  MessageContent,
  MessagingEvent,
  MessagingService,
} from './MessagingService.ts';

/** Makes sense of a value, or throws. */
type Reader<T> = (value: unknown) => T;

const of =
  <T>(type: string, isOne: (value: unknown) => value is T): Reader<T> =>
  (value) => {
    if (isOne(value)) return value;
    // What people write belongs in no log: only of which type it is.
    throw new TypeError(`Messaging: ${type} was expected, not ${typeof value}`);
  };

const text = of('a text', (value): value is string => typeof value === 'string');
const number = of('a number', (value): value is number => Number.isFinite(value));
const list = of('a list', (value): value is unknown[] => Array.isArray(value));
const flag: Reader<boolean> = (value) => value === true;

const orElse =
  <T, E>(read: Reader<T>, otherwise: E): Reader<T | E> =>
  (value) => {
    try {
      return read(value);
    } catch {
      return otherwise;
    }
  };

const name = orElse(text, '');
const amount = orElse(number, 0);

/** Entries that can't be read are left out. */
const listOf =
  <T>(read: Reader<T>): Reader<T[]> =>
  (value) =>
    list(value).flatMap((entry) => {
      try {
        return [read(entry)];
      } catch (error) {
        console.warn(String(error));
        return [];
      }
    });

const record =
  <T extends object>(fields: { [Key in keyof T]-?: Reader<T[Key]> }): Reader<T> =>
  (value) =>
    Object.fromEntries(
      Object.entries<Reader<unknown>>(fields).map(([key, read]) => [key, read(Object(value)[key])]),
    ) as T;

type Kinds<T extends { kind: string }> = {
  [Kind in T['kind']]: Reader<Omit<Extract<T, { kind: Kind }>, 'kind'>>;
};

const oneOf =
  <T extends { kind: string }>(kinds: Kinds<T>): Reader<T> =>
  (value) => {
    const kind = text(Object(value).kind) as T['kind'];
    if (!Object.hasOwn(kinds, kind)) throw new TypeError('Messaging: a kind that nobody knows');
    return { kind, ...kinds[kind](value) } as unknown as T;
  };

const messages: Reader<Message[]> = (value) => listOf(message)(value);

const content = oneOf<MessageContent>({
  text: record({ text }),
  image: record({ url: text, width: amount, height: amount, size: amount }),
  sound: record({ url: text, seconds: amount }),
  video: record({
    url: text,
    coverUrl: name,
    width: amount,
    height: amount,
    seconds: amount,
    size: amount,
  }),
  file: record({ url: text, name, size: amount }),
  face: record({ name: text }),
  merged: record({ title: name, abstract: orElse(listOf(text), []), messages }),
  location: record({ data: name }),
  tips: record({ data: name }),
  custom: record({ data: name }),
  unknown: record({}),
});

const message = record<Message>({
  id: text,
  conversationId: text,
  content: orElse(content, { kind: 'unknown' }),
  mentions: orElse(listOf(text), undefined),
  quote: orElse(record({ id: text, senderName: name, digest: name }), undefined),
  senderId: name,
  senderName: name,
  time: number,
  position: number,
  isRecalled: flag,
  isRead: flag,
});

const conversation = record<Conversation>({
  id: text,
  name,
  unread: amount,
  lastMessage: orElse(message, null),
});

const event = oneOf<MessagingEvent>({
  message: record({ message, isNew: flag }),
  conversation: record({ conversation }),
  typing: record({ conversationId: text }),
  connection: record({ isOnline: flag }),
  signatureRefused: record({}),
});

/**
 * The same service, of which nothing odd gets into the app: a field that can't be read counts as missing, a message
 * as unknown, and what is of no use without it is left out.
 */
export const readAnswers = (service: MessagingService): MessagingService => ({
  login: (user) => service.login(user),
  logout: () => service.logout(),
  clearNotifications: () => service.clearNotifications(),
  fetchConversations: async () =>
    record({ conversations: listOf(conversation) })(await service.fetchConversations()),
  fetchHistory: async (query) => record({ messages })(await service.fetchHistory(query)),
  send: async (outgoing) => message(await service.send(outgoing)),
  recall: (sent) => service.recall(sent),
  delete: (chosen) => service.delete(chosen),
  markRead: (read) => service.markRead(read),
  tellTyping: (written) => service.tellTyping(written),
  addListener: (kind, listener) =>
    service.addListener(kind, (told) => {
      for (const known of listOf(event)([told])) listener(known);
    }),
});
