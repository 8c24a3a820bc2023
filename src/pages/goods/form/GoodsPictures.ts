import { makeAutoObservable, observable } from 'mobx';
import { draftRestoredText } from '#common/FormDraft.ts';
import { choosePicture, restorePicture } from '#common/pictures/choosePicture.ts';
import { PictureKind } from '#common/pictures/PictureKind.ts';
import { uploadFile } from '#common/pictures/uploadFile.ts';
import { fileDownloadUrl } from '#common/request/fileDownloadUrl.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { showResultToast, showToast } from '#kv_component_library/overlays/toast.tsx';

export interface GoodsPicture {
  url: string;
  /** "" until the picture is uploaded. */
  fileId: string;
  /** Upload progress from 0 to 1. */
  sent: number;
}

/** The pictures of the goods in their order. Each is shown at once and uploaded in the background. */
export class GoodsPictures {
  items: GoodsPicture[] = [];

  constructor(
    readonly route: Route,
    readonly maxCount: number,
    /** Used to restore a photo after the phone has killed the app. */
    readonly restoreKey: string,
  ) {
    makeAutoObservable(this, { route: false }, { autoBind: true });
  }

  get isFull(): boolean {
    return this.items.length >= this.maxCount;
  }

  get isUploading(): boolean {
    return this.items.some(({ fileId }) => !fileId);
  }

  get fileIds(): string[] {
    return this.items.map(({ fileId }) => fileId);
  }

  show(fileIds: readonly string[]): void {
    this.items = fileIds.map((fileId) => ({ fileId, url: fileDownloadUrl(fileId), sent: 1 }));
  }

  async add(): Promise<void> {
    await this.#store(await choosePicture(this.route, this.restoreKey));
  }

  /** Adds a photo that was taken when the phone killed the app. */
  async restore(): Promise<void> {
    const file = await restorePicture(this.restoreKey);
    // There may have been several photos, so tell the user.
    if (file) showToast(draftRestoredText);
    await this.#store(file);
  }

  async #store(file: File | undefined): Promise<void> {
    if (!file || this.route.isDisposed) return;
    const url = URL.createObjectURL(file);
    this.route.onDispose(() => URL.revokeObjectURL(url));
    const picture: GoodsPicture = observable({ url, fileId: '', sent: 0 });
    this.items.push(picture);
    const stored = await uploadFile(file, PictureKind.other, {
      onSent: (sent, total) => {
        picture.sent = sent / total;
      },
    });
    if (stored?.ok) picture.fileId = stored.data;
    else if (this.items.includes(picture)) {
      this.remove(picture);
      showResultToast('上传图片失败，请重新上传', 'cross');
    }
  }

  remove(picture: GoodsPicture): void {
    this.items = this.items.filter((one) => one !== picture);
  }
}
