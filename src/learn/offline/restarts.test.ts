// The app is ended at each of its writes in turn, and started again.
import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import * as databases from '@/platform/database';
import * as files from '@/platform/files';
import { deleteDatabases } from '@/platform/database/index.fake';
import { deleteAllFiles } from '@/platform/files/index.fake';
import { block } from '../../../site/data/blocks';
import { SqliteDatabase } from './database/SqliteDatabase';
import { getSqliteQuery } from './queries/SqliteQuery';
import { learnerOf, pond, storedFiles } from './testing';

const app = setUpApp();
const learner = learnerOf(app);

/** The number of moments that the app may still pass. Each write has two: before and after it. */
let momentsLeft = Infinity;
let onEnd = () => {};
/**
 * Goes up by one at each ending. Whatever began under a lower number belongs to an ended app and
 * gets no further.
 */
let life = 0;

/** The name of a table that can't be read, until the database is made anew. */
let damaged = '';
/**
 * The quotes are part of the match, so damage to "Course" leaves statements on "CourseDetails"
 * alone.
 */
const meetDamage = (sql: string) => {
  if (damaged && sql.includes(`"${damaged}"`)) throw new Error('Error code 11: database disk image is malformed');
};

/** An app that was ended never comes back from what it waits for. */
function mortal<Args extends unknown[], Result>(write: (...args: Args) => Promise<Result>, born?: number) {
  return async (...args: Args) => {
    // A database handle keeps the life in which it was opened, so one left over from an ended app
    // stays dead after the restart. File functions get no born and take the life at each call.
    const mine = born ?? life;
    const pass = async () => {
      // Only the current life counts down. The value is compared before it is lowered, so 0 ends
      // the app at the very next moment, while Infinity stays Infinity and never ends it.
      if (mine === life && momentsLeft-- === 0) {
        life += 1;
        onEnd();
      }
      // Also holds the write that has just caused the ending, since life has moved past mine by
      // then.
      if (mine !== life) await new Promise(() => {});
    };
    // Ending here leaves the write undone. Ending at the second pass leaves it done, with a caller
    // that never learns of it.
    await pass();
    const result = await write(...args);
    await pass();
    return result;
  };
}

beforeEach(async () => {
  // Taken before the spy is set, as the mock would otherwise call itself. The same goes for the
  // functions below.
  const { openDatabase } = databases;
  jest.spyOn(databases, 'openDatabase').mockImplementation(async (name) => {
    const database = await openDatabase(name);
    return {
      ...database,
      // Reads can meet damage but aren't mortal, so they add no moments.
      all: async (sql, args) => {
        meetDamage(sql);
        return database.all(sql, args);
      },
      run: mortal(database.run.bind(database), life),
      transaction: mortal(database.transaction.bind(database), life),
    } as typeof database;
  });
  const { deleteDatabase } = databases;
  jest.spyOn(databases, 'deleteDatabase').mockImplementation((name) => {
    // A deleted database takes its damage with it, so the one made next can be read.
    damaged = '';
    return deleteDatabase(name);
  });
  const { moveFile, deleteFile } = files;
  jest.spyOn(files, 'moveFile').mockImplementation(mortal(moveFile));
  jest.spyOn(files, 'deleteFile').mockImplementation(mortal(deleteFile));
  await learner.openLoggedIn();

  // One of each kind is enough, since each moment costs a run.
  const course = app.site.db.courses.find(({ id }) => id === pond.course)!;
  const [lesson] = course.lessons;
  const picture = block('core/image', { data: { src: `${app.site.url}/pictures/jar-1.png?width=20` } });
  const topics = [{ ...lesson!.topics[0]!, blocks: [picture] }];
  Object.assign(course, {
    hasNoPicture: true,
    author: 0,
    materials: '',
    lessons: [{ ...lesson, topics, blocks: [], materials: '' }],
  });
});

interface Run {
  prepare?: () => Promise<void>;
  /** Settles when the work is done. */
  work: () => Promise<unknown>;
  /**
   * Runs after each ending and restart, but not after the last run, in which the work got through.
   */
  check: () => Promise<void>;
}

/** Gives the number of moments at which the app was ended. */
async function endAtEachMoment({ prepare, work, check }: Run) {
  // Ends at the first run whose work finishes before its moment comes. With a single write, run 0
  // ends before it, run 1 after it, and run 2 passes both and returns 2.
  for (let moment = 0; ; moment += 1) {
    deleteDatabases();
    deleteAllFiles();
    // The site's record of finished steps isn't on the phone, so deleting databases and files
    // doesn't reset it between runs.
    app.site.db.progress[1]![pond.course] = [];
    await learner.open();
    await prepare?.();
    app.site.requests.length = 0;

    // Set only after prepare, whose writes must neither count nor end the app.
    momentsLeft = moment;
    const ended = new Promise<boolean>((resolve) => (onEnd = () => resolve(true)));
    // Work that was ended never settles, so without the race this would wait forever.
    const wasEnded = await Promise.race([ended, work().then(() => false)]);
    // Lifted before the restart, or the reopened app could be ended as well.
    momentsLeft = Infinity;
    if (!wasEnded) return moment;
    await learner.open();
    await check();
  }
}

const emptyQueue = () =>
  waitFor(async () => expect(await getSqliteQuery().fetchQueuedRequests()).toEqual([]), { interval: 5 });

