import { useEffect, useEffectEvent, useRef } from 'react';
import styles from './ReturnWatch.module.css';

/** Time in ms that a network connection needs until it works. */
const networkStart = 2000;

/**
 * An invisible element that calls `onReturn` when it makes sense to retry loading the content next to it:
 * when the user returns to its page or tab or to the app, or when the network is back.
 */
export function ReturnWatch({ onReturn }: { onReturn: () => void }) {
  const element = useRef<HTMLSpanElement>(null);
  const look = useEffectEvent(() => {
    // Hidden pages retry when the user returns to them.
    const { current } = element;
    if (current && !document.hidden && getComputedStyle(current).visibility === 'visible') onReturn();
  });
  useEffect(() => {
    const listeners = new AbortController();
    const { signal } = listeners;
    // Pages and tabs are hidden by a CSS transition, which also applies to this element. So the end of the
    // transition tells when the page appears or disappears.
    element.current?.addEventListener('transitionend', look, { signal });
    document.addEventListener('visibilitychange', look, { signal });
    addEventListener('online', () => setTimeout(look, networkStart), { signal });
    return () => listeners.abort();
  }, []);
  return <span ref={element} className={styles.element} />;
}
