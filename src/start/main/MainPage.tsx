import { MainMessageController } from '#common/core/controller/MainMessageController.ts';
import { page, useController } from '#kv_component_library/page.ts';
import styles from './MainPage.module.css';
import { MainTabBar } from './MainTabBar.tsx';

/** The three tabs between which the user lives. */
function MainPage() {
  const main = useController(MainMessageController);
  return (
    <>
      <main className={styles.content} />
      <MainTabBar selected={main.tabIndex} badges={[0, 0, main.unreadTotal]} onSelect={main.switchTab} />
    </>
  );
}

export default page(MainPage, [MainMessageController]);
