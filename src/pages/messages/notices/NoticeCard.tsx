import { MessageContentView } from '#common/update/MessageContentView.tsx';
import { LongText } from '#kv_ui/LongText.tsx';
import { TagLabel } from '#kv_ui/TagLabel.tsx';
import { noticeActions, noticeCategory, type SystemMessage } from './models.ts';
import styles from './NoticeCard.module.css';
import { noticeTexts } from './noticeTexts.ts';

/** Indexed by category. There are no cards for activities yet. */
const tagStyles = ['primary24', 'primary24', 'gold24', 'green24'] as const;

/** CSS classes of cards with a different design. */
const looks: Record<string, string | undefined> = {
  [noticeActions.orderCancelled]: styles.cancelled,
  [noticeActions.advanceSettled]: styles.settled,
};

export function NoticeCard({ notice }: { notice: SystemMessage }) {
  const { msgType, msgContent } = notice;
  if (msgContent?.action === noticeActions.versionAnnounced) return <MessageContentView {...msgContent} />;
  const texts = noticeTexts(notice);
  if (!texts) return <article className={styles.card}>未知消息类型</article>;
  const { title, lead, details } = texts;
  return (
    <article className={`${styles.card} ${looks[msgContent?.action ?? ''] ?? ''}`}>
      <header>
        <h2>
          <LongText>{title}</LongText>
        </h2>
        <TagLabel text={noticeCategory(notice)} textStyle={tagStyles[msgType ?? 0] ?? 'primary24'} />
      </header>
      {lead && (
        <p className={styles.lead}>
          <LongText>{lead}</LongText>
        </p>
      )}
      {details.map((line) => (
        <p key={line}>
          <LongText>{line}</LongText>
        </p>
      ))}
    </article>
  );
}
