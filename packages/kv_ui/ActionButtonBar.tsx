import type { ReactNode } from 'react';
import styles from './ActionButtonBar.module.css';
import { DropdownButton } from './DropdownButton.tsx';
import { textStyle } from './textStyle.ts';

export interface ActionBarItem {
  label: ReactNode;
  /** Grey: as a rule while the label only says what can be chosen here. */
  isPale?: boolean;
  /** Lets the user choose in a drop-down below the button, which is as high as the bar. */
  choose: (button: Element) => Promise<unknown>;
}

interface ActionButtonBarProps {
  items: readonly ActionBarItem[];
  /** The buttons keep their distance from each other and from the sides, and have larger arrows. */
  isApart?: boolean;
  /** Design units. */
  height?: number;
}

/** Buttons side by side, each of which opens a choice below the bar, as a rule a filter. */
export function ActionButtonBar({ items, isApart, height = 88 }: ActionButtonBarProps) {
  return (
    <div
      className={`${styles.bar} ${isApart ? styles.apart : ''}`}
      style={{ height: `calc(${height} * var(--h))` }}
    >
      {items.map(({ label, isPale, choose }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a label is the current choice, its place is the button's.
        <DropdownButton key={index} arrowSize={isApart ? 36 : undefined} choose={choose}>
          <span className={styles.label} style={isPale ? textStyle('ash26Regular') : undefined}>
            {label}
          </span>
        </DropdownButton>
      ))}
    </div>
  );
}
