import { observer } from 'mobx-react-lite';
import { type ComponentType, useEffect, useState } from 'react';
import { MainMessageController } from '#common/core/controller/MainMessageController.ts';
import { HttpClient } from '#common/request/HttpClient.ts';
import { ErrorBoundary } from '#kv_component_library/navigation/ErrorBoundary.tsx';
import { refetchStaleQueries } from '#kv_component_library/navigation/invalidation.ts';
import { RouteContext, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { ControllerClass, Route } from '#kv_component_library/navigation/Route.ts';
import { FailedNotice } from '#kv_ui/FailedNotice.tsx';
import styles from './MainTab.module.css';

export interface Tab {
  label: string;
  icons: readonly [off: string, on: string];
  /** Whether the button shows a dot if there are unread messages. */
  hasDot?: boolean;
  view: ComponentType;
  /** `onTabShown` is called each time the user switches to the tab, and once at the start for the first tab. */
  controller: ControllerClass<{ onTabShown(): void }, Route>;
}

interface MainTabProps extends Tab {
  /** Index of the tab's button. */
  index: number;
}

/**
 * The content of a tab. It is rendered when the user opens the tab, or earlier when the app is idle. A hidden
 * tab keeps its state and scroll position.
 */
export const MainTab = observer(function MainTab(props: MainTabProps) {
  const page = useRoute();
  const main = useController(MainMessageController);
  const isOpen = main.tabIndex === props.index;
  const begin = () =>
    page.createChild({ name: `tab ${props.index}`, controllers: [props.controller] }, () => {
      return main.tabIndex === props.index;
    });
  const [tab, setTab] = useState(begin);
  const [isDrawn, setDrawn] = useState(isOpen);
  if (isOpen && !isDrawn) setDrawn(true);
  useEffect(() => {
    if (!isDrawn) void inTurn(props.index).then(() => setDrawn(true));
  }, [isDrawn, props.index]);
  const restart = () => {
    tab.close();
    setTab(begin());
  };
  return (
    <div className={`${styles.tab} ${isOpen ? '' : styles.hidden}`}>
      <RouteContext key={tab.key} value={tab}>
        <ErrorBoundary pageName={tab.name} notice={<FailedNotice onRetry={restart} />}>
          {isDrawn && <TabContent {...props} tab={tab} isOpen={isOpen} />}
        </ErrorBoundary>
      </RouteContext>
    </div>
  );
});

/** Resolves when it is this tab's turn to be rendered. */
async function inTurn(index: number): Promise<void> {
  for (let turn = 0; turn < index; turn++) await HttpClient.whenIdle();
}

interface TabContentProps extends Tab {
  tab: Route;
  isOpen: boolean;
}

export function TabContent({ view: View, controller: Class, tab, isOpen }: TabContentProps) {
  const controller = tab.controller(Class);
  useEffect(() => {
    if (!isOpen) return;
    controller?.onTabShown();
    refetchStaleQueries();
  }, [isOpen, controller]);
  return <View />;
}
