import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';
import { watchPull } from './watchPull.ts';

/** How far the list must be pulled down to reload, in px. Beyond this, it hardly follows the finger. */
const threshold = 60;

interface PullDown {
  scroller: RefObject<HTMLDivElement | null>;
  /** How far the list is pulled down at the moment, in px. */
  distance: number;
}

/** Lets the user pull a list down to reload it. Without `onPulled`, the list can't be pulled. */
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
