import '#assets/palette.css';
import type { MouseEvent, ReactNode } from 'react';
import { findMissedTarget } from './findMissedTarget.ts';
import { isAccidentalTap, trackTouch } from './isAccidentalTap.ts';
import styles from './Screen.module.css';

/** Corrects taps: one that just misses a button activates it, and an accidental tap does nothing. */
function aim(event: MouseEvent): void {
  // Clicks from a key or a script need no correction.
  if (!event.detail) return;
  const missed = findMissedTarget(event);
  const isDropped = isAccidentalTap(event.nativeEvent, missed);
  if (!missed && !isDropped) return;
  event.stopPropagation();
  // Without this, a text field would lose the focus, and the keyboard would close.
  event.preventDefault();
  if (!missed || isDropped || event.type !== 'click') return;
  if (missed.matches('input, textarea')) missed.focus();
  missed.click();
}

/** The outermost element of the app. Defines fonts and design units, and corrects taps. */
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
