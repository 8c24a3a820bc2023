import type { CSSProperties, ReactNode } from 'react';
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

/** The one box that everything stands in: it gives colours, fonts and design units to all below it. */
export function Screen({ children }: { children: ReactNode }) {
  return (
    <div className={styles.frame}>
      <div className={styles.screen} style={colours as CSSProperties}>
        {children}
      </div>
    </div>
  );
}
