import styles from './CountedTextArea.module.css';

interface CountedTextAreaProps {
  /** Its name for screen readers. */
  label: string;
  hint: string;
  maxLength: number;
  value: string;
  onChange: (text: string) => void;
}

/** A box for a few sentences that tells how much of it is full. */
export const CountedTextArea = ({ label, hint, maxLength, value, onChange }: CountedTextAreaProps) => (
  <div className={styles.box}>
    <textarea
      aria-label={label}
      placeholder={hint}
      rows={4}
      maxLength={maxLength}
      value={value}
      onChange={(event) => onChange(event.target.value)}
    />
    <span>
      {value.length} / {maxLength}
    </span>
  </div>
);
