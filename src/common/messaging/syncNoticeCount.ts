import { reaction } from 'mobx';
import { queryUserDatabase } from '#common/session/userDatabase.ts';
import { appNavigator } from '#kv_component_library/navigation/Navigator.ts';
import { messaging } from '#kv_tencent_im_sdk/Messaging.ts';
import { conversationCategory } from './conversationCategory.ts';

/** The `_data_id` and `_alarm_type` of the row that counts all notices of the platform. */
const notices = 'system_notice_data_id';
const systemKind = '55';

const isCentreOpen = () => appNavigator.stack.some(({ name }) => name === '/message');

/**
 * Counts the notices that have arrived since the user last closed the message centre, in the user's own
 * database. The red dots don't use this number, but the unread counts of the messaging service.
 */
export function syncNoticeCount(): void {
  messaging.onNewMessage(({ conversationId }) => {
    if (conversationCategory(conversationId) === 'systemMessage' && !isCentreOpen()) void addNotice();
  });
  reaction(isCentreOpen, (isOpen) => {
    if (!isOpen) void clearNotices();
  });
}

/**
 * Uses a single statement, so that two notices at the same time are both counted. The table has no unique key
 * for this.
 */
export async function addNotice(): Promise<void> {
  await queryUserDatabase(
    `INSERT INTO no_reading_table (_id, _alarm_type, _data_id, _no_reading_count)
     SELECT min(_id), ?, ?, ifnull(sum(_no_reading_count), 0) + 1 FROM no_reading_table WHERE _data_id = ?
     ON CONFLICT (_id) DO UPDATE SET
       _alarm_type = excluded._alarm_type, _no_reading_count = excluded._no_reading_count`,
    systemKind,
    notices,
    notices,
  );
}

async function clearNotices(): Promise<void> {
  await queryUserDatabase("UPDATE no_reading_table SET _no_reading_count = '0' WHERE _data_id = ?", notices);
}
