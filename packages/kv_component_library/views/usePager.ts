import { type UIEvent, useRef, useState } from 'react';

/**
 * State of a pager: pages next to each other that scroll horizontally and snap. Users swipe through them, and
 * `turnTo` scrolls to a page.
 */
export function usePager() {
  const ref = useRef<HTMLDivElement>(null);
  const [index, setIndex] = useState(0);
  const onScroll = ({ currentTarget: { scrollLeft, clientWidth } }: UIEvent) =>
    setIndex(Math.round(scrollLeft / clientWidth));
  const turnTo = (position: number) => ref.current?.scrollTo({ left: position * ref.current.clientWidth });
  return { pager: { ref, onScroll }, index, turnTo };
}
