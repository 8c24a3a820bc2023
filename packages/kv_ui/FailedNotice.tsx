import noContent from '#assets/images/other/no_content.webp';
import styles from './EmptyNotice.module.css';
import { LocalImage } from './LocalImage.tsx';
import { textStyle } from './textStyle.ts';

interface FailedNoticeProps {
  /** Shown if the user can do something about the error. */
  reason?: string;
  onRetry: () => void;
}

/** Shown instead of content that failed to load. A tap retries. */
export const FailedNotice = ({ reason, onRetry }: FailedNoticeProps) => (
  <button type="button" className={styles.notice} onClick={onRetry}>
    <LocalImage src={noContent} width={400} height={200} />
    {reason && <span>{reason}</span>}
    <span style={textStyle('primary26')}>加载失败，点击重试</span>
  </button>
);
