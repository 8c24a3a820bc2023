import { type RefObject, useEffect, useRef } from 'react';
import { watchPull } from '#kv_component_library/lists/watchPull.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';

/** A swipe that takes less than this time, in ms, closes the sheet even if it is short. */
const flick = 250;

/** Lets the user close a sheet by swiping down. */
export function useSwipeToClose(isAllowed: boolean): RefObject<HTMLDivElement | null> {
  const route = useRoute();
  const ref = useRef<HTMLDivElement>(null);

  useEffect(() => {
    const sheet = ref.current;
    if (!isAllowed || !sheet) return;
    const moveTo = (y: string, transition = '') =>
      Object.assign(sheet.style, { transform: `translateY(${y})`, transition });
    return watchPull(sheet, {
      canStart: (target) => sheet.scrollTop <= 0 && !handlesTouches(target, sheet),
      onMove: (distance) => moveTo(`${distance}px`),
      onEnd: (distance, time) => {
        const closes = distance > sheet.offsetHeight / 3 || (distance > 30 && time < flick);
        moveTo(closes ? '100%' : '0', 'transform 0.2s');
        if (closes) route.close();
      },
    });
  }, [isAllowed, route]);

  return ref;
}

/**
 * Returns whether a part of the sheet needs the touch for itself: lists and wheels scroll (a wheel may have a
 * single row), and text in fields is selected by dragging.
 */
function handlesTouches(target: Element, sheet: Element): boolean {
  for (let part: Element | null = target; part && part !== sheet; part = part.parentElement) {
    if (part.matches('input, textarea, [role=listbox]')) return true;
    if (part.scrollHeight > part.clientHeight && /auto|scroll/.test(getComputedStyle(part).overflowY))
      return true;
  }
  return false;
}
