import type { ComponentProps } from 'react';
import { RadioIcon, type RadioIconProps } from './RadioIcon.tsx';
import styles from './TickRow.module.css';

interface TickRowProps extends ComponentProps<'input'>, Pick<RadioIconProps, 'look'> {
  checked: boolean;
  /** Use 'radio' for options of which only one can be selected. They share a `name`. */
  type?: 'checkbox' | 'radio';
  /** Name for screen readers if the row contains no text. */
  label?: string;
}

/** A checkbox or radio button with its content. The user can tap anywhere on it. */
export const TickRow = ({ look, label, className = '', children, ...input }: TickRowProps) => (
  <label className={`${styles.row} ${className}`}>
    <input type="checkbox" aria-label={label} {...input} />
    <RadioIcon checked={input.checked} look={look} />
    {children}
  </label>
);
