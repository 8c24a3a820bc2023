import styles from './UploadVeil.module.css';

/** Covers a picture during its upload. `sent` is the progress from 0 to 1. */
export const UploadVeil = ({ sent }: { sent: number }) => (
  <div className={styles.veil}>
    图片上传中…
    <progress aria-label="上传进度" value={sent} />
  </div>
);
