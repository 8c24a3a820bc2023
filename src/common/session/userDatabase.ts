import { logException } from '#common/logging/logException.ts';
import type { Database, Row, Value } from '#native/database.ts';
import { readImLoginInfo } from './imLoginInfo.ts';

/** Unread counts of each notice channel. The names must stay, because the files already exist on phones. */
const schema =
  "CREATE TABLE IF NOT EXISTS no_reading_table (_id INTEGER PRIMARY KEY AUTOINCREMENT,_alarm_type TEXT ,_data_id TEXT ,_no_reading_count TEXT ,_is_quit TEXT ,_update_time TIMESTAMP default (datetime('now', 'localtime')))";

let opened: Promise<Database> | undefined;

/**
 * Runs an SQL statement in the database of the messaging user. Its question marks are replaced by the values.
 * Returns undefined before the login to the messaging service, because the database belongs to a user, and if
 * the database can't be opened, for example in a second browser tab. The app works without the counts, and
 * the next call tries again.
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

/** Called at logout, because the next user has another database. Pending statements are still executed. */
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
