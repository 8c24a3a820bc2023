import { openMicrophone } from './microphone.ts';

export interface SoundRecording {
  /** The current volume from 0 to 1. */
  volume(): number;
  stop(): void;
  /**
   * Resolves when the recording has ended: because `stop` was called, the system needs the microphone, or the
   * app went to the background.
   */
  sound: Promise<{ file: File; seconds: number }>;
}

/**
 * AAC can be played everywhere. Android's web views before version 126 only record WebM, which iPhones play
 * since iOS 17.4.
 */
const types = ['audio/mp4;codecs=mp4a.40.2', 'audio/mp4', 'audio/webm'];

/** Good enough for speech, and small enough for slow connections. */
const audioBitsPerSecond = 64_000;

/** Starts recording. Throws if there is no microphone or the user denies the permission. */
export async function recordSound(): Promise<SoundRecording> {
  const stream = await openMicrophone();
  const [track] = stream.getAudioTracks();
  const ends = new AbortController();
  const { signal } = ends;
  // The phone shows an icon until the microphone is closed.
  signal.addEventListener('abort', () => track?.stop());
  try {
    const mimeType = types.find((type) => MediaRecorder.isTypeSupported(type));
    const recorder = new MediaRecorder(stream, { mimeType, audioBitsPerSecond });
    const pieces: Blob[] = [];
    const start = performance.now();
    const sound = new Promise<{ file: File; seconds: number }>((resolve) => {
      recorder.ondataavailable = ({ data }) => pieces.push(data);
      recorder.onstop = () => {
        const seconds = (performance.now() - start) / 1000;
        ends.abort();
        // Some servers and players don't accept a type that includes codecs.
        const type = recorder.mimeType.replace(/;.*/, '');
        const name = `${Date.now()}.${type === 'audio/mp4' ? 'm4a' : 'webm'}`;
        resolve({ file: new File(pieces, name, { type }), seconds });
      };
    });
    const stop = () => {
      if (recorder.state !== 'inactive') recorder.stop();
    };
    // On some phones, an incoming call only mutes the microphone.
    track?.addEventListener('mute', stop, { signal });
    document.addEventListener('visibilitychange', stop, { signal });
    recorder.start();
    return { volume: measureVolume(stream, signal), stop, sound };
  } catch (error) {
    ends.abort();
    throw error;
  }
}

function measureVolume(stream: MediaStream, signal: AbortSignal): () => number {
  const context = new AudioContext();
  signal.addEventListener('abort', () => void context.close());
  const analyser = context.createAnalyser();
  context.createMediaStreamSource(stream).connect(analyser);
  const wave = new Float32Array(analyser.fftSize);
  return () => {
    analyser.getFloatTimeDomainData(wave);
    const power = wave.reduce((sum, value) => sum + value * value, 0) / wave.length;
    // Speech close to the phone reaches about a quarter of the maximum.
    return Math.min(1, 4 * Math.sqrt(power));
  };
}
