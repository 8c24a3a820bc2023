import { tappable, touchTargetSize } from './findMissedTarget.ts';

/** ms between the halves of a double tap. */
const doubleTapMs = 320;

interface Tap {
  /** When the finger has come down, and where. */
  time: number;
  x: number;
  y: number;
  /** What it is meant for, and where that stood. */
  aim: WeakRef<Element>;
  box: DOMRect;
  isAccidental?: boolean;
}

let lastTap: Tap | undefined;
let currentTap: Tap | undefined;

type Touch = Pick<PointerEvent, 'type' | 'timeStamp' | 'clientX' | 'clientY' | 'target'>;

/** A finger comes down, or its touch becomes a stroke. */
export function trackTouch({ type, timeStamp: time, clientX: x, clientY: y, target }: Touch): void {
  currentTap = type === 'pointerdown' ? { time, x, y, ...aimAt(target as Element) } : undefined;
}

/**
 * A tap isn't meant for what has come up under the finger since that came down. Nor is the second half of a double tap,
 * when the first has taken away or moved what it was meant for. `missed`: what a tap beside it is meant for.
 */
export function isAccidentalTap({ type, target }: MouseEvent, missed?: Element): boolean {
  const [tap, previousTap] = [currentTap, lastTap];
  if (!tap) return false;
  const isDoubleTap =
    previousTap !== undefined &&
    tap.time - previousTap.time < doubleTapMs &&
    Math.hypot(tap.x - previousTap.x, tap.y - previousTap.y) < touchTargetSize;
  const hit = missed ?? tappable(target as Element);
  const hitsOther = Boolean(hit) && hit !== tap.aim.deref();
  // Found out once: a field that loses the focus by the tap may move the page.
  tap.isAccidental ??= (hitsOther && !isInPlace(tap)) || (isDoubleTap && !isInPlace(previousTap));
  if (type !== 'click') return tap.isAccidental;
  currentTap = undefined;
  // An ignored tap doesn't restart the pause. Otherwise only the first of many quick taps on 返回 or a wheel would
  // count.
  if (!tap.isAccidental) lastTap = missed ? { ...tap, ...aimAt(missed) } : tap;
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
