import type { ReactNode } from 'react';
import { shortened } from '#kv_ui/shortened.ts';
import styles from './SiteMarker.module.css';

interface SiteMarkerProps {
  /** CSS class of the card. */
  card?: string;
  /** CSS background of the dot. */
  dot?: string;
  hasLargeDot?: boolean;
  /** Shown below the dot. */
  name?: string | null;
  /** Content of the card. */
  children: ReactNode;
}

/** A site on the map: a card that points at a dot, and optionally the site's name. */
export const SiteMarker = ({ card = '', dot, hasLargeDot, name, children }: SiteMarkerProps) => (
  <div className={`${styles.marker} ${hasLargeDot ? styles.large : ''} ${name ? styles.named : ''}`}>
    <div className={`${styles.card} ${card}`}>{children}</div>
    <i className={styles.dot} style={{ background: dot }} />
    {name && <span className={styles.name}>{shortened(name, 40)}</span>}
  </div>
);
