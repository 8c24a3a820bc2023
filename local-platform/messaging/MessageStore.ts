/*
 * Keeps members, rooms and messages in memory and shows every message as one particular member
 * sees it. A call names a conversation from the caller's side, `#room` resolves that id to the
 * shared room, and `visibleTo` and `seenBy` then shape what is returned. Each change is appended
 * to the event lists of the members concerned, after which their connected devices are called to
 * pick it up. A member must have been added before somebody can begin a conversation with them.
 */
import { ApiError } from '../ApiError.ts';

export interface Content {
  kind: string;
  [key: string]: unknown;
}

export interface Outgoing {
  /**
   * Chosen by the caller. It only has to be unique per sender, because sent messages are looked up
   * in the sender's own map.
   */
  id: string;
  content: Content;
  mentions?: string[];
  quote?: object;
}

interface Message extends Outgoing {
  room: Room;
  sender: Member;
  time: number;
  /**
   * Place in the room, counted from 1. Messages are never taken out of the room's array, so this
   * stays equal to the index plus 1.
   */
  position: number;
  isRecalled: boolean;
  deletedBy: Set<Member>;
}

/** A conversation between two people or in a group. */
interface Room {
  group?: { id: string; name: string };
  members: Member[];
  messages: Message[];
  /** The position up to which each member has read. */
  read: Map<Member, number>;
}

/** A user of the messaging service. */
export interface Member {
  userId: string;
  name: string;
  sent: Map<string, Message>;
  /** All events for the user's devices, in order. */
  events: object[];
  /** Callbacks of the connected devices. */
  devices: Set<() => void>;
}

/**
 * Returns the account of a messaging id: "dev_1234_…" belongs to the account 1234. Service accounts have
 * other ids.
 */
const accountIn = (userId: string) => /^[a-z]+_(\d+)_/.exec(userId)?.[1] ?? userId;

/** Stores the messages, and returns them as a certain member sees them. */
export class MessageStore {
  /**
   * Keyed by the result of `accountIn`, not by the whole id: "dev_1234_a" and "test_1234_b" both
   * lead to the member stored under "1234".
   */
  readonly #members = new Map<string, Member>();
  readonly #rooms: Room[] = [];

  find(userId: string): Member | undefined {
    return this.#members.get(accountIn(userId));
  }

  add(userId: string, name: string): Member {
    const known = this.find(userId);
    // A second call for the same account keeps the first id and name and ignores the new ones.
    if (known) return known;
    const member = { userId, name, sent: new Map(), events: [], devices: new Set<() => void>() };
    this.#members.set(accountIn(userId), member);
    return member;
  }

  addGroup(group: { id: string; name: string }, members: Member[]): void {
    this.#rooms.push({ group, members, messages: [], read: new Map() });
  }

