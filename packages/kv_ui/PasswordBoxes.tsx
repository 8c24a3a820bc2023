import styles from './PasswordBoxes.module.css';

const marks = { trade: '●', pay: '*', payOff: '*' };

interface PasswordBoxesProps {
  look: keyof typeof marks;
  /** How many digits have been typed. */
  entered: number;
}

/** Six boxes that tell how much of a password has been typed. */
export function PasswordBoxes({ look, entered }: PasswordBoxesProps) {
  return (
    <div role="img" aria-label={`已输入${entered}位，共6位`} className={`${styles.boxes} ${styles[look]}`}>
      {Array.from({ length: 6 }, (_, i) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a box is its place.
        <span key={i} className={i < entered ? styles.filled : undefined}>
          {i < entered && marks[look]}
        </span>
      ))}
    </div>
  );
}
