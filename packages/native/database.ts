export type Value = string | number | null;
export type Row = Record<string, Value>;

/** The first question names the file to open, the others are statements for it. */
export type DatabaseRequest = { open: string } | { sql: string; values: Value[] };
export type DatabaseResponse = { rows: Row[] } | { error: string };

/** An SQLite file in the app's private storage. */
export class Database {
  readonly #worker = new Worker(new URL('./databaseWorker.ts', import.meta.url), { type: 'module' });
  /** Aborted when no question gets an answer any more. */
  readonly #end = new AbortController();

  constructor() {
    // Its code could not be loaded.
    this.#worker.onerror = () => this.#end.abort();
  }

  /** Fails where the browser has no such storage, and while another tab has the file open. */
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

  /** Runs one statement; its question marks stand for the values, in their order. */
  run(sql: string, ...values: Value[]): Promise<Row[]> {
    return this.#request({ sql, values });
  }

  /** What has been asked before is still done: half a file would be none. Later statements fail. */
  async close(): Promise<void> {
    // Answers come in the order of the questions.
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
