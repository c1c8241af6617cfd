/*
 * Runs the learner's app against a local test site to check that steps completed without a
 * connection change the stored course at once and reach the site later. Before each test the pond
 * course is downloaded and the connection cut, so a test begins offline and calls connect when the
 * site may hear of it. The queue then sends its rows in order, and the tests compare the phone's
 * stored records, the store, the queue's table and the site's own database. Troubles and held
 * answers on chosen routes stop the queue at a known moment. Opening the app again stands for a
 * restart, after which the queue is read back from its table.
 */
import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { followMovedSite } from '@/app/root/remoteBuildConfig';
import * as functions from '@/lib/functions';
import { closeAlerts, shownAlert, waitForAlert } from '@/platform/testing';
import { quizActions, requestSingleQuiz } from '@/quiz/actions';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { buildConfig, insecureChangeUrl } from '@/store/config';
import { AppStorage } from '@/store/persistence/storage';
import { startSite, type Trouble } from '../../../../site/server';
import type { SiteRequest } from '../../../../site/server/route';
import { getCourseById, getCourseTree } from '../../course/selectors';
import { lessonActions, topicActions } from '../../step/actions';
import { getOwner } from '../owner';
import { getSqliteQuery } from '../queries/SqliteQuery';
import { learndash, learnerOf, pond, skipRetryDelays } from '../testing';
import { getQueuedRequestManager } from './QueuedRequestManager';

const app = setUpApp();
const learner = learnerOf(app);
const { ask, completeLesson, completeTopic, sentCompletions } = learner;

const topicRoute = `POST ${learndash}/topics/:id/complete`;
const rows = () => getSqliteQuery().fetchQueuedRequests();
/**
 * An empty table means that each request was completed. A step that was set aside keeps its row as
 * Failed, so this would time out on it instead of passing.
 */
const allSent = () => waitFor(async () => expect(await rows()).toEqual([]));
const tree = (course = pond.course) => ask((selector) => selector.getCourseDetails(course));
const course = (id = pond.course) => ask((selector) => selector.getSingleCourse(id));
const lesson = (id: number) => ask((selector) => selector.getLesson(id));
const topic = (id: number) => ask((selector) => selector.getSingleTopic(id));

// The order matters: the download needs the site, and cutting the connection afterwards makes
// later completions wait in the queue until a test connects again.
beforeEach(async () => {
  await learner.openLoggedIn();
  await learner.download();
  learner.connect('none');
});

