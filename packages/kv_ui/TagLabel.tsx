import styles from './TagLabel.module.css';
import { type TextStyle, textStyle } from './textStyle.ts';

interface TagLabelProps {
  text: string;
  textStyle: TextStyle;
  /** Whether the label has a border instead of a pale background. */
  isOutlined?: boolean;
}

/** A short label on a pale background of the same colour. */
export function TagLabel({ text, textStyle: style, isOutlined }: TagLabelProps) {
  return (
    <span
      className={`${styles.tag} ${isOutlined ? styles.outlined : styles.filled}`}
      style={textStyle(style)}
    >
      {text}
    </span>
  );
}
