import type { ReactNode } from 'react';
import backIcon from '#assets/images/other/normal_back.webp';
import { type TextStyle, textStyle } from '#kv_ui/textStyle.ts';
import { appNavigator } from './Navigator.ts';
import styles from './PageHeader.module.css';

interface PageHeaderProps {
  title?: string;
  titleStyle?: TextStyle;
  /** Stands under the title, or alone in the middle. */
  belowTitle?: ReactNode;
  /** Any CSS colour; on "transparent" the back arrow is white. */
  background?: string;
  backIconColor?: string;
  showShadow?: boolean;
}

interface FullPageHeaderProps extends PageHeaderProps {
  showBack?: boolean;
  onBack?: () => void;
  showBottomBorder?: boolean;
  actions?: ReactNode;
  /** Design units, without the status bar. */
  height?: number;
}

/** The bar at the top of most pages; it also fills the status bar's area. */
export function PageHeader({ showBack = true, onBack, actions, ...props }: FullPageHeaderProps) {
  return (
    <Bar
      {...props}
      backIconSize={43}
      onBack={showBack ? (onBack ?? appNavigator.back) : undefined}
      actions={actions}
    />
  );
}

/** Its plainer twin on document and finance pages: always a way back, never actions. */
export function KitAppBar(props: PageHeaderProps) {
  return <Bar {...props} backIconSize={38} onBack={appNavigator.back} />;
}

function Bar(props: Omit<FullPageHeaderProps, 'showBack'> & { backIconSize: number }) {
  const {
    title,
    titleStyle = 'heading36Semibold',
    belowTitle,
    background = 'white',
    onBack,
    actions,
  } = props;
  const { backIconColor = background === 'transparent' ? 'white' : 'black', backIconSize: size } = props;
  const { showShadow = true, showBottomBorder = false, height = 88 } = props;
  return (
    <header
      className={`${styles.bar} ${showShadow ? styles.shadow : ''} ${showBottomBorder ? styles.border : ''}`}
      style={{ height: `calc(${height} * var(--h) + var(--top))`, background }}
    >
      {onBack && (
        <button type="button" className={styles.back} aria-label="返回" onClick={() => onBack()}>
          <span
            style={{
              width: `calc(${size} * var(--w))`,
              height: `calc(${size} * var(--w))`,
              background: backIconColor,
              maskImage: `url("${backIcon}")`,
            }}
          />
        </button>
      )}
      <div className={styles.middle}>
        {title && <h1 style={textStyle(titleStyle)}>{title}</h1>}
        {belowTitle}
      </div>
      {actions && <div className={styles.actions}>{actions}</div>}
    </header>
  );
}
