export type Value = string | number | null;
export type Row = Record<string, Value>;

/** The first request contains the name of the file to open, the following ones SQL statements. */
export type DatabaseRequest = { open: string } | { sql: string; values: Value[] };
export type DatabaseResponse = { rows: Row[] } | { error: string };

/** An SQLite database in the app's private storage. */
export class Database {
  readonly #worker = new Worker(new URL('./databaseWorker.ts', import.meta.url), { type: 'module' });
  /** Aborted when the database is closed or the worker failed. After that, no more responses arrive. */
  readonly #end = new AbortController();

  constructor() {
    // Fired if the worker's code can't be loaded.
    this.#worker.onerror = () => this.#end.abort();
  }

  /** Throws if the browser has no private storage, or if another tab has opened the file. */
  static async open(name: string): Promise<Database> {
    const database = new Database();
    try {
      await database.#request({ open: name });
      return database;
    } catch (error) {
      void database.close();
      throw error;
    }
  }

  /** Runs one statement. Its question marks are replaced by the values, in the same order. */
  run(sql: string, ...values: Value[]): Promise<Row[]> {
    return this.#request({ sql, values });
  }

  /**
   * Closes the database after running the pending statements, because an interrupted write would damage the
   * file. Later statements fail.
   */
  async close(): Promise<void> {
    // The worker responds in the order of the requests, so this waits for all earlier ones.
    await this.run('SELECT 1').catch(() => {});
    this.#worker.terminate();
    this.#end.abort();
  }

  #request(request: DatabaseRequest): Promise<Row[]> {
    const { signal } = this.#end;
    return new Promise((resolve, reject) => {
      const fail = () => reject(new Error('The database has ended.'));
      if (signal.aborted) return fail();
      signal.addEventListener('abort', fail);
      const { port1, port2 } = new MessageChannel();
      port1.onmessage = ({ data }: MessageEvent<DatabaseResponse>) => {
        port1.close();
        signal.removeEventListener('abort', fail);
        if ('rows' in data) resolve(data.rows);
        else reject(new Error(data.error));
      };
      this.#worker.postMessage(request, [port2]);
    });
  }
}
