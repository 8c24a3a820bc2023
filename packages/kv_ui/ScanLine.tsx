import styles from './ScanLine.module.css';

/** An animated beam in the scan frame. It moves down for one second, pauses for one second, and moves up again. */
export function ScanLine() {
  return (
    <div className={styles.frame} aria-hidden="true">
      <div className={styles.down} />
      <div className={styles.up} />
    </div>
  );
}
