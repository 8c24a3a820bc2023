import { observer } from 'mobx-react-lite';
import { type ComponentType, useEffect } from 'react';
import { MainMessageController } from '#common/core/controller/MainMessageController.ts';
import { PageBoundary } from '#kv_component_library/navigation/PageBoundary.tsx';
import { useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { ControllerClass } from '#kv_component_library/navigation/Route.ts';
import styles from './MainTab.module.css';

export interface MainTabProps {
  /** The place of its button in the bar. */
  index: number;
  view: ComponentType;
  /** `enter` runs whenever the user comes to the tab from another one, and at once on the first. */
  controller: ControllerClass<{ enter(): void }>;
}

/** What stands behind a button of the bar. Out of sight it stays as it is, scrolled as it was. */
export const MainTab = observer(function MainTab({ index, view: View, controller }: MainTabProps) {
  const isOpen = useController(MainMessageController).tabIndex === index;
  const tab = useController(controller);
  const route = useRoute();
  useEffect(() => {
    if (isOpen) tab.enter();
  }, [isOpen, tab]);
  return (
    <div className={`${styles.tab} ${isOpen ? '' : styles.hidden}`}>
      <PageBoundary route={route} retryWith={{ tab: index }}>
        <View />
      </PageBoundary>
    </div>
  );
});
