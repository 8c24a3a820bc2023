import { openExternalUrl } from '#common/views/openExternalUrl.ts';
import { HtmlText } from '#kv_component_library/views/HtmlText.tsx';
import styles from './NoticeText.module.css';

interface NoticeTextProps {
  html: string | null;
  title: string;
  /** Design units; longer texts scroll. */
  height: number;
}

/** The text of a dialog. Its links open outside of the app: the dialog lies on all pages. */
export function NoticeText({ html, title, height }: NoticeTextProps) {
  return (
    <div className={styles.text} style={{ height: `calc(${height} * var(--h))` }}>
      <HtmlText html={html ?? ''} title={title} isNotice onLink={openExternalUrl} />
    </div>
  );
}
