import { makeAutoObservable } from 'mobx';
import { watchKeyboardOverlap } from '#native/keyboard.ts';
import { openStorage } from '#native/storage.ts';

const key = 'keyboardHeight';

/** The phone's on-screen keyboard. */
class PhoneKeyboard {
  /** How much of the page it covers at the moment, in px. */
  height = 0;
  /** Last known height of the keyboard in px; 0 if it was never opened on this phone. */
  usualHeight = 0;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  async watch(): Promise<void> {
    this.usualHeight = Number((await openStorage()).get(key));
    watchKeyboardOverlap(this.move);
  }

  move(height: number): void {
    // Some browsers report the movement in steps. While the keyboard closes, its height is smaller than usual.
    if (height > this.height) void this.saveHeight(height);
    this.height = height;
  }

  async saveHeight(height: number): Promise<void> {
    if (height === this.usualHeight) return;
    this.usualHeight = height;
    await (await openStorage()).set(key, String(height));
  }
}

export const phoneKeyboard = new PhoneKeyboard();
void phoneKeyboard.watch();
