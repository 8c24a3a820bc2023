import styles from './SegmentTabBar.module.css';

interface SegmentTabBarProps {
  titles: readonly string[];
  selected: number;
  /** Called when a tab is tapped, even if it is already selected. */
  onSelect: (index: number) => void;
  /**
   * 'slim' tabs are underlined and as wide as their titles. 'filled' and 'onPicture' (for a dark background)
   * are for page headers.
   */
  look?: 'raised' | 'underlined' | 'slim' | 'filled' | 'onPicture';
}

/** Tabs that switch between a few sections of a page. */
export function SegmentTabBar({ titles, selected, onSelect, look = 'raised' }: SegmentTabBarProps) {
  const isInHeader = look === 'filled' || look === 'onPicture';
  return (
    <div className={`${styles.bar} ${isInHeader ? '' : styles.band}`}>
      <div role="tablist" className={styles[look]}>
        {titles.map((title, index) => (
          <button
            type="button"
            role="tab"
            key={title}
            aria-selected={index === selected}
            onClick={() => onSelect(index)}
          >
            {title}
          </button>
        ))}
      </div>
    </div>
  );
}
