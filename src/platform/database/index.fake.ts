/*
 * Runs the database on Node's own SQLite, with one connection for each name in a shared map.
 * Callers that open the same name get the same rows, though each call makes its own queue of
 * turns.
 */
import { mkdtempSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { DatabaseSync } from 'node:sqlite';
import type { Database } from './index';
import { takingTurns } from './turns';

const files = new Map<string, DatabaseSync>();

/** For tests: in memory, and there again when it is opened anew. */
export async function openDatabase(name: string): Promise<Database> {
  const file = files.get(name) ?? new DatabaseSync(':memory:');
  files.set(name, file);
  return takingTurns({
    exec: async (sql) => file.exec(sql),
    run: async (sql, args = []) => {
      const { changes, lastInsertRowid } = file.prepare(sql).run(...args);
      // Node types both as number or bigint, while callers are promised numbers.
      return { changes: Number(changes), insertId: Number(lastInsertRowid) };
    },
    all: async <Row>(sql: string, args: Parameters<Database['all']>[1] = []) =>
      file
        .prepare(sql)
        .all(...args)
        .map((row) => ({ ...row })) as Row[],
    // An in-memory database ends with its connection, so that stays open for the next caller.
    close: async () => {},
  });
}

export async function deleteDatabase(name: string) {
  files.get(name)?.close();
  files.delete(name);
}

/** As after a crash of the phone. */
export function damageDatabase(name: string) {
  const path = join(mkdtempSync(join(tmpdir(), 'database-')), name);
  writeFileSync(path, 'damaged '.repeat(999));
  files.get(name)?.close();
  // Plain text is no SQLite file, so statements that read it fail. Whoever opened the name earlier
  // still holds the closed connection.
  files.set(name, new DatabaseSync(path));
}

export function deleteDatabases() {
  for (const file of files.values()) file.close();
  files.clear();
}
