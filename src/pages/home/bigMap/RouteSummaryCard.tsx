import { observer } from 'mobx-react-lite';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { FrostedPanel } from '#kv_ui/FrostedPanel.tsx';
import { HomeController } from '../HomeController.ts';
import { BigMapController } from './BigMapController.ts';
import { RouteBar } from './RouteBar.tsx';
import styles from './RouteSummaryCard.module.css';
import { showRouteListDialog } from './showRouteListDialog.tsx';

/** What the chosen route carries, or all around the site together. */
export const RouteSummaryCard = observer(function RouteSummaryCard() {
  const route = useRoute();
  const { selectedRoute } = useController(HomeController);
  const { market } = useController(BigMapController);
  const figures = selectedRoute ?? market.data;
  return (
    <section aria-label="线路概况" className={styles.card}>
      <RouteBar isOpen={false} onBack={() => route.close()} onTap={() => showRouteListDialog(route)} />
      <FrostedPanel blur={5} className={styles.figures}>
        <p>发货点数：{figures?.deliveryPointCnt ?? '0'}</p>
        <p>预计公里数：{figures?.estimateDistance}</p>
        <p>承运车辆：{figures?.truckCnt}</p>
        <p>预计加油量：{figures?.estimateOil}</p>
        <p>发货次数：{figures?.truckNeed ?? '0'}</p>
        <p>预计加气量：{figures?.estimateLng}</p>
      </FrostedPanel>
    </section>
  );
});