describe('offline', () => {
  test('a completion opens the next step and raises the percent, and taking it back locks the step again', async () => {
    expect((await topic(pond.plants)).has_content_access).toBe(false);
    // The course inside the answer is what the cache takes the percent from.
    expect((await completeTopic(pond.liner))._embedded?.course?.[0]?.progression).toBe(20);
    const { has_content_access, error_message } = await topic(pond.plants);
    expect([has_content_access, error_message]).toEqual([true, {}]);
    expect((await tree()).lessons?.[0]?.topics).toMatchObject([{ completed: true }, { has_content_access: true }]);

    await completeTopic(pond.plants);
    await completeLesson(pond.plan);
    const standing = async () => [
      (await course()).progression,
      (await lesson(pond.fill)).has_content_access,
      (await tree()).lessons?.[1]?.has_content_access,
    ];
    // Liner, plants and plan are 3 of the 5 steps, so the percent is 100 * 3 / 5 = 60, and taking
    // plan back leaves 2 of 5, or 40. The completed flag is passed on as the access of the next
    // lesson, which is why one call both opens and locks it. The lesson's own record and its node
    // in the tree are both read, because they are stored apart.
    expect(await standing()).toEqual([60, true, true]);
    await completeLesson(pond.plan, 'incomplete');
    expect(await standing()).toEqual([40, false, false]);
  });

  test.each([
    ['until another course is taken stays so', 'learndash_json_course_prerequities', false],
    ['for a reason that the app does not know opens after the one before it', 'learndash_json_lesson_locked', true],
  ])('a lesson that is locked %s', async (_, code, isOpen) => {
    const query = getSqliteQuery();
    // Both cases carry this same message with a date in it. The check for a lock that waits reads
    // only the code of the error, so the wording of the message decides nothing.
    const error_message = { code, message: 'Available on: June 1, 2030 9:00' };
    const { lessons = [], ...rest } = await tree();
    const locked = lessons.map((node) => (node.id === pond.fill ? { ...node, error_message } : node));
    await query.updateCourseDetails(learner.owner(), pond.course, { ...rest, lessons: locked });
    // The lock has to be written into the lesson's record as well as the tree, since a completion
    // updates both and the expectation compares both.
    await query.updateLesson(learner.owner(), { ...(await lesson(pond.fill)), error_message });
    await completeTopic(pond.liner);
    await completeTopic(pond.plants);
    await completeLesson(pond.plan);
    const standing = { has_content_access: isOpen, error_message: isOpen ? {} : error_message };
    expect([await lesson(pond.fill), (await tree()).lessons?.[1]]).toMatchObject([standing, standing]);
  });

  test("a lesson's percent from the day of the download goes with the first completion", async () => {
    const lessons = (await tree()).lessons?.map((node) => ({ ...node, progression: 10 }));
    await getSqliteQuery().updateCourseDetails(learner.owner(), pond.course, { ...(await tree()), lessons });
    await completeTopic(pond.liner);
    // Only the lesson that holds the completed topic loses its percent. The second lesson keeps
    // its 10, because nothing in it has changed.
    expect((await tree()).lessons?.slice(0, 2).map(({ progression }) => progression)).toEqual([undefined, 10]);
  });

  test('a tree that came with holes in its lists still takes a completion', async () => {
    const { lessons = [], ...rest } = await tree();
    learner.connect();
    await learner.remove();
    // A null goes in front of the topics of each lesson and of the lessons themselves, so code
    // that takes the first entry or reads an id without looking would fail. The holes must not
    // count as steps either: 1 of the 5 real ones still gives 20.
    const holed = lessons.map((node) => ({ ...node, topics: [null, ...(node.topics ?? [])] }));
    app.site.fail(`GET ${learndash}/courses/:id/details`, { body: { ...rest, lessons: [null, ...holed] } });
    await learner.download();
    learner.connect('none');
    await completeTopic(pond.liner);
    expect((await course()).progression).toBe(20);
  });

  test('the last lesson opens the final quiz', async () => {
    // Seven steps are done before the download and 4008 is the eighth. The final quiz is the ninth
    // and still open, so the percent is Math.round(100 * 8 / 9) = 89.
    app.site.db.progress[1]![3001] = [4001, 4002, 4003, 4004, 4005, 4006, 4007];
    learner.connect();
    await learner.download(3001);
    learner.connect('none');
    await completeLesson(4008, 'complete', 3001);
    expect((await tree(3001)).quiz).toMatchObject([{ has_content_access: true }]);
    // The quiz stands in two places, the tree and the list inside a list that the course embeds.
    // Both must open, or two screens would disagree about it.
    expect(await course(3001)).toMatchObject({
      progression: 89,
      _embedded: { quizzes: [[{ has_content_access: true }]] },
    });
  });

  test('steps that the teacher has taken out or added since the download shut no other', async () => {
    // The changes are made on the site after the download, and loading the tree and the lesson
    // online brings them to the phone. With plants gone, liner is the only topic that plan waits
    // for, and lesson 4999 now follows plan in the order of study, so it is the one that opens.
    learner.connect();
    const { lessons } = app.site.db.courses.find(({ id }) => id === pond.course)!;
    lessons[0]!.topics.pop();
    lessons.splice(1, 0, { id: 4999, title: 'Dig', text: '', topics: [] });
    await Promise.all([tree(), lesson(pond.plan)]);
    learner.connect('none');
    // Storing what was loaded goes on after the answer has come, so the test waits until the
    // fourth lesson can be read offline.
    await waitFor(async () => expect((await tree()).lessons).toHaveLength(4));
    await completeTopic(pond.liner);
    expect(await completeLesson(pond.plan)).toMatchObject({ completed: true });
    expect((await tree()).lessons?.[1]).toMatchObject({ id: 4999, has_content_access: true });
  });

  test('a quiz that was passed counts, also where the course could not be loaded again', async () => {
    learner.connect();
    app.site.db.courses.find(({ id }) => id === pond.course)!.lessons[1]!.quiz = 6002;
    await learner.download();
    // From here the tree can't be loaded again, so the passed quiz has to be written into the
    // stored records from the action alone.
    app.site.fail(`GET ${learndash}/courses/:id/details`, 'dropped connection');
    expect((await lesson(pond.fill)).quiz_completed).toBe(false);
    app.store.dispatch(quizActions.completed(6002, { is_pass: true }, { id: pond.course }));
    learner.connect('none');
    await waitFor(async () => expect((await lesson(pond.fill)).quiz_completed).toBe(true));
    expect((await lesson(pond.fill))._embedded?.quizzes).toMatchObject([{ completed: true }]);
  });

  test('a lesson with an open topic is refused, and nothing changes but the queue', async () => {
    const before = await tree();
    await expect(completeLesson(pond.plan)).rejects.toThrow('learndash_json_lesson_topics_not_completed');
    expect(await tree()).toEqual(before);
    // The phone refuses the lesson because of its own open topics, yet the request is queued all
    // the same. The site gets to decide once it is reached, which matters where its progress is
    // ahead of the phone's.
    expect(await rows()).toMatchObject([{ api: 'completeLesson', args: [pond.plan, pond.course, 'complete'] }]);
  });

  test('what was never downloaded fails, so that cached copies stay', async () => {
    const members = ask((selector) => selector.getCourseMembers(pond.course));
    // These must reject and not resolve with something empty, because an empty answer would
    // replace the copy in the cache.
    const ends = await Promise.allSettled([course(3001), tree(3001), lesson(4001), topic(4003), members]);
    expect(ends.map(({ status }) => status)).toEqual(Array(5).fill('rejected'));
  });

  test('steps are open and completed as the course last showed them online', async () => {
    learner.connect();
    app.site.db.progress[1]![pond.course] = [pond.liner];
    // Only the tree is loaded online, neither of the two topics. Their records must take
    // completion and access from it, and plants must also lose the reason for its lock.
    await tree();
    learner.connect('none');
    await waitFor(async () => expect((await topic(pond.liner)).completed).toBe(true));
    expect(await topic(pond.plants)).toMatchObject({ has_content_access: true, error_message: {} });
  });

  test('a step reads as it was last seen online', async () => {
    learner.connect();
    app.site.db.courses.find(({ id }) => id === pond.course)!.lessons[0]!.title = 'Draw the pond';
    // Lesson 4001 is read online too, but its course was never downloaded. Reading a step must not
    // store it, so offline it is still missing.
    await Promise.all([lesson(pond.plan), lesson(4001)]);
    learner.connect('none');
    await waitFor(async () => expect((await lesson(pond.plan)).title?.rendered).toBe('Draw the pond'));
    await expect(lesson(4001)).rejects.toThrow('not available offline');
  });
});

