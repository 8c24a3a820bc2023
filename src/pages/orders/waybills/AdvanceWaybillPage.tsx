/*
 * Shows the routes whose freight may be paid in advance, with two filters above the totals and the
 * cards. The page and the filter bar share one `AdvanceWaybillController`: a choice in the bar
 * changes its selection, and its getters then give the page other routes and figures without a new
 * request. A refresh loads the data again and also clears both filters and the open card.
 */
import { observer } from 'mobx-react-lite';
import noWaybills from '#assets/images/other/no_content.webp';
import { twoDecimals } from '#common/format/amounts.ts';
import { RefreshView } from '#kv_component_library/lists/RefreshView.tsx';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import { type Choice, DropdownList } from '#kv_component_library/popups/DropdownList.tsx';
import { showDropdown } from '#kv_component_library/popups/showDropdown.tsx';
import { PageHeader } from '#kv_component_library/views/PageHeader.tsx';
import { QueryView } from '#kv_component_library/views/QueryView.tsx';
import { ActionButtonBar } from '#kv_ui/ActionButtonBar.tsx';
import { EmptyNotice } from '#kv_ui/EmptyNotice.tsx';
import { GreyPage } from '#kv_ui/GreyPage.tsx';
import { AdvanceWaybillController } from './AdvanceWaybillController.ts';
import styles from './AdvanceWaybillPage.module.css';
import { PledgeRouteCard } from './PledgeRouteCard.tsx';

function AdvanceWaybillPage() {
  const waybills = useController(AdvanceWaybillController);
  // `refresh` and `toggle` can be taken out of the controller only because it binds its methods
  // with `autoBind`; otherwise they would lose `this`. `openRoute` holds a single id, so opening
  // one card closes the one before.
  const { summary, routes, openRoute, figures, refresh, toggle } = waybills;
  return (
    <GreyPage>
      <PageHeader title="可预支运单" />
      <FilterBar />
      <QueryView of={summary}>
        {() => (
          <>
            <dl className={styles.figures}>
              <Figure label="可预支运单" value={figures?.pledgeWaybillCount ?? 0} />
              <Figure label="承运车辆" value={figures?.carrierTruckCount ?? 0} />
              <Figure label="可预支运费" value={twoDecimals(figures?.pledgeBalance)} />
            </dl>
            <RefreshView onRefresh={refresh} className={styles.routes}>
              {routes.map((route) => (
                <PledgeRouteCard
                  key={route.routeId}
                  route={route}
                  isOpen={route.routeId === openRoute}
                  onToggle={() => toggle(route)}
                />
              ))}
              {routes.length === 0 && <EmptyNotice picture={noWaybills} size={460} text="暂无可预支运单" />}
            </RefreshView>
          </>
        )}
      </QueryView>
    </GreyPage>
  );
}

const Figure = ({ label, value }: { label: string; value: number | string }) => (
  <div>
    <dt>{label}</dt>
    <dd>{value}</dd>
  </div>
);

/**
 * The empty value is the controller's sign for "all", so choosing this entry removes the filter.
 */
const allShippers: Choice = { value: '', label: '全部货主' };
const allRoutes: Choice = { value: '', label: '全部线路' };

/**
 * Needs its own `observer`, because it reads the choices and the selection itself rather than
 * getting them as props.
 */
const FilterBar = observer(function FilterBar() {
  const route = useRoute();
  const waybills = useController(AdvanceWaybillController);
  // Builds one item of the button bar. Its label is that of the chosen entry, so "" shows 全部货主 or
  // 全部线路, while the `label` argument goes to the dropdown. `look` is a CSS class for the list.
  const filter = (
    label: string,
    choices: Choice[],
    chosen: string,
    select: (value: string) => void,
    look?: string,
  ) => ({
    label: choices.find(({ value }) => value === chosen)?.label,
    choose: async (below: Element) => {
      const list = (
        <div className={look}>
          <DropdownList choices={choices} chosen={chosen} />
        </div>
      );
      const choice = await showDropdown<Choice>(route, list, { label, below, veil: 54 });
      // Without a result, the selection stays as it is. The test is on the entry and not on its
      // value, because the value "" is a valid choice.
      if (choice) select(choice.value);
    },
  });

  // `shippers` holds the first route of each shipper, so the name and phone number come from that
  // route.
  const shippers = waybills.shippers.map(({ shipperId, shipperName, shipperPhone }) => ({
    value: shipperId,
    label: shipperName,
    note: shipperPhone,
  }));
  // Uses `routesOfShipper` because `routes` is already narrowed to the chosen route and would
  // offer no other one.
  const routes = waybills.routesOfShipper.map(({ routeId, routeName }) => ({
    value: routeId,
    label: routeName,
  }));
  // The chosen ids come from the getters `shipperId` and `routeId`, which return "" once an id is
  // gone, so the button falls back to the entry for all.
  return (
    <ActionButtonBar
      items={[
        filter(
          '货主',
          [allShippers, ...shippers],
          waybills.shipperId,
          waybills.selectShipper,
          styles.shipperChoice,
        ),
        filter('线路', [allRoutes, ...routes], waybills.routeId, waybills.selectRoute, styles.routeChoice),
      ]}
    />
  );
});

/**
 * The controller listed here is the one that both components get from `useController`.
 */
export default page(AdvanceWaybillPage, [AdvanceWaybillController]);
