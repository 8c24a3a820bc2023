import { makeAutoObservable, reaction } from 'mobx';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { hasPhysicalKeyboard, undoShift } from '#native/keyboard.ts';
import { phoneKeyboard } from './phoneKeyboard.ts';

export type Panel = 'stickers' | 'more';

/** px */
const minPanelHeight = 248;
/** Letters from which on a text has more room below it. */
const longText = 46;
/** ms within which a keyboard that has been asked for begins to come. */
const timeoutMs = 500;

/** The room below the bar: for the phone's keyboard or a panel, as high as each other, so that nothing jumps. */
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

  /** The user goes on in the text. Where the keyboard's height is known, the bar is above it before it comes. */
  awaitKeyboard(): void {
    const isExpected = !hasPhysicalKeyboard() && (!!this.panel || phoneKeyboard.usualHeight > 0);
    this.close();
    this.isKeyboardOpening = isExpected;
    this.#stopWaiting = this.route.after(timeoutMs, () => {
      this.isKeyboardOpening = false;
    });
  }

  /** Below that text, in CSS; `--bottom` is what the phone itself needs at the screen's foot. */
  heightBelow({ length }: string): string {
    const { height, usualHeight } = phoneKeyboard;
    if (this.panel || (this.isKeyboardOpening && !height)) {
      return `max(${usualHeight}px, ${minPanelHeight}px + var(--bottom))`;
    }
    if (!height && length >= longText) return 'calc(25px + var(--bottom))';
    return `max(${height}px, var(--bottom))`;
  }
}
