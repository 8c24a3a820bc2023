import { tappable, touchTargetSize } from './findMissedTarget.ts';

/** Maximum time in ms between the two taps of a double tap. */
const doubleTapMs = 320;
/** Buttons and wheels that people tap many times in a row on purpose. */
const repeatable = '[aria-label="返回"], [role=listbox], [data-repeatable]';

interface Tap {
  /** When and where the touch started. */
  time: number;
  x: number;
  y: number;
  /** The button, link or field at that position, and its place on the screen at that time. */
  aim: WeakRef<Element>;
  box: DOMRect;
  /** When the latest ignored repetition of this tap started. At first, the same as `time`. */
  repeatedAt: number;
  isAccidental?: boolean;
}

let lastTap: Tap | undefined;
let currentTap: Tap | undefined;

type Touch = Pick<PointerEvent, 'type' | 'timeStamp' | 'clientX' | 'clientY' | 'target'>;

/** Records the start of a touch, or forgets it if the touch became a scroll or swipe. */
export function trackTouch({ type, timeStamp: time, clientX: x, clientY: y, target }: Touch): void {
  currentTap =
    type === 'pointerdown' ? { time, x, y, repeatedAt: time, ...aimAt(target as Element) } : undefined;
}

/**
 * Whether a tap should be ignored: because its target appeared under the finger during the touch, or because it
 * quickly follows a tap at the same place whose target has disappeared or moved. `missed` is the button that the tap
 * just missed.
 */
export function isAccidentalTap({ type, target }: MouseEvent, missed?: Element): boolean {
  const [tap, previousTap] = [currentTap, lastTap];
  if (!tap) return false;
  // Ignored taps extend the pause, except on buttons that people tap repeatedly on purpose.
  const isRepeatable = (missed ?? (target as Element)).closest(repeatable) !== null;
  const isDoubleTap =
    previousTap !== undefined &&
    tap.time - (isRepeatable ? previousTap.time : previousTap.repeatedAt) < doubleTapMs &&
    Math.hypot(tap.x - previousTap.x, tap.y - previousTap.y) < touchTargetSize;
  const hit = missed ?? tappable(target as Element);
  const hitsOther = Boolean(hit) && hit !== tap.aim.deref();
  // Decide only once, because the page may move when the tap takes the focus from a field.
  tap.isAccidental ??= (hitsOther && !isInPlace(tap)) || (isDoubleTap && !isInPlace(previousTap));
  if (type !== 'click') return tap.isAccidental;
  currentTap = undefined;
  if (!tap.isAccidental) lastTap = missed ? { ...tap, ...aimAt(missed) } : tap;
  else if (isDoubleTap) previousTap.repeatedAt = tap.time;
  return tap.isAccidental;
}

function aimAt(hit: Element): Pick<Tap, 'aim' | 'box'> {
  const aim = tappable(hit) ?? hit;
  return { aim: new WeakRef(aim), box: aim.getBoundingClientRect() };
}

function isInPlace({ aim, box }: Tap): boolean {
  const element = aim.deref();
  if (!element?.isConnected || element.closest('[inert], [hidden]')) return false;
  const { left, top } = element.getBoundingClientRect();
  return Math.hypot(left - box.left, top - box.top) < touchTargetSize / 2;
}
