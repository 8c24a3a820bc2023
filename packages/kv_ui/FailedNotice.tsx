import noContent from '#assets/images/other/no_content.webp';
import styles from './EmptyNotice.module.css';
import { LocalImage } from './LocalImage.tsx';
import { textStyle } from './textStyle.ts';

interface FailedNoticeProps {
  /** For who can do something about it. */
  reason?: string;
  onRetry: () => void;
}

/** Stands in the place of what could not be loaded; a tap asks for it again. */
export const FailedNotice = ({ reason, onRetry }: FailedNoticeProps) => (
  <button type="button" className={styles.notice} onClick={onRetry}>
    <LocalImage src={noContent} width={400} height={200} />
    {reason && <span>{reason}</span>}
    <span style={textStyle('primary26')}>加载失败，点击重试</span>
  </button>
);
