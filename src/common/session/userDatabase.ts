import { logException } from '#common/logging/logException.ts';
import type { Database } from '#native/database.ts';
import { readImLoginInfo } from './imLoginInfo.ts';

/** Unread counts of each notice channel; the names are those of files that phones have already. */
const schema =
  "CREATE TABLE IF NOT EXISTS no_reading_table (_id INTEGER PRIMARY KEY AUTOINCREMENT,_alarm_type TEXT ,_data_id TEXT ,_no_reading_count TEXT ,_is_quit TEXT ,_update_time TIMESTAMP default (datetime('now', 'localtime')))";

let opened: Promise<Database> | undefined;

/**
 * The messaging user's own file. Undefined before the messaging login, when it would be nobody's and so everybody's,
 * and when it can't be had, as in the second tab of a browser: the app goes on without the counts, and the next call
 * tries again.
 */
export async function openUserDatabase(): Promise<Database | undefined> {
  const userId = readImLoginInfo()?.loginUserId;
  if (!userId) return undefined;
  opened ??= open(userId);
  const mine = opened;
  try {
    return await mine;
  } catch (error) {
    if (opened === mine) opened = undefined;
    logException(error);
  }
}

/** At the end of a login: the next user has a file of their own. */
export function closeUserDatabase(): void {
  void opened?.then((database) => database.close()).catch(() => {});
  opened = undefined;
}

async function open(userId: string): Promise<Database> {
  const { Database } = await import('#native/database.ts');
  const database = await Database.open(`car_owner_${userId}.db`);
  await database.run(schema);
  return database;
}
