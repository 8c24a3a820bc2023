import { waitForRetry } from '#kv_component_library/state/waitForRetry.ts';
import { watchConnectivity } from '#native/network.ts';
import {
  type Conversation,
  type GroupMember,
  isMessagingError,
  type Message,
  MessagingError,
  MessagingErrorCode,
  type MessagingEvent,
  type MessagingService,
} from './MessagingService.ts';

type ArgumentOf<Call extends keyof MessagingService> = Parameters<MessagingService[Call]>[0];

/**
 * Time in ms without any event after which the connection counts as lost. The server sends a sign of life
 * every 10 s.
 */
const maxSilenceMs = 25_000;
/** In ms. */
const timeoutMs = 15_000;

/** The messaging service for browsers, used in development and tests. Connects to the mock backend. */
export class PlatformMessaging implements MessagingService {
  readonly #address: string;
  readonly #listeners = new Set<(event: MessagingEvent) => void>();
  #user: { userId: string; signature: string } | undefined;
  /** The id of the last event that this user has received. */
  #lastEventId = '';
  #closeEventStream = () => {};

  constructor(address: string) {
    this.#address = address;
  }

  async login({ userId, signature }: ArgumentOf<'login'>): Promise<void> {
    if (this.#user?.userId !== userId) this.#lastEventId = '';
    this.#user = { userId, signature };
    this.#closeEventStream();
    await this.#openEventStream();
  }

  async logout(): Promise<void> {
    this.#user = undefined;
    this.#closeEventStream();
  }

  fetchConversations = () => this.#call<{ conversations: Conversation[] }>('fetchConversations');
  fetchHistory = (query: ArgumentOf<'fetchHistory'>) =>
    this.#call<{ messages: Message[] }>('fetchHistory', query);
  send = (message: ArgumentOf<'send'>) => this.#call<Message>('send', message);
  recall = (message: ArgumentOf<'recall'>) => this.#call<void>('recall', message);
  delete = (messages: ArgumentOf<'delete'>) => this.#call<void>('delete', messages);
  markRead = (conversation: ArgumentOf<'markRead'>) => this.#call<void>('markRead', conversation);
  tellTyping = (typing: ArgumentOf<'tellTyping'>) => this.#call<void>('tellTyping', typing);
  fetchMembers = (group: ArgumentOf<'fetchMembers'>) =>
    this.#call<{ members: GroupMember[] }>('fetchMembers', group);
  async clearNotifications() {}

  async addListener(_event: 'event', listener: (event: MessagingEvent) => void) {
    this.#listeners.add(listener);
    return { remove: async () => void this.#listeners.delete(listener) };
  }

  async #call<Result>(name: string, args: object = {}): Promise<Result> {
    const response = await fetch(`${this.#address}/sdk/${name}`, {
      method: 'POST',
      headers: { Authorization: `Bearer ${this.#user?.signature}` },
      body: JSON.stringify(args),
      signal: AbortSignal.timeout(timeoutMs),
    });
    if (response.ok) return response.json();
    const codes: Record<number, string> = { 403: MessagingErrorCode.signature, 422: MessagingErrorCode.call };
    // During the login, the caller handles the error itself.
    if (response.status === 403 && name !== 'connect') this.#notify({ kind: 'signatureRefused' });
    throw new MessagingError(`${name}: ${response.status} ${await response.text()}`, codes[response.status]);
  }

  /** Resolves when the stream is open. */
  async #openEventStream(): Promise<void> {
    const user = this.#user;
    const ticket = await this.#call<string>('connect', { userId: user?.userId });
    if (user !== this.#user) throw new MessagingError('The user has signed out.');
    const events = new EventSource(`${this.#address}/sdk/lines/${ticket}?after=${this.#lastEventId}`);
    let isOpen = false;
    let lastEventAt = Date.now();
    const saveEventId = ({ lastEventId }: MessageEvent) => {
      lastEventAt = Date.now();
      this.#lastEventId = lastEventId;
    };
    await new Promise<void>((resolve, reject) => {
      const close = () => {
        clearInterval(silenceTimer);
        stopWatching();
        events.close();
        reject(new MessagingError('The line was closed.'));
      };
      const handleDisconnect = () => {
        close();
        if (isOpen && user === this.#user) void this.#reconnect();
      };
      // After the device has slept, a connection may be lost although it looks open.
      const silenceTimer = setInterval(
        () => Date.now() - lastEventAt > maxSilenceMs && handleDisconnect(),
        1000,
      );
      const stopWatching = watchConnectivity((connection) => connection === 'none' && handleDisconnect());
      this.#closeEventStream = close;
      events.onerror = handleDisconnect;
      events.onmessage = (event: MessageEvent<string>) => {
        saveEventId(event);
        this.#notify(JSON.parse(event.data));
      };
      events.addEventListener('heartbeat', (event) => {
        saveEventId(event);
        isOpen = true;
        resolve();
      });
    });
  }

  async #reconnect(): Promise<void> {
    const user = this.#user;
    this.#notify({ kind: 'connection', isOnline: false });
    for (let delayMs = 500; ; delayMs = Math.min(2 * delayMs, 30_000)) {
      await waitForRetry(delayMs);
      if (user !== this.#user) return;
      try {
        await this.#openEventStream();
        this.#notify({ kind: 'connection', isOnline: true });
        return;
      } catch (error) {
        if (!isMessagingError(error, MessagingErrorCode.signature)) continue;
        this.#notify({ kind: 'signatureRefused' });
        return;
      }
    }
  }

  #notify(event: MessagingEvent): void {
    for (const listener of this.#listeners) listener(event);
  }
}
