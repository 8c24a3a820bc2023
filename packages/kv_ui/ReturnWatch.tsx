import { useEffect, useEffectEvent, useRef } from 'react';
import styles from './ReturnWatch.module.css';

/** ms after which a connection that has come back carries. */
const networkStart = 2000;

/**
 * Takes no room, and tells when it is worth another try to load what is missing beside it: the user comes back to its
 * page or tab, or to the app, or the network is back.
 */
export function ReturnWatch({ onReturn }: { onReturn: () => void }) {
  const element = useRef<HTMLSpanElement>(null);
  const look = useEffectEvent(() => {
    // What is out of sight has its turn when the user comes there.
    const { current } = element;
    if (current && !document.hidden && getComputedStyle(current).visibility === 'visible') onReturn();
  });
  useEffect(() => {
    const listeners = new AbortController();
    const { signal } = listeners;
    // Pages and tabs out of sight are hidden, and this with them: by a transition, whose end tells of it.
    element.current?.addEventListener('transitionend', look, { signal });
    document.addEventListener('visibilitychange', look, { signal });
    addEventListener('online', () => setTimeout(look, networkStart), { signal });
    return () => listeners.abort();
  }, []);
  return <span ref={element} className={styles.element} />;
}
