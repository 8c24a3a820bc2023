import type { ReactNode } from 'react';
import styles from './FormRow.module.css';

export interface FormRowProps {
  /**
   * 'card' is for rows on a card. 'sheet' is for rows on a sheet: their line turns blue during input, and
   * fields aren't marked as required by default.
   */
  look?: 'card' | 'sheet';
  /** Text, or a button that changes which value is entered. */
  label: ReactNode;
  /** The id of the field that gets the focus when the user taps anywhere in the row. */
  htmlFor?: string;
  isRequired?: boolean;
  children: ReactNode;
}

/** A form row: the label on the left, the field on the right. */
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
