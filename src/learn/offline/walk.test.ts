// A learner takes a whole course, while the network comes and goes.
import { waitFor } from '@testing-library/react-native';
import { getApi } from '@/api';
import type { CourseTree, TreeNode } from '@/api/records';
import { setUpApp } from '@/app/testing';
import { shownAlert } from '@/platform/testing';
import type { SiteRequest } from '../../../site/server/route';
import { courseActions } from '../course/actions';
import { getCourseById, getCourseTree } from '../course/selectors';
import { lessonActions, topicActions } from '../step/actions';
import { getLesson, getTopic } from '../step/selectors';
import { makeLookUpTable } from '../tree/studyOrder';
import { getSqliteQuery } from './queries/SqliteQuery';
import { learnerOf, pond, skipRetryDelays } from './testing';

const app = setUpApp();
const learner = learnerOf(app);
const state = () => app.store.getState();
const shownTree = () => getCourseTree(state(), pond.course);

/**
 * The two topics come before the lesson they belong to, `pond.plan`. The order matters beyond
 * that: it is the order expected in the site's progress, the place of a step is its bit in the
 * tunnel test, and the first three are the steps of the shared lesson.
 */
const steps = [
  { type: 'topic', id: pond.liner },
  { type: 'topic', id: pond.plants },
  { type: 'lesson', id: pond.plan },
  { type: 'lesson', id: pond.fill },
  { type: 'lesson', id: pond.guests },
] as const;

/**
 * Cuts a tree down to nested lists of id, completion, access and topics, so that trees from the
 * site, the store and the database can be compared whole. Without a tree it gives undefined, which
 * `expectToAgree` relies on.
 */
const standing = (tree: CourseTree | null | undefined) => {
  const of = ({ id, completed, has_content_access, topics }: TreeNode): object => [
    id,
    completed,
    has_content_access,
    topics?.map(of),
  ];
  return tree?.lessons?.map(of);
};

async function openCourse() {
  app.store.dispatch(courseActions.requestSingleCourse({ id: pond.course }));
  await waitFor(() => expect(shownTree()).toBeDefined());
  // `complete` checks a lesson's own record besides its node in the tree, so the lessons are
  // loaded too, one after the other.
  for (const id of [pond.plan, pond.fill, pond.guests]) {
    app.store.dispatch(lessonActions.requestSingleLesson({ id }, pond.course));
    await waitFor(() => expect(state().singleLesson.loaded.has(id)).toBe(true));
  }
}

/**
 * Completes one step as a screen would: it waits until the step is open, dispatches, and waits
 * until both the course tree and the step's own record show it as done. The next step can
 * therefore build on this one, with or without a network.
 */
async function complete({ type, id }: (typeof steps)[number], courseId = pond.course) {
  // Looked up anew at each poll, since the tree in the store may have been replaced in the
  // meantime.
  const node = () => makeLookUpTable(getCourseTree(state(), courseId)!)[type][id];
  // An older answer may still keep it locked for a moment.
  await waitFor(() => expect(node()).toMatchObject({ completed: false, has_content_access: true }));
  app.store.dispatch(
    type === 'lesson'
      ? lessonActions.complete('complete', id, courseId)
      : topicActions.complete('complete', id, pond.plan, courseId),
  );
  const record = () => (type === 'lesson' ? getLesson(state(), id) : getTopic(state(), id, pond.plan));
  await waitFor(() => expect([node()?.completed, record()?.completed]).toEqual([true, true]));
}

/** On the site, on the screens and, where there is one, in the downloaded copy. */
async function expectToAgree() {
  // Going offline first makes the return to wifi a real change, even if the last step was
  // completed online.
  learner.connect('none');
  learner.connect();
  const query = getSqliteQuery();
  // The site's progress is final only when no request waits in the queue, so this comes before
  // anything is compared.
  await waitFor(async () => expect(await query.fetchQueuedRequests()).toEqual([]));
  const done = app.site.db.progress[1]![pond.course]!;
  // An exact comparison: a step that is missing, out of order or booked twice fails it.
  expect(done).toEqual(steps.map(({ id }) => id));
  const onSite = standing(await getApi(state().config).getCourseDetails(pond.course));
  await waitFor(() => expect(getCourseById(state())(pond.course)).toMatchObject({ progression: 100, completed: true }));
  // An answer still on its way could change the shown tree after it was compared.
  await waitFor(() => expect(state().singleCourse.loadingDetails.size).toBe(0));
  const stored = await query.getCourseDetails(learner.owner(), pond.course);
  // A course that wasn't downloaded has no stored tree, so the site's own standing takes its place
  // and the second half of the comparison holds by itself.
  expect([standing(shownTree()), standing(stored) ?? onSite]).toEqual([onSite, onSite]);
  expect(shownAlert()).toBeUndefined();
}

beforeEach(async () => {
  // Needed before each test, since the `afterEach` of `learnerOf` restores all mocks.
  skipRetryDelays();
  await learner.openLoggedIn();
});

