import { fingertip, isInReach, tappable } from './nearMiss.ts';

/** ms between the halves of a double tap. */
const pause = 320;

interface Tap {
  time: number;
  x: number;
  y: number;
  /** What it was meant for. */
  aim: WeakRef<Element>;
}

let last: Tap | undefined;
/** When the finger has come down, and on what. */
let landing: { time: number; on: WeakRef<Element> } | undefined;

export function land({ timeStamp: time, target }: { timeStamp: number; target: EventTarget }): void {
  landing = { time, on: aimOf(target as Element) };
}

/**
 * A tap isn't meant for what has only come up under the finger since that came down. Nor is the second half of a double
 * tap, when the first has taken away or moved what it was meant for. `missed`: what a tap beside it is meant for.
 */
export function isStray({ type, target, clientX: x, clientY: y }: MouseEvent, missed?: Element): boolean {
  if (!landing) return false;
  const { time, on } = landing;
  const former = last;
  const isSecond = former && time - former.time < pause && Math.hypot(x - former.x, y - former.y) < fingertip;
  const isDropped = !isThere(on.deref()) || (isSecond === true && !isInPlace(former));
  if (type !== 'click') return isDropped;
  landing = undefined;
  if (!isDropped) last = { time, x, y, aim: aimOf(missed ?? (target as Element)) };
  else if (former) former.time = time;
  return isDropped;
}

const aimOf = (hit: Element) => new WeakRef(tappable(hit) ?? hit);

const isThere = (element: Element | undefined): element is Element =>
  element?.isConnected === true && !element.closest('[inert], [hidden]');

function isInPlace({ aim, x, y }: Tap): boolean {
  const element = aim.deref();
  return isThere(element) && isInReach(element, x, y);
}
