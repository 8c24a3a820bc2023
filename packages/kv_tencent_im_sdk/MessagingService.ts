/**
 * The interface between the app and a messaging service. On phones, it is implemented by the plugin
 * "Messaging", which wraps the vendor's SDK, and in browsers by a client of the mock backend. Responses are
 * JSON objects, never arrays, because plugins can't return those. All times are in ms. If the service refuses
 * a call, the promise rejects with one of the codes below. For all other failures, such as a network error,
 * it rejects with another code or none, and the call can be repeated. Error texts are for the log, not for
 * users.
 */
export interface MessagingService {
  /**
   * Logs in and starts to send events for this user's messages until `logout`. A lost connection is restored
   * automatically. If the same user logs in again without a logout, they get all events since the connection
   * was lost. `appId` identifies the app to the vendor.
   */
  login(user: { appId: number; userId: string; signature: string }): Promise<void>;
  /** Must also work if nobody is logged in. */
  logout(): Promise<void>;
  /** Removes the phone's notifications about messages that arrived in the background. */
  clearNotifications(): Promise<void>;

  /** Returns all conversations of the user. */
  fetchConversations(): Promise<{ conversations: Conversation[] }>;
  /** Returns the newest messages, or those before a position. The oldest message comes first. */
  fetchHistory(query: {
    conversationId: string;
    before?: number;
    count: number;
  }): Promise<{ messages: Message[] }>;
  /**
   * Sends a message. If it is sent again with the same id, the service doesn't create another one, but
   * returns the stored message.
   */
  send(message: OutgoingMessage): Promise<Message>;
  /**
   * Recalls the user's own message for everybody. Succeeds again if the message is already recalled. Refused
   * if the service doesn't know the message (yet), or if the message is too old.
   */
  recall(message: { conversationId: string; id: string }): Promise<void>;
  /** Deletes messages for this user only, on all their devices. */
  delete(messages: { conversationId: string; ids: string[] }): Promise<void>;
  /**
   * Sets the unread count of a conversation to 0. In conversations of two, the other user is notified that
   * the messages were read.
   */
  markRead(conversation: { conversationId: string }): Promise<void>;
  /**
   * Tells the other user in a conversation of two that this user is typing, or has stopped. Drivers' apps
   * exchange this as a custom message. Such a message must arrive here as a `typing` event, never as a
   * message, and must not be counted as unread:
   *
   *     {"businessID": "user_typing_status", "typingStatus": true, "userAction": 14, "version": 0,
   *      "actionParam": "EIMAMSG_InputStatus_Ing"}    or, with false, "EIMAMSG_InputStatus_End"
   *
   * Its cloud custom data is {"messageFeature": {"needTyping": 1, "version": 1}}.
   */
  tellTyping(typing: { conversationId: string; isTyping: boolean }): Promise<void>;
  /** Returns all members of a group, including the user. */
  fetchMembers(group: { conversationId: string }): Promise<{ members: GroupMember[] }>;

  addListener(
    event: 'event',
    listener: (event: MessagingEvent) => void,
  ): Promise<{ remove(): Promise<void> }>;
}

export const MessagingErrorCode = {
  /** The signature doesn't belong to this user, or has expired. */
  signature: 'SIGNATURE_REFUSED',
  /** The service refused the call and would refuse it again. */
  call: 'CALL_REFUSED',
  /** For files only: the server failed to process the file, and may fail again. */
  trouble: 'FILE_TROUBLE',
} as const;

/** `code` is one of those above. Temporary failures have none. */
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

/** "c2c_" followed by a user's id, or "group_" followed by a group's id. */
export type ConversationId = string;

export interface Conversation {
  id: ConversationId;
  /** Name of the other user or of the group. */
  name: string;
  unread: number;
  lastMessage: Message | null;
}

export interface GroupMember {
  userId: string;
  /** The name that the member uses in this group; "" if they haven't chosen one. */
  nameCard: string;
  name: string;
  role: 'owner' | 'administrator' | 'member';
}

/** In `mentions`, stands for all members of a group. */
export const everyone = '__kImSDK_MessageAtALL__';

export interface OutgoingMessage {
  /** Created by the sender. It never changes. */
  id: string;
  conversationId: ConversationId;
  content: MessageContent;
  /** Ids of the mentioned group members. */
  mentions?: string[];
  /**
   * The message to which this one replies. Drivers' apps read it only from the cloud custom data:
   *
   *     {"messageReply": {"messageID": id, "messageSender": senderName, "messageType": elemType, "version": 1,
   *      "messageAbstract": the JSON text of {"summary": digest, "elemType", "msgID", "timestamp", "seq"}}}
   *
   * The missing values (type, time and sequence number) must be taken from the quoted message.
   */
  quote?: { id: string; senderName: string; digest: string };
}

export interface Message extends OutgoingMessage {
  senderId: string;
  senderName: string;
  time: number;
  /** Sequence number in the conversation, starting at 1 without gaps. */
  position: number;
  isRecalled?: boolean;
  /** The user has deleted the message for themselves. */
  isDeleted?: boolean;
  /** For the user's own messages in a conversation of two: whether the other user has read it. */
  isRead?: boolean;
}

/** Files are uploaded first, and `url` is their address then. Sizes are in bytes, dimensions in px. */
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
  /** A notice from the service in a group, for example that somebody has joined or left. */
  | { kind: 'tips'; text: string }
  | { kind: 'custom'; data: string }
  /** Content that this version of the app can't read, for example because a newer version sent it. */
  | { kind: 'unknown' };

export type MessagingEvent =
  /**
   * A message is new or has changed (recalled, read, deleted). After a lost connection, the missed events
   * follow in order.
   */
  | { kind: 'message'; message: Message; isNew: boolean }
  /** The name, the unread count or the last message has changed. */
  | { kind: 'conversation'; conversation: Conversation }
  | { kind: 'typing'; conversationId: ConversationId; isTyping: boolean }
  | { kind: 'connection'; isOnline: boolean }
  /** The service no longer accepts the user's signature. */
  | { kind: 'signatureRefused' };
