import type { CSSProperties, ReactNode } from 'react';
import styles from './FrostedPanel.module.css';

interface FrostedPanelProps {
  /** How much of what lies behind melts away, in px. */
  blur: number;
  /** Gives its tint, corners and margins. */
  className?: string;
  children: ReactNode;
}

/** Milky glass over a map or a picture. */
export function FrostedPanel({ blur, className = '', children }: FrostedPanelProps) {
  return (
    <div className={`${styles.panel} ${className}`} style={{ '--blur': `${blur}px` } as CSSProperties}>
      {children}
    </div>
  );
}
