import type { ReactNode } from 'react';
import styles from './PageBody.module.css';
import type { Colour } from './palette.ts';

interface PageBodyProps {
  ground?: Colour;
  /** Defines the layout of the content, such as paddings and gaps. */
  className?: string;
  children: ReactNode;
}

/** The scrolling content below the header of a page. */
export const PageBody = ({ ground = 'surface', className, children }: PageBodyProps) => (
  <div className={styles.body} style={{ background: `var(--${ground})` }}>
    <div className={className}>{children}</div>
  </div>
);
