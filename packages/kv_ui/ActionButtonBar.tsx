import type { ReactNode } from 'react';
import styles from './ActionButtonBar.module.css';
import { DownIcon } from './DownIcon.tsx';

export interface ActionBarItem {
  label: ReactNode;
  /** The label only says what can be chosen here. */
  isHint?: boolean;
  isOpen: boolean;
  onTap: () => void;
}

/** Buttons side by side, each of which opens a choice below the bar, as a rule a filter. */
export function ActionButtonBar({ items }: { items: readonly ActionBarItem[] }) {
  return (
    <div className={styles.bar}>
      {items.map(({ label, isHint, isOpen, onTap }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a label is the current choice, its place is the button's.
        <button type="button" key={index} aria-expanded={isOpen} onClick={onTap}>
          <span className={`${styles.label} ${isHint ? styles.hint : ''}`}>{label}</span>
          <DownIcon isUp={isOpen} />
        </button>
      ))}
    </div>
  );
}
