import openSqlite, { type Database } from '@sqlite.org/sqlite-wasm';
import type { DatabaseRequest, DatabaseResponse, Row, Value } from './database.ts';

/** Synchronous file access, which exists only in workers. */
interface LockedFile {
  getSize(): number;
  read(into: Uint8Array): number;
  write(bytes: Uint8Array, options: { at: number }): number;
  truncate(size: number): void;
  flush(): void;
}

let run: (sql: string, values: Value[]) => Row[];

self.onmessage = async ({ data, ports: [caller] }: MessageEvent<DatabaseRequest>) => {
  let response: DatabaseResponse;
  try {
    if ('open' in data) run = await open(data.open);
    response = { rows: 'sql' in data ? run(data.sql, data.values) : [] };
  } catch (error) {
    response = { error: String(error) };
  }
  caller?.postMessage(response);
};

function isSound(database: Database): boolean {
  try {
    return database.selectObjects('PRAGMA quick_check')[0]?.quick_check === 'ok';
  } catch {
    return false;
  }
}

/**
 * Opens the database file and returns a function that runs SQL on it. SQLite works in memory, and each change
 * rewrites the whole file, which is fine for a few kilobytes. SQLite's own ways to store private files aren't
 * used: they need special headers from the server, or may delete a file that another tab has just closed.
 */
async function open(name: string): Promise<typeof run> {
  const folder = await navigator.storage.getDirectory();
  const handle = await folder.getFileHandle(name, { create: true });
  const file = await (
    handle as unknown as { createSyncAccessHandle(): Promise<LockedFile> }
  ).createSyncAccessHandle();
  const { oo1, wasm, capi } = await openSqlite();
  let database = new oo1.DB();

  const size = file.getSize();
  if (size > 0) {
    const bytes = new Uint8Array(size);
    file.read(bytes);
    const flags = capi.SQLITE_DESERIALIZE_FREEONCLOSE | capi.SQLITE_DESERIALIZE_RESIZEABLE;
    const copy = wasm.allocFromTypedArray(bytes);
    database.checkRc(capi.sqlite3_deserialize(database, 'main', copy, size, size, flags));
    // The file is damaged if the phone turned off while it was being written. In that case, start with an
    // empty database.
    if (!isSound(database)) database = new oo1.DB();
  }

  let saved = 0;
  return (sql, values) => {
    const rows = database.selectObjects(sql, values) as Row[];
    const changes = database.changes(true);
    if (changes !== saved) {
      const bytes = capi.sqlite3_js_db_export(database);
      file.write(bytes, { at: 0 });
      file.truncate(bytes.length);
      file.flush();
      saved = changes;
    }
    return rows;
  };
}
