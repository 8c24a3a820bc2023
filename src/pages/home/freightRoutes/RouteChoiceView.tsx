import { observer } from 'mobx-react-lite';
import noRoutes from '#assets/images/other/no_route_data.webp';
import { deliveryTypes, type NearbyRoute } from '#common/freightRoutes/models.ts';
import { type RouteFigure, routeFigures } from '#common/freightRoutes/routeFigures.ts';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import { RouteCard } from './RouteCard.tsx';
import { RouteChoiceController } from './RouteChoiceController.ts';
import styles from './RouteChoiceView.module.css';

interface RouteChoiceViewProps {
  /** What the card of a route tells; without it, what the route carries, if that may be shown. */
  figuresOf?: (route: NearbyRoute) => readonly RouteFigure[];
}

/** Chooses a route; then what it stands in closes. */
export const RouteChoiceView = observer(function RouteChoiceView({ figuresOf }: RouteChoiceViewProps) {
  const choice = useController(RouteChoiceController);
  return (
    <div className={styles.view}>
      <SegmentTabBar
        titles={deliveryTypes.map(({ label }) => label)}
        selected={deliveryTypes.findIndex(({ value }) => value === choice.tab)}
        onSelect={(index) => choice.selectTab(deliveryTypes[index]?.value ?? 'afoot')}
      />
      <RefreshListView
        list={choice.list}
        canPullDown={false}
        className={styles.list}
        empty={<EmptyNotice picture={noRoutes} text="暂无线路数据" />}
        row={(route) => (
          <RouteCard
            key={route.routeId}
            route={route}
            isChosen={choice.isChosen(route)}
            onChoose={() => choice.choose(route)}
            figures={figuresOf ? figuresOf(route) : route.showFlag ? routeFigures(route) : []}
            isUnfolded={choice.unfolded === route.routeId}
            onToggle={figuresOf ? undefined : () => choice.toggle(route)}
          />
        )}
      />
    </div>
  );
});
