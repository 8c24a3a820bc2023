import '#assets/palette.css';
import type { MouseEvent, ReactNode } from 'react';
import { findMissedTarget } from './findMissedTarget.ts';
import { isAccidentalTap, trackTouch } from './isAccidentalTap.ts';
import styles from './Screen.module.css';

/** A touch that just misses a button taps it all the same; the second half of a double tap taps nothing new. */
function aim(event: MouseEvent): void {
  // One from a key or a script hits what it is meant for.
  if (!event.detail) return;
  const missed = findMissedTarget(event);
  const isDropped = isAccidentalTap(event.nativeEvent, missed);
  if (!missed && !isDropped) return;
  event.stopPropagation();
  // Nor does a field lose the focus, and with it the keyboard, to the ground beside the button.
  event.preventDefault();
  if (!missed || isDropped || event.type !== 'click') return;
  if (missed.matches('input, textarea')) missed.focus();
  missed.click();
}

/**
 * The one box that everything stands in: it gives fonts and design units to all below it, and to fingers
 * what they meant.
 */
export function Screen({ children }: { children: ReactNode }) {
  return (
    <div className={styles.frame}>
      <div
        className={styles.screen}
        onPointerDownCapture={trackTouch}
        onPointerCancelCapture={trackTouch}
        onMouseDownCapture={aim}
        onClickCapture={aim}
      >
        {children}
      </div>
    </div>
  );
}
