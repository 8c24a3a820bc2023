export type Value = string | number | null;
export type Row = Record<string, Value>;

/** The first question names the file to open, the others are statements for it. */
export type DatabaseQuestion = { open: string } | { sql: string; values: Value[] };
export type DatabaseAnswer = { rows: Row[] } | { error: string };

/** An SQLite file in the app's private storage. */
export class Database {
  readonly #worker = new Worker(new URL('./databaseWorker.ts', import.meta.url), { type: 'module' });

  /** Fails where the browser has no such storage, and while another tab has the file open. */
  static async open(name: string): Promise<Database> {
    const database = new Database();
    try {
      await database.#ask({ open: name });
      return database;
    } catch (error) {
      database.close();
      throw error;
    }
  }

  /** Runs one statement; its question marks stand for the values, in their order. */
  run(sql: string, ...values: Value[]): Promise<Row[]> {
    return this.#ask({ sql, values });
  }

  close(): void {
    this.#worker.terminate();
  }

  #ask(question: DatabaseQuestion): Promise<Row[]> {
    return new Promise((resolve, reject) => {
      const { port1, port2 } = new MessageChannel();
      port1.onmessage = ({ data }: MessageEvent<DatabaseAnswer>) => {
        port1.close();
        if ('rows' in data) resolve(data.rows);
        else reject(new Error(data.error));
      };
      // Its code could not be loaded.
      this.#worker.onerror = () => reject(new Error('The database did not start.'));
      this.#worker.postMessage(question, [port2]);
    });
  }
}
