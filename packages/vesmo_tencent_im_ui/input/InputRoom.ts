import { makeAutoObservable, reaction } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { hasPhysicalKeyboard, undoShift } from '#native/keyboard.ts';
import { phoneKeyboard } from './phoneKeyboard.ts';

export type Panel = 'stickers' | 'more';

/** In px. */
const minPanelHeight = 248;
/** From this number of characters on, there is more space below the text. */
const longText = 46;
/** Time in ms in which the keyboard has to start opening. */
const timeoutMs = 500;

/**
 * The space below the input bar, for the phone's keyboard or a panel. Both have the same height, so that the
 * bar doesn't jump.
 */
export class InputRoom {
  panel: Panel | undefined = undefined;
  isKeyboardOpening = false;
  #stopWaiting = () => {};

  constructor(readonly route: Route) {
    makeAutoObservable(this, { route: false }, { autoBind: true });
    route.onDispose(reaction(() => phoneKeyboard.height, undoShift));
  }

  open(panel: Panel | undefined): void {
    this.#stopWaiting();
    this.isKeyboardOpening = false;
    this.panel = panel;
  }

  close(): void {
    this.open(undefined);
  }

  /**
   * Called when the user goes back to typing. If the keyboard's height is known, the space is reserved before
   * the keyboard opens.
   */
  awaitKeyboard(): void {
    const isExpected = !hasPhysicalKeyboard() && (!!this.panel || phoneKeyboard.usualHeight > 0);
    this.close();
    this.isKeyboardOpening = isExpected;
    this.#stopWaiting = this.route.after(timeoutMs, () => {
      this.isKeyboardOpening = false;
    });
  }

  /** Returns the height of this space as a CSS length. `--bottom` is the safe area at the bottom of the screen. */
  heightBelow({ length }: string): string {
    const { height, usualHeight } = phoneKeyboard;
    if (this.panel || (this.isKeyboardOpening && !height)) {
      return `max(${usualHeight}px, ${minPanelHeight}px + var(--bottom))`;
    }
    if (!height && length >= longText) return 'calc(25px + var(--bottom))';
    return `max(${height}px, var(--bottom))`;
  }
}
