import { openMicrophone } from './microphone.ts';

export interface SoundRecording {
  /** How loud it is at this moment, from 0 to 1. */
  volume(): number;
  stop(): void;
  /**
   * What was recorded, once that has ended: by `stop`, or because the system needs the microphone or has put the
   * app into the background.
   */
  sound: Promise<{ file: File; seconds: number }>;
}

/** AAC plays everywhere. Android's web views before 126 write WebM only, which iPhones play from 17.4 on. */
const types = ['audio/mp4;codecs=mp4a.40.2', 'audio/mp4', 'audio/webm'];

/** Enough for speech, and small on a bad line. */
const audioBitsPerSecond = 64_000;

/** Begins at once. Fails where there is no microphone, and when the user refuses it. */
export async function recordSound(): Promise<SoundRecording> {
  const stream = await openMicrophone();
  const [track] = stream.getAudioTracks();
  const ends = new AbortController();
  const { signal } = ends;
  // The phone shows a sign for as long as the microphone is open.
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
        // Servers and players choke on the codecs that stand behind it.
        const type = recorder.mimeType.replace(/;.*/, '');
        const name = `${Date.now()}.${type === 'audio/mp4' ? 'm4a' : 'webm'}`;
        resolve({ file: new File(pieces, name, { type }), seconds });
      };
    });
    const stop = () => {
      if (recorder.state !== 'inactive') recorder.stop();
    };
    // An incoming call only silences it on some phones.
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
    // Speech close to the phone reaches about a quarter of what can be told.
    return Math.min(1, 4 * Math.sqrt(power));
  };
}
