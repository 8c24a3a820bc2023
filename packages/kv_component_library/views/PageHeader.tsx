import type { ReactNode } from 'react';
import backArrow from '#assets/images/other/normal_back.webp';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { type TextStyle, textStyle } from '#kv_ui/textStyle.ts';
import styles from './PageHeader.module.css';

interface AppBarProps {
  title?: string;
  titleStyle?: TextStyle;
  /** Any CSS colour. With "transparent", the back arrow is white. */
  background?: string;
  backIconColor?: string;
}

interface PageHeaderProps extends AppBarProps {
  showBack?: boolean;
  /** URL of an icon. Only its shape is used; the colour is `backIconColor`. */
  backIcon?: string;
  /** By default, the arrow does the same as the back key. */
  onBack?: () => void;
  /** In design units. */
  backIconSize?: number;
  showShadow?: boolean;
  showBottomBorder?: boolean;
  actions?: ReactNode;
  /** Height in design units, without the status bar. */
  height?: number;
  /** Tabs or a filter. Shown below the title or, if there is none, instead of it. */
  children?: ReactNode;
}

/** The bar at the top of most pages. Its background includes the status bar. */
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

/**
 * A simpler header for pages with documents and finance: it always has a back button and never any actions.
 */
export const KitAppBar = (props: AppBarProps) => <PageHeader {...props} backIconSize={38} showShadow />;
