import { makeAutoObservable } from 'mobx';
import { compressPicture } from '#kv_component_library/pictures/compressPicture.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import {
  type MessageContent,
  MessagingError,
  MessagingErrorCode,
} from '#kv_tencent_im_sdk/MessagingService.ts';
import { readVideo } from '#vesmo_tencent_im_ui/media/readVideo.ts';
import { saveSource } from './ownFiles.ts';

/** ms for which what is said after a photo or a voice message lets that go first. */
const slowMs = 5000;

/** Brings a message's file to where the others can fetch it. */
export class Upload {
  /** How much of it is up, from 0 to 1; of large files, iPhones tell only the end. */
  progress = 0;
  /** What is said meanwhile goes ahead: of videos and files at once, of others when they take long or fail. */
  isSlow: boolean;
  /** Where the phone itself has it: shown from there until it is up. */
  readonly source: string;
  /** That of a video, as long as it isn't up. */
  #cover: Promise<{ file: File; source: string } | undefined> | undefined;

  constructor(
    readonly file: File,
    readonly kind: MessageContent['kind'],
    /** Chosen in this run of the app; that of an earlier one is a copy, which goes with the message. */
    readonly isNew: boolean,
    /** Hears what the message tells of a video and its cover. */
    readonly describe: (facts: object) => void,
  ) {
    this.isSlow = kind === 'video' || kind === 'file';
    this.source = URL.createObjectURL(file);
    // At once: the user wants to see which one waits.
    if (kind === 'video') this.#cover = this.#readVideo();
    makeAutoObservable(this);
    setTimeout(() => {
      this.isSlow = true;
    }, slowMs);
  }

  async #readVideo() {
    const { cover, ...facts } = await readVideo(this.file);
    const source = cover ? URL.createObjectURL(cover) : '';
    this.describe({ ...facts, coverUrl: source });
    return cover && { file: cover, source };
  }

  /** Takes the phone's copy, if there is one. Answers what the message tells of the file from now on. */
  async run(file: File, signal: AbortSignal): Promise<object> {
    const cover = await this.#cover;
    if (cover) {
      const coverUrl = await messaging.storeFile(cover.file, { signal });
      saveSource(coverUrl, cover.source);
      this.describe({ coverUrl });
      this.#cover = undefined;
    }
    // Without a copy, what the user has deleted or changed since is lost.
    await file
      .slice(0, 1)
      .arrayBuffer()
      .catch(() => {
        throw new MessagingError(`${file.name} can't be read.`, MessagingErrorCode.call);
      });
    // One that moves would stand still; one that can't be read here goes as it is.
    const isStill = this.kind === 'image' && file.type !== 'image/gif';
    const ready = isStill ? await compressPicture(file).catch(() => file) : file;
    const onSent = (bytes: number) => {
      // What goes up around the file is told with it.
      this.progress = Math.min(bytes / (ready.size || 1), 1);
    };
    const url = await messaging.storeFile(ready, { signal, onSent });
    if (this.isNew) saveSource(url, this.source);
    else this.end();
    return this.kind === 'image' ? { url, size: ready.size } : { url };
  }

  end(): void {
    URL.revokeObjectURL(this.source);
  }
}
