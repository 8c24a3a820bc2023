import { makeAutoObservable, observableRef } from 'mobx';
import { compressPicture } from '#kv_component_library/pictures/compressPicture.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import {
  type MessageContent,
  type OutgoingMessage,
  RefusalCode,
} from '#kv_tencent_im_sdk/MessagingService.ts';
import { readVideo } from '#vesmo_tencent_im_ui/media/readVideo.ts';
import { forgetMessage, isKept, type KeptMessage, keepMessage, updateMessage } from './keptMessages.ts';
import { rememberSource } from './ownFiles.ts';

/** So often a file goes up whole; what the service doesn't take then, it won't take at all. */
const mostUploads = 3;

/** What the user has written and the service hasn't stored yet. */
export class UnsentMessage implements KeptMessage {
  /** Until its file is up, that is shown from where it lies on the phone. */
  message: OutgoingMessage;
  file: File | undefined;
  /** It was tried in vain. */
  isWaiting = false;
  isRefused: boolean;
  /** How much of the file is up, from 0 to 1. */
  progress = 0;
  after: number;
  readonly userId: string;
  readonly receiver: string;
  readonly order: number;
  readonly #end = new AbortController();
  #uploads = 0;
  #written = Promise.resolve();
  /** The phone has it, as long as it isn't settled. */
  #isKept: boolean;
  /** Where its file is shown from; one of an earlier run is a copy, which goes with the message. */
  readonly #source: string;

  constructor(
    { userId, receiver, order, after, isRefused, message, file }: KeptMessage,
    readonly isNew: boolean,
  ) {
    this.userId = userId;
    this.receiver = receiver;
    this.order = order;
    this.after = after;
    this.isRefused = isRefused;
    this.file = file;
    this.#isKept = !isNew;
    this.#source = file ? URL.createObjectURL(file) : '';
    this.message = file ? withFacts(message, { url: this.#source }) : message;
    makeAutoObservable(
      this,
      { message: observableRef, file: observableRef, signal: false },
      { autoBind: true },
    );
  }

  /** The user who wrote it is still signed in. */
  get isOwn(): boolean {
    return this.userId === messaging.userId;
  }

  /**
   * In which line it stands: to one person or group, messages go out in the order of writing. Videos and files, which
   * may take minutes, go up in a line of their own: what is said meanwhile overtakes them.
   */
  get line(): string {
    const { conversationId, content } = this.message;
    const isSlow = !!this.file && (content.kind === 'video' || content.kind === 'file');
    return `${this.userId} ${conversationId}${isSlow ? ' files' : ''}`;
  }

  /** Aborted when it has arrived, or isn't wanted any more. */
  get signal(): AbortSignal {
    return this.#end.signal;
  }

  /** From now on a restart doesn't lose it. A phone without room sends it all the same. */
  keep(): Promise<void> {
    return this.#write(async () => {
      await keepMessage(this);
      this.#isKept = true;
    });
  }

  /** Another window of the browser has sent or deleted it. */
  async isSettledElsewhere(): Promise<boolean> {
    await this.#written;
    return this.#isKept && !(await isKept(this));
  }

  async forget(): Promise<void> {
    this.#end.abort();
    await this.#written;
    await forgetMessage(this).catch(console.error);
  }

  /** In turn, and nothing after its end: what was forgotten must not come back. */
  #write(task: () => Promise<void>): Promise<void> {
    this.#written = this.#written.then(() => (this.signal.aborted ? undefined : task())).catch(console.error);
    return this.#written;
  }

  /** The next step on its way: first its file, then itself. */
  async advance(): Promise<void> {
    if (this.file) await this.#upload(this.file);
    else await messaging.send(this.message);
  }

  async #upload(file: File): Promise<void> {
    const { content } = this.message;
    if (content.kind === 'video' && !content.coverUrl) await this.#addCover(file);
    // One that moves would stand still; one that can't be read here goes as it is.
    const isStill = content.kind === 'image' && file.type !== 'image/gif';
    const ready = isStill ? await compressPicture(file).catch(() => file) : file;
    const { signal } = this;
    const onSent = (bytes: number) => this.show(bytes / (ready.size || 1));
    try {
      const url = await messaging.storeFile(ready, { signal, onSent });
      if (this.isNew) rememberSource(url, this.#source);
      this.file = undefined;
      this.describe(content.kind === 'image' ? { url, size: ready.size } : { url });
    } catch (error) {
      if (this.progress === 1 && ++this.#uploads >= mostUploads) {
        throw Object.assign(new Error(`${file.name} isn't taken.`), { code: RefusalCode.call });
      }
      throw error;
    }
  }

  async #addCover(file: File): Promise<void> {
    const { cover, ...facts } = await readVideo(file);
    const coverUrl = cover ? await messaging.storeFile(cover, { signal: this.signal }) : '';
    if (cover) rememberSource(coverUrl, URL.createObjectURL(cover));
    this.describe({ ...facts, coverUrl });
  }

  describe(facts: object): void {
    this.message = withFacts(this.message, facts);
    this.#update();
  }

  /** What goes up around a file is told with it. */
  show(progress: number): void {
    this.progress = Math.min(progress, 1);
    this.isWaiting = false;
  }

  moveBehind(position: number): void {
    if (position <= this.after) return;
    this.after = position;
    this.#update();
  }

  refuse(isRefused: boolean): void {
    this.isRefused = isRefused;
    this.isWaiting = false;
    this.#update();
  }

  wait(isWaiting: boolean): void {
    this.isWaiting = isWaiting;
  }

  #update(): void {
    void this.#write(() => updateMessage(this));
  }
}

const withFacts = (message: OutgoingMessage, facts: object): OutgoingMessage => ({
  ...message,
  content: { ...message.content, ...facts } as MessageContent,
});
