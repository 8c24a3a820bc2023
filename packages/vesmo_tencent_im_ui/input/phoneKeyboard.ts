import { makeAutoObservable } from 'mobx';
import { watchKeyboardOverlap } from '#native/keyboard.ts';
import { openStorage } from '#native/storage.ts';

const key = 'keyboardHeight';

/** The keyboard on the phone's screen. */
class PhoneKeyboard {
  /** px of the page that it covers now. */
  height = 0;
  /** px that it covered last; 0 until it has been seen on this phone. */
  usualHeight = 0;

  constructor() {
    makeAutoObservable(this, {}, { autoBind: true });
  }

  async watch(): Promise<void> {
    this.usualHeight = Number((await openStorage()).get(key));
    watchKeyboardOverlap(this.move);
  }

  move(height: number): void {
    // Some browsers tell of it in steps: on its way down it isn't as high as usual.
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
