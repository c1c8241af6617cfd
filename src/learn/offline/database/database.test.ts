/*
 * Checks what the local course database keeps across starts of the app, damage to its file,
 * changes of owner and migrations, and how course progress is reckoned. A start is imitated by
 * forgetting the singletons and opening the database again, while the stored file stays as it was.
 * Most tests therefore write, start anew and read back through the query object.
 */
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { openDatabase } from '@/platform/database';
import { damageDatabase } from '@/platform/database/index.fake';
import { playPhone } from '@/platform/testing';
import { AppStorage } from '@/store/persistence/storage';
import { calculateCourseProgression } from '../../tree/progress';
import { getSqliteQuery } from '../queries/SqliteQuery';
import type { QueuedRequest } from '../queue/queuedRequest';
import { forgetSingletons } from '../singleton';
import { initSqlite } from '../start';
import { DatabaseMigrator, SQ_LITE_DATABASE_VERSION } from './DatabaseMigrator';
import { DATABASE_NAME, SqliteDatabase } from './SqliteDatabase';

const mara = { siteId: 1, userId: 1 };
const paul = { siteId: 1, userId: 2 };

async function start() {
  // Drops the shared connection and table definitions. Without this, init would reuse the open
  // connection and wouldn't look for missing tables or new columns.
  forgetSingletons();
  await new SqliteDatabase().init();
  return getSqliteQuery();
}

beforeEach(async () => {
  playPhone.reset();
  resetExternalCodeSetup();
  // The database version is stored here, and one left by another test would decide which
  // migrations run.
  await AppStorage.clear();
});

test('a missing table is made again, and the others keep their rows', async () => {
  await (await start()).saveCourse(mara, { id: 7 });
  // One table short, the count in isDBCreated no longer matches, and the statements for all tables
  // run again. They must leave the row in Course alone.
  await (await openDatabase(DATABASE_NAME)).exec('DROP TABLE Topic');
  const query = await start();
  expect([await query.fetchCourses(mara), await query.loadTopicsOfLesson(mara, 1)]).toEqual([[{ ...mara, id: 7 }], []]);
  // The migrator's version is 0 by default, so no migration runs and 0 is what gets saved.
  expect(await AppStorage.getItem(SQ_LITE_DATABASE_VERSION)).toBe('0');
});

test('a damaged file makes place for a new one', async () => {
  await (await start()).saveCourse(mara, { id: 7 });
  damageDatabase(DATABASE_NAME);
  forgetSingletons();
  // Used instead of start, because init alone swallows the failure and would leave the damaged
  // file in place.
  await initSqlite();
  expect(await getSqliteQuery().fetchCourses(mara)).toEqual([]);
});

test('what was completed offline outlasts a damaged file where it can still be read', async () => {
  const request = { ...mara, id: 'a', courseId: 7, api: 'completeLesson', args: [8, 7, 'complete'], dateAdded: 1 };
  const queued = { ...request, status: 'Pending', attempts: 0 } as QueuedRequest;
  await (await start()).saveQueuedRequest(queued);
  forgetSingletons();
  // The message matches isDamaged, though the file itself is sound. That stands for damage in one
  // part while the queued requests can still be read.
  const malformed = new Error('Error code 11: database disk image is malformed');
  // Set after the singletons are forgotten, so that the spy is on the object initSqlite will use.
  jest.spyOn(getSqliteQuery(), 'fetchDownloads').mockRejectedValueOnce(malformed);
  await initSqlite();
  expect(await getSqliteQuery().fetchQueuedRequests()).toEqual([queued]);
});

test('a record comes back as it was stored, with its locks, and without fields that have no column', async () => {
  const query = await start();
  const kept = {
    id: 7,
    title: { rendered: `It's "7"` },
    group: 3,
    completed: false,
    error_message: { code: 'locked', message: 'First this, then that' },
    tq_access: { can_access: false },
    content_native: [{ type: 'core/paragraph' }],
  };
  await query.saveCourse(mara, { ...kept, categories: [1, 2], show_start: true });
  // Asked for with a string id and found all the same. The categories return as strings, the owner
  // is added, and show_start is gone as it has no column.
  expect(await query.getSingleCourse(mara, '7')).toEqual({ ...kept, ...mara, categories: ['1', '2'] });
});

