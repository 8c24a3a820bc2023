import { type CSSProperties, type ReactNode, useState } from 'react';
import type { Colour } from './palette.ts';
import styles from './RoundedTextButton.module.css';
import { createTapGuard } from './tapGuard.ts';
import { type TextStyle, textStyle } from './textStyle.ts';

interface RoundedTextButtonProps {
  label: string;
  textStyle: TextStyle;
  fill?: Colour;
  border?: Colour;
  /** Design units. */
  height?: number;
  radius?: number;
  /** Without an action the button is off. */
  onTap?: () => void;
  className?: string;
  /** Stands in place of the label, which then only names the button. */
  children?: ReactNode;
}

/** The app's standard button. A second tap within half a second is not a tap. */
export function RoundedTextButton(props: RoundedTextButtonProps) {
  const { label, fill, border, height = 88, radius = 8, onTap, className = '', children } = props;
  const [accepts] = useState(createTapGuard);
  const look: CSSProperties = {
    ...textStyle(props.textStyle),
    height: `calc(${height} * var(--h))`,
    borderRadius: `calc(${radius} * var(--w))`,
    background: fill && `var(--${fill})`,
    boxShadow: border && `inset 0 0 0 1px var(--${border})`,
  };
  return (
    <button
      type="button"
      className={`${styles.button} ${className}`}
      style={look}
      disabled={!onTap}
      aria-label={children ? label : undefined}
      onClick={() => accepts() && onTap?.()}
    >
      {children ?? label}
    </button>
  );
}
