import type { Database, Statements } from '@/platform/database';
import { AppStorage } from '@/store/persistence/storage';

export const SQ_LITE_DATABASE_VERSION = 'SQ_LITE_DATABASE_VERSION';

type Migration = (statements: Statements) => Promise<unknown>;

/** Brings the tables of an older version of the app up to date. To change a table, add a migration and count up. */
export class DatabaseMigrator {
  database_version = '0';
  /** The one at position n leads from version n to the next. */
  migrations: Migration[] = [];

  private readonly database: Database;

  constructor(database: Database) {
    this.database = database;
  }

  fetchDatabaseVersion = () => AppStorage.getItem(SQ_LITE_DATABASE_VERSION);

  saveDatabaseVersion = (version: string) => void AppStorage.setItem(SQ_LITE_DATABASE_VERSION, version).catch(() => {});

  async migrate(migration: Migration) {
    try {
      await this.database.transaction(migration);
    } catch (cause) {
      throw new Error('migration_failure', { cause });
    }
  }

  async run() {
    const stored = await this.fetchDatabaseVersion();
    if (this.database_version !== '0' && stored && stored !== this.database_version) {
      for (const migration of this.migrations.slice(Number.parseInt(stored, 10))) await this.migrate(migration);
    }
    this.saveDatabaseVersion(this.database_version);
  }
}
