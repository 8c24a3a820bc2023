import styles from './SegmentTabBar.module.css';

interface SegmentTabBarProps {
  titles: readonly string[];
  selected: number;
  /** Also runs for the selected one. */
  onSelect: (index: number) => void;
  /**
   * `slim` ones are underlined, too, and only as wide as their titles. For page headers there are `filled` and, on a
   * dark ground, `onPicture`.
   */
  look?: 'raised' | 'underlined' | 'slim' | 'filled' | 'onPicture';
}

/** Switches between a few sections of a page. */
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
