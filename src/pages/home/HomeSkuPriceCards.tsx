import { observer } from 'mobx-react-lite';
import { allDecimals } from '#common/format/amounts.ts';
import { energyUnitLabel } from '#common/format/energyUnitLabel.ts';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { DropdownPanel } from '#kv_component_library/popups/DropdownPanel.tsx';
import { ListFoot } from '#kv_ui/ListFoot.tsx';
import { PriceText } from '#kv_ui/PriceText.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { openListingPriceSheet } from '#pages/marketing/listingPrice/openListingPriceSheet.tsx';
import { openPromotionSettingsSheet } from '#pages/marketing/promotions/openPromotionSettingsSheet.tsx';
import { HomeController } from './HomeController.ts';
import styles from './HomeSkuPriceCards.module.css';
import { NearbyPricesCard } from './NearbyPricesCard.tsx';
import { PriceTrend } from './PriceTrend.tsx';

/** The site's prices next to those of its neighbours. */
export const HomeSkuPriceCards = observer(function HomeSkuPriceCards() {
  const route = useRoute();
  const { goods, selectGoods, orgConfigs, vicinity } = useController(HomeController);
  const { defaultSiteGoodsSkus: sku, siteGoodsSKusRspDTOList: skus } = goods.data ?? {};
  // Reserves the space, so that the content below doesn't move under the user's finger.
  if (!goods.data && goods.state !== 'failed') {
    return (
      <div className={`${styles.card} ${styles.waiting}`}>
        <ListFoot />
      </div>
    );
  }
  if (!sku || !skus?.length) return null;
  const shownIndex = skus.findIndex(({ goodsSkuId }) => goodsSkuId === sku.goodsSkuId);
  const selected = Math.max(shownIndex, 0);
  return (
    <section className={styles.card} aria-label="商品价格">
      <header className={styles.head}>
        <div className={styles.own}>
          <h2 style={textStyle('secondary26')}>当前价格</h2>
          <div className={styles.price}>
            <button type="button" onClick={() => openListingPriceSheet(route, { sku, vicinity })}>
              <PriceText
                symbol="¥"
                amount={sku.marketPrice ?? 0}
                suffix={`/${sku.unit ?? ''}`}
                textStyle="ink32Roboto"
                integerStyle="ink44Roboto"
              />
            </button>
            <PriceTrend rate={skus[selected]?.rate} />
          </div>
        </div>
        <DropdownPanel
          label="商品"
          options={skus.map(({ siteGoodsSkuName }) => siteGoodsSkuName ?? '')}
          selected={selected}
          onSelect={(index) => selectGoods(skus[index]?.goodsSkuId)}
        />
      </header>
      <div className={styles.body}>
        <NearbyPricesCard
          key={sku.goodsSkuId}
          averagePrice={sku.siteSkuRspDTO?.averagePrice}
          sites={sku.siteSkuRspDTO?.sites}
          ownPrice={sku.marketPrice}
          categoryCode={sku.categoryCode}
        />
        <div className={styles.sales}>
          <p style={textStyle('secondary26')}>今日销量</p>
          <p style={textStyle('ink32Roboto')}>
            {allDecimals(sku.salesVolume)}
            {energyUnitLabel(sku.categoryCode)}
          </p>
          {orgConfigs.data?.supplier_allow_self_set_discount === '1' && (
            <RoundedTextButton
              className={styles.promotion}
              label="设置优惠"
              fill="white"
              border="primary"
              height={64}
              textStyle="primary28"
              onTap={() => openPromotionSettingsSheet(route, { sku })}
            />
          )}
        </div>
      </div>
    </section>
  );
});
