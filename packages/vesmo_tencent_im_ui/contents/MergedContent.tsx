import { useRoute } from '#kv_component_library/navigation/page.ts';
import type { MessageContent } from '#kv_tencent_im_sdk/MessagingService.ts';
import { shortened } from '#kv_ui/shortened.ts';
import styles from './MergedContent.module.css';

export type MergedRecord = Extract<MessageContent, { kind: 'merged' }>;

/** Number of lines on the card. */
const shownLines = 4;

/** A forwarded record of several messages. Shows its first lines; a tap opens all of them. */
export function MergedContent({ record }: { record: MergedRecord }) {
  const route = useRoute();
  return (
    <button type="button" className={styles.card} onClick={() => route.push('/chat_record', { record })}>
      <span className={styles.title}>{shortened(record.title)}</span>
      {record.abstract.slice(0, shownLines).map((line, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a sent record doesn't change, and lines may be equal.
        <span key={index} className={styles.line}>
          {shortened(line)}
        </span>
      ))}
      <span className={styles.kind}>聊天记录</span>
    </button>
  );
}
