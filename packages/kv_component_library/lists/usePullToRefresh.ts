import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { watchPull } from './watchPull.ts';

/** How far a list has to be pulled to be loaded anew, in px; beyond that it hardly follows. */
const threshold = 60;

interface PullDown {
  scroller: RefObject<HTMLDivElement | null>;
  /** How far the list is pulled down at this moment, in px. */
  distance: number;
}

/** Lets a list be pulled down; without an action it stays where it is. */
export function usePullToRefresh(onPulled?: () => void): PullDown {
  const scroller = useRef<HTMLDivElement>(null);
  const [distance, setDistance] = useState(0);
  const reload = useEffectEvent(() => onPulled?.());
  const isOn = onPulled !== undefined;

  useEffect(() => {
    if (!isOn || !scroller.current) return;
    return watchPull(scroller.current, {
      onMove: (pulled) => setDistance(damped(pulled)),
      onEnd: (pulled) => {
        setDistance(0);
        if (damped(pulled) >= threshold) reload();
      },
    });
  }, [isOn]);

  return { scroller, distance };
}

const damped = (pulled: number) =>
  pulled < threshold * 2 ? pulled / 2 : threshold + (pulled - threshold * 2) / 8;
