/*
 * Answers asynchronous SQLite calls with Node's synchronous `node:sqlite`. A database compiles SQL
 * into a statement object that the caller hands in, so `prepareAsync` has to come before any other
 * use of that statement. `runAsync` then executes it and keeps the rows left over, which
 * `stepAsync` and `getAllAsync` take away.
 */
import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { DatabaseSync, type SQLInputValue, type StatementSync } from 'node:sqlite';

type Row = unknown[];
type Values = Record<string, SQLInputValue>;

class NativeDatabase {
  database: DatabaseSync;
  constructor(path: string) {
    this.database = new DatabaseSync(path);
  }
  execAsync = async (sql: string) => this.database.exec(sql);
  isInTransactionAsync = async () => this.database.isTransaction;
  closeAsync = async () => this.database.close();
  async prepareAsync(statement: NativeStatement, sql: string) {
    statement.prepared = this.database.prepare(sql);
    // Rows come as arrays, so two columns of the same name both keep their value.
    statement.prepared.setReturnArrays(true);
  }
}

class NativeStatement {
  prepared!: StatementSync;
  rows: Row[] = [];

  /** The values of a list come by their places. */
  async runAsync(_database: NativeDatabase, values: Values, bytes: Values, isList: boolean) {
    const all = { ...values, ...bytes };
    // Bytes travel apart from the other values, so the places are put together again: `{0: 'a', 2:
    // 'c'}` and `{1: bytes}` bind as a, bytes, c.
    const args = isList ? Object.keys(all).map((_, place) => all[place]!) : [all as never];
    if (this.prepared.columns().length > 0) {
      this.rows = this.prepared.all(...args) as unknown as Row[];
      // The first row leaves with the result, so `stepAsync` goes on with the second.
      return { changes: 0, lastInsertRowId: 0, firstRowValues: this.rows.shift() ?? [] };
    }
    const { changes, lastInsertRowid } = this.prepared.run(...args);
    return { changes: Number(changes), lastInsertRowId: Number(lastInsertRowid), firstRowValues: [] };
  }
  stepAsync = async () => this.rows.shift();
  getAllAsync = async () => this.rows.splice(0);
  getColumnNamesAsync = async () => this.prepared.columns().map(({ name }) => name);
}

export const createDatabases = (folder: string) => ({
  answers: {
    defaultDatabaseDirectory: folder,
    ensureDatabasePathExistsAsync: async (path: string) => void mkdirSync(dirname(path), { recursive: true }),
  },
  classes: { NativeDatabase, NativeStatement },
});
