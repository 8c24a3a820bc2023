import { type ReactNode, useId } from 'react';
import { TextInput, type TextInputProps } from '#kv_component_library/fields/TextInput.tsx';
import styles from './StaffFormRow.module.css';

interface StaffFormRowProps extends TextInputProps {
  /** Stands behind the text. */
  trailing?: ReactNode;
}

/** A line with its label before the text. */
export function StaffFormRow({ trailing, ...input }: StaffFormRowProps) {
  const id = useId();
  return (
    <div data-field className={styles.row}>
      <label htmlFor={id}>{input.label}</label>
      <TextInput id={id} {...input} />
      {trailing}
    </div>
  );
}
