import { makeAutoObservable, observable } from 'mobx';
import { Query } from '#kv_component_library/state/Query.ts';
import type {
  Conversation,
  Message,
  MessagingEvent,
  MessagingService,
  OutgoingMessage,
} from './MessagingService.ts';

type StoreFile = (
  file: File,
  options: { signal: AbortSignal; onSent?: (bytes: number) => void },
) => Promise<string>;

/** Time in ms after which a user no longer counts as typing. While they type, this is reported every 5 s. */
const typingTime = 7000;

/**
 * Observable state of messaging for the signed-in user, such as the conversations. Use `service` for all
 * other calls.
 */
export class Messaging {
  /** Whether there is a messaging service at all. If so, the user will be connected. */
  isAvailable = false;
  /**
   * The id of the current user in the messaging service; "" if there is none. It is set before the service
   * has accepted the login, so that messages can already be written under this id.
   */
  userId = '';
  isSignedIn = false;
  isOnline = false;
  /**
   * True if the service no longer accepts the user's signature. In that case, only a new login restores the
   * connection.
   */
  needsLogin = false;
  /** The conversations, the one with the newest message first. Kept up to date after the first load. */
  readonly list = new Query<readonly Conversation[]>('untagged', async () => {
    this.#news.clear();
    const { conversations } = await this.service.fetchConversations();
    return { ok: true, data: this.#withNews(conversations) };
  });
  /** Ids of the conversations in which the other user is typing. */
  readonly typing = observable.set<string>();
  readonly #typingEnds = new Map<string, ReturnType<typeof setTimeout>>();
  /** How far the phone's clock is ahead of the service's, in ms; infinite if unknown. */
  #clockLead = Number.POSITIVE_INFINITY;
  #service: MessagingService | undefined;
  /** The user who has signed in, or is signing in. */
  #user: object | undefined;
  readonly #listeners = new Set<(message: Message, isNew: boolean) => void>();
  /**
   * Changes to conversations that arrived after the list was requested. The response may be older, so these
   * changes win.
   */
  readonly #news = new Map<string, Conversation>();

  constructor() {
    makeAutoObservable(this, { service: false, storeFile: false }, { autoBind: true });
  }

  /** The conversations loaded so far. */
  get conversations(): readonly Conversation[] {
    return this.list.data ?? [];
  }

  /** Throws if nobody is signed in, so that the caller's request fails. */
  get service(): MessagingService {
    if (!this.#service || !this.isSignedIn) throw new Error('Nobody is signed in to messaging.');
    return this.#service;
  }

  /**
   * Uploads a file and returns its URL. `onSent` gets the number of uploaded bytes. Throws the same errors as
   * the service's methods.
   */
  storeFile: StoreFile = () => Promise.reject(new Error('Files cannot be stored yet.'));

  /** Must be called once, before everything else. */
  async use(service: MessagingService, storeFile = this.storeFile): Promise<void> {
    this.#service = service;
    this.storeFile = storeFile;
    this.isAvailable = true;
    await service.addListener('event', this.#handleEvent);
  }

  /** Throws if the service rejects the signature, can't be reached or doesn't return the conversations. */
  async signIn(user: Parameters<MessagingService['login']>[0]): Promise<void> {
    this.#user = user;
    this.userId = user.userId;
    await this.#service?.login(user);
    if (this.#user !== user) throw new Error('The user has signed out.');
    this.isSignedIn = true;
    this.isOnline = true;
    this.needsLogin = false;
    await this.list.load();
    if (this.list.state === 'failed') throw new Error('The conversations are missing.');
  }

  /** Removes all data of the user, even if the service's own logout fails. */
  async signOut(): Promise<void> {
    this.#user = undefined;
    this.userId = '';
    this.isSignedIn = false;
    this.isOnline = false;
    this.needsLogin = false;
    this.list.reset();
    await this.#service?.logout();
  }

  /** Calls back for each message that is new, has changed or was sent. Returns a function that ends this. */
  onMessage(listener: (message: Message, isNew: boolean) => void): () => void {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  }

  /** Calls back once for each new message from others, in order. Returns a function that ends this. */
  onNewMessage(listener: (message: Message) => void): () => void {
    return this.onMessage((message, isNew) => {
      if (isNew && message.senderId !== this.userId) listener(message);
    });
  }

  /** Resolves when the service has stored the message. */
  async send(message: OutgoingMessage): Promise<void> {
    const user = this.#user;
    const sent = await this.service.send(message);
    // The message must not appear for another user who signed in meanwhile.
    if (user !== this.#user) throw new Error('The user has signed out.');
    // If the message was sent before, the response contains the time of the first attempt. So keep the
    // smallest difference.
    this.#clockLead = Math.min(this.#clockLead, Date.now() - sent.time);
    this.#addMessage(sent, false);
  }

  /** Returns the age of a message in ms, corrected by the difference between the phone's clock and the service's. */
  ageOf({ time }: Message): number {
    return Date.now() - (Number.isFinite(this.#clockLead) ? this.#clockLead : 0) - time;
  }

  /** Sets the unread count to 0 at once, and restores it if the request fails. */
  async markRead(conversationId: string): Promise<void> {
    const conversation = this.conversations.find(({ id }) => id === conversationId);
    if (!conversation?.unread) return;
    const read = { ...conversation, unread: 0 };
    this.#put(read);
    try {
      await this.service.markRead({ conversationId });
    } catch {
      if (this.conversations.includes(read)) this.#put(conversation);
    }
  }

  #handleEvent = (event: MessagingEvent): void => {
    if (event.kind === 'conversation') {
      this.#put(event.conversation);
    } else if (event.kind === 'connection') {
      this.isOnline = event.isOnline;
    } else if (event.kind === 'signatureRefused') {
      this.isOnline = false;
      this.needsLogin = true;
    } else if (event.kind === 'typing') {
      this.updateTyping(event.conversationId, event.isTyping);
    } else if (event.kind === 'message') {
      if (event.isNew) this.updateTyping(event.message.conversationId, false);
      this.#addMessage(event.message, event.isNew);
    }
  };

  updateTyping(conversationId: string, isTyping: boolean): void {
    clearTimeout(this.#typingEnds.get(conversationId));
    if (!isTyping) return void this.typing.delete(conversationId);
    this.typing.add(conversationId);
    const end = () => this.updateTyping(conversationId, false);
    this.#typingEnds.set(conversationId, setTimeout(end, typingTime));
  }

  #addMessage(message: Message, isNew: boolean): void {
    for (const listener of this.#listeners) listener(message, isNew);
  }

  #put(conversation: Conversation): void {
    this.#news.set(conversation.id, conversation);
    if (this.list.data) this.list.data = this.#withNews(this.list.data);
  }

  #withNews(conversations: readonly Conversation[]): Conversation[] {
    const others = conversations.filter(({ id }) => !this.#news.has(id));
    return [...others, ...this.#news.values()].sort((a, b) => timeOf(b) - timeOf(a));
  }
}

const timeOf = ({ lastMessage }: Conversation) => lastMessage?.time ?? 0;

export const messaging = new Messaging();