describe('on a Wi-Fi that leads to no site', () => {
  const isRead = ({ method }: SiteRequest) => method === 'GET';
  const topicsOf = (id: number) => ask((selector) => selector.loadTopicsOfLesson(id, pond.course));
  const read = () =>
    Promise.all([course(), tree(), lesson(pond.guests), topic(pond.liner), topicsOf(pond.plan), topicsOf(pond.guests)]);

  test.each<[string, Trouble]>([
    ['as on a plane', 'dropped connection'],
    ['but to the login of a hotel', { page: 200 }],
  ])('%s, a downloaded course opens, and nothing else does', async (_, trouble) => {
    // This first reading is made offline and so comes from storage. The second one has a
    // connection that leads nowhere and must give the same, which shows that a failed or foreign
    // answer falls back to the stored copy.
    const stored = await read();
    learner.connect();
    app.site.fail(isRead, trouble);
    expect(await read()).toEqual(stored);
    const ends = await Promise.allSettled([course(3001), tree(3001), lesson(4001), topic(4003), topicsOf(4001)]);
    expect(ends.map(({ status }) => status)).toEqual(Array(5).fill('rejected'));
  });

  test('a refusal of the site is no such case', async () => {
    // The site itself has answered here, so the stored lesson must not hide the refusal, although
    // the lesson is downloaded.
    learner.connect();
    app.site.fail(isRead, { status: 403, code: 'learndash_json_no_access' });
    await expect(lesson(pond.plan)).rejects.toMatchObject({ code: 'learndash_json_no_access' });
  });
});

