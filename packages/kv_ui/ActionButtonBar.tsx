import styles from './ActionButtonBar.module.css';
import { DownIcon } from './DownIcon.tsx';

export interface ActionBarItem {
  label: string;
  isOpen: boolean;
  onTap: () => void;
}

/** Buttons side by side, each of which opens a choice below the bar, as a rule a filter. */
export function ActionButtonBar({ items }: { items: readonly ActionBarItem[] }) {
  return (
    <div className={styles.bar}>
      {items.map(({ label, isOpen, onTap }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a label is the current choice, its place is the button's.
        <button type="button" key={index} aria-expanded={isOpen} onClick={onTap}>
          <span className={styles.label}>{label}</span>
          <DownIcon isUp={isOpen} />
        </button>
      ))}
    </div>
  );
}
