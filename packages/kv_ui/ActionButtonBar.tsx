import type { ReactNode } from 'react';
import styles from './ActionButtonBar.module.css';
import { DropdownButton } from './DropdownButton.tsx';
import { textStyle } from './textStyle.ts';

export interface ActionBarItem {
  label: ReactNode;
  /** Whether the label is grey, usually because nothing is selected yet. */
  isPale?: boolean;
  /** Opens the options, usually in a drop-down panel below the button. The button is as high as the bar. */
  choose: (button: Element) => Promise<unknown>;
}

interface ActionButtonBarProps {
  items: readonly ActionBarItem[];
  /** Whether there is space between and beside the buttons. The arrows are larger, too. */
  isApart?: boolean;
  /** In design units. */
  height?: number;
}

/** A bar of buttons that open options below it, usually to filter a list. */
export function ActionButtonBar({ items, isApart, height = 88 }: ActionButtonBarProps) {
  return (
    <div
      className={`${styles.bar} ${isApart ? styles.apart : ''}`}
      style={{ height: `calc(${height} * var(--h))` }}
    >
      {items.map(({ label, isPale, choose }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: labels change with the selection, but the buttons keep their order.
        <DropdownButton key={index} arrowSize={isApart ? 36 : undefined} choose={choose}>
          <span className={styles.label} style={isPale ? textStyle('ash26Regular') : undefined}>
            {label}
          </span>
        </DropdownButton>
      ))}
    </div>
  );
}
