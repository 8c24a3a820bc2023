import type { ComponentProps } from 'react';
import { RadioIcon, type RadioIconProps } from './RadioIcon.tsx';
import styles from './TickRow.module.css';

interface TickRowProps extends ComponentProps<'input'>, Pick<RadioIconProps, 'look'> {
  checked: boolean;
  /** `radio` for one of several, which share a `name`. */
  type?: 'checkbox' | 'radio';
  /** Its name for screen readers, where it holds no words. */
  label?: string;
}

/** Something to tick, with a round mark in front; a tap anywhere on it counts. */
export const TickRow = ({ look, label, className = '', children, ...input }: TickRowProps) => (
  <label className={`${styles.row} ${className}`}>
    <input type="checkbox" aria-label={label} {...input} />
    <RadioIcon checked={input.checked} look={look} />
    {children}
  </label>
);
