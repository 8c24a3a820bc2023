import { makeAutoObservable } from 'mobx';
import { showErrorToast } from '#kv_component_library/overlays/toast.tsx';
import { dropSource, sourceOf } from '#vesmo_tencent_im_ui/outbox/ownFiles.ts';

/** Plays voice messages, one at a time. */
class SoundPlayer {
  /** Id of the message that is being played, or "". */
  playing = '';
  readonly #audio = new Audio();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
    // Fired at the end of a message, and when the system pauses it for a phone call. Ignore the event if the
    // next message is already playing.
    this.#audio.onpause = () => {
      if (this.#audio.paused) this.stop();
    };
  }

  async play(id: string, url: string): Promise<void> {
    this.playing = id;
    this.#audio.src = sourceOf(url);
    try {
      await this.#audio.play();
    } catch (error) {
      // Another message was started, or playing was stopped.
      if ((error as Error).name === 'AbortError') return;
      if (dropSource(url)) return this.play(id, url);
      console.error(error);
      showErrorToast('语音播放失败，请重试');
      this.stop();
    }
  }

  stop(): void {
    this.playing = '';
    this.#audio.pause();
  }
}

export const soundPlayer = new SoundPlayer();
