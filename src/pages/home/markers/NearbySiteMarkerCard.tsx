/*
 * Fills a `SiteMarker` with the price above the name. Nothing is formatted here, so the price has
 * to arrive ready for display.
 */
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './NearbySiteMarkerCard.module.css';
import { SiteMarker } from './SiteMarker.tsx';

interface NearbySiteMarkerCardProps {
  /** With currency and unit. */
  price: string;
  /**
   * If it is missing, the paragraph stays but is empty.
   */
  name?: string | null;
}

/** A nearby site on the big map. */
export const NearbySiteMarkerCard = ({ price, name }: NearbySiteMarkerCardProps) => (
  <SiteMarker dot="var(--marigold)">
    <div className={styles.texts}>
      <p style={textStyle('ink26Medium')}>{price}</p>
      <p className={styles.name} style={textStyle('secondary22')}>
        {name}
      </p>
    </div>
  </SiteMarker>
);
