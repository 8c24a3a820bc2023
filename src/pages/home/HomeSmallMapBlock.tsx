import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import arrow from '#assets/images/home/arrow_right_blue_icon.webp';
import locate from '#assets/images/home/location_icon.webp';
import deliveriesOff from '#assets/images/home/map_address_normal.webp';
import deliveriesOn from '#assets/images/home/map_address_select.webp';
import trucksOff from '#assets/images/home/map_truck_normal.webp';
import trucksOn from '#assets/images/home/map_truck_select.webp';
import positionIcon from '#assets/images/home/position_icon.webp';
import { settings } from '#common/settings.ts';
import { MapView } from '#kv_component_library/map/MapView.tsx';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { MapPopupBubble } from '#kv_component_library/popups/MapPopupBubble.tsx';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { openCooperationApplySheet } from './cooperation/openCooperationApplySheet.tsx';
import { drawHomeMap } from './drawHomeMap.ts';
import { HomeController } from './HomeController.ts';
import styles from './HomeSmallMapBlock.module.css';
import { radiusOptions } from './models.ts';

/** A map of the site's surroundings. A tap opens the big map. */
export const HomeSmallMapBlock = observer(function HomeSmallMapBlock() {
  const route = useRoute();
  const home = useController(HomeController);
  const { cover } = home.mapOverlay;
  useEffect(() => drawHomeMap(home), [home]);
  return (
    <div className={styles.block}>
      <MapView
        overlay={home.mapOverlay}
        tiles={settings.mapTiles}
        canZoom={false}
        className={styles.map}
        onTap={() => route.push('/big_map_view')}
      />
      <div ref={cover} className={styles.foot}>
        {home.mayApply && (
          <button
            type="button"
            className={styles.application}
            onClick={() => openCooperationApplySheet(route)}
          >
            <span className={styles.position}>
              <LocalImage src={positionIcon} width={40} height={40} />
            </span>
            申请成为线路合作站点
            <LocalImage src={arrow} width={32} height={32} />
          </button>
        )}
        <MapPopupBubble
          label="搜索半径"
          options={radiusOptions.map((radius) => `${radius}km`)}
          selected={radiusOptions.indexOf(home.radius)}
          onSelect={(index) => home.selectRadius(radiusOptions[index] ?? home.radius)}
          width={176}
          rowHeight={90}
          className={styles.radius}
        />
        <button type="button" aria-label="回到站点" className={styles.locate} onClick={home.recenter}>
          <LocalImage src={locate} width={60} height={60} />
        </button>
      </div>
      <div ref={cover} className={styles.switches}>
        <button
          type="button"
          aria-label="发货收货点"
          aria-pressed={home.deliveriesShown}
          onClick={home.toggleDeliveries}
        >
          <LocalImage src={home.deliveriesShown ? deliveriesOn : deliveriesOff} width={80} height={80} />
        </button>
        <button type="button" aria-label="车辆" aria-pressed={home.trucksShown} onClick={home.toggleTrucks}>
          <LocalImage src={home.trucksShown ? trucksOn : trucksOff} width={80} height={80} />
        </button>
      </div>
    </div>
  );
});