test('only its owner finds, updates and deletes a row, but a save takes it over', async () => {
  const query = await start();
  await query.saveCourse(mara, { id: 7, progression: 10, link: 'a' });
  // None of the next two calls may touch the row: one has another user, the other another site.
  await query.updateCourse(paul, { id: 7, progression: 99 });
  await query.deleteCourse({ ...mara, siteId: 2 }, 7);
  await query.updateCourse(mara, { id: 7, link: 'b' });
  // An update doesn't insert, so no row 8 appears in the list below.
  await query.updateCourse(mara, { id: 8 });
  expect(await query.fetchCourses(mara)).toEqual([{ ...mara, id: 7, progression: 10, link: 'b' }]);
  expect(await query.fetchCourses(paul)).toEqual([]);

  // A save replaces the whole row: the progression of 10 and the link go with the former owner,
  // who now finds null.
  await query.saveCourse(paul, { id: 7 });
  expect([await query.getSingleCourse(mara, 7), await query.fetchCourses(paul)]).toEqual([null, [{ ...paul, id: 7 }]]);
});

test.each([
  ['a new table stores it', false, { level: '{"of":3}' }],
  ['an older table does without it', true, {}],
])('a lesson column of custom code: %s', async (_, isOlder, expected) => {
  // Makes the table before the column is known. The later start then leaves the column out of its
  // definitions, so the lesson saves without it.
  if (isOlder) await start();
  getExternalCodeSetup().sqliteApi.setLessonEntities((columns) => ({ ...columns, level: { type: 'text' } }));
  const query = await start();
  const lesson = { id: 1, level: { of: 3 } };
  await query.saveLesson(mara, lesson);
  // The object was stored as JSON in a text column and comes back as that string, not parsed.
  expect(await query.getLesson(mara, 1)).toEqual({ ...mara, id: 1, ...expected });
});

test.each([
  ['from the stored version on', '5', undefined, [2, 3, 4], '5'],
  ['never in a build of version 0', '0', undefined, [], '0'],
  ['up to one that fails, which is taken back', '5', 3, [2], '2'],
])('migrations run %s', async (_, version, failing, done, storedAfter) => {
  const database = await openDatabase('other');
  await database.exec('CREATE TABLE done (at)');
  // Migrations are picked by position, so a stored 2 skips those at 0 and 1.
  await AppStorage.setItem(SQ_LITE_DATABASE_VERSION, '2');
  const migrator = new DatabaseMigrator(database);
  migrator.database_version = version;
  migrator.migrations = [0, 1, 2, 3, 4].map((at) => async (statements) => {
    // Writes before it may throw, so a missing 3 in the table proves that the transaction was
    // rolled back.
    await statements.run('INSERT INTO done VALUES (?)', [at]);
    if (at === failing) throw new Error('no');
  });
  // A run that succeeds gives undefined, which is also what failing && yields when no migration is
  // meant to fail.
  expect(await migrator.run().catch(({ message }: Error) => message)).toBe(failing && 'migration_failure');
  expect((await database.all('SELECT at FROM done')).map(({ at }) => at)).toEqual(done);
  expect(await AppStorage.getItem(SQ_LITE_DATABASE_VERSION)).toBe(storedAfter);
});

test('the percent counts lessons, topics and final quizzes, and rounds halves up', () => {
  const open = { id: 1 };
  const done = { id: 2, completed: true };
  const lesson = (...topics: (typeof open)[]) => ({ ...open, topics, quiz: [done] });
  // The first tree has 2 lessons, 4 topics and 1 final quiz, of which 2 are done: 2 / 7 gives 29.
  // The second has 1 of 8, and 12.5 becomes 13. The quizzes inside lessons are all done but don't
  // count, and an empty tree gives 0.
  const trees = [
    { lessons: [{ ...lesson(done, open), completed: true }, lesson(open, open)], quiz: [open] },
    { lessons: [lesson(done, open, open), lesson(open, open, open)] },
    {},
  ];
  expect(trees.map(calculateCourseProgression)).toEqual([29, 13, 0]);
});
