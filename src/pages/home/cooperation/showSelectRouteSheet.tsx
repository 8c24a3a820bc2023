import { observer } from 'mobx-react-lite';
import noRoutes from '#assets/images/other/no_route_data.webp';
import type { NearbyRoute } from '#common/freightRoutes/models.ts';
import { showBottomSheetDialog } from '#kv_component_library/dialogs/dialogs.tsx';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import { RouteCard } from '../freightRoutes/RouteCard.tsx';
import { CooperationRoutesController } from './CooperationRoutesController.ts';
import styles from './showSelectRouteSheet.module.css';

/** Asks for the route with which the site wants to cooperate, and returns it. */
export const showSelectRouteSheet = (opener: Opener, chosen?: NearbyRoute) =>
  showBottomSheetDialog<NearbyRoute>(opener, <SelectRouteSheet />, {
    label: '选择线路',
    showClose: true,
    height: 1112,
    dismissible: true,
    arguments: { chosen },
    controllers: [CooperationRoutesController],
  });

const SelectRouteSheet = observer(function SelectRouteSheet() {
  const { list, chosenPid, isCooperating, choose } = useController(CooperationRoutesController);
  return (
    <>
      <h2 className={styles.title} style={textStyle('ink36Semibold')}>
        选择线路
      </h2>
      <RefreshListView
        list={list}
        className={styles.list}
        canPullDown={false}
        empty={<EmptyNotice picture={noRoutes} text="暂无线路数据" />}
        row={(route) => (
          <RouteCard
            key={route.routeId}
            route={route}
            isChosen={route.pid === chosenPid}
            isOff={isCooperating(route)}
            onChoose={() => choose(route)}
          />
        )}
      />
    </>
  );
});
