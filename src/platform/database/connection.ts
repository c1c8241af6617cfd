import type { Connection } from './turns';

/** With a log that is written ahead, a change costs a fraction of the time. */
export async function connect(name: string, isAlone = false): Promise<Connection> {
  const { openDatabaseAsync } = await import('expo-sqlite');
  const database = await openDatabaseAsync(name);
  if (isAlone) await database.execAsync('PRAGMA locking_mode = EXCLUSIVE');
  await database.execAsync('PRAGMA journal_mode = WAL');
  return {
    exec: (sql) => database.execAsync(sql),
    run: async (sql, args = []) => {
      const { changes, lastInsertRowId } = await database.runAsync(sql, args);
      return { changes, insertId: lastInsertRowId };
    },
    all: (sql, args = []) => database.getAllAsync(sql, args),
    close: () => database.closeAsync(),
  };
}
