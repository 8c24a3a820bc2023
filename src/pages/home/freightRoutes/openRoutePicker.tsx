/*
 * Lays the route list over a form, as a veil that closes it and a panel with a copy of the form's
 * row, the option for all routes and the tabs. The layer is a route of its own with its own
 * `RouteChoiceController`, which gets the form's state as an argument. A selection is written to
 * that shared `freight`, so nothing is returned to the opener.
 */
import { observer } from 'mobx-react-lite';
import blueDistanceIcon from '#assets/images/home/navi_blue_icon.webp';
import distanceIcon from '#assets/images/home/navi_icon.webp';
import type { NearbyRoute } from '#common/freightRoutes/models.ts';
import { RouteNeeds } from '#common/freightRoutes/RouteNeeds.tsx';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { anchorArea } from '#kv_component_library/popups/showAnchoredPopup.tsx';
import { TapCard } from '#kv_ui/TapCard.tsx';
import { AllRoutesRow } from './AllRoutesRow.tsx';
import styles from './openRoutePicker.module.css';
import { RouteButton, type RouteButtonProps } from './RouteButton.tsx';
import cardStyles from './RouteCard.module.css';
import { RouteHead } from './RouteCard.tsx';
import { RouteChoiceController, type RouteChooser } from './RouteChoiceController.ts';
import { RouteChoiceView } from './RouteChoiceView.tsx';
import rowStyles from './RouteRow.module.css';

/**
 * Lets the user select a route for a form. The list opens on top of the form, starting at the row with the
 * selected route.
 */
export function openRoutePicker(opener: Opener, form: RouteChooser, row: Element): void {
  // The position is measured once, so the panel doesn't follow if the row moves later. The `form`
  // argument makes the controller use this state instead of the home page's.
  void opener.show({
    name: 'RoutePicker',
    view: <RoutePicker top={anchorArea(row).top} />,
    arguments: { form },
    controllers: [RouteChoiceController],
  });
}

/** The row in the form. The open list covers it with a copy. */
export const RoutePickerRow = (props: Omit<RouteButtonProps, 'className'>) => (
  <RouteButton {...props} className={`${rowStyles.row} ${rowStyles.inForm}`} />
);

/**
 * The copied row gets `close` as its handler, so tapping it ends the list and leaves the selection
 * as it was.
 */
const RoutePicker = observer(function RoutePicker({ top }: { top: number }) {
  const route = useRoute();
  const { freight } = useController(RouteChoiceController);
  const close = () => route.close();
  return (
    <div className={styles.layer}>
      {/* No key handler is needed, because the back key closes the list, too. */}
      <div className={styles.veil} aria-hidden="true" onClick={close} />
      <div role="dialog" aria-modal="true" aria-label="选择线路" className={styles.panel} style={{ top }}>
        <RoutePickerRow freight={freight} isOpen onTap={close} />
        <AllRoutesRow />
        <RouteChoiceView Card={PickerCard} />
      </div>
    </div>
  );
});

/**
 * Selects through `chooseUpdated`, which loads the route again first. If that fails, the list
 * stays open. If the route no longer exists, a toast says so, and the list closes with the old
 * selection.
 */
const PickerCard = observer(function PickerCard({ route }: { route: NearbyRoute }) {
  const { isChosen, chooseUpdated } = useController(RouteChoiceController);
  const isBlue = isChosen(route);
  return (
    <TapCard
      label={route.fromToArea ?? ''}
      className={`${cardStyles.card} ${styles.card} ${isBlue ? styles.chosen : ''}`}
      onTap={() => chooseUpdated(route)}
    >
      <RouteHead route={route} icon={isBlue ? blueDistanceIcon : distanceIcon} />
      <RouteNeeds of={route} />
    </TapCard>
  );
});
