import { deleteDatabase, openDatabase, type Database, type Statements } from '@/platform/database';
import { singleton } from '../singleton';
import { DatabaseMigrator } from './DatabaseMigrator';
import { createTableSql, repositoryOf } from './repository';
import { defineTables, tableNames, type Columns, type Model, type TableName } from './tables';

export const DATABASE_NAME = 'tqapp.db';

interface Opened {
  connection: Database;
  tables: Record<TableName, Columns>;
}

interface Shared {
  opening?: Promise<Opened>;
  initComplete: boolean;
  onDamage?: (failure: unknown) => void;
}

const getTables = singleton(defineTables);
const shared = singleton((): Shared => ({ initComplete: false }));

export const isDamaged = (failure: unknown) => /malformed|not a database/i.test(String(failure));

/** A damaged page is found by whichever statement first needs it. */
function watched(connection: Database): Database {
  const watch = <Result>(work: Promise<Result>) =>
    work.catch((failure: unknown) => {
      if (isDamaged(failure)) shared().onDamage?.(failure);
      throw failure;
    });
  return {
    exec: (sql) => watch(connection.exec(sql)),
    run: (sql, args) => watch(connection.run(sql, args)),
    all: (sql, args) => watch(connection.all(sql, args)),
    transaction: (work) => watch(connection.transaction(work)),
    close: () => connection.close(),
  };
}

/** A column that custom code added after the table was made isn't there, and writing it would fail every lesson. */
async function withoutMissingColumns(connection: Database, columns: Columns): Promise<Columns> {
  const held = await connection.all<{ name: string }>("SELECT name FROM pragma_table_info('Lesson')");
  return Object.fromEntries(Object.entries(columns).filter(([column]) => held.some(({ name }) => name === column)));
}

/** The local database of downloaded courses and queued requests. All instances share one connection. */
export class SqliteDatabase {
  static get initComplete() {
    return shared().initComplete;
  }

  static set onDamage(listener: (failure: unknown) => void) {
    shared().onDamage = listener;
  }

  /** Never fails: the next use of a table tries to open the database again. */
  async init() {
    try {
      await this.connect();
      shared().initComplete = true;
      await this.handleMigration();
    } catch {
      // A migration that failed runs again at the next start.
    }
  }

  connect(): Promise<Opened> {
    const state = shared();
    state.opening ??= this.open().catch((error: unknown) => {
      state.opening = undefined;
      throw error;
    });
    return state.opening;
  }

  /** Deletes it with all that it holds. */
  async startAnew() {
    const state = shared();
    const opened = await state.opening?.catch(() => undefined);
    await opened?.connection.close().catch(() => undefined);
    await deleteDatabase(DATABASE_NAME);
    state.opening = undefined;
    state.initComplete = false;
  }

  private async open(): Promise<Opened> {
    const tables = { ...getTables() };
    const connection = watched(await openDatabase(DATABASE_NAME));
    if (!(await this.isDBCreated(connection))) {
      await connection.exec(tableNames.map((name) => createTableSql(name, tables[name])).join('\n'));
    }
    return { connection, tables };
  }

  async isDBCreated(connection: Statements) {
    const names = tableNames.map((name) => `'${name}'`).join(',');
    const [row] = await connection.all<{ table_count: number }>(
      `SELECT COUNT(*) AS table_count FROM sqlite_master WHERE type = 'table' AND name in (${names});`,
    );
    return row?.table_count === tableNames.length;
  }

  getManager = async () => (await this.connect()).connection;

  /** Inside a transaction, pass its statements. */
  async getRepository<Row extends object>({ name }: Model, statements?: Statements) {
    const { connection, tables } = await this.connect();
    return repositoryOf<Row>(statements ?? connection, name, tables[name]);
  }

  async handleMigration() {
    const opened = await this.connect();
    await new DatabaseMigrator(opened.connection).run();
    opened.tables.Lesson = await withoutMissingColumns(opened.connection, getTables().Lesson);
  }
}
