import { observer } from 'mobx-react-lite';
import noRoutes from '#assets/images/other/no_route_data.webp';
import { RefreshListView } from '#kv_component_library/lists/RefreshListView.tsx';
import { useController } from '#kv_component_library/navigation/page.ts';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { SegmentTabBar } from '#kv_ui/SegmentTabBar.tsx';
import { deliveryTypes } from '../models.ts';
import { routeFigures } from '../routeFigures.ts';
import { RouteCard } from './RouteCard.tsx';
import { RouteChoiceController } from './RouteChoiceController.ts';
import styles from './RouteChoiceView.module.css';

/** Chooses a route, or all; then what it stands in closes. */
export const RouteChoiceView = observer(function RouteChoiceView() {
  const choice = useController(RouteChoiceController);
  const { selectedRoute, allRoutesTitle, figuresOf } = choice.chooser;
  return (
    <div className={styles.view}>
      <button type="button" className={styles.all} aria-current={!selectedRoute} onClick={choice.chooseAll}>
        {allRoutesTitle}
      </button>
      <SegmentTabBar
        look="underlined"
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
