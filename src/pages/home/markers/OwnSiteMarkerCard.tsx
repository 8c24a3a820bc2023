import pump from '#assets/images/other/ic_site_oil.webp';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './OwnSiteMarkerCard.module.css';
import { SiteMarker } from './SiteMarker.tsx';

interface OwnSiteMarkerCardProps {
  skuName?: string | null;
  /** With currency and unit. */
  price: string;
  name?: string | null;
  bargain?: string | null;
}

/** The user's own site on the big map. */
export const OwnSiteMarkerCard = ({ skuName, price, name, bargain }: OwnSiteMarkerCardProps) => (
  <SiteMarker hasLargeDot>
    <div className={`${styles.card} ${bargain ? styles.withBargain : ''}`}>
      <img src={pump} alt="" className={styles.pump} />
      <div className={styles.texts}>
        <p className={styles.offer} style={textStyle('ink28Medium')}>
          <span className={styles.sku}>{skuName}</span>
          <strong style={textStyle('orange30Roboto')}>{price}</strong>
        </p>
        <p className={styles.name} style={textStyle('secondary24')}>
          {name}
        </p>
      </div>
      {bargain && (
        <p className={styles.bargain} style={textStyle('white22')}>
          <span>{bargain}</span>
        </p>
      )}
    </div>
  </SiteMarker>
);
