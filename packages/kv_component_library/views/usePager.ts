import { type UIEvent, useRef, useState } from 'react';

/** For views side by side, one in sight, that scroll and snap: a finger leafs through them, and `turnTo` does. */
export function usePager() {
  const ref = useRef<HTMLDivElement>(null);
  const [index, setIndex] = useState(0);
  const onScroll = ({ currentTarget: { scrollLeft, clientWidth } }: UIEvent) =>
    setIndex(Math.round(scrollLeft / clientWidth));
  const turnTo = (position: number) => ref.current?.scrollTo({ left: position * ref.current.clientWidth });
  return { pager: { ref, onScroll }, index, turnTo };
}
