import styles from './RedDotBadge.module.css';

interface RedDotBadgeProps {
  /** Any number above 0 shows the same dot. */
  count: number | undefined;
  /** Says where it stands. */
  className?: string;
}

export function RedDotBadge({ count = 0, className = '' }: RedDotBadgeProps) {
  return count > 0 && <span className={`${styles.dot} ${className}`} role="img" aria-label="有未读消息" />;
}
