import styles from './RedDotBadge.module.css';

interface RedDotBadgeProps {
  /** The dot is shown if this is above 0. The number itself isn't shown. */
  count: number | undefined;
  /** Sets the position. */
  className?: string;
}

export function RedDotBadge({ count = 0, className = '' }: RedDotBadgeProps) {
  return count > 0 && <span className={`${styles.dot} ${className}`} role="img" aria-label="有未读消息" />;
}
