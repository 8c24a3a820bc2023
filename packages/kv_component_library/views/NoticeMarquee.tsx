import type { ReactNode } from 'react';
import noticeIcon from '#assets/images/home/notice_icon.webp';
import { LocalImage } from '#kv_ui/LocalImage.tsx';
import styles from './NoticeMarquee.module.css';
import { NoticeTicker } from './NoticeTicker.tsx';

interface NoticeMarqueeProps {
  notices: readonly ReactNode[];
  /** With a new one the round begins anew: it shows at once. */
  newest?: string | null | undefined;
  onTap: () => void;
}

/** A dark, see-through bar on which notices roll by. */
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
