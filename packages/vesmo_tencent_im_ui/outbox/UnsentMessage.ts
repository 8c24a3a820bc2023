import { makeAutoObservable, observableRef } from 'mobx';
import { compressPicture } from '#kv_component_library/pictures/compressPicture.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import {
  isRefusal,
  type MessageContent,
  MessagingError,
  type OutgoingMessage,
  RefusalCode,
} from '#kv_tencent_im_sdk/MessagingService.ts';
import { readVideo } from '#vesmo_tencent_im_ui/media/readVideo.ts';
import {
  forgetMessage,
  isSettledElsewhere,
  type KeptMessage,
  keepMessage,
  readCopy,
  updateMessage,
} from './keptMessages.ts';
import { rememberSource } from './ownFiles.ts';

/** So often the other side may have trouble with a file: more would cost the user's data, and hold up all that waits. */
const mostFaults = 8;

/** What the user has written and the service hasn't stored yet. */
export class UnsentMessage implements KeptMessage {
  /** Until its file is up, that is shown from where it lies on the phone. */
  message: OutgoingMessage;
  file: File | undefined;
  /** It was tried in vain. */
  isWaiting = false;
  isRefused: boolean;
  isWithdrawn: boolean;
  /** The user knows that it waits. */
  isTold: boolean;
  /** The service has it, but it has to be taken back. */
  hasArrived = false;
  /** How much of the file is up, from 0 to 1. */
  progress = 0;
  after: number;
  readonly userId: string;
  readonly receiver: string;
  readonly order: number;
  readonly #end = new AbortController();
  #written = Promise.resolve();
  /** The phone has it, as long as it isn't settled. */
  #isKept: boolean;
  /** The service may have heard of it. */
  #isTried: boolean;
  #faults = 0;
  /** Where its file is shown from; one of an earlier run is a copy, which goes with the message. */
  readonly #source: string;
  /** Read at once: the user wants to see which video waits. */
  readonly #video: ReturnType<typeof readVideo> | undefined;

  constructor(
    { userId, receiver, order, after, isRefused, isWithdrawn, message, file }: KeptMessage,
    readonly isNew: boolean,
  ) {
    this.userId = userId;
    this.receiver = receiver;
    this.order = order;
    this.after = after;
    this.isRefused = isRefused;
    this.isWithdrawn = isWithdrawn;
    this.file = file;
    this.#isKept = !isNew;
    this.#isTried = !isNew;
    this.isTold = !isNew;
    this.#source = file ? URL.createObjectURL(file) : '';
    const isVideo = message.content.kind === 'video';
    this.message = file
      ? withFacts(message, { url: this.#source, ...(isVideo && { coverUrl: '' }) })
      : message;
    makeAutoObservable(
      this,
      { message: observableRef, file: observableRef, signal: false },
      { autoBind: true },
    );
    if (file && isVideo) {
      this.#video = readVideo(file);
      void this.#video.then(({ cover, ...facts }) =>
        this.describe({ ...facts, coverUrl: cover ? URL.createObjectURL(cover) : '' }),
      );
    }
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
    const { id, conversationId, content } = this.message;
    if (this.isWithdrawn) return `withdrawn ${id}`;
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
    return this.#isKept && (await isSettledElsewhere(this));
  }

  end(): void {
    this.#end.abort();
    // That of a file which is up goes on showing it.
    if (this.file || !this.isNew) URL.revokeObjectURL(this.#source);
  }

  async forget(): Promise<void> {
    this.end();
    await this.#written;
    await forgetMessage(this).catch(console.error);
  }

  /** In turn, and nothing after its end: what was forgotten must not come back. */
  #write(task: () => Promise<void>): Promise<void> {
    this.#written = this.#written.then(() => (this.signal.aborted ? undefined : task())).catch(console.error);
    return this.#written;
  }

  /** The next step on its way: first its file, then itself. Answers whether that was the last one. */
  async advance(): Promise<boolean> {
    if (this.isWithdrawn) {
      const { conversationId, id } = this.message;
      await messaging.service.recall({ conversationId, id });
      return true;
    }
    if (this.file) {
      await this.#upload(this.file).catch(this.#countFault);
      return false;
    }
    this.#isTried = true;
    await messaging.send(this.message);
    // It may have been withdrawn meanwhile.
    return !this.isWithdrawn;
  }

  readonly #countFault = (error: unknown): never => {
    const isEnough = isRefusal(error, RefusalCode.trouble) && ++this.#faults >= mostFaults;
    throw isEnough ? new MessagingError('No further try.', RefusalCode.call) : error;
  };

  async #upload(chosen: File): Promise<void> {
    const { signal } = this;
    const { cover } = (await this.#video) ?? {};
    const { content } = this.message;
    const { kind } = content;
    if (cover && kind === 'video' && content.coverUrl.startsWith('blob:')) {
      const coverUrl = await messaging.storeFile(cover, { signal });
      rememberSource(coverUrl, content.coverUrl);
      this.describe({ coverUrl });
    }
    const file = this.#isKept ? await readCopy(this.message, chosen).catch(() => chosen) : chosen;
    // Without a copy, what the user has deleted or changed since is lost.
    await file
      .slice(0, 1)
      .arrayBuffer()
      .catch(() => {
        throw new MessagingError(`${file.name} can't be read.`, RefusalCode.call);
      });
    // It may have been deleted meanwhile.
    signal.throwIfAborted();
    // One that moves would stand still; one that can't be read here goes as it is.
    const isStill = kind === 'image' && file.type !== 'image/gif';
    const ready = isStill ? await compressPicture(file).catch(() => file) : file;
    const onSent = (bytes: number) => this.show(bytes / (ready.size || 1));
    const url = await messaging.storeFile(ready, { signal, onSent });
    if (this.isNew) rememberSource(url, this.#source);
    this.file = undefined;
    this.describe(kind === 'image' ? { url, size: ready.size } : { url });
  }

  describe(facts: object): void {
    this.message = withFacts(this.message, facts);
    this.#update();
  }

  /** What goes up around a file is told with it. */
  show(progress: number): void {
    this.progress = Math.min(progress, 1);
  }

  moveTo(after: number): void {
    if (after === this.after) return;
    this.after = after;
    this.#update();
  }

  refuse(isRefused: boolean): void {
    this.isRefused = isRefused;
    this.isWaiting = false;
    this.#faults = 0;
    // The service has said that it hasn't got it.
    if (isRefused) this.#isTried = false;
    this.#update();
  }

  arrive(): void {
    this.hasArrived = true;
    this.isRefused = false;
  }

  /** The user doesn't want it any more. Answers whether it may have gone out. */
  withdraw(): boolean {
    this.isWithdrawn = true;
    this.isRefused = false;
    this.#update();
    return this.#isTried && !this.file;
  }

  wait(isWaiting: boolean): void {
    this.isWaiting = isWaiting;
  }

  /** Answers whether the user still had to be told that it waits. */
  tell(): boolean {
    const isNews = !this.isTold;
    this.isTold = true;
    return isNews;
  }

  #update(): void {
    void this.#write(() => updateMessage(this));
  }
}

const withFacts = (message: OutgoingMessage, facts: object): OutgoingMessage => ({
  ...message,
  content: { ...message.content, ...facts } as MessageContent,
});
