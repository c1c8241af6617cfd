import { connect } from './connection';
import { takingTurns } from './turns';

export { deleteDatabase } from './connection';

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

export const openDatabase = async (name: string): Promise<Database> => takingTurns(await connect(name));
