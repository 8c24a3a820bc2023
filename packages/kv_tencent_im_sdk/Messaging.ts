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

/** ms after which somebody has ceased to write; who goes on says so every 5 s. */
const typingTime = 7000;

/** The signed-in user's conversations, for views; what else the service can do goes through `service`. */
export class Messaging {
  /** There is a service: whoever isn't connected will be. */
  isAvailable = false;
  /**
   * Under which the service knows the app's user; "" while there is none. What they write is theirs from then on, also
   * before the service lets them in.
   */
  userId = '';
  isSignedIn = false;
  isOnline = false;
  /** The service doesn't take the user's signature any more: only another login brings the connection back. */
  needsLogin = false;
  /** Kept up to date once it is there, the conversation with the newest message first. */
  readonly list = new Query<readonly Conversation[]>('untagged', async () => {
    this.#news.clear();
    const { conversations } = await this.service.fetchConversations();
    return { ok: true, data: this.#withNews(conversations) };
  });
  /** Conversations in which the other one is writing. */
  readonly typing = observable.set<string>();
  readonly #typingEnds = new Map<string, ReturnType<typeof setTimeout>>();
  /** ms by which the phone's clock is ahead of the service's; infinite while that isn't known. */
  #clockLead = Number.POSITIVE_INFINITY;
  #service: MessagingService | undefined;
  /** Who is signing in, or has. */
  #user: object | undefined;
  readonly #listeners = new Set<(message: Message, isNew: boolean) => void>();
  /** What was heard of conversations since they were last asked for: the answer may be older. */
  readonly #news = new Map<string, Conversation>();

  constructor() {
    makeAutoObservable(this, { service: false, storeFile: false }, { autoBind: true });
  }

  /** Those that are known. */
  get conversations(): readonly Conversation[] {
    return this.list.data ?? [];
  }

  /** Throws while nobody is signed in: the caller's request has failed then. */
  get service(): MessagingService {
    if (!this.#service || !this.isSignedIn) throw new Error('Nobody is signed in to messaging.');
    return this.#service;
  }

  /**
   * Puts a file where the others can fetch it and answers its address; `onSent` hears of the bytes that are up. Fails
   * as the service's own calls do.
   */
  storeFile: StoreFile = () => Promise.reject(new Error('Files cannot be stored yet.'));

  /** Before all else, once. */
  async use(service: MessagingService, storeFile = this.storeFile): Promise<void> {
    this.#service = service;
    this.storeFile = storeFile;
    this.isAvailable = true;
    await service.addListener('event', this.#handleEvent);
  }

  /** Fails when the service refuses the signature, can't be reached or doesn't tell the conversations. */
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

  /** Nothing of the user stays, whatever becomes of the service's own logout. */
  async signOut(): Promise<void> {
    this.#user = undefined;
    this.userId = '';
    this.isSignedIn = false;
    this.isOnline = false;
    this.needsLogin = false;
    this.list.reset();
    await this.#service?.logout();
  }

  /** Tells each message that is new, has changed or has been sent. Answers how to end that. */
  onMessage(listener: (message: Message, isNew: boolean) => void): () => void {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
  }

  /** Tells each new message of others once, in order. Answers how to end that. */
  onNewMessage(listener: (message: Message) => void): () => void {
    return this.onMessage((message, isNew) => {
      if (isNew && message.senderId !== this.userId) listener(message);
    });
  }

  /** Ends when the service has stored it. */
  async send(message: OutgoingMessage): Promise<void> {
    const user = this.#user;
    const sent = await this.service.send(message);
    // Nobody else may see it.
    if (user !== this.#user) throw new Error('The user has signed out.');
    // Sent again, it comes back with the time of the first try.
    this.#clockLead = Math.min(this.#clockLead, Date.now() - sent.time);
    this.#addMessage(sent, false);
  }

  /** ms since a message was written: phones' clocks differ from the service's. */
  ageOf({ time }: Message): number {
    return Date.now() - (Number.isFinite(this.#clockLead) ? this.#clockLead : 0) - time;
  }

  /** The count goes out at once, and comes back when the service hasn't heard of it. */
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