describe.each([
  ['a downloaded course', true],
  ['a course that is only open', false],
])('%s', (_, isDownloaded) => {
  const start = async () => {
    if (isDownloaded) await learner.download();
    await openCourse();
  };

  test('agrees with the site, whichever steps were completed in a tunnel', async () => {
    await start();
    // The bits of `tunnels` say which steps are taken offline, so five steps make 32 rounds, from
    // 0 to 31. Round 5 is binary 00101: the steps at 0 and 2, a topic and the first lesson, are
    // completed offline and the other three on wifi.
    for (let tunnels = 0; tunnels < 2 ** steps.length; tunnels += 1) {
      app.site.db.progress[1]![pond.course] = [];
      app.store.dispatch(courseActions.requestSingleCourse({ id: pond.course }));
      // Each round starts from an empty progress, and must not go on with the completed steps of
      // the last one. A tree that isn't there gives undefined and not false, so the wait goes on
      // for that too.
      await waitFor(() => expect(shownTree()?.prenext?.some(({ completed }) => completed)).toBe(false));
      for (const [at, step] of steps.entries()) {
        learner.connect(tunnels & (1 << at) ? 'none' : 'wifi');
        await complete(step);
      }
      await expectToAgree();
    }
  });

  test.each([
    ['before it is booked', () => {}],
    [
      'on the way back',
      ({ method, path }: SiteRequest) => {
        // "4036/complete" gives 4036. Any other path gives NaN, which is falsy, so nothing is
        // booked for it. A booked completion whose answer is lost leaves the site ahead of the
        // app.
        const id = Number(/(\d+)\/complete$/.exec(path)?.[1]);
        if (method === 'POST' && id) app.site.db.progress[1]![pond.course]!.push(id);
      },
    ],
  ])('agrees with the site, whichever request is lost %s', async (__, book) => {
    await start();
    // Loses the first request in the first round, the second in the next, and so on. How many
    // there are is known only after a round, so `count` starts at Infinity and is then set to what
    // was asked: with 12 requests, the round that loses number 11 is the last.
    for (let lost = 0, count = Infinity; lost < count; lost += 1) {
      app.site.db.progress[1]![pond.course] = [];
      app.store.dispatch(courseActions.requestSingleCourse({ id: pond.course }));
      await waitFor(() => expect(shownTree()?.prenext?.some(({ completed }) => completed)).toBe(false));
      // Requests of the reload must be over before the counting starts, or they would shift which
      // one is lost.
      await waitFor(() => expect(state().singleCourse.loadingDetails.size).toBe(0));
      let asked = 0;
      const isLost = (request: SiteRequest) => {
        // Compares before it counts up, so `lost` 0 drops the very first request, and a round
        // drops no more than one.
        if (asked++ !== lost) return false;
        book(request);
        return true;
      };
      const mend = app.site.fail(isLost, 'dropped connection');
      for (const step of steps) await complete(step);
      // Ends the failing before the final check, whose own requests must neither be lost nor
      // counted.
      mend();
      count = asked;
      // Five steps must cause more than 10 requests. With a lower count the loop would end early
      // and prove little.
      expect(count).toBeGreaterThan(2 * steps.length);
      await expectToAgree();
    }
  });
});

test.each([
  ['both downloaded', [pond.course, 3003]],
  ['the later one downloaded', [pond.course]],
])('a lesson that belongs to two courses, %s, is completed offline in each', async (_, downloaded) => {
  const courseOnSite = (id: number) => app.site.db.courses.find((one) => one.id === id)!;
  // Puts the very same lesson object first in the other course, so its topics come along.
  courseOnSite(3003).lessons.unshift(courseOnSite(pond.course).lessons[0]!);
  app.site.db.progress[1]![3003] = [];
  for (const id of downloaded) await learner.download(id);
  learner.connect('none');
  const shared = steps.slice(0, 3);
  for (const courseId of downloaded) {
    app.store.dispatch(courseActions.requestSingleCourse({ id: courseId }));
    await waitFor(() => expect(getCourseTree(state(), courseId)).toBeDefined());
    // The lesson's record is found by its id alone, whichever course it was loaded for. In the
    // second round it still shows the completion from the first course, so it is loaded again for
    // this one before it is checked.
    const load = async () => {
      app.store.dispatch(lessonActions.requestSingleLesson({ id: pond.plan }, courseId));
      await waitFor(() => expect(state().singleLesson.loading.size).toBe(0));
    };
    await load();
    expect(getLesson(state(), pond.plan)?.completed).toBe(false);
    for (const step of shared) await complete(step, courseId);
    await load();
    expect(getLesson(state(), pond.plan)?.completed).toBe(true);
    // Three of the five steps of `pond.course` make 60 percent; 50 is what three of six would
    // give.
    expect(getCourseById(state())(courseId)?.progression).toBe(courseId === 3003 ? 50 : 60);
  }
  learner.connect();
  for (const courseId of downloaded)
    await waitFor(() => expect(app.site.db.progress[1]![courseId]).toEqual(shared.map(({ id }) => id)));
  expect(shownAlert()).toBeUndefined();
});
