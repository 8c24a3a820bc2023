import styles from './CountedTextArea.module.css';
import { chainRules, maxLength } from './inputRules.ts';
import { type RuledText, useRuledText } from './useRuledText.ts';

interface CountedTextAreaProps extends RuledText {
  /** Name for screen readers. */
  label: string;
  hint: string;
  maxLength: number;
  /** Text between the number of characters and `maxLength`. With null, neither number is shown. */
  divider?: string | null;
}

/** A text area that shows how many characters are used. */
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
