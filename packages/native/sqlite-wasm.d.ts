/** What the app uses of the package, which comes without types. */
declare module '@sqlite.org/sqlite-wasm' {
  type Value = string | number | null;

  interface Database {
    pointer: number;
    selectObjects(sql: string, values: Value[]): Record<string, Value>[];
    changes(sinceOpening: boolean): number;
    checkRc(resultCode: number): void;
  }

  interface Sqlite {
    oo1: { DB: new () => Database };
    wasm: { allocFromTypedArray(bytes: Uint8Array): number };
    capi: {
      sqlite3_js_db_export(database: Database): Uint8Array<ArrayBuffer>;
      sqlite3_deserialize(
        database: number,
        schema: string,
        bytes: number,
        size: number,
        capacity: number,
        flags: number,
      ): number;
      SQLITE_DESERIALIZE_FREEONCLOSE: number;
      SQLITE_DESERIALIZE_RESIZEABLE: number;
    };
  }

  export default function openSqlite(): Promise<Sqlite>;
}
