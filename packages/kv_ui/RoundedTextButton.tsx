import { type CSSProperties, type ReactNode, useState } from 'react';
import type { Colour } from './palette.ts';
import styles from './RoundedTextButton.module.css';
import { createTapGuard } from './tapGuard.ts';
import { type TextStyle, textStyle } from './textStyle.ts';

interface RoundedTextButtonProps {
  label: string;
  /**
   * If omitted, the button looks like the main action of a page or sheet: white text on blue, 96 design units
   * high.
   */
  textStyle?: TextStyle;
  fill?: Colour;
  border?: Colour;
  /** In design units. */
  height?: number;
  radius?: number;
  /** If omitted, the button is disabled. */
  onTap?: () => void;
  /** If true, the button looks disabled but can be tapped, so that the app can explain what is missing. */
  isDimmed?: boolean;
  className?: string;
  /** Shown instead of the label. The label is then only the name for screen readers. */
  children?: ReactNode;
}

const mainAction = { textStyle: 'white36Regular', fill: 'primary', height: 96 } as const;

/** The app's standard button. It ignores a second tap within 500 ms. */
export function RoundedTextButton(props: RoundedTextButtonProps) {
  const { label, onTap, isDimmed, className = '', children } = props;
  const look = props.textStyle ? props : { ...mainAction, ...props };
  const { fill, border, height = 88, radius = 8 } = look;
  const [acceptsTap] = useState(createTapGuard);
  const style: CSSProperties = {
    ...textStyle(look.textStyle ?? mainAction.textStyle),
    height: `calc(${height} * var(--h))`,
    borderRadius: `calc(${radius} * var(--w))`,
    background: fill && `var(--${fill})`,
    boxShadow: border && `inset 0 0 0 1px var(--${border})`,
  };
  return (
    <button
      type="button"
      className={`${styles.button} ${isDimmed ? styles.dimmed : ''} ${className}`}
      style={style}
      disabled={!onTap}
      aria-label={children ? label : undefined}
      onClick={() => acceptsTap() && onTap?.()}
    >
      {children ?? label}
    </button>
  );
}
