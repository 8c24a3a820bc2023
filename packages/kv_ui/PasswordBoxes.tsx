import styles from './PasswordBoxes.module.css';

const marks = { trade: '●', pay: '*', payOff: '*' };

interface PasswordBoxesProps {
  look: keyof typeof marks;
  /** Number of digits that were entered. */
  entered: number;
}

/** Six boxes that show how many digits of a password were entered. */
export function PasswordBoxes({ look, entered }: PasswordBoxesProps) {
  return (
    <div role="img" aria-label={`已输入${entered}位，共6位`} className={`${styles.boxes} ${styles[look]}`}>
      {Array.from({ length: 6 }, (_, i) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: there are always the same six boxes.
        <span key={i} className={i < entered ? styles.filled : undefined}>
          {i < entered && marks[look]}
        </span>
      ))}
    </div>
  );
}
