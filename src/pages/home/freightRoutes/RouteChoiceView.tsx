/*
 * Shows a tab for each delivery type and below it the paged list of the `RouteChoiceController`
 * around it. The tab bar works with positions and the controller with values, so `deliveryTypes`
 * translates in both directions. The cards get only their route and take the rest from the
 * controller, which stores a selection and closes the dialog.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentType } from 'react';
import noRoutes from '#assets/images/other/no_route_data.webp';
import { deliveryTypes, type NearbyRoute } from '#common/freightRoutes/models.ts';
import { routeFigures } from '#common/freightRoutes/routeFigures.ts';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import { RouteCard } from './RouteCard.tsx';
import { RouteChoiceController } from './RouteChoiceController.ts';
import styles from './RouteChoiceView.module.css';

interface RouteChoiceViewProps {
  /**
   * Has to find the controller itself and call it on a tap. By default, it is the card with
   * figures.
   */
  Card?: ComponentType<{ route: NearbyRoute }>;
}

/** Tabs with the routes to choose from. Closes its dialog after a selection. */
export const RouteChoiceView = observer(function RouteChoiceView({ Card = HomeCard }: RouteChoiceViewProps) {
  // Has to be rendered where this controller was registered, since the list and the tab live
  // there.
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
        empty={<EmptyNotice picture={noRoutes} size={400} text="暂无线路数据" />}
        row={(route) => <Card key={route.routeId} route={route} />}
      />
    </div>
  );
});

/** Shows the figures of the route if that is allowed. */
const HomeCard = observer(function HomeCard({ route }: { route: NearbyRoute }) {
  // The functions work without their object, because the controller binds them. `unfolded` holds a
  // single ID, so opening one card folds the one that was open before.
  const { isChosen, choose, unfolded, toggle } = useController(RouteChoiceController);
  return (
    <RouteCard
      route={route}
      isChosen={isChosen(route)}
      onChoose={() => choose(route)}
      figures={route.showFlag ? routeFigures(route) : []}
      isUnfolded={unfolded === route.routeId}
      onToggle={() => toggle(route)}
    />
  );
});
