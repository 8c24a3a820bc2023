import type { ReactNode } from 'react';
import { twoDecimals } from '#common/format/amounts.ts';
import { Trend } from '#kv_ui/Trend.tsx';
import type { SitePriceItem, SkuPriceStats } from './models.ts';
import styles from './NearbyPriceComparison.module.css';

type Price = number | null | undefined;

interface NearbyPriceComparisonProps {
  /** Undefined until they are loaded. */
  prices: SkuPriceStats | undefined;
  /** Whether to show the price of each site. Not all users may see them. */
  showSites: boolean;
  unit: string;
}

/** Shows today's prices of nearby sites, and those of the previous days. */
export function NearbyPriceComparison({ prices, showSites, unit }: NearbyPriceComparisonProps) {
  const average = prices?.averagePrice;
  return (
    <div className={styles.comparison}>
      <h3 className={styles.title}>周边站点价格对比</h3>
      <h4>均价</h4>
      <TwoDays
        labels={['当日周边站点均价', '昨日周边站点均价']}
        unit={unit}
        prices={[average, prices?.yesterdayAveragePrice]}
      />
      {showSites &&
        prices?.sites.map((site, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: these sites have no id, and a list never changes.
          <SiteCard key={index} site={site} average={average} unit={unit} />
        ))}
    </div>
  );
}

function SiteCard({ site, average, unit }: { site: SitePriceItem; average: Price; unit: string }) {
  const { name, price, yesterdayPrice, weekPrices } = site;
  return (
    <section>
      <h4>{name}</h4>
      <TwoDays labels={['当日挂牌价', '昨日挂牌价']} unit={unit} prices={[price, yesterdayPrice]}>
        <Against label="比均价" price={price} reference={average} />
      </TwoDays>
      <ol className={styles.days}>
        {weekPrices.map((day) => (
          <li key={day.date}>
            {dateLines(day.date)}
            <b>{twoDecimals(day.price)}</b>
          </li>
        ))}
      </ol>
    </section>
  );
}

/** Splits "2024/05/01" into "2024" and "05-01", because seven dates are shown next to each other. */
const dateLines = (date: string | null) => date?.replace('/', '\n').replaceAll('/', '-');

interface TwoDaysProps {
  labels: readonly [string, string];
  /** Today's and yesterday's price. */
  prices: readonly [Price, Price];
  unit: string;
  children?: ReactNode;
}

function TwoDays({ labels, prices, unit, children }: TwoDaysProps) {
  const [today, yesterday] = prices.map((price) => (price == null ? '--' : `¥${twoDecimals(price)}/${unit}`));
  return (
    <dl className={styles.twoDays}>
      <div>
        <dt>{labels[0]}</dt>
        <dd className={styles.today}>{today}</dd>
        <dd>
          <Against label="比昨日" price={prices[0]} reference={prices[1]} />
          {children}
        </dd>
      </div>
      <div>
        <dt>{labels[1]}</dt>
        <dd>{yesterday}</dd>
      </div>
    </dl>
  );
}

function Against({ label, price, reference }: { label: string; price: Price; reference: Price }) {
  const change = price == null || reference == null ? null : price - reference;
  return (
    <span className={styles.against}>
      {label} <Trend change={change} />
    </span>
  );
}
