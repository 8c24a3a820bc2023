import arrow from '#assets/images/mine/mine_arrow_right.webp';
import styles from './ArrowMenuRow.module.css';
import { LocalImage } from './LocalImage.tsx';
import { type TextStyle, textStyle } from './textStyle.ts';

interface ArrowMenuRowProps {
  title: string;
  /** If omitted, the row can't be tapped. */
  onTap?: () => void;
  icon?: string;
  /** The current value, shown on the right. */
  value?: string;
  valueStyle?: TextStyle;
  /** Set to false if the row opens no page. */
  showArrow?: boolean;
}

/** A menu row. Adjacent rows are separated by a divider. */
export function ArrowMenuRow(props: ArrowMenuRowProps) {
  const { title, onTap, icon, value, valueStyle = 'muted28', showArrow = true } = props;
  return (
    <button type="button" className={styles.row} disabled={!onTap} onClick={onTap}>
      {icon && <LocalImage src={icon} width={40} height={40} />}
      <span className={styles.title}>{title}</span>
      {value && (
        <span className={styles.value} style={textStyle(valueStyle)}>
          {value}
        </span>
      )}
      {showArrow && <LocalImage src={arrow} width={48} height={48} />}
    </button>
  );
}
