import { observer } from 'mobx-react-lite';
import locateIcon from '#assets/images/home/location_icon.webp';
import { composeFilterLabel } from '#common/format/composeFilterLabel.ts';
import { settings } from '#common/settings.ts';
import { MapView } from '#kv_component_library/map/MapView.tsx';
import { page, useController } from '#kv_component_library/navigation/page.ts';
import { MapPopupBubble } from '#kv_component_library/popups/MapPopupBubble.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import { HomeController } from '../HomeController.ts';
import { radiusOptions } from '../models.ts';
import { BigMapController } from './BigMapController.ts';
import styles from './BigMapPage.module.css';
import { GoodsPricePanel } from './GoodsPricePanel.tsx';
import { RouteSummaryCard } from './RouteSummaryCard.tsx';

function BigMapPage() {
  const { overlay, recenter, releaseMarketing } = useController(BigMapController);
  return (
    <>
      <MapView overlay={overlay} tiles={settings.mapTiles} className={styles.map} />
      <RouteSummaryCard />
      <footer ref={overlay.cover} className={styles.foot}>
        <div className={styles.tools}>
          <GoodsSelector />
          <RoundedTextButton
            label="发布营销"
            fill="primary"
            textStyle="white28Medium"
            height={72}
            className={styles.release}
            onTap={releaseMarketing}
          />
          <RadiusSelector />
          <button type="button" aria-label="回到站点" onClick={recenter}>
            <LocalImage src={locateIcon} width={72} height={72} />
          </button>
        </div>
        <GoodsPricePanel />
      </footer>
    </>
  );
}

const GoodsSelector = observer(function GoodsSelector() {
  const { siteGoods, selectedGoods, selectGoods } = useController(BigMapController);
  const goods = siteGoods.data ?? [];
  const labels = goods.map(({ skuName, spuName }) => composeFilterLabel(skuName, spuName));
  const selected = selectedGoods ? goods.indexOf(selectedGoods) : -1;
  return (
    <MapPopupBubble
      label="商品"
      options={labels}
      selected={selected}
      onSelect={(index) => selectGoods(goods[index])}
      width={176}
      className={styles.selector}
    >
      <span className={styles.goods}>{labels[selected] ?? '--'}</span>
    </MapPopupBubble>
  );
});

const RadiusSelector = observer(function RadiusSelector() {
  const { radius } = useController(HomeController);
  const { selectRadius } = useController(BigMapController);
  return (
    <MapPopupBubble
      label="搜索半径"
      options={radiusOptions.map((km) => `${km}km`)}
      selected={radiusOptions.indexOf(radius)}
      onSelect={(index) => selectRadius(radiusOptions[index] ?? radius)}
      width={156}
      className={styles.selector}
    />
  );
});

export default page(BigMapPage, [BigMapController]);
