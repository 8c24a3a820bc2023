import styles from './DialogActionBar.module.css';
import type { Colour } from './palette.ts';
import { RoundedTextButton } from './RoundedTextButton.tsx';
import type { TextStyle } from './textStyle.ts';

interface DialogActionBarProps {
  /** Labels of the back button and the next button. */
  labels: readonly [string, string];
  textStyles?: readonly [TextStyle, TextStyle];
  /** In design units. */
  radius?: number;
  onBack: () => void;
  /** If omitted, the next button is disabled. */
  onNext?: () => void;
}

const usual = ['ink36Medium', 'white36Medium'] as const;

/** The two buttons at the bottom of a dialog or picker. */
export function DialogActionBar(props: DialogActionBarProps) {
  const { labels, textStyles = usual, radius, onBack, onNext } = props;
  const button = (side: 0 | 1, fill: Colour, onTap?: () => void) => (
    <RoundedTextButton
      label={labels[side]}
      fill={fill}
      height={96}
      radius={radius}
      textStyle={textStyles[side]}
      onTap={onTap}
    />
  );
  return (
    <div className={styles.buttons}>
      {button(0, 'surface', onBack)}
      {button(1, 'primary', onNext)}
    </div>
  );
}
