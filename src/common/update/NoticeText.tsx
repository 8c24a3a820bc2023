import { openExternalUrl } from '#common/views/openExternalUrl.ts';
import { HtmlText } from '#kv_component_library/views/HtmlText.tsx';
import styles from './NoticeText.module.css';

interface NoticeTextProps {
  html: string | null;
  title: string;
  /** In design units. Longer texts scroll. */
  height: number;
}

/** The text of an update dialog. Links open outside the app, because the dialog is above all pages. */
export function NoticeText({ html, title, height }: NoticeTextProps) {
  return (
    <div className={styles.text} style={{ height: `calc(${height} * var(--h))` }}>
      <HtmlText html={html ?? ''} title={title} isNotice onLink={openExternalUrl} />
    </div>
  );
}
