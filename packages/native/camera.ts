/** Enough for codes of 3 cm that are 30 cm away. Some phones fail at sizes that aren't usual. */
const size = { width: { ideal: 1920 }, height: { ideal: 1080 } };
/** ms. No camera takes as long from one picture to the next. */
const checkInterval = 1000;
/** So often another app may have the camera before the user learns that there is none. */
const maxFailures = 3;

/** Shows in a video element what the back camera sees, while the user sees the page. */
export class Camera {
  /** Lights until the camera closes. Some iPhones tell it so late that it has to be remembered. */
  isTorchOn = false;
  readonly #video: HTMLVideoElement;
  readonly #onMissing: (isMissing: boolean) => void;
  readonly #timer = setInterval(() => this.#check(), checkInterval);
  #stream: MediaStream | undefined;
  /** None while it is worth another try. */
  #opening: Promise<MediaStream> | undefined;
  #failures = 0;
  /** How many pictures it had given at the last check; a paused one gives none. */
  #count = Number.POSITIVE_INFINITY;
  #isMoving = false;

  /** `onMissing` learns when there is no camera, the user refuses it or another app keeps it, and when it is back. */
  constructor(video: HTMLVideoElement, onMissing: (isMissing: boolean) => void) {
    this.#video = video;
    this.#onMissing = onMissing;
    document.addEventListener('visibilitychange', this.#reopen);
    void this.#reopen();
  }

  close(): void {
    clearInterval(this.#timer);
    document.removeEventListener('visibilitychange', this.#reopen);
    this.#release();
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

  /** Many cameras have no torch: `isTorchOn` tells what has come of it. */
  async switchTorch(torch: boolean): Promise<void> {
    const wish: object = { torch };
    const [track] = this.#stream?.getVideoTracks() ?? [];
    const abilities = track?.getCapabilities() as { torch?: boolean } | undefined;
    if (!track || !abilities?.torch) return;
    const isDone = await track.applyConstraints({ advanced: [wish] }).then(
      () => true,
      () => false,
    );
    if (isDone) this.isTorchOn = torch;
  }

  #check(): void {
    const { paused } = this.#video;
    const count = paused ? Number.POSITIVE_INFINITY : this.#video.getVideoPlaybackQuality().totalVideoFrames;
    // When another app takes the camera, Android says nothing: the picture freezes. Not all engines count pictures.
    const isFrozen = this.#isMoving && count === this.#count;
    this.#isMoving = !paused && count > this.#count;
    this.#count = count;
    if (isFrozen || this.#stream?.active === false || !this.#opening) void this.#reopen();
  }

  /**
   * Phones take the camera away from pages out of sight. Not all tell when their screen goes off, so whoever comes
   * back gets a new picture in any case.
   */
  readonly #reopen = async (): Promise<void> => {
    this.#release();
    if (document.hidden) return;
    const opening = openBackCamera();
    this.#opening = opening;
    try {
      const stream = await opening;
      // Opening takes its time: the user may be gone, or back again.
      if (this.#opening !== opening) return stop(stream);
      this.#stream = stream;
      this.#video.srcObject = stream;
      this.#failures = 0;
      this.#onMissing(false);
    } catch (error) {
      if (this.#opening !== opening) return;
      const isInUse = ['NotReadableError', 'AbortError'].includes((error as Error).name);
      if (isInUse) this.#opening = undefined;
      if (!isInUse || ++this.#failures >= maxFailures) this.#onMissing(true);
    }
  };

  #release(): void {
    if (this.#stream) stop(this.#stream);
    this.#stream = undefined;
    this.#opening = undefined;
    this.#count = Number.POSITIVE_INFINITY;
    this.#isMoving = false;
    this.#video.srcObject = null;
    this.isTorchOn = false;
  }
}

/**
 * Of several back cameras Chromium takes the first, which may see no code from near. The main one comes last; it has no
 * id before the user has allowed cameras.
 */
async function findMainCamera(): Promise<string | undefined> {
  const { mediaDevices, userAgent } = navigator;
  if (!/Android.*Chrome/.test(userAgent)) return undefined;
  return (await mediaDevices.enumerateDevices()).findLast(({ kind }) => kind === 'videoinput')?.deviceId;
}

const openCamera = (which: MediaTrackConstraints): Promise<MediaStream> =>
  navigator.mediaDevices.getUserMedia({ video: { ...size, ...which } });

const openAnyBackCamera = () => openCamera({ facingMode: 'environment' });

async function openMainCamera(): Promise<MediaStream> {
  let exact = await findMainCamera();
  if (!exact) {
    const first = await openAnyBackCamera();
    exact = await findMainCamera();
    if (!exact || exact === first.getVideoTracks()[0]?.getSettings().deviceId) return first;
    stop(first);
  }
  // Mere wishes for a camera go unheard. Where the last one doesn't look backwards, any that does has to do.
  return openCamera({ deviceId: { exact }, facingMode: { exact: 'environment' } }).catch((error: Error) => {
    if (error.name === 'OverconstrainedError') return openAnyBackCamera();
    throw error;
  });
}

async function openBackCamera(): Promise<MediaStream> {
  const stream = await openMainCamera();
  // Newer iPhones see nothing sharp at 8 cm, from where a code of 4 cm fills the frame: now it does from 16.
  if (navigator.userAgent.includes('iPhone')) {
    const wish: object = { zoom: 2 };
    const [track] = stream.getVideoTracks();
    track?.applyConstraints({ ...size, advanced: [wish] }).catch(() => {});
  }
  return stream;
}

function stop(stream: MediaStream): void {
  for (const track of stream.getTracks()) track.stop();
}
