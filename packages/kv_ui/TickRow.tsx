import type { ReactNode } from 'react';
import { RadioIcon } from './RadioIcon.tsx';
import styles from './TickRow.module.css';

interface TickRowProps {
  checked: boolean;
  onChange: () => void;
  /** Its name for screen readers, where it holds no words. */
  label?: string;
  className?: string;
  children?: ReactNode;
}

/** Something to tick, with a round mark in front; a tap anywhere on it counts. */
export const TickRow = ({ checked, onChange, label, className = '', children }: TickRowProps) => (
  <label className={`${styles.row} ${className}`}>
    <input type="checkbox" aria-label={label} checked={checked} onChange={onChange} />
    <RadioIcon checked={checked} />
    {children}
  </label>
);
