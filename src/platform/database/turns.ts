import type { Database, Statements } from './index';

export type Connection = Statements & { close(): Promise<void> };
export type Turns = <T>(work: () => Promise<T>) => Promise<T>;

export const BEGIN = 'BEGIN IMMEDIATE';
export const COMMIT = 'COMMIT';
export const ROLLBACK = 'ROLLBACK';

/** One after the other, in the order asked for. */
export function oneByOne(): Turns {
  let last: Promise<unknown> = Promise.resolve();
  return (work) => {
    const result = last.then(work);
    last = result.catch(() => {});
    return result;
  };
}

/** Makes a database of one connection: a statement or a whole transaction has its turn alone. */
export function takingTurns(connection: Connection, inTurn: Turns = oneByOne()): Database {
  return {
    exec: (sql) => inTurn(() => connection.exec(sql)),
    run: (sql, args) => inTurn(() => connection.run(sql, args)),
    all: (sql, args) => inTurn(() => connection.all(sql, args)),
    close: () => inTurn(() => connection.close()),
    transaction: (work) =>
      inTurn(async () => {
        await connection.exec(BEGIN);
        try {
          const result = await work(connection);
          await connection.exec(COMMIT);
          return result;
        } catch (error) {
          // SQLite itself ends the transaction on some failures, and then has nothing to roll back.
          await connection.exec(ROLLBACK).catch(() => {});
          throw error;
        }
      }),
  };
}
