import type { ReactNode } from 'react';
import styles from './ActionButtonBar.module.css';
import { DropdownButton } from './DropdownButton.tsx';
import { textStyle } from './textStyle.ts';

export interface ActionBarItem {
  label: ReactNode;
  /** The label only says what can be chosen here. */
  isHint?: boolean;
  /** Lets the user choose in a drop-down below the button, which is as high as the bar. */
  choose: (button: Element) => Promise<unknown>;
}

/** Buttons side by side, each of which opens a choice below the bar, as a rule a filter. */
export function ActionButtonBar({ items }: { items: readonly ActionBarItem[] }) {
  return (
    <div className={styles.bar}>
      {items.map(({ label, isHint, choose }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a label is the current choice, its place is the button's.
        <DropdownButton key={index} choose={choose}>
          <span className={styles.label} style={isHint ? textStyle('ash26Regular') : undefined}>
            {label}
          </span>
        </DropdownButton>
      ))}
    </div>
  );
}
