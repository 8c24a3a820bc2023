import styles from './ScanLine.module.css';

/** A beam that sweeps through the scan frame in which it stands: down in a second, a second's rest, and back. */
export function ScanLine() {
  return (
    <div className={styles.frame} aria-hidden="true">
      <div className={styles.down} />
      <div className={styles.up} />
    </div>
  );
}
