import styles from './DialogActionBar.module.css';
import { RoundedTextButton } from './RoundedTextButton.tsx';
import type { TextStyle } from './textStyle.ts';

interface DialogActionBarProps {
  /** The way out and the way on. */
  labels: readonly [string, string];
  textStyles?: readonly [TextStyle, TextStyle];
  /** Design units. */
  radius?: number;
  onBack: () => void;
  /** Without it the way on is off. */
  onNext?: () => void;
}

const usual = ['ink36Medium', 'white36Medium'] as const;

/** The foot of a dialog or picker. */
export function DialogActionBar({
  labels,
  textStyles = usual,
  radius,
  onBack,
  onNext,
}: DialogActionBarProps) {
  const [back, next] = labels;
  const [backStyle, nextStyle] = textStyles;
  return (
    <div className={styles.buttons}>
      <RoundedTextButton
        label={back}
        fill="surface"
        height={96}
        radius={radius}
        textStyle={backStyle}
        onTap={onBack}
      />
      <RoundedTextButton
        label={next}
        fill="primary"
        height={96}
        radius={radius}
        textStyle={nextStyle}
        onTap={onNext}
      />
    </div>
  );
}
