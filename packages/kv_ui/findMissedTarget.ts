import type { MouseEvent } from 'react';

/** Minimum width and height of a touch target, in px. */
export const touchTargetSize = 44;

/**
 * Returns the button, link or field that the user meant when a touch just missed it, or undefined. Each
 * target accepts touches within 44 × 44 px around its centre, however small it looks. If the touch hits
 * another button, that one wins, unless the missed one is on top of it, like the buttons of a tappable card.
 * If several targets are possible, the nearest wins.
 */
export function findMissedTarget({ target, clientX: x, clientY: y }: MouseEvent): HTMLElement | undefined {
  // A mouse needs no correction.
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
  // The touch is inside the target, so something else must cover it there. The tolerance of 1 px is for
  // rounded coordinates at the edges.
  if (x > left + 1 && x < right - 1 && y > top + 1 && y < bottom - 1) return false;
  if (!isInReach(near, x, y)) return false;
  if (!hit) return true;
  // A floating button above the missed one keeps its touches.
  const [upper, lower] = document
    .elementsFromPoint((left + right) / 2, (top + bottom) / 2)
    .filter((one) => one === near || one === hit);
  return upper === near && lower === hit;
}

/** Whether a touch at this position is on the button, or within the minimum touch target around its centre. */
export function isInReach(button: Element, x: number, y: number): boolean {
  const { left, top, width, height } = button.getBoundingClientRect();
  const isNear = (position: number, size: number) =>
    Math.abs(position - size / 2) <= Math.max(size, touchTargetSize) / 2;
  return isNear(x - left, width) && isNear(y - top, height);
}
