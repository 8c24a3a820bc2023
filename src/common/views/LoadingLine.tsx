import styles from './LoadingLine.module.css';

/** Along the top of what is still to come from outside. */
export const LoadingLine = () => <div className={styles.line} role="progressbar" aria-label="加载中" />;
