import type { ReactNode } from 'react';
import styles from './FormRow.module.css';
import { textStyle } from './textStyle.ts';

interface FormRowProps {
  /** A text, or a button that changes what is asked for. */
  label: ReactNode;
  /** Names the field that the label belongs to. */
  htmlFor?: string;
  isRequired?: boolean;
  children: ReactNode;
}

/** A line of a form: its label at the left, at the right what is entered. */
export const FormRow = ({ label, htmlFor, isRequired = true, children }: FormRowProps) => (
  <div data-field className={styles.row}>
    <span className={styles.label}>
      {isRequired && (
        <span className={styles.mark} style={textStyle('danger32Medium')} aria-hidden="true">
          *
        </span>
      )}
      {htmlFor ? <label htmlFor={htmlFor}>{label}</label> : label}
    </span>
    {children}
  </div>
);
