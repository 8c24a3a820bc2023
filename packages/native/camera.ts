/** Sufficient for codes of 3 cm at a distance of 30 cm. Some phones don't support unusual sizes. */
const size = { width: { ideal: 1920 }, height: { ideal: 1080 } };
/** In ms. Every camera delivers several frames in this time. */
const checkInterval = 1000;
/** Number of failed attempts, because another app uses the camera, after which the user is told. */
const maxFailures = 3;

/** Shows the picture of the back camera in a video element while the page is visible. */
export class Camera {
  /**
   * Whether the torch is on. Stored here because some iPhones report the state late. Closing the camera turns
   * the torch off.
   */
  isTorchOn = false;
  readonly #video: HTMLVideoElement;
  readonly #onMissing: (isMissing: boolean) => void;
  readonly #timer = setInterval(() => this.#check(), checkInterval);
  #stream: MediaStream | undefined;
  /**
   * The latest attempt to open the camera. Set to undefined if `#check` should try again, for example because
   * another app was using the camera.
   */
  #opening: Promise<MediaStream> | undefined;
  #failures = 0;
  /** Number of frames at the last check. Infinity while the video is paused. */
  #count = Number.POSITIVE_INFINITY;
  #isMoving = false;

  /**
   * Calls `onMissing(true)` if there is no camera, if the user has denied the permission or if another app
   * keeps using it, and `onMissing(false)` when the camera works.
   */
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
    // Fails if the camera was closed in the meantime.
    this.#video.play().catch(() => {});
  }

  /** Returns the central square of the current picture, or undefined if there is none yet. */
  async takePicture(): Promise<ImageBitmap | undefined> {
    const { readyState, videoWidth: width, videoHeight: height } = this.#video;
    if (readyState < HTMLMediaElement.HAVE_CURRENT_DATA) return undefined;
    const side = Math.min(width, height);
    // Fails if the camera was just opened or is closing.
    return createImageBitmap(this.#video, (width - side) / 2, (height - side) / 2, side, side).catch(
      () => undefined,
    );
  }

  /** Turns the torch on or off. Many cameras have none, so check `isTorchOn` afterwards. */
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
    // On Android, there is no event when another app takes the camera: the picture just freezes. Not all
    // browsers count frames.
    const isFrozen = this.#isMoving && count === this.#count;
    this.#isMoving = !paused && count > this.#count;
    this.#count = count;
    if (isFrozen || this.#stream?.active === false || !this.#opening) void this.#reopen();
  }

  /**
   * Opens the camera again when the page becomes visible, because phones close the cameras of hidden pages.
   * Not all phones report that the screen was turned off, so this doesn't check whether the old picture still
   * works.
   */
  readonly #reopen = async (): Promise<void> => {
    this.#release();
    if (document.hidden) return;
    const opening = openBackCamera();
    this.#opening = opening;
    try {
      const stream = await opening;
      // While the camera was opening, the page may have been hidden or shown again.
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
 * Returns the id of the main back camera. If there are several, Chromium uses the first one, which may not be
 * able to focus on a close code. The main camera is the last one. It has no id until the user has allowed
 * access to cameras.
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
  // Without `exact`, browsers ignore the wish for a certain camera. If the last camera isn't a back camera,
  // use any back camera.
  return openCamera({ deviceId: { exact }, facingMode: { exact: 'environment' } }).catch((error: Error) => {
    if (error.name === 'OverconstrainedError') return openAnyBackCamera();
    throw error;
  });
}

async function openBackCamera(): Promise<MediaStream> {
  const stream = await openMainCamera();
  // Newer iPhones can't focus at 8 cm, the distance at which a code of 4 cm fills the frame. With a zoom of
  // 2, the code fills the frame at 16 cm.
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
