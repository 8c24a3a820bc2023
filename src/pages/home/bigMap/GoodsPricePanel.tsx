import { observer } from 'mobx-react-lite';
import { allDecimals } from '#common/format/amounts.ts';
import { composeFilterLabel } from '#common/format/composeFilterLabel.ts';
import { energyPrice } from '#common/format/energyPrice.ts';
import { energyUnitLabel } from '#common/format/energyUnitLabel.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { RetryLine } from '#kv_component_library/views/RetryLine.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { NearbyPricesCard } from '../NearbyPricesCard.tsx';
import { PriceTrend } from '../PriceTrend.tsx';
import { BigMapController } from './BigMapController.ts';
import styles from './GoodsPricePanel.module.css';

/** The price of the selected goods at this site and nearby. */
export const GoodsPricePanel = observer(function GoodsPricePanel() {
  const { market, siteGoods, compared } = useController(BigMapController);
  return (
    <section aria-label="价格对比" className={styles.panel}>
      <header className={styles.head}>
        当前售价
        <strong style={textStyle('ink32Roboto')}>
          {compared ? energyPrice(compared.marketPrice, compared.categoryCode) : '--'}
        </strong>
        {compared && <PriceTrend rate={compared.rate} />}
        <span className={styles.goods}>
          {composeFilterLabel(compared?.skuName ?? null, compared?.spuName ?? null)}
        </span>
      </header>
      <div className={styles.body}>
        <RetryLine of={[market, siteGoods]} />
        {market.data && (
          <>
            <NearbyPricesCard
              averagePrice={compared?.averagePrice}
              sites={compared?.siteList}
              ownPrice={compared?.marketPrice}
              categoryCode={compared?.categoryCode}
            />
            <p>
              销量 {allDecimals(compared?.salesVolume)}
              {energyUnitLabel(compared?.categoryCode)}
            </p>
          </>
        )}
      </div>
    </section>
  );
});
