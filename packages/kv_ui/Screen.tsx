import type { CSSProperties, ReactNode } from 'react';
import { palette } from './palette.ts';
import styles from './Screen.module.css';

const colours = Object.fromEntries(Object.entries(palette).map(([name, value]) => [`--${name}`, value]));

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
