import { openDatabase, type Database } from '@/platform/database';

/** The local database of downloaded courses. */
export class SqliteDatabase {
  static initComplete = false;
  static connection?: Database;

  /** Never fails: without it courses can't be downloaded, and all else works. */
  async init() {
    try {
      SqliteDatabase.connection = await openDatabase('tqapp.db');
      SqliteDatabase.initComplete = true;
    } catch {
      // Tried again at the next start.
    }
  }
}
