import { makeAutoObservable } from 'mobx';
import { showErrorToast } from '#kv_component_library/overlays/toast.tsx';
import { dropSource, sourceOf } from '#vesmo_tencent_im_ui/outbox/ownFiles.ts';

/** Plays voice messages, one at a time. */
class SoundPlayer {
  /** The id of the message that is heard. */
  playing = '';
  readonly #audio = new Audio();

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
    // At its end, and when the system stops it for a call. The next one may have begun before this is told.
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
      // Another one has been asked for, or none any more.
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
