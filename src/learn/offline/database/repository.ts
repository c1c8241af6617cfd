/*
 * Maps records to SQLite rows and back, guided by a table's column definitions. Each column's type
 * picks a conversion, which sets its SQL type, the value bound on writing and the value given back
 * on reading. Criteria become a WHERE clause of equalities joined by AND, with values bound as
 * parameters and names quoted. The table must already exist, with a unique `id`, before the
 * repository is used.
 */
import type { Database, SqlValue, Statements } from '@/platform/database';
import type { Column, Columns } from './tables';

interface Conversion {
  sql: 'INTEGER' | 'TEXT';
  write: (value: unknown) => SqlValue;
  read: (stored: SqlValue) => unknown;
}

const asText = (value: unknown) => (typeof value === 'string' ? value : JSON.stringify(value));
/**
 * "12" is stored as 12 and true as 1, while "abc" becomes NULL rather than NaN.
 */
const asNumber = (value: unknown) => (Number.isFinite(Number(value)) ? Number(value) : null);

const text: Conversion = { sql: 'TEXT', write: asText, read: (stored) => stored };
const conversions: Record<string, Conversion> = {
  int: { sql: 'INTEGER', write: asNumber, read: (stored) => stored },
  boolean: { sql: 'INTEGER', write: (value) => (value ? 1 : 0), read: Boolean },
  json: { sql: 'TEXT', write: (value) => JSON.stringify(value), read: (stored) => JSON.parse(String(stored)) },
  list: {
    sql: 'TEXT',
    // A single value counts as a list of one. [3, 5] is stored as "3,5" and read back as ["3",
    // "5"], so numbers return as strings.
    write: (value) => [value].flat().map(asText).join(','),
    read: (stored) => (stored ? String(stored).split(',') : []),
  },
};
/**
 * A type without an entry here, such as one named by custom code, is stored as text.
 */
const conversionOf = (column: Column | undefined) => conversions[column?.type ?? ''] ?? text;

/** Some names are words of SQL, such as `group`. */
const quoted = (name: string) => `"${name.replaceAll('"', '""')}"`;

export function createTableSql(table: string, columns: Columns) {
  const lines = Object.entries(columns).map(([name, column]) =>
    [quoted(name), conversionOf(column).sql, name === 'id' && 'PRIMARY KEY', column.nullable === false && 'NOT NULL']
      .filter(Boolean)
      .join(' '),
  );
  return `CREATE TABLE IF NOT EXISTS ${quoted(table)} (${lines.join(', ')});`;
}

/** Reads and writes the rows of one table as records. Fields without a column are left out. */
export function repositoryOf<Row extends object>(database: Database | Statements, table: string, columns: Columns) {
  const names = Object.keys(columns);

  const valuesOf = (record: object, wanted: string[]) =>
    wanted.map((name) => {
      const value: unknown = Reflect.get(record, name);
      return value === undefined || value === null ? null : conversionOf(columns[name]).write(value);
    });
  // NULL columns are dropped, so a field saved as null comes back absent.
  const recordOf = (row: Record<string, SqlValue>) =>
    Object.fromEntries(
      Object.entries(row)
        .filter(([, stored]) => stored !== null)
        .map(([name, stored]) => [name, conversionOf(columns[name]).read(stored)]),
    ) as Row;

  const bound = (wanted: string[], joint: string) => wanted.map((name) => `${quoted(name)} = ?`).join(joint);
  // Empty criteria give no clause, so the statement then covers the whole table, in `delete` and
  // `update` too. A null or undefined criterion is bound as NULL, and `= NULL` matches no row.
  const where = (criteria: object) => {
    const keys = Object.keys(criteria);
    return { clause: keys.length ? `WHERE ${bound(keys, ' AND ')}` : '', args: valuesOf(criteria, keys) };
  };

  // Unlike INSERT OR REPLACE, this keeps a row's place in the table, which is the order of the download queue.
  const upsert = () =>
    `INSERT INTO ${quoted(table)} (${names.map(quoted).join(', ')}) VALUES (${names.map(() => '?').join(', ')})
     ON CONFLICT (id) DO UPDATE SET ${names.map((name) => `${quoted(name)} = excluded.${quoted(name)}`).join(', ')}`;

  async function find(criteria: object = {}) {
    const { clause, args } = where(criteria);
    // With an INTEGER `id` as primary key, rowid is that id. With a text `id` it follows
    // insertion.
    return (await database.all(`SELECT * FROM ${quoted(table)} ${clause} ORDER BY rowid`, args)).map(recordOf);
  }

  return {
    find,
    findOne: async (criteria: object): Promise<Row | null> => (await find(criteria))[0] ?? null,

    async findIds(criteria: object) {
      const { clause, args } = where(criteria);
      const rows = await database.all<{ id: SqlValue }>(`SELECT id FROM ${quoted(table)} ${clause}`, args);
      return rows.map(({ id }) => id);
    },

    /** Adds or replaces all of the rows, or none. */
    async save(rows: Row[]) {
      const sql = upsert();
      const write = async (statements: Statements) => {
        // Fields missing from a row are written as NULL, unlike in `update`.
        for (const row of rows) await statements.run(sql, valuesOf(row, names));
      };
      // One statement is atomic by itself. Statements without a `transaction` method are used
      // directly.
      await (rows.length > 1 && 'transaction' in database ? database.transaction(write) : write(database));
    },

    /** Adds no row. Columns that the record doesn't name keep their values. */
    async update(criteria: object, record: Row) {
      // Undefined leaves a column alone, but null clears it.
      const given = names.filter((name) => Reflect.get(record, name) !== undefined);
      const { clause, args } = where(criteria);
      // The placeholders of SET come before those of WHERE, so the arguments keep that order.
      await database.run(`UPDATE ${quoted(table)} SET ${bound(given, ', ')} ${clause}`, [
        ...valuesOf(record, given),
        ...args,
      ]);
    },

    async delete(criteria: object) {
      const { clause, args } = where(criteria);
      await database.run(`DELETE FROM ${quoted(table)} ${clause}`, args);
    },
  };
}