describe('back online', () => {
  test('a course shows what was completed offline, also before the site knows of it', async () => {
    await completeTopic(pond.liner);
    // While the first completion is held, the site's answers still lack it. The readings below
    // therefore show 20 percent only if the phone adds its unsent steps to what the site says.
    const held = app.site.hold(topicRoute, 1);
    learner.connect();
    await held.arrived;
    const topics = () => ask((selector) => selector.loadTopicsOfLesson(pond.plan, pond.course));
    const shown = async () => [
      (await course()).progression,
      (await tree()).lessons?.[0]?.topics?.[0]?.completed,
      (await topics()).find(({ id }) => id === pond.liner)?.completed,
      (await ask((selector) => selector.getSingleTopic(pond.liner, { course_id: pond.course }))).completed,
    ];
    expect(await shown()).toEqual([20, true, true, true]);
    // The site would refuse it before the one that it doesn't have yet.
    await completeTopic(pond.plants);
    await held.release();
    await allSent();
    expect(await shown()).toEqual([40, true, true, true]);
  });

  test('completions reach the site one after the other, also after a restart and with clashing ids', async () => {
    // The first request takes 111111. The second draws the same id, finds it in the queue and
    // draws again, now from the real function. Without that loop it would overwrite the first
    // request, and liner would never be sent.
    jest.spyOn(functions, 'uuid').mockReturnValueOnce('111111').mockReturnValueOnce('111111');
    await completeTopic(pond.liner);
    await completeTopic(pond.plants);
    await completeLesson(pond.plan);
    await learner.open('none');
    const told: unknown[] = [];
    getQueuedRequestManager().subscribeCourseUpdating((id) => told.push(id));

    const first = app.site.hold(topicRoute, 1);
    learner.connect();
    await first.arrived;
    // The site's tree is behind the phone's now, and must not replace it.
    await tree();
    expect((await getSqliteQuery().getCourseDetails(learner.owner(), pond.course))?.lessons?.[0]?.completed).toBe(true);
    // Two more requests are waiting, but only one is under way at a time. The site refuses a
    // lesson before its topics, so sending them side by side could fail.
    expect(sentCompletions()).toEqual(['4036/complete']);
    await first.release();
    await allSent();
    expect(sentCompletions()).toEqual(['4036/complete', '4037/complete', '4035/complete']);
    expect(app.site.db.progress[1]![pond.course]).toEqual([4036, 4037, 4035]);
    await waitFor(() => expect(getCourseById(app.store.getState())(pond.course)?.progression).toBe(60));
    // The listener hears null at once when it subscribes. The three requests belong to one course,
    // and a value that stays the same isn't told again, so the course appears once and not three
    // times.
    expect(told).toEqual([null, pond.course, null]);
  });

  test('a lesson with a video and one with a required time are accepted', async () => {
    app.site.db.progress[1]![3007] = [4023, 4024, 4025, 4028];
    learner.connect();
    await learner.download(3007);
    learner.connect('none');
    for (const id of [4026, 4027]) {
      app.store.dispatch(lessonActions.requestSingleLesson({ id }, 3007));
      await waitFor(() => expect(app.store.getState().singleLesson.loaded.has(id)).toBe(true));
      app.store.dispatch(lessonActions.videoWatched(id));
      app.store.dispatch(lessonActions.complete('complete', id, 3007));
      await waitFor(() => expect(app.store.getState().singleLesson.cache.get(id)?.completed).toBe(true));
    }
    learner.connect();
    await allSent();
    expect(app.site.db.progress[1]![3007]).toEqual([4023, 4024, 4025, 4028, 4026, 4027]);
  });

  test.each<[string, Trouble, number, number]>([
    ['one refusal', { status: 403 }, 1, 2],
    ['a try without an answer', 'dropped connection', 1, 2],
  ])('%s is followed by another try', async (_, trouble, times, tries) => {
    skipRetryDelays();
    app.site.fail(topicRoute, trouble, times);
    await completeTopic(pond.liner);
    learner.connect();
    await allSent();
    // One refusal takes the attempts from 0 to 2, one for the try and one for the refusal, which
    // is below the limit of 3. So the request is sent again and no alert is shown.
    expect([sentCompletions().length, app.site.db.progress[1]![pond.course], shownAlert()]).toEqual([
      tries,
      [4036],
      undefined,
    ]);
  });

  test.each<[string, Trouble]>([
    ['without an answer', 'dropped connection'],
    ['that meet a fault of the site', 'HTML page'],
    ['while the courses are switched off', { status: 404, code: 'rest_no_route' }],
    ['at a site that is being updated', { status: 503 }],
    ['answered with the page of a gateway', { page: 502 }],
    ['answered with the login of a hotel’s network', { page: 200 }],
    ['whose session is refused', { status: 401, code: 'rest_not_logged_in' }],
  ])('tries %s never use a request up', async (_, trouble) => {
    await completeTopic(pond.liner);
    const mend = app.site.fail(topicRoute, trouble);
    // Going offline and online again ends the wait before the next try. Left alone, the waits
    // would be 1, 2 and 4 seconds, and the fourth try would come only after 7 seconds.
    await waitFor(() => {
      learner.connect('none');
      learner.connect();
      expect(sentCompletions().length).toBeGreaterThan(3);
    });
    // A try is saved with attempts 1, and when it gets no real answer the request is written back
    // with its former 0. However many such tries there are, the limit is never neared.
    await waitFor(async () => expect(await rows()).toMatchObject([{ status: 'Pending', attempts: 0 }]));
    mend();
    // The last failed try has left a wait behind, and the switch ends it so that the mended route
    // is used at once.
    learner.connect('none');
    learner.connect();
    await allSent();
  });

  test.each<[string, Trouble]>([
    ['refused', { status: 403 }],
    ['answered with an error of the site’s own', { status: 500, code: 'learndash_json_no_progress' }],
  ])('a step that is %s twice is named, open again, and tried once more at the next start', async (_, trouble) => {
    skipRetryDelays();
    // This puts the tree into the store, where the screens and the function below look for it.
    await tree();
    const mend = app.site.fail(topicRoute, trouble);
    app.store.dispatch(topicActions.complete('complete', pond.liner, pond.plan, pond.course));
    const shown = () => {
      const [liner, plants] = getCourseTree(app.store.getState(), pond.course)?.lessons?.[0]?.topics ?? [];
      return [liner?.completed, plants?.has_content_access];
    };
    await waitFor(() => expect(shown()).toEqual([true, true]));
    await completeLesson(pond.guests);
    // Its reload is lost.
    app.site.fail(`GET ${learndash}/courses/:id`, 'dropped connection');
    learner.connect();
    const told = {
      title: 'Course Update Failed',
      message: 'There was a problem updating A pond in one weekend (Liner or clay?, Who moves in)',
    };
    // Liner is refused at attempts 1 and 3, then set aside, and only then does the later step of
    // the same course get its turn. The alert comes when nothing is left to send, so it names the
    // course once with both steps.
    expect(await waitForAlert()).toMatchObject(told);
    // Each step was sent twice and keeps its row as Failed. Both values from the store are false
    // again, and as the reload of the course fails, this comes from the phone taking the step back
    // itself.
    expect([sentCompletions(), await rows(), shown()]).toMatchObject([
      ['4036/complete', '4036/complete', '4039/complete', '4039/complete'],
      [{ status: 'Failed' }, { status: 'Failed' }],
      [false, false],
    ]);
    learner.connect('none');
    expect((await topic(pond.liner)).completed).toBe(false);

    closeAlerts();
    await learner.open();
    expect(await waitForAlert()).toMatchObject(told);
    // The rows come back with attempts 3, and the one further try makes that 4. A refusal above
    // the limit deletes the request, so there are 4 + 2 = 6 sent completions and no rows.
    expect([sentCompletions().length, await rows()]).toEqual([6, []]);

    closeAlerts();
    mend();
    await completeTopic(pond.liner);
    expect([app.site.db.progress[1]![pond.course], shownAlert()]).toEqual([[pond.liner], undefined]);
  });

  test('a step that never gets an answer keeps back its own course only', async () => {
    skipRetryDelays();
    app.site.db.progress[1]![3003] = [];
    app.site.fail(topicRoute, { page: 502 });
    await completeTopic(pond.liner);
    await completeLesson(pond.fill);
    await completeLesson(4013, 'complete', 3003);
    learner.connect();
    await waitFor(() => expect(app.site.db.progress[1]![3003]).toEqual([4013]));
    // One of these is the lesson of the other course, so more than two means that liner has been
    // tried at least twice. The later lesson of its course must still not have been sent by then.
    await waitFor(() => expect(sentCompletions().length).toBeGreaterThan(2));
    expect(sentCompletions()).not.toContain(`${pond.fill}/complete`);
    learner.connect('none');
  });

  test('the alert names all courses, also one that is not stored', async () => {
    skipRetryDelays();
    await completeLesson(pond.fill);
    // The call rejects because the phone has no copy of this course, but the request is queued
    // anyway, and that is what the test needs.
    await completeLesson(4014, 'complete', 3003).catch(() => {});
    learner.connect();
    // For the course that isn't stored, neither a name nor a step title can be found, so the alert
    // uses the general wording and leaves out the brackets.
    expect((await waitForAlert()).message).toBe(
      'There was a problem updating The following courses: A pond in one weekend (Fill and wait), one of your downloaded courses',
    );
  });

  test.each([
    ['is sent at the next start', [], 1],
    ['is not sent where the learner has completed it by hand since', [pond.liner], 0],
  ])('a step that was set aside %s', async (_, done, sent) => {
    await completeTopic(pond.liner);
    const [row] = await rows();
    // This is the row as two refusals leave it. It is written to the table only, so the restart
    // below is what makes the queue read it.
    await getSqliteQuery().saveQueuedRequest({ ...row!, status: 'Failed', attempts: 3 });
    app.site.db.progress[1]![pond.course] = done;
    await learner.open();
    await allSent();
    // A request that was set aside first asks the site how the step stands. Where liner is already
    // completed there, the request is dropped without being sent, hence 0; otherwise it is sent
    // once.
    expect([app.site.db.progress[1]![pond.course], sentCompletions().length]).toEqual([[pond.liner], sent]);
  });

  test('a request whose row could not be deleted is not sent again', async () => {
    jest.spyOn(getSqliteQuery(), 'deleteQueuedRequest').mockRejectedValue(new Error('disk'));
    await completeTopic(pond.liner);
    await completeTopic(pond.liner, 'incomplete');
    learner.connect();
    // When a row can't be deleted, it is marked Complete instead. The next start removes such rows
    // without loading them, so the mark is what prevents a second sending.
    await waitFor(async () => expect(await rows()).toMatchObject([{ status: 'Complete' }, { status: 'Complete' }]));
    await learner.open();
    // Completing and taking back the same step stay two requests, sent in their order. The queue
    // doesn't cancel one against the other.
    expect([await rows(), sentCompletions()]).toEqual([[], ['4036/complete', '4036/incomplete']]);
  });

  test('another site with the same member id gets none of the progress and shows no download', async () => {
    await completeTopic(pond.liner);
    const own = app.site.url;
    const other = await startSite();
    try {
      app.store.dispatch(insecureChangeUrl(other.url));
      learner.connect();
      await course().catch(() => {});
      expect([other.requests.filter(({ path }) => path.endsWith('complete')), learner.status()]).toEqual([
        [],
        undefined,
      ]);
      // Attempts 0 shows that the request was not even tried here: it belongs to an owner made of
      // site and member, and the same member id alone doesn't match.
      expect(await rows()).toMatchObject([{ status: 'Pending', attempts: 0 }]);
    } finally {
      await other.stop();
    }
    app.store.dispatch(insecureChangeUrl(own));
    await allSent();
    expect([sentCompletions(), learner.status()]).toEqual([['4036/complete'], 'Complete']);
  });

  test('a quiz waits for the steps before it', async () => {
    const courseOnSite = (id: number) => app.site.db.courses.find((one) => one.id === id)!;
    courseOnSite(pond.course).lessons[0]!.quiz = courseOnSite(3002).quiz;
    courseOnSite(3002).quiz = undefined;
    await completeTopic(pond.liner);
    await completeTopic(pond.plants);
    const held = app.site.hold(topicRoute, 1);
    learner.connect();
    await held.arrived;
    // The quiz is asked for while liner is held and plants still waits behind it. It comes back
    // with access only if the app lets both reach the site first.
    app.store.dispatch(requestSingleQuiz({ id: 6002 }, pond.course, { lessonId: pond.plan }));
    await held.release();
    await waitFor(() => expect(app.store.getState().singleQuiz.cache.get(6002)?.title).toBeDefined());
    expect(app.store.getState().singleQuiz.cache.get(6002)?.has_content_access).toBe(true);
  });

  test('a site that has moved takes the progress and the downloads along', async () => {
    await completeTopic(pond.liner);
    const moved = await startSite();
    try {
      app.site.fail(({ path }) => path.endsWith('/build_config.json'), { body: { server_url: moved.url } });
      await followMovedSite(app.store);
      expect([app.store.getState().config.server_url, learner.status()]).toEqual([moved.url, 'Complete']);
      await app.logIn();
      learner.connect();
      await allSent();
      // The request was queued under the old address. It is found and sent after the move because
      // the owner stays the same although the server's address has changed.
      expect(moved.db.progress[1]![pond.course]).toEqual([pond.liner]);
    } finally {
      await moved.stop();
    }
  });

  test('a phone that had followed the site before it kept this in mind finds what it stored there', async () => {
    const there = 'https://moved.example';
    app.site.fail(({ path }) => path.endsWith('/build_config.json'), { body: { server_url: there } });
    await AppStorage.setItem('SERVER_URL', there);
    app.store.dispatch(insecureChangeUrl(there));
    const stored = getOwner(app.store.getState());
    app.store.dispatch(insecureChangeUrl(app.site.url));
    // The move is followed twice from the old address, as on two starts, since what the first one
    // leaves in storage must not lead the second to another owner.
    for (const _start of [1, 2]) {
      await followMovedSite(app.store);
      expect(getOwner(app.store.getState())).toEqual(stored);
      app.store.dispatch(insecureChangeUrl(app.site.url));
    }
  });

  test('a new build with the site’s new address finds what the build before it has stored', async () => {
    const moved = await startSite();
    try {
      for (const site of [app.site, moved])
        site.fail(({ path }) => path.endsWith('/build_config.json'), { body: { server_url: moved.url } });
      jest.replaceProperty(buildConfig, 'server_url', app.site.url);
      await followMovedSite(app.store);
      const stored = getOwner(app.store.getState());
      // Now the build itself names the new address, so there is no change of address left to
      // notice. The owner must still be the one under which the earlier build stored its data.
      jest.replaceProperty(buildConfig, 'server_url', moved.url);
      app.store.dispatch(insecureChangeUrl(moved.url));
      await followMovedSite(app.store);
      expect(getOwner(app.store.getState())).toEqual(stored);
    } finally {
      await moved.stop();
    }
  });

  test('a waiting retry ends with the logout, and goes on when its member is back', async () => {
    app.site.fail(topicRoute, { status: 403 }, 1);
    await completeTopic(pond.liner);
    // Holding the refused try lets the logout and the other login happen while it is under way, so
    // that the refusal arrives when its member is no longer there.
    const held = app.site.hold(topicRoute, 1);
    skipRetryDelays();
    learner.connect();
    await held.arrived;
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    await app.logIn(app.site.logins.administrator);
    await held.release();
    // The refusal still counts, 1 for the try and 1 for itself, but no retry is set because the
    // request isn't the current member's.
    await waitFor(async () => expect(await rows()).toMatchObject([{ status: 'Pending', attempts: 2 }]));
    await course();
    // The retry delays are skipped, so a retry under the wrong login would have been sent by now.
    expect(sentCompletions()).toHaveLength(1);

    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    await app.logIn();
    await allSent();
    expect(app.site.db.progress[1]![pond.course]).toEqual([4036]);
  });
});
