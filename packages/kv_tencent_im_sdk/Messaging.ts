import { makeAutoObservable, observableRef } from 'mobx';
import type { Conversation, Message, MessagingEvent, MessagingService } from './MessagingService.ts';

/** The signed-in user's conversations, for views; what else the service can do goes through `service`. */
export class Messaging {
  /** Under which the service knows the signed-in user; "" while there is none. */
  userId = '';
  isOnline = false;
  /** Kept up to date, the one with the newest message first. */
  conversations: readonly Conversation[] = [];
  #service: MessagingService | undefined;
  /** Who is signing in, or has. */
  #user: object | undefined;
  readonly #listeners = new Set<(message: Message) => void>();
  /** Counts what has been heard of conversations. */
  #news = 0;

  constructor() {
    makeAutoObservable(this, { conversations: observableRef, service: false }, { autoBind: true });
  }

  get unreadTotal(): number {
    return this.conversations.reduce((total, { unread }) => total + unread, 0);
  }

  /** Throws while nobody is signed in: the caller's request has failed then. */
  get service(): MessagingService {
    if (!this.#service || !this.userId) throw new Error('Nobody is signed in to messaging.');
    return this.#service;
  }

  /** Fails when the service refuses the signature or can't be reached. */
  async signIn(service: MessagingService, user: Parameters<MessagingService['login']>[0]): Promise<void> {
    if (this.#service !== service) {
      this.#service = service;
      await service.addListener('event', this.#hear);
    }
    this.#user = user;
    await service.login(user);
    if (this.#user !== user) throw new Error('The user has left.');
    this.userId = user.userId;
    this.isOnline = true;
    await this.#loadConversations();
  }

  /** Nothing of the user stays, whatever becomes of the service's own logout. */
  async signOut(): Promise<void> {
    this.#forget();
    await this.#service?.logout();
  }

  /** Tells each new message of others once, in order. Answers how to end that. */
  onNewMessage(listener: (message: Message) => void): () => void {
    this.#listeners.add(listener);
    return () => void this.#listeners.delete(listener);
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

  /** For who doubts what they see. Answers false when that failed: then it stays as it is. */
  reloadConversations(): Promise<boolean> {
    return this.#loadConversations().then(
      () => true,
      () => false,
    );
  }

  async #loadConversations(): Promise<void> {
    const { userId } = this;
    let news: number;
    let conversations: Conversation[];
    do {
      news = this.#news;
      conversations = await this.service.fetchConversations();
      // What was heard meanwhile may be newer than the answer.
    } while (news !== this.#news);
    if (userId === this.userId) this.conversations = conversations;
  }

  #hear = (event: MessagingEvent): void => {
    if (event.kind === 'conversation') {
      this.#news++;
      this.#put(event.conversation);
    } else if (event.kind === 'connection') {
      this.isOnline = event.isOnline;
    } else if (event.kind === 'signatureRefused') {
      this.#forget();
    } else if (event.kind === 'message' && event.isNew && event.message.senderId !== this.userId) {
      for (const listener of this.#listeners) listener(event.message);
    }
  };

  #put(conversation: Conversation): void {
    const others = this.conversations.filter(({ id }) => id !== conversation.id);
    this.conversations = [...others, conversation].sort((a, b) => timeOf(b) - timeOf(a));
  }

  #forget(): void {
    this.#user = undefined;
    this.userId = '';
    this.isOnline = false;
    this.conversations = [];
  }
}

const timeOf = ({ lastMessage }: Conversation) => lastMessage?.time ?? 0;

export const messaging = new Messaging();
