import styles from './CountedTextArea.module.css';
import { chainRules, maxLength } from './inputRules.ts';
import { type RuledText, useRuledText } from './useRuledText.ts';

interface CountedTextAreaProps extends RuledText {
  /** Its name for screen readers. */
  label: string;
  hint: string;
  maxLength: number;
  /** Between the number of characters and that of those that fit; null tells neither. */
  divider?: string | null;
}

/** A box for a few sentences that tells how much of it is full. */
export function CountedTextArea(props: CountedTextAreaProps) {
  const { label, hint, maxLength: length, divider = ' / ', ...text } = props;
  const fits = maxLength(length);
  const box = useRuledText({ ...text, rule: text.rule ? chainRules(text.rule, fits) : fits });
  return (
    <div className={styles.box}>
      <textarea aria-label={label} placeholder={hint} rows={4} {...box} />
      {divider !== null && (
        <span>
          {text.value.length}
          {divider}
          {length}
        </span>
      )}
    </div>
  );
}
