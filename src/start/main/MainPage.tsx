import { useEffect } from 'react';
import { MainMessageController } from '#common/core/controller/MainMessageController.ts';
import { uploadDeviceInfoOnce } from '#common/device/uploadDeviceInfoOnce.ts';
import { followInterrupted } from '#common/request/changes.ts';
import { HttpClient } from '#common/request/HttpClient.ts';
import { appUpdate } from '#common/update/AppUpdateController.tsx';
import { WriteOffFloatingButton } from '#common/views/WriteOffFloatingButton.tsx';
import type { Page } from '#kv_component_library/navigation/Pages.ts';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { settleWithdrawal } from '#pages/finance/withdrawal/sendWithdrawal.ts';
import { HomeController } from '#pages/home/HomeController.ts';
import { HomePage } from '#pages/home/HomePage.tsx';
import { MineController } from '#pages/mine/MineController.ts';
import { MinePage } from '#pages/mine/MinePage.tsx';
import { ChainOrderController } from '#pages/orders/ChainOrderController.ts';
import { ChainOrderPage } from '#pages/orders/ChainOrderPage.tsx';
import { promptDefaultPasswordChange } from '#pages/security/promptDefaultPasswordChange.ts';
import styles from './MainPage.module.css';
import { MainTab, type MainTabProps, TabContent } from './MainTab.tsx';
import { MainTabBar } from './MainTabBar.tsx';

const tabs = {
  '/home': { index: 0, view: HomePage, controller: HomeController },
  '/chain_order': { index: 1, view: ChainOrderPage, controller: ChainOrderController },
  '/mine': { index: 2, view: MinePage, controller: MineController },
} satisfies Record<string, MainTabProps>;

/** The three tabs between which the user lives. */
function MainPage() {
  const main = useController(MainMessageController);
  const route = useRoute();
  const writeOff = () => route.push('/writeOffPage');
  useEffect(() => startDuties(route), [route]);
  return (
    <>
      <main className={styles.content}>
        {Object.values(tabs).map((tab) => (
          <MainTab key={tab.index} {...tab} />
        ))}
      </main>
      <MainTabBar selected={main.tabIndex} badges={[0, 0, main.unreadTotal]} onSelect={main.switchTab} />
      {main.tabIndex === tabs['/mine'].index && <WriteOffFloatingButton onTap={writeOff} />}
    </>
  );
}

/** What begins when the user arrives; nothing waits for another, and none's failure stops the rest. */
function startDuties(main: Route): void {
  promptDefaultPasswordChange();
  void followInterrupted();
  void startQuietDuties(main);
}

/** Nobody waits for these: the first page has what it asked for. */
async function startQuietDuties(main: Route): Promise<void> {
  await HttpClient.whenIdle();
  // Nobody is signed in any more, or somebody else.
  if (main.isOver) return;
  void uploadDeviceInfoOnce();
  void appUpdate.checkForUpdate();
  // Tells what has become of one whose answer got lost.
  void settleWithdrawal();
}

/** What stands behind a button of the bar, as a page by itself. */
export function tabPage(name: keyof typeof tabs): Page {
  const tab: MainTabProps = tabs[name];
  return page(() => <TabContent {...tab} tab={useRoute()} isOpen />, [tab.controller, MainMessageController]);
}

export default page(MainPage, [MainMessageController]);
