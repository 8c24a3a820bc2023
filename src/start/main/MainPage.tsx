import { useEffect } from 'react';
import homeOff from '#assets/images/main/home_tab_icon_normal.webp';
import homeOn from '#assets/images/main/home_tab_icon_select.webp';
import mineOff from '#assets/images/main/mine_tab_icon_normal.webp';
import mineOn from '#assets/images/main/mine_tab_icon_select.webp';
import orderOff from '#assets/images/main/order_tab_icon_normal.webp';
import orderOn from '#assets/images/main/order_tab_icon_select.webp';
import { MainMessageController } from '#common/core/controller/MainMessageController.ts';
import { uploadDeviceInfoOnce } from '#common/device/uploadDeviceInfoOnce.ts';
import { HttpClient } from '#common/request/HttpClient.ts';
import { sleep } from '#common/sleep.ts';
import { appUpdate } from '#common/update/AppUpdateController.tsx';
import { WriteOffFloatingButton } from '#common/views/WriteOffFloatingButton.tsx';
import type { Page } from '#kv_component_library/navigation/Pages.ts';
import { page, useController, useRoute } from '#kv_component_library/navigation/page.ts';
import type { Route } from '#kv_component_library/navigation/Route.ts';
import { resolvePendingWithdrawal } from '#pages/finance/withdrawal/sendWithdrawal.ts';
import { HomeController } from '#pages/home/HomeController.ts';
import { HomePage } from '#pages/home/HomePage.tsx';
import { MineController } from '#pages/mine/MineController.ts';
import { MinePage } from '#pages/mine/MinePage.tsx';
import { ChainOrderController } from '#pages/orders/ChainOrderController.ts';
import { ChainOrderPage } from '#pages/orders/ChainOrderPage.tsx';
import { promptDefaultPasswordChange } from '#pages/security/promptDefaultPasswordChange.ts';
import styles from './MainPage.module.css';
import { MainTab, type Tab, TabContent } from './MainTab.tsx';
import { MainTabBar } from './MainTabBar.tsx';

/** The tabs in the order of their buttons. The keys are the names of the pages that show a single tab. */
const tabs = {
  '/home': { label: '工作台', icons: [homeOff, homeOn], view: HomePage, controller: HomeController },
  '/chain_order': {
    label: '订单',
    icons: [orderOff, orderOn],
    view: ChainOrderPage,
    controller: ChainOrderController,
  },
  '/mine': {
    label: '我的',
    icons: [mineOff, mineOn],
    view: MinePage,
    controller: MineController,
    hasDot: true,
  },
} satisfies Record<string, Tab>;

const tabRow: readonly Tab[] = Object.values(tabs);

/** The main page with its three tabs. */
function MainPage() {
  const main = useController(MainMessageController);
  const route = useRoute();
  const writeOff = () => route.push('/writeOffPage');
  useEffect(() => void startDuties(route), [route]);
  return (
    <>
      <div className={styles.content}>
        {tabRow.map((tab, index) => (
          <MainTab key={tab.label} index={index} {...tab} />
        ))}
      </div>
      <MainTabBar tabs={tabRow} />
      {tabRow[main.tabIndex] === tabs['/mine'] && <WriteOffFloatingButton onTap={writeOff} />}
    </>
  );
}

/** Runs once when the main page opens. */
async function startDuties(main: Route): Promise<void> {
  void promptDefaultPasswordChange(main);
  // The rest can wait until the first page has loaded its data, but not forever, because a service that
  // doesn't respond must not prevent updates.
  await Promise.race([HttpClient.whenIdle(), sleep(5000)]);
  // The user has logged out meanwhile.
  if (main.isDisposed) return;
  void uploadDeviceInfoOnce();
  void appUpdate.checkForUpdate();
  void resolvePendingWithdrawal();
}

/** Returns a page that shows only this tab. */
export function tabPage(name: keyof typeof tabs): Page {
  const tab: Tab = tabs[name];
  return page(() => <TabContent {...tab} tab={useRoute()} isOpen />, [tab.controller, MainMessageController]);
}

export default page(MainPage, [MainMessageController]);
