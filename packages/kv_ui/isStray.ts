import { fingertip, tappable } from './nearMiss.ts';

/** ms between the halves of a double tap, from the finger's going up to its coming down. */
const pause = 320;

/** The last tap, and what it was meant for. */
let last = { time: Number.NEGATIVE_INFINITY, x: 0, y: 0, aim: null as Element | null };
let landing = 0;

/** A finger comes down. */
export function land({ timeStamp }: { timeStamp: number }): void {
  landing = timeStamp;
}

/**
 * Many people tap twice. When the first tap has taken away what it was meant for, the second one hits whatever
 * lies there by then, and isn't meant for that. `missed` is what a tap beside it was meant for.
 */
export function isStray(
  { type, target, timeStamp: time, clientX: x, clientY: y }: MouseEvent,
  missed?: Element,
) {
  const isSecond = landing - last.time < pause && Math.hypot(x - last.x, y - last.y) < fingertip;
  const stays = last.aim?.isConnected && !last.aim.closest('[inert], [hidden]');
  const isDropped = isSecond && !stays;
  if (type === 'click') {
    const hit = target as Element;
    last = isDropped ? { ...last, time } : { time, x, y, aim: missed ?? tappable(hit) ?? hit };
  }
  return isDropped;
}
