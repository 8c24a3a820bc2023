import { makeAutoObservable, observableRef } from 'mobx';
import { compressPicture } from '#kv_component_library/pictures/compressPicture.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { OutgoingMessage } from '#kv_tencent_im_sdk/MessagingService.ts';
import {
  forgetMessage,
  isKept,
  type KeptMessage,
  keepFiles,
  keepMessage,
  type MessageFiles,
} from './keptMessages.ts';
import { rememberSource } from './ownFiles.ts';

/** One that moves would stand still; one that can't be read here goes as it is. */
const makeSmall = (picture: File): File | Promise<File> =>
  picture.type === 'image/gif' ? picture : compressPicture(picture).catch(() => picture);

/** What the user has written and the service hasn't stored yet. */
export class UnsentMessage implements KeptMessage {
  /** Until its files are up, they are shown from where they lie on the phone. */
  message: OutgoingMessage;
  /** The service can't be reached. */
  isWaiting = false;
  isRefused: boolean;
  /** How much of its files is up, from 0 to 1. */
  progress = 0;
  readonly userId: string;
  readonly receiver: string;
  readonly order: number;
  after: number;
  files: MessageFiles;
  #written = Promise.resolve();
  #isOver = false;
  /** The phone has it, unless it has been settled. */
  #isKept: boolean;
  /** Its files are those that the user has chosen, not the copies of an earlier run, which go with it. */
  readonly #hasOriginals: boolean;

  constructor(kept: KeptMessage, isNew = false) {
    const { userId, receiver, order, after, isRefused, message, files } = kept;
    this.#isKept = !isNew;
    this.#hasOriginals = isNew;
    this.userId = userId;
    this.receiver = receiver;
    this.order = order;
    this.after = after;
    this.isRefused = isRefused;
    this.files = files;
    const addresses = Object.entries(files).map(([field, file]) => [field, URL.createObjectURL(file)]);
    this.message = { ...message, content: { ...message.content, ...Object.fromEntries(addresses) } };
    makeAutoObservable(
      this,
      { message: observableRef, files: observableRef, keep: false, forget: false, isSettledElsewhere: false },
      { autoBind: true },
    );
  }

  /** The user who wrote it is still signed in. */
  get isOwn(): boolean {
    return this.userId === messaging.userId;
  }

  get hasFiles(): boolean {
    return Object.keys(this.files).length > 0;
  }

  /** From now on a restart doesn't lose it. A phone without room sends it all the same. */
  keep = (): Promise<void> =>
    this.#write(async () => {
      await keepFiles(this);
      await keepMessage(this);
      this.#isKept = true;
    });

  /** Another window has sent or deleted it. */
  isSettledElsewhere = async (): Promise<boolean> => this.#isKept && !(await isKept(this));

  /** It has arrived, or isn't wanted any more. */
  forget = async (): Promise<void> => {
    this.#isOver = true;
    await this.#written;
    await forgetMessage(this).catch(console.error);
  };

  /** In turn, and never after its end: what was forgotten must not come back. */
  #write(task: () => Promise<void>): Promise<void> {
    this.#written = this.#written.then(() => (this.#isOver ? undefined : task())).catch(console.error);
    return this.#written;
  }

  /** Sends its files ahead, one after the other. */
  async upload(): Promise<void> {
    const { url, coverUrl } = this.files;
    const ready = { ...this.files };
    if (url && this.message.content.kind === 'image') ready.url = await makeSmall(url);
    const size = (ready.url?.size ?? 0) + (coverUrl?.size ?? 0);
    let before = 0;
    for (const [field, file] of Object.entries(ready) as [keyof MessageFiles, File][]) {
      if (this.#isOver) return;
      // What goes up around a file is told with it.
      const advance = (sent: number) => this.advance((before + Math.min(sent, file.size)) / (size || 1));
      const address = await messaging.storeFile(file, advance);
      before += file.size;
      this.settle(field, address, file.size);
      void this.#write(() => keepMessage(this));
    }
  }

  moveBehind(position: number): void {
    if (position <= this.after) return;
    this.after = position;
    void this.#write(() => keepMessage(this));
  }

  advance(progress: number): void {
    this.progress = progress;
  }

  settle(field: keyof MessageFiles, url: string, size: number): void {
    const { content } = this.message;
    const source = (content as Record<string, unknown>)[field] as string;
    if (this.#hasOriginals) rememberSource(url, source);
    const facts = content.kind === 'image' ? { url, size } : { [field]: url };
    this.message = { ...this.message, content: { ...content, ...facts } };
    const { [field]: _, ...files } = this.files;
    this.files = files;
  }

  refuse(isRefused: boolean): void {
    this.isRefused = isRefused;
    this.isWaiting = false;
    void this.#write(() => keepMessage(this));
  }

  wait(isWaiting: boolean): void {
    this.isWaiting = isWaiting;
  }
}
