import { observer } from 'mobx-react-lite';
import { MainMessageController } from '#common/core/controller/MainMessageController.ts';
import { useController } from '#kv_component_library/navigation/page.ts';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RedDotBadge } from '#kv_ui/RedDotBadge.tsx';
import type { Tab } from './MainTab.tsx';
import styles from './MainTabBar.module.css';

export const MainTabBar = observer(function MainTabBar({ tabs }: { tabs: readonly Tab[] }) {
  const main = useController(MainMessageController);
  return (
    <nav className={styles.bar}>
      {tabs.map(({ label, icons: [off, on], hasDot }, i) => (
        <button
          type="button"
          key={label}
          aria-current={i === main.tabIndex ? 'page' : undefined}
          onClick={() => main.switchTab(i)}
        >
          <LocalImage src={i === main.tabIndex ? on : off} width={58} height={58} />
          <span className={styles.label}>{label}</span>
          <RedDotBadge count={hasDot ? main.unreadTotal : 0} className={styles.dot} />
        </button>
      ))}
    </nav>
  );
});
