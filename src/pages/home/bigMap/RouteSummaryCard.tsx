import { observer } from 'mobx-react-lite';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { FrostedPanel } from '#kv_ui/FrostedPanel.tsx';
import { HomeController } from '../HomeController.ts';
import { BigMapController } from './BigMapController.ts';
import { RouteBar } from './RouteBar.tsx';
import styles from './RouteSummaryCard.module.css';
import { showRouteListDialog } from './showRouteListDialog.tsx';

/** Figures of the selected route, or of all routes around the site. */
export const RouteSummaryCard = observer(function RouteSummaryCard() {
  const route = useRoute();
  const { freight } = useController(HomeController);
  const { market, overlay } = useController(BigMapController);
  const known = freight.route ?? market.data;
  const figure = (value: string | null | undefined, missing = '') => (known ? (value ?? missing) : '--');
  return (
    <section ref={overlay.cover} aria-label="线路概况" className={styles.card}>
      <RouteBar isOpen={false} onBack={() => route.close()} onTap={() => showRouteListDialog(route)} />
      <FrostedPanel blur={5} className={styles.figures}>
        <p>发货点数：{figure(known?.deliveryPointCnt, '0')}</p>
        <p>预计公里数：{figure(known?.estimateDistance)}</p>
        <p>承运车辆：{figure(known?.truckCnt)}</p>
        <p>预计加油量：{figure(known?.estimateOil)}</p>
        <p>发货次数：{figure(known?.truckNeed, '0')}</p>
        <p>预计加气量：{figure(known?.estimateLng)}</p>
      </FrostedPanel>
    </section>
  );
});