  /**
   * Rooms in which nothing was ever sent are left out. If the reader has deleted every message,
   * the room still appears, with `lastMessage` null.
   */
  conversationsOf(reader: Member) {
    return this.#rooms
      .filter(({ members, messages }) => members.includes(reader) && messages.length > 0)
      .map((room) => this.#conversation(room, reader));
  }

  /** Returns the newest messages before a position, the oldest first. */
  history(reader: Member, conversationId: unknown, before = Number.POSITIVE_INFINITY, count = 20) {
    // Deleted messages are dropped before counting, so they don't shorten a page. With 50 visible
    // messages, `before` 31 and `count` 20 give the positions 11 to 30.
    return visibleTo(reader, this.#room(reader, conversationId))
      .filter(({ position }) => position < before)
      .slice(-count)
      .map((message) => seenBy(reader, message));
  }

  /** Stores a message. If this sender has already used the id, returns the existing message. */
  send(sender: Member, conversationId: unknown, outgoing: Outgoing, time = Date.now()) {
    const { id, content, mentions, quote } = outgoing;
    let message = sender.sent.get(id);
    if (!message) {
      const room = this.#room(sender, conversationId);
      // Read before the push, so the first message gets 1 and a read position of 0 means that
      // nothing has been read.
      const position = room.messages.length + 1;
      const state = { isRecalled: false, deletedBy: new Set<Member>() };
      message = { id, content, mentions, quote, room, sender, time, position, ...state };
      // Both collections must hold the message before anyone is notified, because the conversation
      // event computes its last message and unread count from the room.
      sender.sent.set(id, message);
      room.messages.push(message);
      this.#notifyAll(message, true);
    }
    return seenBy(sender, message);
  }

  recall(sender: Member, id: string): void {
    // Only the sender's own messages are searched, so the id of somebody else's message ends in
    // the error. The content stays stored; `seenBy` withholds it from the others.
    const message = sender.sent.get(id);
    if (!message) throw new ApiError('只能撤回自己的消息');
    message.isRecalled = true;
    this.#notifyAll(message, false);
  }

  /**
   * Hides messages for this reader only. The others keep them and get no event.
   */
  delete(reader: Member, conversationId: unknown, ids: readonly unknown[]): void {
    const room = this.#room(reader, conversationId);
    for (const message of room.messages) {
      // Skipping messages that are already hidden keeps a repeated request from sending their
      // events again.
      if (!ids.includes(message.id) || message.deletedBy.has(reader)) continue;
      const deleted = { ...seenBy(reader, message), isDeleted: true };
      notify(reader, { kind: 'message', message: deleted, isNew: false });
      message.deletedBy.add(reader);
    }
    this.#notifyConversation(reader, room);
  }

  markRead(reader: Member, conversationId: unknown): void {
    const room = this.#room(reader, conversationId);
    const before = room.read.get(reader) ?? 0;
    room.read.set(reader, room.messages.length);
    this.#notifyConversation(reader, room);
    if (room.group) return;
    // Positions start at 1, so the old read position is also the index of the first unread
    // message: after reading 3 of 5, this covers positions 4 and 5. Their senders are told because
    // `isRead` has changed for them; groups have no such flag.
    for (const message of room.messages.slice(before)) {
      if (message.sender !== reader) notifyMessage(message.sender, message, false);
    }
  }

  tellTyping(writer: Member, conversationId: unknown, isTyping: boolean): void {
    const room = this.#room(writer, conversationId);
    for (const reader of othersIn(room, writer)) {
      // The id is worked out for each recipient, since the writer's own id for a two-person room
      // names the recipient.
      notify(reader, { kind: 'typing', conversationId: conversationIdFor(reader, room), isTyping });
    }
  }

  /** The first member is the owner of the group. */
  membersOf(reader: Member, conversationId: unknown) {
    const { members } = this.#room(reader, conversationId);
    return members.map(({ userId, name }, index) => ({
      userId,
      nameCard: '',
      name,
      role: index === 0 ? 'owner' : 'member',
    }));
  }

  /**
   * Includes the sender, whose other devices also need the change.
   */
  #notifyAll(message: Message, isNew: boolean): void {
    for (const member of message.room.members) {
      notifyMessage(member, message, isNew);
      this.#notifyConversation(member, message.room);
    }
  }

  #notifyConversation(reader: Member, room: Room): void {
    notify(reader, { kind: 'conversation', conversation: this.#conversation(room, reader) });
  }

  /** Returns a conversation. One between two people is created when needed; a group must contain the member. */
  #room(member: Member, conversationId: unknown): Room {
    // An id in another form leaves `kind` undefined, so it matches no room and ends in the error
    // below.
    const [, kind, id = ''] = /^(c2c|group)_(.+)$/.exec(String(conversationId)) ?? [];
    const peer = kind === 'c2c' ? this.find(id) : undefined;
    const room = this.#rooms.find(({ group, members }) =>
      group
        ? kind === 'group' && group.id === id && members.includes(member)
        : peer && isBetween(members, member, peer),
    );
    if (room) return room;
    if (!peer || peer === member) throw new ApiError('会话不存在');
    const begun: Room = { members: [member, peer], messages: [], read: new Map() };
    this.#rooms.push(begun);
    return begun;
  }

  #conversation(room: Room, reader: Member) {
    const messages = visibleTo(reader, room);
    const lastMessage = messages.at(-1);
    const read = room.read.get(reader) ?? 0;
    // Own, recalled and deleted messages don't count. With a read position of 3, a recalled
    // message at 4 and another member's message at 5, the result is 1.
    const unread = messages.filter(
      ({ position, sender, isRecalled }) => position > read && sender !== reader && !isRecalled,
    );
    const peer = othersIn(room, reader)[0];
    return {
      id: conversationIdFor(reader, room),
      name: room.group?.name ?? peer?.name ?? '',
      unread: unread.length,
      lastMessage: lastMessage ? seenBy(reader, lastMessage) : null,
    };
  }
}

const isBetween = (members: Member[], one: Member, other: Member) =>
  members.includes(one) && members.includes(other);

const othersIn = (room: Room, member: Member) => room.members.filter((other) => other !== member);

const visibleTo = (reader: Member, { messages }: Room) =>
  messages.filter(({ deletedBy }) => !deletedBy.has(reader));

/**
 * A two-person room has a different id for each side: each member sees the other's user id in it.
 */
const conversationIdFor = (reader: Member, room: Room) =>
  room.group ? `group_${room.group.id}` : `c2c_${othersIn(room, reader)[0]?.userId}`;

function seenBy(reader: Member, message: Message) {
  const { id, content, mentions, quote, room, sender, time, position, isRecalled } = message;
  const [peer] = othersIn(room, sender);
  // Only the sender of a message in a two-person room can see it as read, once the other member's
  // read position has reached it.
  const isRead = !room.group && sender === reader && !!peer && (room.read.get(peer) ?? 0) >= position;
  return {
    id,
    conversationId: conversationIdFor(reader, room),
    content: isRecalled && sender !== reader ? { kind: 'text', text: '' } : content,
    mentions,
    quote,
    senderId: sender.userId,
    senderName: sender.name,
    time,
    position,
    isRecalled,
    isRead,
  };
}

/** Members who have deleted the message get no more events about it. */
function notifyMessage(reader: Member, message: Message, isNew: boolean): void {
  if (message.deletedBy.has(reader)) return;
  notify(reader, { kind: 'message', message: seenBy(reader, message), isNew });
}

function notify(member: Member, event: object): void {
  // Append before calling the devices, because their callbacks read from this list. `sendEvents`
  // numbers events by their index here, so entries must not be removed or reordered.
  member.events.push(event);
  for (const device of member.devices) device();
}
