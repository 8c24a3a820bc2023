import { observer } from 'mobx-react-lite';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { AllRoutesRow } from '../freightRoutes/AllRoutesRow.tsx';
import { RouteChoiceController } from '../freightRoutes/RouteChoiceController.ts';
import { RouteChoiceView } from '../freightRoutes/RouteChoiceView.tsx';
import { HomeController } from '../HomeController.ts';
import { RouteBar } from './RouteBar.tsx';
import styles from './showRouteListDialog.module.css';

/** Shows the list of routes. It opens below the bar with the selected route. */
export function showRouteListDialog(opener: Opener): void {
  void opener.show({
    name: 'RouteListDialog',
    view: <RouteListDialog />,
    controllers: [RouteChoiceController],
    refusesBack: true,
  });
}

/** With `isPage`, the list starts at the top of the screen. */
export const RouteListDialog = observer(function RouteListDialog({ isPage }: { isPage?: boolean }) {
  const route = useRoute();
  const { offersArea } = useController(HomeController);
  const close = () => route.close();
  return (
    <div className={styles.veil}>
      <div
        role="dialog"
        aria-modal="true"
        aria-label="选择线路"
        className={`${styles.panel} ${isPage ? styles.page : ''}`}
      >
        <RouteBar isOpen onBack={close} onTap={close} />
        {offersArea && <AllRoutesRow isIndented />}
        <RouteChoiceView />
      </div>
    </div>
  );
});
