import styles from './Spinner.module.css';

export function Spinner() {
  return <span className={styles.spinner} role="progressbar" aria-label="加载中" />;
}
