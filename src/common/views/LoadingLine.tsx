import styles from './LoadingLine.module.css';

/** A progress line at the top of a web page or document that is loading. */
export const LoadingLine = () => <div className={styles.line} role="progressbar" aria-label="加载中" />;
