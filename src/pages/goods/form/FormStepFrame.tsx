import type { ReactNode } from 'react';
import { BottomBar } from '#kv_ui/BottomBar.tsx';
import { RoundedTextButton } from '#kv_ui/RoundedTextButton.tsx';
import styles from './FormStepFrame.module.css';

interface FormStepFrameProps {
  /** Goes to the previous step. Omitted on the first one. */
  onBack?: () => void;
  /** The button that continues. */
  next: ReactNode;
  children: ReactNode;
}

/** A step of the goods form: its rows on a scrolling card, and the buttons to the other steps. */
export const FormStepFrame = ({ onBack, next, children }: FormStepFrameProps) => (
  <>
    <div className={styles.body}>
      <div className={styles.card}>{children}</div>
    </div>
    <BottomBar>
      {onBack && (
        <RoundedTextButton
          label="上一步"
          fill="white"
          height={96}
          textStyle="primary32Semibold"
          onTap={onBack}
        />
      )}
      {next}
    </BottomBar>
  </>
);
