import { makeAutoObservable } from 'mobx';
import { logException } from '#common/logging/logException.ts';
import { noResponseCode } from '#common/request/request.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { fetchWithLoading } from '#kv_component_library/overlays/LoadingOverlay.tsx';
import { showSuccessToast, showToast } from '#kv_component_library/overlays/toast.tsx';
import { ensureStoragePermission } from '#kv_component_library/permissions/ensurePermission.ts';
import { Camera } from '#native/camera.ts';
import { CodeReader } from '#native/codeReader.ts';
import { pickPicture } from '#native/pictures.ts';
import { storageErrorOr } from '#native/StorageError.ts';
import { bindCloudSpeaker } from '#pages/settings/api.ts';
import { albumText } from './openQrScanner.ts';
import { WriteOffController } from './WriteOffController.ts';

/** Pause between two searches of the camera picture, in ms. It reduces the load on the phone. */
const restTime = 100;
/** How long an error message for a code is shown, in ms. */
const messageTime = 3000;

const unreadable = '无法识别该二维码';

/** Finds codes in the camera picture and runs the action of each. */
export class QrScanController {
  /**
   * Error message for the last code or for the camera; "" if there is none. The one for a code disappears
   * after `messageTime`.
   */
  codeMessage = '';
  cameraMessage = '';
  isTorchOn = false;
  readonly #reader = new CodeReader();
  #camera: Camera | undefined;
  /** Whether a code is being processed. Meanwhile, other codes are ignored. */
  #isPaused = false;
  readonly #speakersBeingBound = new Set<string>();
  #failures = 0;

  constructor(readonly route: Route) {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  /** Message on top of the camera picture; "" if there is none. */
  get message(): string {
    return this.codeMessage || this.cameraMessage;
  }

  /** Starts the camera when the video element is ready. */
  showCamera(video: HTMLVideoElement | null): void {
    if (!video || this.#camera) return;
    this.#camera = new Camera(video, (isMissing) => {
      this.cameraMessage = isMissing ? '无法打开相机，请从相册选择' : '';
    });
    void this.#look();
  }

  release(): void {
    this.#camera?.close();
    this.#reader.close();
  }

  async toggleTorch(): Promise<void> {
    const isOn = !this.isTorchOn;
    await this.#camera?.switchTorch(isOn);
    this.isTorchOn = this.#camera?.isTorchOn ?? false;
    if (this.isTorchOn !== isOn) showToast('当前设备不支持手电筒');
  }

  async scanPictureFromAlbum(): Promise<void> {
    if (!(await ensureStoragePermission(this.route, albumText))) return;
    const picture = await pickPicture('album').catch((error) => {
      logException(error);
      this.#pause();
      this.#resumeAfter(storageErrorOr(error, unreadable));
    });
    if (!picture) return;
    try {
      await this.handleScanResult(await this.#reader.read(picture));
    } catch (error) {
      this.#fail(error, '扫码功能加载失败，请重试');
    }
  }

  async handleScanResult(text: string | undefined): Promise<void> {
    if (this.route.isDisposed) return;
    this.#pause();
    this.#resumeAfter(text ? await this.#routeScannedText(text) : unreadable);
  }

  /** Runs the action for a code. Returns an error message, or "" if it succeeded. */
  async #routeScannedText(text: string): Promise<string> {
    if (text.includes('site/api/orders/write-off')) {
      const writeOff = appNavigator.findController(WriteOffController, this.route);
      if (!writeOff) return '请在订单核销页面扫描核销码';
      const query = new URLSearchParams(text.split(/[?#]/)[1]);
      this.route.close();
      void writeOff.lookupWriteOffOrder(query.get('writeOffNumber') ?? '');
      return '';
    }
    this.#speakersBeingBound.add(text);
    const bind = async () => {
      const response = await bindCloudSpeaker(text).finally(() => this.#speakersBeingBound.delete(text));
      if (response?.ok) {
        showSuccessToast('云喇叭绑定成功');
        this.route.close(text);
      }
      return response;
    };
    // If the connection breaks, this can take two minutes. When the user presses back, scanning continues.
    const response = await fetchWithLoading(this.route, bind);
    // After a success, the page has closed. Without a response, the user has pressed back or was already told why.
    if (!response || response.ok) return '';
    return response.code === noResponseCode ? response.message : unreadable;
  }

  async #look(): Promise<void> {
    if (this.#camera && !this.#isPaused && this.route.isOnTop) {
      this.isTorchOn = this.#camera.isTorchOn;
      try {
        const picture = await this.#camera.takePicture();
        const text = picture && (await this.#reader.read(picture));
        // If the user has pressed back, the camera may still see a speaker that is being bound.
        const isNew = text && !this.#speakersBeingBound.has(text);
        if (isNew && !this.#isPaused) await this.handleScanResult(text);
      } catch (error) {
        this.#fail(error, '扫码功能加载失败，正在重试');
      }
    }
    this.route.after(restTime, () => void this.#look());
  }

  #fail(error: unknown, message: string): void {
    logException(error);
    this.#pause();
    this.#resumeAfter(message);
    // On a weak network, the code reader loads eventually. If it still fails, the app may have been updated,
    // and its old files no longer exist.
    if (++this.#failures === 3) appNavigator.onMissingPage('扫码', error);
  }

  #pause(): void {
    this.#isPaused = true;
    this.#camera?.pause();
  }

  #resumeAfter(message: string): void {
    this.codeMessage = message;
    this.route.after(messageTime, () => {
      this.codeMessage = '';
      this.#camera?.resume();
      // Until the next frame arrives, the camera picture still shows the previous code.
      this.route.after(restTime, () => {
        this.#isPaused = false;
      });
    });
  }
}
