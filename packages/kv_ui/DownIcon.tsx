import icon from '#assets/images/home/down_icon.webp';
import styles from './DownIcon.module.css';

interface DownIconProps {
  /** What it stands for is open. */
  isUp?: boolean;
  /** Design units. */
  size?: number;
}

/** The arrow of everything that opens a list, in the colour of its text. */
export function DownIcon({ isUp, size = 32 }: DownIconProps) {
  const width = `calc(${size} * var(--w))`;
  return (
    <span
      className={`${styles.icon} ${isUp ? styles.up : ''}`}
      style={{ width, height: width, WebkitMaskImage: `url("${icon}")` }}
    />
  );
}
