/*
 * Renders two buttons of the same height, the first for leaving and the second, in the primary
 * colour, for going on; it keeps no state and passes taps to its callbacks.
 */
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import styles from './PickerButtons.module.css';

interface PickerButtonsProps {
  /** The way out and the way on. */
  labels: readonly [string, string];
  onBack: () => void;
  onNext: () => void;
}

/** The foot of a picker. */
export function PickerButtons({ labels: [back, next], onBack, onNext }: PickerButtonsProps) {
  return (
    <div className={styles.buttons}>
      <RoundedTextButton label={back} fill="surface" height={96} textStyle="ink36Medium" onTap={onBack} />
      <RoundedTextButton label={next} fill="primary" height={96} textStyle="white36Medium" onTap={onNext} />
    </div>
  );
}
