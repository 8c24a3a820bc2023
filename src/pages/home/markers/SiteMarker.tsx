import type { ReactNode } from 'react';
import { shortened } from '#kv_ui/shortened.ts';
import styles from './SiteMarker.module.css';

interface SiteMarkerProps {
  /** The card's class. */
  card?: string;
  /** How the dot is filled (CSS). */
  dot?: string;
  hasLargeDot?: boolean;
  /** Below the dot. */
  name?: string | null;
  /** What the card says. */
  children: ReactNode;
}

/** A site on the map: a card that points at a dot, and perhaps the site's name. */
export const SiteMarker = ({ card = '', dot, hasLargeDot, name, children }: SiteMarkerProps) => (
  <div className={`${styles.marker} ${hasLargeDot ? styles.large : ''} ${name ? styles.named : ''}`}>
    <div className={`${styles.card} ${card}`}>{children}</div>
    <i className={styles.dot} style={{ background: dot }} />
    {name && <span className={styles.name}>{shortened(name, 40)}</span>}
  </div>
);
