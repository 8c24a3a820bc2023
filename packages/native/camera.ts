/** The back camera, which shows in a video element what it sees. */
export class Camera {
  readonly #video: HTMLVideoElement;
  #stream: MediaStream | undefined;
  #isWanted = false;

  constructor(video: HTMLVideoElement) {
    this.#video = video;
  }

  /** Fails where there is none, while another app has it, and when the user refuses it. */
  async open(): Promise<void> {
    this.#isWanted = true;
    const stream = await navigator.mediaDevices.getUserMedia({
      video: { facingMode: 'environment', width: { ideal: 1280 }, height: { ideal: 720 } },
    });
    // Opening takes its time: the user may be gone, or back again.
    if (!this.#isWanted || this.#stream) return stop(stream);
    this.#stream = stream;
    this.#video.srcObject = stream;
  }

  close(): void {
    this.#isWanted = false;
    if (this.#stream) stop(this.#stream);
    this.#stream = undefined;
    this.#video.srcObject = null;
  }

  pause(): void {
    this.#video.pause();
  }

  resume(): void {
    // Closed in the meantime, there is nothing to play.
    this.#video.play().catch(() => {});
  }

  /** The square in the middle of what it sees now; undefined while it sees nothing. */
  async takePicture(): Promise<ImageBitmap | undefined> {
    const { readyState, videoWidth: width, videoHeight: height } = this.#video;
    if (readyState < HTMLMediaElement.HAVE_CURRENT_DATA) return undefined;
    const side = Math.min(width, height);
    // Just opened or about to close, it may have no picture to give.
    return createImageBitmap(this.#video, (width - side) / 2, (height - side) / 2, side, side).catch(
      () => undefined,
    );
  }

  get isTorchOn(): boolean {
    const [track] = this.#stream?.getVideoTracks() ?? [];
    const settings: { torch?: boolean } = track?.getSettings() ?? {};
    return settings.torch ?? false;
  }

  /** Many cameras have no torch: `isTorchOn` tells what has come of it. */
  async switchTorch(torch: boolean): Promise<void> {
    const wish: object = { torch };
    const [track] = this.#stream?.getVideoTracks() ?? [];
    await track?.applyConstraints({ advanced: [wish] }).catch(() => {});
  }
}

function stop(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}
