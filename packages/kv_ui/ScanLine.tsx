import styles from './ScanLine.module.css';

/** Sweeps through the scan frame in which it stands: down in a second, a second's rest, and back. */
export function ScanLine() {
  return (
    <div className={styles.track} aria-hidden="true">
      <div className={styles.line} />
    </div>
  );
}
