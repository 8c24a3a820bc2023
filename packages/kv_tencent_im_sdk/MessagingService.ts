/**
 * What the app needs of a messaging service. On phones the plugin "Messaging" around the vendor's SDK stands behind
 * it, in browsers a client of the local platform's service. Answers are JSON objects, never bare lists: plugins can
 * give no other. All times are in ms. A call that the service refuses rejects with one of the codes below, any other
 * failure (no network) with another or none: then the call can be made again. Texts of errors are for the log, not
 * for users.
 */
export interface MessagingService {
  /**
   * From now on the listener hears of this user's messages, until the logout: a connection that is lost comes back
   * by itself. Without a logout between them, a second login of the same user brings what came since the first one
   * was lost. `appId` is the number under which the vendor knows the app.
   */
  login(user: { appId: number; userId: string; signature: string }): Promise<void>;
  /** Also while nobody is logged in. */
  logout(): Promise<void>;
  /** Takes away what the phone shows of messages that came in the background. */
  clearNotifications(): Promise<void>;

  /** All of the user's. */
  fetchConversations(): Promise<{ conversations: Conversation[] }>;
  /** The newest messages, or those before a position; oldest first. */
  fetchHistory(query: {
    conversationId: string;
    before?: number;
    count: number;
  }): Promise<{ messages: Message[] }>;
  /** Sent again with the same id, it is still one message: the answer is the stored one. */
  send(message: OutgoingMessage): Promise<Message>;
  /**
   * Takes one's own message back, for everybody; a second time, it still succeeds. One that the service doesn't know
   * (yet), or that is too old, it refuses.
   */
  recall(message: { conversationId: string; id: string }): Promise<void>;
  /** Deletes messages for this user only; all their devices are told. */
  delete(messages: { conversationId: string; ids: string[] }): Promise<void>;
  /** The user has seen all of a conversation: its unread count is 0, and between two the other one learns it. */
  markRead(conversation: { conversationId: string }): Promise<void>;
  /**
   * Tells the other one, between two, that the user is writing, or has given it up. Drivers' apps know that from a
   * custom message, which comes in as a `typing` event here, never as a message, and counts nowhere:
   *
   *     {"businessID": "user_typing_status", "typingStatus": true, "userAction": 14, "version": 0,
   *      "actionParam": "EIMAMSG_InputStatus_Ing"}    or, with false, "EIMAMSG_InputStatus_End"
   *
   * Its cloud custom data is {"messageFeature": {"needTyping": 1, "version": 1}}.
   */
  tellTyping(typing: { conversationId: string; isTyping: boolean }): Promise<void>;
  /** All of a group's, the user too. */
  fetchMembers(group: { conversationId: string }): Promise<{ members: GroupMember[] }>;

  addListener(
    event: 'event',
    listener: (event: MessagingEvent) => void,
  ): Promise<{ remove(): Promise<void> }>;
}

export const MessagingErrorCode = {
  /** The signature isn't this user's, or not any more. */
  signature: 'SIGNATURE_REFUSED',
  /** Would be refused again. */
  call: 'CALL_REFUSED',
  /** Only files: the other side had trouble with it, and may have so again. */
  trouble: 'FILE_TROUBLE',
} as const;

/** `code` is one of those above; failures that will pass have none. */
export class MessagingError extends Error {
  constructor(
    message: string,
    readonly code?: string,
  ) {
    super(message);
  }
}

export const isMessagingError = (error: unknown, code: string): boolean =>
  (error as { code?: unknown })?.code === code;

/** "c2c_" with a user's id, or "group_" with a group's. */
export type ConversationId = string;

export interface Conversation {
  id: ConversationId;
  /** Of the other user, or of the group. */
  name: string;
  unread: number;
  lastMessage: Message | null;
}

export interface GroupMember {
  userId: string;
  /** By which they go in this group; "" when they have chosen none. */
  nameCard: string;
  name: string;
  role: 'owner' | 'administrator' | 'member';
}

/** Stands for all of a group among those whom a message names. */
export const everyone = '__kImSDK_MessageAtALL__';

export interface OutgoingMessage {
  /** Made by its sender and kept for good. */
  id: string;
  conversationId: ConversationId;
  content: MessageContent;
  /** Ids of the group's people whom it names. */
  mentions?: string[];
  /**
   * The message that it quotes. Drivers' apps know that from the cloud custom data alone:
   *
   *     {"messageReply": {"messageID": id, "messageSender": senderName, "messageType": elemType, "version": 1,
   *      "messageAbstract": the JSON text of {"summary": digest, "elemType", "msgID", "timestamp", "seq"}}}
   *
   * What isn't given here (type, time and place) stands in the quoted message.
   */
  quote?: { id: string; senderName: string; digest: string };
}

export interface Message extends OutgoingMessage {
  senderId: string;
  senderName: string;
  time: number;
  /** Its place in the conversation: counts from 1, without gaps. */
  position: number;
  isRecalled?: boolean;
  /** The user has deleted it, and doesn't want to see it any more. */
  isDeleted?: boolean;
  /** Own messages between two: the other one has read it. */
  isRead?: boolean;
}

/** Files go up first; `url` is where they lie then. Sizes in bytes, measures in px. */
export type MessageContent =
  | { kind: 'text'; text: string }
  | { kind: 'image'; url: string; width: number; height: number; size: number }
  | { kind: 'sound'; url: string; seconds: number }
  | {
      kind: 'video';
      url: string;
      coverUrl: string;
      width: number;
      height: number;
      seconds: number;
      size: number;
    }
  | { kind: 'file'; url: string; name: string; size: number }
  | { kind: 'face'; name: string }
  | { kind: 'merged'; title: string; abstract: string[]; messages: Message[] }
  | { kind: 'location'; name: string }
  /** What the service itself says in a group: who has come, who has left. */
  | { kind: 'tips'; text: string }
  | { kind: 'custom'; data: string }
  /** What can't be read: a newer app may send what this one has never heard of. */
  | { kind: 'unknown' };

export type MessagingEvent =
  /** A message that is new, or has changed (recalled, read, deleted). After a lost connection those that were missed, in order. */
  | { kind: 'message'; message: Message; isNew: boolean }
  /** Its name, unread count or last message has changed. */
  | { kind: 'conversation'; conversation: Conversation }
  | { kind: 'typing'; conversationId: ConversationId; isTyping: boolean }
  | { kind: 'connection'; isOnline: boolean }
  /** The service doesn't take the signature any more. */
  | { kind: 'signatureRefused' };
