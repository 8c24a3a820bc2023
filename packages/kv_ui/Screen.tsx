import type { CSSProperties, MouseEvent, ReactNode } from 'react';
import { nearMiss } from './nearMiss.ts';
import { palette } from './palette.ts';
import styles from './Screen.module.css';

const colours = Object.fromEntries(
  Object.entries(palette).flatMap(([name, value]) => [
    [`--${name}`, value],
    [`--${name}-rgb`, channels(value)],
  ]),
);

/** "#0486FE" as "4 134 254": the oldest web views can't fade a colour in any other way. */
function channels(colour: string): string {
  return [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16)).join(' ');
}

/** A touch that just misses a button taps it all the same. */
function aim(event: MouseEvent): void {
  // One from a key or a script misses nothing.
  const missed = event.detail > 0 && nearMiss(event);
  if (!missed) return;
  event.stopPropagation();
  // Nor does a field lose the focus, and with it the keyboard, to the ground beside the button.
  event.preventDefault();
  if (event.type !== 'click') return;
  if (missed.matches('input, textarea')) missed.focus();
  missed.click();
}

/**
 * The one box that everything stands in: it gives colours, fonts and design units to all below it, and to fingers
 * what they meant.
 */
export function Screen({ children }: { children: ReactNode }) {
  return (
    <div className={styles.frame}>
      <div
        className={styles.screen}
        style={colours as CSSProperties}
        onMouseDownCapture={aim}
        onClickCapture={aim}
      >
        {children}
      </div>
    </div>
  );
}
