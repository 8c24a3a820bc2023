/*
 * Renders an announcement as a card with a fixed heading, an HTML body, an optional details button
 * and a time. Links in the body and the button share one handler, which opens the address as a web
 * page on the current route, titled like the card. The button appears only if `url` starts with
 * "http", so the default empty `url` gives a card without it.
 */
import { openWebPage } from '#common/views/openWebPage.ts';
import { useRoute } from '#kv_component_library/navigation/page.ts';
import { HtmlText } from '#kv_component_library/views/HtmlText.tsx';
import { textStyle } from '#kv_ui/textStyle.ts';
import styles from './MessageContentView.module.css';

interface MessageContentViewProps {
  /** HTML. */
  content?: string;
  /** URL of a page with more information. */
  url?: string;
  /**
   * Displayed exactly as passed, without formatting.
   */
  time?: string;
}

const title = '预更新通知';

/** The notice about a coming version, shown as a card in the system messages. */
export function MessageContentView({ content = '', url = '', time = '' }: MessageContentViewProps) {
  const route = useRoute();
  const open = (address: string) => openWebPage(route, { title, url: address });
  return (
    <article className={styles.card}>
      <h2 style={textStyle('ink32Semibold')}>{title}</h2>
      <HtmlText html={content} title={title} isNotice onLink={open} />
      {url.startsWith('http') && (
        <button
          type="button"
          className={styles.more}
          style={textStyle('bronze26Regular')}
          onClick={() => open(url)}
        >
          查看详情&gt;&gt;
        </button>
      )}
      <time style={textStyle('secondary26')}>{time}</time>
    </article>
  );
}
