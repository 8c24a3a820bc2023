import type { ReactNode } from 'react';
import backArrow from '#assets/images/other/normal_back.webp';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { type TextStyle, textStyle } from '#kv_ui/textStyle.ts';
import styles from './PageHeader.module.css';

interface AppBarProps {
  title?: string;
  titleStyle?: TextStyle;
  /** Any CSS colour; on "transparent" the back arrow is white. */
  background?: string;
  backIconColor?: string;
}

interface PageHeaderProps extends AppBarProps {
  showBack?: boolean;
  /** A picture of which only the shape counts. */
  backIcon?: string;
  /** What the arrow does; otherwise the same as the back key. */
  onBack?: () => void;
  /** Design units. */
  backIconSize?: number;
  showShadow?: boolean;
  showBottomBorder?: boolean;
  actions?: ReactNode;
  /** Design units below the status bar. */
  height?: number;
  /** Tabs or a filter, under the title or, without one, in its place. */
  children?: ReactNode;
}

/** The bar at the top of most pages; it also fills the status bar's area. */
export function PageHeader(props: PageHeaderProps) {
  const {
    title,
    titleStyle = 'heading36Semibold',
    background = 'white',
    actions,
    height = 88,
    children,
  } = props;
  const { showBack = true, backIcon = backArrow, onBack = appNavigator.back } = props;
  const { showShadow = false, showBottomBorder = false } = props;
  const { backIconColor = background === 'transparent' ? 'white' : 'black', backIconSize = 43 } = props;
  const size = `calc(${backIconSize} * var(--w))`;
  return (
    <header
      className={`${styles.bar} ${showShadow ? styles.shadow : ''} ${showBottomBorder ? styles.border : ''}`}
      style={{ background, height: `calc(${height} * var(--h) + var(--top))` }}
    >
      {showBack && (
        <button type="button" className={styles.back} aria-label="返回" onClick={onBack}>
          <span
            style={{
              width: size,
              height: size,
              background: backIconColor,
              WebkitMaskImage: `url("${backIcon}")`,
            }}
          />
        </button>
      )}
      {title && (
        <h1 className={styles.title} style={textStyle(titleStyle)}>
          {title}
        </h1>
      )}
      {children}
      {actions && <div className={styles.actions}>{actions}</div>}
    </header>
  );
}

/** Its plainer twin on document and finance pages: always a way back, never actions. */
export const KitAppBar = (props: AppBarProps) => <PageHeader {...props} backIconSize={38} showShadow />;
