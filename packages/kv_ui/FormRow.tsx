import type { ReactNode } from 'react';
import styles from './FormRow.module.css';

export interface FormRowProps {
  /** On a card, or right on a sheet: there its line turns blue while one types, and only few are marked. */
  look?: 'card' | 'sheet';
  /** A text, or a button that changes what is asked for. */
  label: ReactNode;
  /** Names the field that a tap anywhere in the line reaches. */
  htmlFor?: string;
  isRequired?: boolean;
  children: ReactNode;
}

/** A line of a form: its label at the left, at the right what is entered. */
export function FormRow(props: FormRowProps) {
  const { look = 'card', label, htmlFor, isRequired = look === 'card', children } = props;
  const Row = htmlFor ? 'label' : 'div';
  return (
    <Row data-field htmlFor={htmlFor} className={`${styles.row} ${styles[look]}`}>
      <span className={styles.label}>
        {isRequired && (
          <span className={styles.mark} aria-hidden="true">
            *
          </span>
        )}
        {label}
      </span>
      {children}
    </Row>
  );
}
