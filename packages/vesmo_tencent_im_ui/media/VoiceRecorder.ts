import { makeAutoObservable, observableRef } from 'mobx';
import type { SoundRecording } from '#native/recordSound.ts';

/** Time in ms after which a touch counts as a press. A short tap does nothing. */
const pressTime = 500;

/**
 * How a press ends: the finger is lifted, was moved away before, or the system took over the touch (a phone
 * call, another app).
 */
type Release = 'send' | 'cancel' | 'interrupt';

interface VoiceTake {
  file: File;
  seconds: number;
  /** True if the recording was interrupted. The user then decides whether to send it. */
  isInterrupted: boolean;
}

/**
 * Records while a finger is on the button. Recording starts with the touch, because people start to speak
 * before it counts as a press. Presses are independent of each other, so one that is still ending doesn't
 * affect the next one.
 */
export class VoiceRecorder {
  /** Whether the touch has become a press. */
  isHeld = false;
  /** Whether releasing the finger at its current position cancels the recording. */
  isAway = false;
  recording: SoundRecording | undefined;
  /** Ends the current touch. */
  #end: ((releaseKind: Release) => void) | undefined;
  #touchedAt = 0;

  constructor(private readonly record: () => Promise<SoundRecording>) {
    makeAutoObservable<this, 'record'>(this, { record: false, recording: observableRef }, { autoBind: true });
  }

  /**
   * Returns the recording after the finger was lifted, or undefined if the user cancelled it. Throws if there
   * is no microphone. `time` is that of the touch event, because a busy page handles the event late.
   */
  async press(time = performance.now()): Promise<VoiceTake | undefined> {
    if (this.#end) return undefined;
    this.#touchedAt = time;
    const { promise: release, end } = newRelease();
    this.#end = end;
    setTimeout(() => {
      if (this.#end === end) this.isHeld = true;
    }, pressTime);
    this.isAway = false;
    try {
      const recording = await this.record();
      let isReleased = false;
      // The finger may already have been lifted.
      void release.then(() => {
        isReleased = true;
        recording.stop();
      });
      if (this.#end === end) this.recording = recording;
      const sound = await recording.sound;
      // If the phone stopped the recording, the end of the message may be missing.
      const wasStoppedByPhone = !isReleased;
      const releaseKind = await release;
      return releaseKind === 'cancel'
        ? undefined
        : { ...sound, isInterrupted: wasStoppedByPhone || releaseKind === 'interrupt' };
    } catch (error) {
      if (this.#end === end) this.release('cancel');
      throw error;
    }
  }

  slide(isAway: boolean): void {
    this.isAway = isAway;
  }

  release(releaseKind: Release, time = performance.now()): void {
    this.#end?.(time - this.#touchedAt >= pressTime ? releaseKind : 'cancel');
    this.#end = undefined;
    this.isHeld = false;
    this.recording = undefined;
  }
}

function newRelease() {
  let end: (releaseKind: Release) => void = () => {};
  const promise = new Promise<Release>((resolve) => {
    end = resolve;
  });
  return { promise, end };
}
