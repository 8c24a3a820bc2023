import { type ReactNode, useEffect, useState } from 'react';
import styles from './NoticeTicker.module.css';

/** Shows one notice at a time, for 3 s each, in an endless loop. The next one moves in from below. */
export function NoticeTicker({ notices }: { notices: readonly ReactNode[] }) {
  const [turn, setTurn] = useState(0);
  const count = notices.length;
  useEffect(() => {
    if (count === 0) return;
    const timer = setInterval(() => setTurn((last) => last + 1), 3000);
    return () => clearInterval(timer);
  }, [count]);
  return (
    <div className={styles.ticker}>
      {/* A new key creates a new element, which restarts the animation. */}
      <div key={turn} className={turn > 0 ? styles.rolling : undefined}>
        {turn > 0 && (
          <div aria-hidden="true">
            <p>{notices[(turn - 1) % count]}</p>
          </div>
        )}
        <div>
          <p>{notices[turn % count]}</p>
        </div>
      </div>
    </div>
  );
}
