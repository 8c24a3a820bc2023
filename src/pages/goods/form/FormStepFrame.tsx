import type { ReactNode } from 'react';
import styles from './FormStepFrame.module.css';

interface FormStepFrameProps {
  /** The ways to other steps. */
  buttons: ReactNode;
  children: ReactNode;
}

/** A step of the goods form: its rows on a card that scrolls. */
export const FormStepFrame = ({ buttons, children }: FormStepFrameProps) => (
  <>
    <div className={styles.body}>
      <div className={styles.card}>{children}</div>
    </div>
    <div className={styles.buttons}>{buttons}</div>
  </>
);
