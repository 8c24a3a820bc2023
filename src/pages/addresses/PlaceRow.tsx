import { formatDistance } from '#common/map/distance.ts';
import type { PlaceRecord } from '#common/map/places.ts';
import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './PlaceRow.module.css';

interface PlaceRowProps {
  place: PlaceRecord;
  /** In metres, or null if unknown. */
  distance: number | null;
  /** See `formatDistance`. */
  kmFrom?: number;
  onTap: () => void;
}

/** A place in the search results. */
export const PlaceRow = ({ place, distance, kmFrom, onTap }: PlaceRowProps) => (
  <button type="button" className={styles.row} onClick={onTap}>
    <span className={styles.words}>
      <span style={textStyle('ink30')}>{shortened(place.title)}</span>
      <span style={textStyle('subtle26')}>
        {place.cityName}
        {shortened(place.address)}
      </span>
    </span>
    <span style={textStyle('subtle26')}>
      {distance === null ? '未获取' : formatDistance(Math.floor(distance), kmFrom)}
    </span>
  </button>
);
