import checkedIcon from '#assets/images/other/ic_checked.webp';
import { LocalImage } from './LocalImage.tsx';
import styles from './StepBar.module.css';

interface StepBarProps {
  steps: readonly { title: string; isDone: boolean }[];
  /** Index of the current step. */
  current: number;
  onTap: (step: number) => void;
}

/** The steps of a form at its top, with the user's progress. */
export const StepBar = ({ steps, current, onTap }: StepBarProps) => (
  <ol className={styles.steps}>
    {steps.map(({ title, isDone }, step) => (
      <li key={title} className={step <= current ? styles.reached : ''}>
        <button
          type="button"
          aria-current={step === current ? 'step' : undefined}
          onClick={() => onTap(step)}
        >
          <span className={styles.marker}>
            {step < current && isDone ? (
              <LocalImage src={checkedIcon} width={48} height={48} alt="已完成" />
            ) : (
              step + 1
            )}
          </span>
          {title}
        </button>
      </li>
    ))}
  </ol>
);
