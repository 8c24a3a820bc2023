import cheaper from '#assets/images/home/di_icon.webp';
import dearer from '#assets/images/home/gao_icon.webp';
import distanceIcon from '#assets/images/home/navi_icon.webp';
import { allDecimals } from '#common/format/amounts.ts';
import { energyPrice } from '#common/format/energyPrice.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import type { NearbySitePrice } from './models.ts';
import styles from './NearbyPricesCard.module.css';

interface NearbyPricesCardProps {
  averagePrice: number | null | undefined;
  sites: readonly NearbySitePrice[] | null | undefined;
  /** The site's own listing price. Higher and lower prices are marked. */
  ownPrice?: number | null;
  /** Code of the energy kind, which determines the unit of the prices. */
  categoryCode: string | null | undefined;
}

/** The prices of nearby sites for the same goods. */
export function NearbyPricesCard({ averagePrice, sites, ownPrice, categoryCode }: NearbyPricesCardProps) {
  return (
    <div className={styles.prices}>
      <p className={styles.average}>
        周边站点均价 <strong>{sites?.length ? energyPrice(averagePrice, categoryCode) : '--'}</strong>
      </p>
      <ul>
        {sites?.map((site, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: an id may be missing, and a list never changes.
          <li key={index}>
            <span className={styles.name}>{site.siteName}</span>
            <span>{energyPrice(site.price, categoryCode)}</span>
            <span className={styles.distance}>
              <LocalImage src={distanceIcon} width={24} height={24} />
              {allDecimals(site.distance)}km
              <Comparison price={site.price ?? 0} ownPrice={ownPrice} />
            </span>
          </li>
        ))}
      </ul>
    </div>
  );
}

function Comparison({ price, ownPrice }: { price: number; ownPrice: number | null | undefined }) {
  if (ownPrice == null || price === ownPrice) return null;
  const isDearer = price > ownPrice;
  return <LocalImage src={isDearer ? dearer : cheaper} alt={isDearer ? '高' : '低'} width={30} height={30} />;
}
