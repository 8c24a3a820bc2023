import icon from '#assets/images/home/down_icon.webp';
import styles from './DownIcon.module.css';

interface DownIconProps {
  /** Whether the list is open. */
  isUp?: boolean;
  /** In design units. */
  size?: number;
}

/** The arrow of buttons that open a list. It has the colour of their text. */
export function DownIcon({ isUp, size = 32 }: DownIconProps) {
  const width = `calc(${size} * var(--w))`;
  return (
    <span
      className={`${styles.icon} ${isUp ? styles.up : ''}`}
      style={{ width, height: width, WebkitMaskImage: `url("${icon}")` }}
    />
  );
}
