import { type CSSProperties, type ReactNode, useState } from 'react';
import type { Colour } from './palette.ts';
import styles from './RoundedTextButton.module.css';
import { createTapGuard } from './tapGuard.ts';
import { type TextStyle, textStyle } from './textStyle.ts';

interface RoundedTextButtonProps {
  label: string;
  /** A button without one is the main action of its page or sheet: white on blue, 96 high. */
  textStyle?: TextStyle;
  fill?: Colour;
  border?: Colour;
  /** Design units. */
  height?: number;
  radius?: number;
  /** Without an action the button is off and looks so. */
  onTap?: () => void;
  /** Looks off, yet a tap still runs: to say what is missing. */
  isDimmed?: boolean;
  className?: string;
  /** Stands in place of the label, which then only names the button. */
  children?: ReactNode;
}

const mainAction = { textStyle: 'white36Regular', fill: 'primary', height: 96 } as const;

/** The app's standard button. A second tap within half a second is not a tap. */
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
