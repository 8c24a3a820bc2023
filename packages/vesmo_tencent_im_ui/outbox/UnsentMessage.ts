import { makeAutoObservable, observableRef } from 'mobx';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { MessageContent, OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import { StorageError } from '#native/StorageError.ts';
import {
  isRemovedElsewhere,
  readCopy,
  removeMessage,
  type StoredMessage,
  saveMessage,
  updateMessage,
} from './storedMessages.ts';
import { Upload } from './Upload.ts';

/** A message that the service hasn't stored yet. */
export class UnsentMessage {
  /**
   * 'waiting' means waiting for the next retry after a failure, 'refused' that the service has refused the
   * message, so the user has to act.
   */
  state: 'sending' | 'waiting' | 'refused';
  message: OutgoingMessage;
  /** Undefined if there is no file or it is already uploaded. */
  upload: Upload | undefined;
  after: number;
  /** Whether the service may have received the message. */
  mayHaveArrived: boolean;
  /** Whether the user knows that the message is waiting. */
  isNotified: boolean;
  readonly userId: string;
  readonly receiver: string;
  readonly order: number;
  /** Whether the latest version is saved on the phone. If the storage is full, the message is sent nevertheless. */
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
      // URLs from an earlier run of the app are no longer valid.
      this.message = this.#with({ url: this.upload.source, ...(kind === 'video' && { coverUrl: '' }) });
    }
    this.#isStored = isNew ? this.#store() : Promise.resolve(true);
  }

  /** Whether the author is still signed in. */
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

  /** Saves the message, so that it isn't lost when the app restarts. */
  async #store(): Promise<boolean> {
    try {
      await saveMessage(this.entry);
      this.#lacksRoom = false;
      return true;
    } catch (error) {
      console.error(error);
      this.#lacksRoom = error instanceof StorageError;
      return false;
    }
  }

  /** Whether the storage is too full to save the message. It would be lost when the app restarts. */
  async lacksRoom(): Promise<boolean> {
    await this.#isStored;
    return this.#lacksRoom;
  }

  /**
   * Changes the message and saves it. Changes are saved one after the other, and not after the end, because a
   * removed message must not reappear.
   */
  change(
    facts: Partial<Pick<UnsentMessage, 'state' | 'message' | 'upload' | 'after' | 'mayHaveArrived'>>,
  ): void {
    Object.assign(this, facts);
    this.#isStored = this.#isStored.then(async (isStored) => {
      if (this.signal.aborted) return isStored;
      // If there was no space to save it, try again when the message is sent again, or when its file is
      // uploaded and needs no space any more.
      if (!isStored) return facts.state === 'sending' && this.#store();
      await updateMessage(this.entry).catch(console.error);
      return true;
    });
  }

  /** Returns the message with these values in its content. */
  #with(facts: object): OutgoingMessage {
    return { ...this.message, content: { ...this.message.content, ...facts } as MessageContent };
  }

  /** Whether another browser window has sent or deleted the message. */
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
