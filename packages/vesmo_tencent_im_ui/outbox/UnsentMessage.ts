import { makeAutoObservable, observableRef } from 'mobx';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { MessageContent, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { StorageFull } from '#native/StorageFull.ts';
import {
  isRemovedElsewhere,
  readCopy,
  removeMessage,
  type StoredMessage,
  saveMessage,
  updateMessage,
} from './storedMessages.ts';
import { Upload } from './Upload.ts';

/** What the user has written and the service hasn't stored yet. */
export class UnsentMessage {
  /** What was tried in vain waits for the next try; what the service has refused, for the user. */
  state: 'sending' | 'waiting' | 'refused';
  message: OutgoingMessage;
  /** Until its file is up. */
  upload: Upload | undefined;
  after: number;
  /** The service may have heard of it. */
  mayHaveArrived: boolean;
  /** The user knows that it waits. */
  isNotified: boolean;
  readonly userId: string;
  readonly receiver: string;
  readonly order: number;
  /** By the phone, up to its last change. One without room sends it all the same. */
  #isStored: Promise<boolean>;
  #lacksRoom = false;
  readonly #end = new AbortController();
  /** Aborted when it has arrived, or isn't wanted any more. */
  readonly signal = this.#end.signal;

  constructor({ userId, receiver, order, after, isRefused, message, file }: StoredMessage, isNew: boolean) {
    this.userId = userId;
    this.receiver = receiver;
    this.order = order;
    this.after = after;
    this.message = message;
    this.state = isRefused ? 'refused' : 'sending';
    this.mayHaveArrived = !isNew && !isRefused && !file;
    this.isNotified = !isNew;
    makeAutoObservable(this, { message: observableRef });
    if (file) {
      const { kind } = message.content;
      this.upload = new Upload(file, kind, isNew, (facts) => this.change({ message: this.#with(facts) }));
      // What an earlier run has noted leads nowhere any more.
      this.message = this.#with({ url: this.upload.source, ...(kind === 'video' && { coverUrl: '' }) });
    }
    this.#isStored = isNew ? this.#store() : Promise.resolve(true);
  }

  /** The user who wrote it is still signed in. */
  get isOwn(): boolean {
    return this.userId === messaging.userId;
  }

  /**
   * The key of its queue. Each conversation has one queue for messages and one for slow uploads, so that later messages
   * don't wait for those.
   */
  get queue(): string {
    return `${this.userId} ${this.message.conversationId}${this.upload?.isSlow ? ' files' : ''}`;
  }

  get entry(): StoredMessage {
    const { userId, receiver, order, after, message, upload } = this;
    const isRefused = this.state === 'refused';
    return { userId, receiver, order, after, isRefused, isWithdrawn: false, message, file: upload?.file };
  }

  /** From now on a restart doesn't lose it. */
  async #store(): Promise<boolean> {
    try {
      await saveMessage(this.entry);
      this.#lacksRoom = false;
      return true;
    } catch (error) {
      console.error(error);
      this.#lacksRoom = error instanceof StorageFull;
      return false;
    }
  }

  /** The phone is too full to keep it: a restart loses it. */
  async lacksRoom(): Promise<boolean> {
    await this.#isStored;
    return this.#lacksRoom;
  }

  /** On the phone too; in turn, and not after its end: what was forgotten must not come back. */
  change(
    facts: Partial<Pick<UnsentMessage, 'state' | 'message' | 'upload' | 'after' | 'mayHaveArrived'>>,
  ): void {
    Object.assign(this, facts);
    this.#isStored = this.#isStored.then(async (isStored) => {
      if (this.signal.aborted) return isStored;
      // What the phone had no room for may find some at the next try, or without its file.
      if (!isStored) return facts.state === 'sending' && this.#store();
      await updateMessage(this.entry).catch(console.error);
      return true;
    });
  }

  /** The message, telling this of its file. */
  #with(facts: object): OutgoingMessage {
    return { ...this.message, content: { ...this.message.content, ...facts } as MessageContent };
  }

  /** Another window of the browser has sent or deleted it. */
  async isRemovedElsewhere(): Promise<boolean> {
    return (await this.#isStored) && isRemovedElsewhere(this.entry);
  }

  end(): void {
    this.#end.abort();
    this.upload?.end();
  }

  async removeEntry(): Promise<void> {
    await this.#isStored;
    await removeMessage(this.entry);
  }

  /** Uploads the file if there is one left to upload, otherwise sends the message. */
  async uploadOrSend(): Promise<'uploaded' | 'sent'> {
    const { upload, message, signal } = this;
    if (upload) {
      const copy = (await this.#isStored) && (await readCopy(message, upload.file).catch(console.error));
      const facts = await upload.run(copy || upload.file, signal);
      this.change({ message: this.#with(facts), upload: undefined, state: 'sending' });
      return 'uploaded';
    }
    this.mayHaveArrived = true;
    await messaging.send(message);
    return 'sent';
  }
}
