import type { ReactNode } from 'react';
import noticeIcon from '#assets/images/home/notice_icon.webp';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './NoticeMarquee.module.css';
import { NoticeTicker } from './NoticeTicker.tsx';

interface NoticeMarqueeProps {
  notices: readonly ReactNode[];
  /** When this changes, the notices start again with the first one. */
  newest?: string | null | undefined;
  onTap: () => void;
}

/** A dark, translucent bar that shows notices one after the other. */
export function NoticeMarquee({ notices, newest, onTap }: NoticeMarqueeProps) {
  return (
    <button type="button" className={styles.bar} onClick={onTap}>
      <LocalImage src={noticeIcon} width={42} height={42} />
      <div className={styles.ticker}>
        <NoticeTicker key={newest} notices={notices} />
      </div>
    </button>
  );
}