test('a download ends whole', async () => {
  const moments = await endAtEachMoment({
    work: () => learner.download(),
    check: async () => {
      // Only a press that was never written down is lost, and nothing was fetched for that.
      const isLost = !learner.status();
      expect(isLost ? app.site.sent(({ headers }) => 'range' in headers) : []).toEqual([]);
      // A download that was written down has to finish by itself after the restart. Only a lost
      // one is started again.
      await (isLost ? learner.download() : learner.reach('Complete'));
      learner.connect('none');
      expect((await learner.completeTopic(pond.liner)).completed).toBe(true);
      expect(storedFiles()).toEqual([expect.stringMatching(/jar-1.png$/)]);
    },
  });
  // Guards against a run that passes too few writes: with none, the loop would return 0 without a
  // single check.
  expect(moments).toBeGreaterThan(30);
});

test('a deletion leaves all or nothing', async () => {
  const moments = await endAtEachMoment({
    prepare: () => learner.download(),
    work: () => learner.remove(),
    check: async () => {
      // Still complete means that the deletion never took hold. Otherwise it has to carry on by
      // itself until no status is left.
      const isKept = learner.status() === 'Complete';
      if (!isKept) await learner.reach(undefined);
      const query = getSqliteQuery();
      const left = [
        query.fetchDownloads(),
        query.fetchCourses(learner.owner()),
        query.loadTopicsOfLesson(learner.owner(), pond.plan),
      ];
      // Rows and files are counted together, so a deletion that stopped halfway gives a number
      // between 0 and 9.
      expect([...(await Promise.all(left)).flat(), ...storedFiles()]).toHaveLength(isKept ? 9 : 0);
    },
  });
  expect(moments).toBeGreaterThan(20);
});

test('what was completed offline reaches the site once and in order', async () => {
  const moments = await endAtEachMoment({
    prepare: async () => {
      await learner.download();
      learner.connect('none');
      await learner.completeTopic(pond.liner);
      await learner.completeLesson(pond.plan);
      await learner.completeLesson(pond.plan, 'incomplete');
    },
    work: () => {
      learner.connect();
      return emptyQueue();
    },
    check: async () => {
      await emptyQueue();
      // The whole list is compared, so a request repeated after a restart fails here just as a
      // wrong order does.
      expect(learner.sentCompletions()).toEqual(['4036/complete', '4035/complete', '4035/incomplete']);
    },
  });
  expect(moments).toBeGreaterThanOrEqual(11);
});

test('a completion that shows on the phone is in the queue too', async () => {
  const moments = await endAtEachMoment({
    prepare: async () => {
      await learner.download();
      learner.connect('none');
    },
    work: () => learner.completeTopic(pond.liner),
    check: async () => {
      await emptyQueue();
      const query = getSqliteQuery();
      // What the site has accepted comes back in two answers, the course and its tree.
      await waitFor(async () => {
        const { completed } = await query.getSingleTopic(learner.owner(), pond.liner);
        // The course was cut down to one lesson with one topic, so finishing the topic alone makes
        // 50 percent.
        expect((await query.getSingleCourse(learner.owner(), pond.course))?.progression).toBe(completed ? 50 : 0);
        // A completed topic needs at least one request behind it. More are allowed, and an
        // uncompleted one asks for none.
        expect(learner.sentCompletions().length).toBeGreaterThanOrEqual(Number(completed));
      });
    },
  });
  // Two writes with two moments each: the selector queues the request first and then completes the
  // downloaded copy.
  expect(moments).toBe(4);
});

test.each(['Course', 'CourseDetails', 'Lesson', 'Topic', 'Download', 'QueuedRequest'])(
  'a database whose table %s is damaged heals while the app runs',
  async (name) => {
    await learner.download();
    learner.connect('none');
    await learner.completeTopic(pond.liner);
    const before = storedFiles();
    damaged = name;
    const query = getSqliteQuery();
    const { siteId, userId } = learner.owner();
    const reads = [
      query.getSingleCourse({ siteId, userId }, pond.course),
      query.getSingleTopic({ siteId, userId }, pond.liner),
      query.getLesson({ siteId, userId }, pond.plan),
      query.fetchDownloads(),
      query.fetchQueuedRequests(),
    ];
    // Only reads that touch the damaged table fail, so one rejection among them is enough to show
    // that the damage was met.
    expect((await Promise.allSettled(reads)).map(({ status }) => status)).toContain('rejected');
    // Still without a network, so the completion can't have been sent and has to outlive the loss
    // of the database.
    await waitFor(async () => expect(await query.fetchQueuedRequests()).toHaveLength(1));
    learner.connect();
    await emptyQueue();
    await learner.reach('Complete');
    expect(app.site.db.progress[1]![pond.course]).toEqual([pond.liner]);
    expect(SqliteDatabase.initComplete).toBe(true);
    // The download may still count as complete from before the damage.
    await waitFor(async () => {
      const { completed } = await query.getSingleTopic(learner.owner(), pond.liner);
      expect([completed, storedFiles()]).toEqual([true, before]);
    });
  },
);

test.each(['Download', 'QueuedRequest', 'Topic'])(
  'a start with the table %s damaged brings the courses back',
  async (name) => {
    await learner.download();
    damaged = name;
    await learner.open();
    // For this table the test makes a read of its own to run into the damage, and that read may
    // fail.
    if (name === 'Topic')
      await getSqliteQuery()
        .getSingleTopic(learner.owner(), pond.liner)
        .catch(() => {});
    await learner.reach('Complete');
    await waitFor(async () => {
      expect((await getSqliteQuery().getSingleTopic(learner.owner(), pond.liner)).id).toBe(pond.liner);
      expect(storedFiles()).toHaveLength(1);
    });
  },
);
