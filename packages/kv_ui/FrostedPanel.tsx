import type { CSSProperties, ReactNode } from 'react';
import styles from './FrostedPanel.module.css';

interface FrostedPanelProps {
  /** How much the content behind the panel is blurred, in px. */
  blur: number;
  /** Sets the tint, the corners and the margins. */
  className?: string;
  children: ReactNode;
}

/** A frosted-glass panel on top of a map or a picture. */
export function FrostedPanel({ blur, className = '', children }: FrostedPanelProps) {
  return (
    <div className={`${styles.panel} ${className}`} style={{ '--blur': `${blur}px` } as CSSProperties}>
      {children}
    </div>
  );
}
