import type { MouseEvent } from 'react';

/** How wide a fingertip is, in px. */
const fingertip = 44;

/**
 * The button, link or field that a touch beside it was meant for, if any: each takes the touches on a fingertip
 * around its centre, however small it looks. What a touch does hit keeps it, unless the missed one lies on that,
 * as buttons do on cards that can be tapped themselves. Of several the nearest counts.
 */
export function nearMiss({ target, clientX: x, clientY: y }: MouseEvent): HTMLElement | undefined {
  // A mouse hits what it points at.
  if (!matchMedia('(pointer: coarse)').matches) return undefined;
  const hit = tappable(target as Element);
  if (hit && !hit.matches('button, a')) return undefined;
  for (let away = 4; away < fingertip / 2; away += 4) {
    for (const dx of [0, -away, away]) {
      for (const dy of [0, -away, away]) {
        const near = tappable(document.elementFromPoint(x + dx, y + dy));
        if (near && near !== hit && isMeant(near, x, y, hit)) return near;
      }
    }
  }
  return undefined;
}

const tappable = (element: Element | null) =>
  element?.closest<HTMLElement>('button, a, input, textarea, label');

function isMeant(near: HTMLElement, x: number, y: number, hit?: HTMLElement | null): boolean {
  const { left, top, width, height } = near.getBoundingClientRect();
  const centre = { x: left + width / 2, y: top + height / 2 };
  const away = { x: Math.abs(x - centre.x), y: Math.abs(y - centre.y) };
  // Something else covers it there; at its very edge only the touch's place is rounded.
  if (away.x < width / 2 - 1 && away.y < height / 2 - 1) return false;
  const isInReach = away.x <= Math.max(width, fingertip) / 2 && away.y <= Math.max(height, fingertip) / 2;
  return isInReach && (!hit || document.elementsFromPoint(centre.x, centre.y).includes(hit));
}
