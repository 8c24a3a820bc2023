import activity from '#assets/images/home/v2/activity_marker.webp';
import exclusive from '#assets/images/home/v2/exclusive_marker.webp';
import recommend from '#assets/images/home/v2/recommend_marker.webp';
import { shortened } from '#kv_ui/shortened.ts';
import { textStyle } from '#kv_ui/textStyle.ts';
import { SiteMarker } from './SiteMarker.tsx';
import styles from './SiteMarkerLabel.module.css';

interface SiteMarkerLabelProps {
  /** See `PeripheralSite`. */
  cooperativeType?: string | null;
  categoryCode?: string | null;
  skuName?: string | null;
  /** With currency and unit. */
  listingPrice: string;
  offerPrice: string;
  name?: string | null;
  bargain?: string | null;
}

interface Look {
  dot: string;
  badge?: string;
  /** Description of the badge for screen readers. */
  kind?: string;
}

const cooperations: Record<string, Look> = {
  EXCLUSIVE: {
    dot: 'linear-gradient(90deg, var(--vanilla), var(--wheat))',
    badge: exclusive,
    kind: '专属站点',
  },
  RECOMMEND: { dot: 'var(--primary)', badge: recommend, kind: '推荐站点' },
  ACTIVITY: { dot: 'var(--pumpkin)', badge: activity, kind: '活动站点' },
};
/** Colours for sites without a cooperation, by the energy that they sell. */
const energies: Record<string, Look> = {
  CY: { dot: 'var(--clay)' },
  LNG: { dot: 'var(--periwinkle)' },
};
const severalEnergies: Look = { dot: 'var(--teal)' };

/** The user's own site on the home page's map, with its prices and its role on the selected route. */
export function SiteMarkerLabel(props: SiteMarkerLabelProps) {
  const { cooperativeType, categoryCode, skuName, listingPrice, offerPrice, name, bargain } = props;
  const { dot, badge, kind } =
    cooperations[cooperativeType ?? ''] ?? energies[categoryCode ?? ''] ?? severalEnergies;
  const isDark = badge === exclusive;
  return (
    <SiteMarker card={isDark ? styles.dark : ''} dot={dot} name={name}>
      {badge && <img src={badge} alt={kind} className={styles.badge} />}
      <div
        className={`${styles.texts} ${badge ? styles.besideBadge : ''}`}
        style={textStyle(isDark ? 'apricot22' : 'secondary22')}
      >
        <p className={styles.offer}>
          <span className={styles.sku} style={textStyle(isDark ? 'apricot26Roboto' : 'body26Roboto')}>
            {shortened(skuName, 40)}
          </span>
          优惠价
          <span style={textStyle(isDark ? 'apricot32Roboto' : 'orange32Roboto')}>{offerPrice}</span>
        </p>
        <p>挂牌价 {listingPrice}</p>
        {bargain && (
          <p className={styles.bargain} style={textStyle('orange22')}>
            {shortened(bargain, 40)}
          </p>
        )}
      </div>
    </SiteMarker>
  );
}
