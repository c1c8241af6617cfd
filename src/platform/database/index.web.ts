/*
 * Lets all tabs of a site work on one SQLite connection. Each statement becomes a question that
 * stays in `waiting` until its answer settles it: the owning tab answers its own directly and
 * those of others over a broadcast channel. One lock is held for as long as a tab owns the
 * connection, a second one for a single turn, so that a transaction keeps out the statements of
 * every other tab.
 */
import type { Database, SqlValue } from './index';
import { connect } from './connection';
import { BEGIN, COMMIT, type Connection, ROLLBACK, takingTurns } from './turns';

export { deleteDatabase } from './connection';

// The browser lets one tab alone open a database. The tab that holds the lock owns it, and the others send it their
// statements. When it closes, the next tab in the lock's queue takes over.

type Question = {
  id: string;
  tab: string;
  /** Part of a transaction that this tab has begun. */
  isWithin: boolean;
  method: 'exec' | 'run' | 'all';
  sql: string;
  args?: SqlValue[];
};
type Answer = { answerTo: string; result?: unknown; error?: string };
type Message = Question | Answer | 'new owner';
type Waiting = { question: Question; resolve(result: unknown): void; reject(error: Error): void };

const PATIENCE = 20;

/** The tab before may still be letting go of the files. */
async function connectPatiently(name: string): Promise<Connection> {
  for (let attempt = 1; ; attempt += 1) {
    try {
      return await connect(name, true);
    } catch (error) {
      // The 20th failure is thrown. Before it come 19 pauses of 100 ms, so about 1.9 seconds
      // besides the attempts themselves.
      if (attempt === PATIENCE) throw error;
      await new Promise((resolve) => setTimeout(resolve, 100));
    }
  }
}

/** Runs what all tabs ask of the one connection. */
function serve(opening: Promise<Connection>) {
  let begunBy: string | undefined;
  return async ({ tab, isWithin, method, sql, args }: Question): Promise<unknown> => {
    const connection = await opening;
    if (begunBy && begunBy !== tab) {
      // That tab is gone, or it would not be another one's turn.
      await connection.exec(ROLLBACK);
      begunBy = undefined;
    }
    // A new owner starts with `begunBy` unset, so the rest of a transaction begun under the last
    // owner fails here instead of taking effect in pieces.
    if (isWithin && begunBy !== tab) throw new Error('The transaction was lost with the tab that held the database');
    const result = await connection[method](sql, args);
    if (sql === BEGIN) begunBy = tab;
    if (sql === COMMIT || sql === ROLLBACK) begunBy = undefined;
    return result;
  };
}

function joinTabs(name: string): Connection {
  const tab = crypto.randomUUID();
  const channel = new BroadcastChannel(`database:${name}`);
  const waiting = new Map<string, Waiting>();
  let owned: { connection: Promise<Connection>; answer(question: Question): Promise<unknown> } | undefined;
  let release = () => {};
  let isWithin = false;

  const settle = ({ answerTo, result, error }: Answer) => {
    // Answers are broadcast, so a tab also hears those meant for others; it finds no such id and
    // ignores them.
    const asked = waiting.get(answerTo);
    waiting.delete(answerTo);
    if (error) asked?.reject(new Error(error));
    else asked?.resolve(result);
  };
  const answer = async (question: Question): Promise<Answer> => {
    try {
      return { answerTo: question.id, result: await owned!.answer(question) };
    } catch (error) {
      return { answerTo: question.id, error: error instanceof Error ? error.message : String(error) };
    }
  };
  const put = (question: Question) => {
    if (owned) void answer(question).then(settle);
    else channel.postMessage(question satisfies Message);
  };

  channel.onmessage = ({ data }: MessageEvent<Message>) => {
    // A question put while no tab owned the database reached nobody, so what still waits is put
    // again.
    if (data === 'new owner') waiting.forEach(({ question }) => put(question));
    else if ('answerTo' in data) settle(data);
    else if (owned) void answer(data).then((message) => channel.postMessage(message));
  };

  const ownUntilReleased = () => {
    const connection = connectPatiently(name);
    owned = { connection, answer: serve(connection) };
    channel.postMessage('new owner' satisfies Message);
    // A channel doesn't deliver to its own sender, so this tab has to put its waiting questions
    // itself.
    waiting.forEach(({ question }) => put(question));
    // The browser holds the lock until this promise settles, which `release` brings about.
    return new Promise<void>((resolve) => {
      release = resolve;
    });
  };
  void navigator.locks.request(`database:${name}`, ownUntilReleased);

  const ask = <Result>(method: Question['method'], sql: string, args?: SqlValue[]) =>
    new Promise<Result>((resolve, reject) => {
      const question = { id: crypto.randomUUID(), tab, isWithin, method, sql, args };
      waiting.set(question.id, { question, resolve: resolve as Waiting['resolve'], reject });
      put(question);
    });

  return {
    async exec(sql) {
      const done = ask<void>('exec', sql);
      // The question already carries the old flag, so it still counts as part of the transaction.
      // Clearing the flag before the wait frees later statements from it even if the rollback
      // fails.
      if (sql === ROLLBACK) isWithin = false;
      await done;
      if (sql === BEGIN) isWithin = true;
      if (sql === COMMIT) isWithin = false;
    },
    run: (sql, args) => ask('run', sql, args),
    all: (sql, args) => ask('all', sql, args),
    async close() {
      // The connection closes before the lock is released, as the next tab starts to connect as
      // soon as it gets the lock.
      await (await owned?.connection)?.close();
      channel.close();
      release();
    },
  };
}

/** Turns are taken by all tabs together. */
export async function openDatabase(name: string): Promise<Database> {
  // The default queue would order only this tab's work; a lock named after the database orders
  // that of all tabs.
  const inTurn = <T>(work: () => Promise<T>): Promise<T> => navigator.locks.request(`database-turn:${name}`, work);
  return takingTurns(joinTabs(name), inTurn);
}
