import styles from './TagLabel.module.css';
import { type TextStyle, textStyle } from './textStyle.ts';

interface TagLabelProps {
  text: string;
  textStyle: TextStyle;
  /** With a line around it in place of the pale ground. */
  isOutlined?: boolean;
}

/** A word about a thing, on a pale ground of its own colour. */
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
