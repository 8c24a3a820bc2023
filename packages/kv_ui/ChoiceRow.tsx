import arrow from '#assets/images/mine/mine_arrow_right.webp';
import styles from './ChoiceRow.module.css';
import { FormRow } from './FormRow.tsx';
import { LocalImage } from './LocalImage.tsx';

interface ChoiceRowProps {
  label: string;
  isRequired?: boolean;
  value?: string | null;
  /** Shown while there is no value. */
  hint?: string;
  /** If omitted, the value can't be changed. */
  onTap?: () => void;
}

/** A form row that opens a list of options or another page to select the value. */
export const ChoiceRow = ({ label, isRequired = false, value, hint = '请选择', onTap }: ChoiceRowProps) => (
  <FormRow label={label} isRequired={isRequired}>
    <button
      type="button"
      className={styles.choice}
      aria-label={`${label} ${value || hint}`}
      disabled={!onTap}
      onClick={onTap}
    >
      <span className={value ? '' : styles.hint}>{value || hint}</span>
      {onTap && <LocalImage src={arrow} width={48} height={48} />}
    </button>
  </FormRow>
);
