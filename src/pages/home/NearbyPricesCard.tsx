import distanceIcon from '#assets/images/home/navi_icon.webp';
import { plain } from '#common/format/amounts.ts';
import { energyPrice } from '#common/format/energyPrice.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import type { NearbySitePrice } from './models.ts';
import styles from './NearbyPricesCard.module.css';

interface NearbyPricesCardProps {
  averagePrice: number | null | undefined;
  sites: readonly NearbySitePrice[] | null | undefined;
  /** The own listing price, with which they are compared. */
  ownPrice: number | null | undefined;
  /** Of the goods: prices are for their unit. */
  categoryCode: string | null | undefined;
}

/** What the sites around ask for the same goods. */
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
              {plain(site.distance)}km
            </span>
            <PriceTag price={site.price ?? 0} ownPrice={ownPrice} />
          </li>
        ))}
      </ul>
    </div>
  );
}

function PriceTag({ price, ownPrice }: { price: number; ownPrice: number | null | undefined }) {
  if (ownPrice == null) return <span />;
  if (price > ownPrice) return <TagLabel text="高" textStyle="error20" />;
  if (price < ownPrice) return <TagLabel text="低" textStyle="green20" />;
  return <span />;
}
