import styles from './UploadVeil.module.css';

/** Lies on a picture while it is being stored; `sent` is the part that has gone. */
export const UploadVeil = ({ sent }: { sent: number }) => (
  <div className={styles.veil}>
    图片上传中…
    <progress aria-label="上传进度" value={sent} />
  </div>
);
