import type { MouseEvent } from 'react';

/** How wide a fingertip is, in px. */
export const touchTargetSize = 44;

/**
 * The button, link or field that a touch beside it was meant for, if any: each takes the touches on a fingertip
 * around its centre, however small it looks. What a touch does hit keeps it, unless the missed one lies on that,
 * as buttons do on cards that can be tapped themselves. Of several the nearest counts.
 */
export function findMissedTarget({ target, clientX: x, clientY: y }: MouseEvent): HTMLElement | undefined {
  // A mouse hits what it points at.
  if (!matchMedia('(pointer: coarse)').matches) return undefined;
  const hit = tappable(target as Element);
  if (hit && !hit.matches('button, a')) return undefined;
  for (let away = 4; away < touchTargetSize / 2; away += 4) {
    for (const dx of [0, -away, away]) {
      for (const dy of [0, -away, away]) {
        const near = tappable(document.elementFromPoint(x + dx, y + dy));
        if (near && near !== hit && isProbableTarget(near, x, y, hit)) return near;
      }
    }
  }
  return undefined;
}

export const tappable = (element: Element | null) => element?.closest<HTMLElement>(':enabled, a, label');

function isProbableTarget(near: HTMLElement, x: number, y: number, hit?: HTMLElement | null): boolean {
  const { left, top, right, bottom } = near.getBoundingClientRect();
  // Something else covers it there; at its very edge only the touch's place is rounded.
  if (x > left + 1 && x < right - 1 && y > top + 1 && y < bottom - 1) return false;
  if (!isInReach(near, x, y)) return false;
  if (!hit) return true;
  // A button that floats over the missed one keeps its touches.
  const [upper, lower] = document
    .elementsFromPoint((left + right) / 2, (top + bottom) / 2)
    .filter((one) => one === near || one === hit);
  return upper === near && lower === hit;
}

/** Whether a touch there is on it, or on a fingertip around its centre. */
export function isInReach(button: Element, x: number, y: number): boolean {
  const { left, top, width, height } = button.getBoundingClientRect();
  const isNear = (position: number, size: number) =>
    Math.abs(position - size / 2) <= Math.max(size, touchTargetSize) / 2;
  return isNear(x - left, width) && isNear(y - top, height);
}
