import { logException } from '#common/logging/logException.ts';
import type { Database, Row, Value } from '#native/database.ts';
import { readImLoginInfo } from './imLoginInfo.ts';

/** Unread counts of each notice channel; the names are those of files that phones have already. */
const schema =
  "CREATE TABLE IF NOT EXISTS no_reading_table (_id INTEGER PRIMARY KEY AUTOINCREMENT,_alarm_type TEXT ,_data_id TEXT ,_no_reading_count TEXT ,_is_quit TEXT ,_update_time TIMESTAMP default (datetime('now', 'localtime')))";

let opened: Promise<Database> | undefined;

/**
 * Runs one statement in the messaging user's own file; its question marks stand for the values. Undefined before the
 * messaging login, when the file would be nobody's and so everybody's, and when it can't be had, as in the second tab
 * of a browser: the app goes on without the counts, and the next call tries again.
 */
export async function queryUserDatabase(sql: string, ...values: Value[]): Promise<Row[] | undefined> {
  const userId = readImLoginInfo()?.loginUserId;
  if (!userId) return undefined;
  opened ??= open(userId);
  const mine = opened;
  return mine.then(
    (database) => database.run(sql, ...values),
    (error) => {
      if (opened === mine) opened = undefined;
      logException(error);
      return undefined;
    },
  );
}

/** At the end of a login: the next user has a file of their own. What has been asked before is still done. */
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
