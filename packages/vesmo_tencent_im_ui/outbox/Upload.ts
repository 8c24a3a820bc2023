import { makeAutoObservable } from 'mobx';
import { compressPicture } from '#kv_component_library/pictures/compressPicture.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import type { MessageContent } from '#kv_tencent_im_sdk/MessagingService.ts';
import { StorageError } from '#native/StorageError.ts';
import { readVideo } from '#vesmo_tencent_im_ui/media/readVideo.ts';
import { saveSource } from './ownFiles.ts';

/** If an upload takes longer than this, in ms, later messages no longer wait for it. */
const slowMs = 5000;

/** Uploads the file of a message. */
export class Upload {
  /** Progress from 0 to 1. For large files, iPhones report only the end. */
  progress = 0;
  /**
   * Whether later messages are sent before this one. True for videos and files from the start, and for others
   * when they take long or fail.
   */
  isSlow: boolean;
  /** Local URL under which the file is shown until it is uploaded. */
  readonly source: string;
  /** The cover picture of a video, until it is uploaded. */
  #cover: Promise<{ file: File; source: string } | undefined> | undefined;

  constructor(
    readonly file: File,
    readonly kind: MessageContent['kind'],
    /**
     * True if the file was chosen since the app started. Otherwise it is a saved copy, which is deleted
     * together with the message.
     */
    readonly isNew: boolean,
    /** Called with the values that the message needs about a video and its cover. */
    readonly describe: (facts: object) => void,
  ) {
    this.isSlow = kind === 'video' || kind === 'file';
    this.source = URL.createObjectURL(file);
    // Create the cover at once, because the user sees it while the message is waiting.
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

  /** Uploads the saved copy of the file, if there is one. Returns the new values for the message's content. */
  async run(file: File, signal: AbortSignal): Promise<object> {
    const cover = await this.#cover;
    if (cover) {
      const coverUrl = await messaging.storeFile(cover.file, { signal });
      saveSource(coverUrl, cover.source);
      this.describe({ coverUrl });
      this.#cover = undefined;
    }
    // Without a copy, the file is lost if the user has deleted or changed it since.
    await file
      .slice(0, 1)
      .arrayBuffer()
      .catch(() => {
        throw new StorageError('文件已无法读取，请重新选择');
      });
    // Compressing would remove the animation of a GIF. Pictures that can't be read here are sent unchanged.
    const isStill = this.kind === 'image' && file.type !== 'image/gif';
    const ready = isStill ? await compressPicture(file).catch(() => file) : file;
    const onSent = (bytes: number) => {
      // `bytes` includes the rest of the request body.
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
