import {
  type Codec,
  flag,
  listOf,
  model,
  nullable,
  number,
  readValidItems,
  required,
  textOrEmpty,
} from '#common/models/model.ts';
import type {
  Conversation,
  GroupMember,
  Message,
  MessageContent,
  MessagingEvent,
  MessagingService,
} from '#kv_tencent_im_sdk/MessagingService.ts';

/**
 * Accepts only strings. The general `text` codec also converts numbers, but here a number can be neither an
 * id nor a message.
 */
const neededText: Codec<string> = {
  read(value) {
    if (typeof value !== 'string') throw new TypeError(`a text was expected, not a ${typeof value}`);
    return value;
  },
};
/**
 * URL of a file that a user has sent. Only web addresses are accepted, so that the app can't be made to open
 * anything else.
 */
const fileAddress: Codec<string> = {
  read(value) {
    const address = neededText.read(value);
    if (!/^(https?:\/)?\//i.test(address)) throw new TypeError('a file must have a web address');
    return address;
  },
};
const neededNumber = required(number);
/** Unreadable values become 0. The maximum is the latest time that a `Date` can represent. */
const amount: Codec<number> = {
  unreadable: 0,
  read: (value) => Math.min(Math.max(number.read(value) ?? 0, 0), 8.64e15),
};
const isTrue: Codec<boolean> = { read: (value) => flag.read(value) ?? false };
const texts = listOf(neededText);

const optional = <T>(kind: Codec<T | null>): Codec<T | undefined> => ({
  read: (value) => kind.read(value) ?? undefined,
});

type Codecs<T extends { kind: string }> = {
  [Name in T['kind']]: Codec<Omit<Extract<T, { kind: Name }>, 'kind'>>;
};

/** A record whose `kind` determines its other fields. */
const oneOf = <T extends { kind: string }>(kinds: Codecs<T>): Codec<T> => ({
  read(value) {
    const kind = neededText.read(Object(value).kind) as T['kind'];
    if (!Object.keys(kinds).includes(kind)) throw new TypeError('unknown kind');
    return { kind, ...kinds[kind].read(value) } as unknown as T;
  },
});

/** Defined by a function, because merged messages contain messages. */
const messages: Codec<Message[]> = { isRequired: true, read: (value) => listOf(message).read(value) };

const contents = oneOf<MessageContent>({
  text: model('Text', { text: neededText }),
  image: model('Image', { url: fileAddress, width: amount, height: amount, size: amount }),
  sound: model('Sound', { url: fileAddress, seconds: amount }),
  video: model('Video', {
    url: fileAddress,
    coverUrl: textOrEmpty,
    width: amount,
    height: amount,
    seconds: amount,
    size: amount,
  }),
  file: model('File', { url: fileAddress, name: textOrEmpty, size: amount }),
  face: model('Face', { name: neededText }),
  merged: model('Merged', {
    title: textOrEmpty,
    abstract: texts,
    messages,
  }),
  location: model('Location', { name: textOrEmpty }),
  tips: model('Tips', { text: textOrEmpty }),
  custom: model('Custom', { data: textOrEmpty }),
  unknown: model('Unknown', {}),
});

const content: Codec<MessageContent> = { ...contents, unreadable: { kind: 'unknown' } };

const message: Codec<Message> = model('Message', {
  id: neededText,
  conversationId: neededText,
  content,
  mentions: texts,
  quote: optional(nullable(model('Quote', { id: neededText, senderName: textOrEmpty, digest: textOrEmpty }))),
  senderId: textOrEmpty,
  senderName: textOrEmpty,
  time: amount,
  position: neededNumber,
  isRecalled: isTrue,
  isDeleted: isTrue,
  isRead: isTrue,
});

const conversation: Codec<Conversation> = model('Conversation', {
  id: neededText,
  name: textOrEmpty,
  unread: amount,
  lastMessage: nullable(message),
});

const events = oneOf<MessagingEvent>({
  message: model('MessageEvent', { message, isNew: isTrue }),
  conversation: model('ConversationEvent', { conversation }),
  typing: model('TypingEvent', { conversationId: neededText, isTyping: isTrue }),
  connection: model('ConnectionEvent', { isOnline: isTrue }),
  signatureRefused: model('SignatureRefused', {}),
});

const Conversations = model('Conversations', { conversations: required(listOf(conversation)) });
const History = model('History', { messages });

const roles: Record<string, GroupMember['role']> = { owner: 'owner', administrator: 'administrator' };
const role: Codec<GroupMember['role']> = { read: (value) => roles[String(value)] ?? 'member' };
const Members = model('Members', {
  members: required(
    listOf(model('Member', { userId: neededText, nameCard: textOrEmpty, name: textOrEmpty, role })),
  ),
});

/**
 * Wraps a messaging service so that the app receives only valid data. An unreadable field counts as missing,
 * and a message with unreadable content becomes 'unknown'. Entries that are useless without the missing field
 * are left out.
 */
export const decodeResponses = (service: MessagingService): MessagingService => ({
  login: (user) => service.login(user),
  logout: () => service.logout(),
  clearNotifications: () => service.clearNotifications(),
  fetchConversations: async () => Conversations.read(await service.fetchConversations()),
  fetchHistory: async (query) => History.read(await service.fetchHistory(query)),
  send: async (outgoing) => message.read(await service.send(outgoing)),
  recall: (sent) => service.recall(sent),
  delete: (chosen) => service.delete(chosen),
  markRead: (read) => service.markRead(read),
  tellTyping: (typing) => service.tellTyping(typing),
  fetchMembers: async (group) => Members.read(await service.fetchMembers(group)),
  addListener: (kind, listener) =>
    service.addListener(kind, (event) => {
      for (const decoded of readValidItems(events, [event])) listener(decoded);
    }),
});
