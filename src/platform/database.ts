import * as SQLite from 'expo-sqlite';
import { takingTurns } from './databaseTurns';

export type SqlValue = string | number | null | Uint8Array;

export type Statements = {
  /** Runs one or more statements without arguments. */
  exec(sql: string): Promise<void>;
  /** Runs one statement that changes rows. */
  run(sql: string, args?: SqlValue[]): Promise<{ changes: number; insertId: number }>;
  /** Runs one statement and gives its rows. */
  all<Row = Record<string, SqlValue>>(sql: string, args?: SqlValue[]): Promise<Row[]>;
};

export type Database = Statements & {
  /**
   * All statements of `work` or none: a failure takes them back. Nobody else's run between them, so `work` must use
   * the statements that it is given; the database's own would wait for its end.
   */
  transaction<T>(work: (statements: Statements) => Promise<T>): Promise<T>;
  close(): Promise<void>;
};

export async function openDatabase(name: string): Promise<Database> {
  const connection = await SQLite.openDatabaseAsync(name);
  return takingTurns({
    exec: (sql) => connection.execAsync(sql),
    run: async (sql, args = []) => {
      const { changes, lastInsertRowId } = await connection.runAsync(sql, args);
      return { changes, insertId: lastInsertRowId };
    },
    all: (sql, args = []) => connection.getAllAsync(sql, args),
    close: () => connection.closeAsync(),
  });
}
