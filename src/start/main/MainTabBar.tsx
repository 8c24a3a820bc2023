import homeNormal from '#assets/images/main/home_tab_icon_normal.webp';
import homeSelected from '#assets/images/main/home_tab_icon_select.webp';
import mineNormal from '#assets/images/main/mine_tab_icon_normal.webp';
import mineSelected from '#assets/images/main/mine_tab_icon_select.webp';
import orderNormal from '#assets/images/main/order_tab_icon_normal.webp';
import orderSelected from '#assets/images/main/order_tab_icon_select.webp';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import { RedDotBadge } from '#kv_ui/RedDotBadge.tsx';
import styles from './MainTabBar.module.css';

const tabs = [
  { label: '工作台', normal: homeNormal, selected: homeSelected },
  { label: '订单', normal: orderNormal, selected: orderSelected },
  { label: '我的', normal: mineNormal, selected: mineSelected },
];

interface MainTabBarProps {
  selected: number;
  /** Unread things of each tab; any number above 0 shows the same dot. */
  badges: readonly number[];
  onSelect: (index: number) => void;
}

export function MainTabBar({ selected, badges, onSelect }: MainTabBarProps) {
  return (
    <nav className={styles.bar}>
      {tabs.map((tab, i) => (
        <button
          type="button"
          key={tab.label}
          aria-current={i === selected ? 'page' : undefined}
          onClick={() => onSelect(i)}
        >
          <LocalImage src={i === selected ? tab.selected : tab.normal} width={58} height={58} />
          <span className={styles.label}>{tab.label}</span>
          <RedDotBadge count={badges[i]} className={styles.dot} />
        </button>
      ))}
    </nav>
  );
}
