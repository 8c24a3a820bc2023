import { makeAutoObservable, observableRef } from 'mobx';
import type { SoundRecording } from '#native/recordSound.ts';

/** ms after which a touch counts as a press; a mere tap does nothing. */
const pressTime = 500;

/** How a press ends: the finger goes up, has slid away before, or is taken off by the system (a call, another app). */
type Release = 'send' | 'cancel' | 'interrupt';

interface VoiceTake {
  file: File;
  seconds: number;
  /** The user hasn't said whether it shall be sent. */
  isInterrupted: boolean;
}

/**
 * Records for as long as a finger stays down, from the touch on: people speak before it counts as a press. Each press is
 * on its own: one that still ends disturbs no other.
 */
export class VoiceRecorder {
  /** For long enough: the user speaks. */
  isHeld = false;
  /** Released there, nothing is sent. */
  isAway = false;
  recording: SoundRecording | undefined;
  /** Ends the touch that lasts. */
  #end: ((releaseKind: Release) => void) | undefined;
  #touchedAt = 0;

  constructor(private readonly record: () => Promise<SoundRecording>) {
    makeAutoObservable<this, 'record'>(this, { record: false, recording: observableRef }, { autoBind: true });
  }

  /**
   * Answers what was said once the finger is up; undefined when it isn't wanted. Fails without a microphone. The times are
   * those of the touches: a busy page learns of them late.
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
      // The finger may be up already.
      void release.then(() => {
        isReleased = true;
        recording.stop();
      });
      if (this.#end === end) this.recording = recording;
      const sound = await recording.sound;
      // A recorder that stops by itself may miss the end of what was said.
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
