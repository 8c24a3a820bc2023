import { writeJpeg } from '#kv_component_library/pictures/compressPicture.ts';
import { fitCover } from './chosenMedia.ts';

/** Maximum time in ms to load the first frame of a video. */
const timeoutMs = 8000;

interface VideoFacts {
  width: number;
  height: number;
  seconds: number;
  cover?: File;
}

/**
 * Returns the size, the duration and a cover picture of a video. If the browser can't read the video, the
 * numbers are 0 and there is no cover.
 */
export async function readVideo(file: File): Promise<VideoFacts> {
  const video = document.createElement('video');
  Object.assign(video, { muted: true, playsInline: true, preload: 'auto' });
  const timeout = new AbortController();
  const waitFor = (event: string) =>
    new Promise<void>((resolve, reject) => {
      const { signal } = timeout;
      video.addEventListener(event, () => resolve(), { signal, once: true });
      video.addEventListener('error', () => reject(video.error), { signal });
      signal.addEventListener('abort', () => reject(new Error(`No ${event} after ${timeoutMs} ms`)));
    });
  const timer = setTimeout(() => timeout.abort(), timeoutMs);
  const facts: VideoFacts = { width: 0, height: 0, seconds: 0 };
  try {
    const metadata = waitFor('loadedmetadata');
    video.src = URL.createObjectURL(file);
    await metadata;
    const { videoWidth: width, videoHeight: height, duration } = video;
    // Videos recorded by a browser have no duration.
    Object.assign(facts, { width, height, seconds: Number.isFinite(duration) ? Math.round(duration) : 0 });
    // iPhones load a frame only when seeking. The very first frame is often black.
    const frame = waitFor('seeked');
    video.currentTime = Math.min(0.5, duration / 2);
    await frame;
    facts.cover = await drawCover(video);
  } catch (error) {
    console.info('A video goes without a cover.', error);
  } finally {
    clearTimeout(timer);
    URL.revokeObjectURL(video.src);
    video.removeAttribute('src');
    video.load();
  }
  return facts;
}

function drawCover(video: HTMLVideoElement): Promise<File> {
  const canvas = document.createElement('canvas');
  [canvas.width, canvas.height] = fitCover(video.videoWidth, video.videoHeight);
  canvas.getContext('2d')?.drawImage(video, 0, 0, canvas.width, canvas.height);
  return writeJpeg(canvas, 100);
}
