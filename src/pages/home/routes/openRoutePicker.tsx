import { observer } from 'mobx-react-lite';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { placeOf } from '#kv_component_library/popups/showAnchoredPopup.tsx';
import { DownIcon } from '#kv_ui/DownIcon.tsx';
import styles from './openRoutePicker.module.css';
import { RouteChoiceController, type RouteChooser } from './RouteChoiceController.ts';
import { RouteChoiceView } from './RouteChoiceView.tsx';

/** Lets a form choose a route: the list unfolds over the form from the row that names the chosen one. */
export function openRoutePicker(opener: Opener, chooser: RouteChooser, row: Element): void {
  void opener.show({
    name: 'RoutePicker',
    view: <RoutePicker top={placeOf(row).top} />,
    arguments: { chooser },
    controllers: [RouteChoiceController],
  });
}

const RoutePicker = observer(function RoutePicker({ top }: { top: number }) {
  const route = useRoute();
  const { selectedRoute, allRoutesTitle } = useController(RouteChoiceController).chooser;
  const close = () => route.close();
  return (
    <div className={styles.layer}>
      {/* A key closes it too: the back key. */}
      <div className={styles.veil} aria-hidden="true" onClick={close} />
      <div role="dialog" aria-modal="true" aria-label="选择线路" className={styles.panel} style={{ top }}>
        <button type="button" aria-expanded className={styles.title} onClick={close}>
          <span>{selectedRoute?.fromToArea ?? allRoutesTitle}</span>
          <DownIcon isUp />
        </button>
        <RouteChoiceView />
      </div>
    </div>
  );
});
