import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Opener } from '#kv_component_library/navigation/Route.ts';
import { placeOf } from '#kv_component_library/popups/showAnchoredPopup.tsx';
import styles from './openRoutePicker.module.css';
import { RouteButton, type RouteButtonProps } from './RouteButton.tsx';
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

/** Such a row: the list covers it with another one. */
export const RouteRow = (props: Omit<RouteButtonProps, 'className'>) => (
  <RouteButton {...props} className={styles.row} />
);

function RoutePicker({ top }: { top: number }) {
  const route = useRoute();
  const { chooser } = useController(RouteChoiceController);
  const close = () => route.close();
  return (
    <div className={styles.layer}>
      {/* A key closes it too: the back key. */}
      <div className={styles.veil} aria-hidden="true" onClick={close} />
      <div role="dialog" aria-modal="true" aria-label="选择线路" className={styles.panel} style={{ top }}>
        <RouteRow chooser={chooser} isOpen onTap={close} />
        <RouteChoiceView />
      </div>
    </div>
  );
}
