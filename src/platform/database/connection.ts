import type { Connection } from './turns';

/** With a log that is written ahead, a change costs a fraction of the time. */
export async function connect(name: string, isAlone = false): Promise<Connection> {
  const { openDatabaseAsync } = await import('expo-sqlite');
  const database = await openDatabaseAsync(name);
  try {
    if (isAlone) await database.execAsync('PRAGMA locking_mode = EXCLUSIVE');
    await database.execAsync('PRAGMA journal_mode = WAL');
  } catch (error) {
    // A damaged file shows here first, and could not be deleted while it is open.
    await database.closeAsync().catch(() => undefined);
    throw error;
  }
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

/** It has to be closed. */
export async function deleteDatabase(name: string) {
  const { deleteDatabaseAsync } = await import('expo-sqlite');
  await deleteDatabaseAsync(name);
}
