import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';

/** How far a list has to be pulled to be loaded anew, in px; beyond that it hardly follows. */
const threshold = 60;

interface PullDown {
  scroller: RefObject<HTMLDivElement | null>;
  /** How far the list is pulled down at this moment, in px. */
  distance: number;
}

/** Follows a finger (or the mouse) that pulls a list down from its very top. */
export function usePullDown(onPulled: () => void): PullDown {
  const scroller = useRef<HTMLDivElement>(null);
  const [distance, setDistance] = useState(0);
  const reload = useEffectEvent(onPulled);

  useEffect(() => {
    const element = scroller.current;
    if (!element) return;
    let start: number | undefined;
    let pulled = 0;
    const pull = (to: number) => {
      pulled = to;
      setDistance(to);
    };
    const down = (y: number) => {
      start = element.scrollTop <= 0 ? y : undefined;
    };
    const move = (event: Event, y: number) => {
      if (start === undefined) return;
      const way = y - start;
      if (way <= 0 && pulled === 0) {
        // The finger scrolls; this touch can't become a pull any more.
        start = way < 0 ? undefined : start;
        return;
      }
      event.preventDefault();
      pull(Math.max(0, way < threshold * 2 ? way / 2 : threshold + (way - threshold * 2) / 8));
    };
    const up = () => {
      if (pulled >= threshold) reload();
      start = undefined;
      if (pulled) pull(0);
    };

    const touch = (event: TouchEvent) => event.touches[0]?.clientY ?? 0;
    const listeners = new AbortController();
    const { signal } = listeners;
    element.addEventListener('touchstart', (event) => down(touch(event)), { signal, passive: true });
    element.addEventListener('touchmove', (event) => move(event, touch(event)), { signal, passive: false });
    element.addEventListener('touchend', up, { signal });
    element.addEventListener('touchcancel', up, { signal });
    element.addEventListener('mousedown', (event) => down(event.clientY), { signal });
    addEventListener('mousemove', (event) => event.buttons === 1 && move(event, event.clientY), { signal });
    addEventListener('mouseup', up, { signal });
    return () => listeners.abort();
  }, []);

  return { scroller, distance };
}
