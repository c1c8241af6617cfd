/*
 * Runs the whole app against a simulated site and checks what ends up in the store for courses,
 * their lists, categories, trees and enrolments. The tests dispatch actions, wait until the state
 * shows the outcome, and read it through the selectors. Where the order of answers matters, a
 * request is held at the site and released later. Tests that change the site's settings or add an
 * epic launch the app again before they go on.
 */
import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import { refreshCoursesCache } from '@/kit/epics';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { getLearndashLabels } from '../labels';
import { coursesActions } from '../lists/actions';
import { getCourseCategories, getCourses, getCoursesByCategory } from '../lists/selectors';
import { courseActions } from './actions';
import { getCourseById, getCourseTree, getPreNext } from './selectors';

const COURSES = 'GET tessarine-app/learndash/v1/courses';
/**
 * The route of a course's tree. The :id stands for whichever course is asked for.
 */
const TREE = `${COURSES}/:id/details`;

const app = setUpApp();
const state = () => app.store.getState();
/**
 * Repeats the check until it gives something truthy, and fails the test if that takes too long. A
 * count can be used directly, as 0 means keep waiting.
 */
const until = (isSo: () => unknown) => waitFor(() => expect(isSo()).toBeTruthy());

beforeEach(async () => {
  await app.launch();
  await app.start();
  await app.logIn();
});

// The tree comes from JSON.parse, whose result is untyped, so the null gets past the compiler as
// it would in a site's answer. Both the lookup table and the tree itself must be free of it.
test('null among a lesson’s topics is skipped', () => {
  const tree = JSON.parse('{"lessons":[{"id":1,"topics":[null,{"id":2}]}],"prenext":[{"id":2,"type":"topic"}]}');
  app.store.dispatch(courseActions.detailsLoaded(77, tree));
  expect(getPreNext(state(), { courseId: 77, itemId: 2 }).lookUpTable?.topic).toEqual({ 2: { id: 2 } });
  expect(getCourseTree(state(), 77)?.lessons?.[0]?.topics).toEqual([{ id: 2 }]);
});

describe('lists', () => {
  const byTitle = { orderby: 'title', order: 'asc' };

  test('page through the directory, while one’s own courses load beside it', async () => {
    app.site.db.settings.courses = { exclude: [3018] };
    await app.launch();
    await app.start();
    // Holds the first request for courses, which is the one for the user's own. The directory's
    // two pages are then loaded while it is still open, so a mix-up between the lists would show.
    const held = app.site.hold(COURSES, 1);
    app.store.dispatch(coursesActions.requestCourses('my-courses', {}, true, ''));
    await held.arrived;
    app.store.dispatch(coursesActions.requestCourses('all', byTitle, true, ''));
    // The first page brings 15 courses. The count checked below is 17, so the second page has 2
    // left and is the last.
    await until(() => getCourses(state(), 'all').length === 15);
    app.store.dispatch(coursesActions.requestCourses('all', byTitle, false, ''));
    await until(() => state().courses.all.isLastPage);
    await held.release();

    expect(state().courses.all.count).toBe(17);
    expect(getCourses(state(), 'all').at(-1)?.id).toBe(3001);
    // The held answer must fill its own list after the directory is complete, in the order in
    // which the site gave it.
    expect(getCourses(state(), 'my-courses').map(({ id }) => id)).toEqual([3011, 3009, 3008, 3007, 3003, 3001]);
  });

  test('bring categories with their first three courses, and count courses', async () => {
    // A page of courses is not what a category shows.
    getExternalCodeSetup().coursesHooksApi.setFetchParamsFilter((params) => ({ ...params, per_page: 1 }));
    app.store.dispatch(coursesActions.requestCourseCategories('all', byTitle, true, ''));
    await until(() => getCourseCategories(state(), 'all').length);
    const [first, second] = getCourseCategories(state(), 'all');
    expect([first?.name, second?.name]).toEqual(['Animals', 'Beginnings']);
    // Three courses arrive although the filter above asks for one per page.
    expect(getCoursesByCategory(state(), 'all', second!.id).map(({ id }) => id)).toEqual([3001, 3005, 3008]);
    // Counts courses, not categories. It is one more than in the test that excludes course 3018.
    expect(state().courseCategories.all.count).toBe(18);
  });

  test('leave an open category as long as it is when the categories load again', async () => {
    // Waits for the cache to be replaced by a new object. The list of categories can't tell that a
    // second load is done, because it is already filled by the first.
    const loadCategories = async () => {
      const before = state().courseCategories.cache;
      app.store.dispatch(coursesActions.requestCourseCategories('all', byTitle, true, ''));
      await until(() => state().courseCategories.cache !== before);
    };
    const open = (id: number) => getCoursesByCategory(state(), 'all', id).length;
    await loadCategories();
    const { id } = getCourseCategories(state(), 'all')[1]!;
    app.store.dispatch(coursesActions.requestCoursesByCategory('all', {}, true, '', id));
    // A category starts with three courses, so more than three means that its own request has been
    // answered.
    await until(() => open(id) > 3);
    const all = open(id);
    await loadCategories();
    // The reload brings only the first courses of each category again, and must not cut the longer
    // list back to them.
    expect(open(id)).toBe(all);
  });

  test('keep nothing of a page of categories whose courses fail', async () => {
    // Only the route of the courses fails. The categories themselves could be answered, yet none
    // may be kept without their courses.
    app.site.fail(COURSES, 'dropped connection');
    app.store.dispatch(coursesActions.requestCourseCategories('all', {}, true, ''));
    await until(() => state().courseCategories.all.errorMessage);
    expect(getCourseCategories(state(), 'all')).toEqual([]);
  });
});

describe('a course', () => {
  test('arrives with its tree and its first members, also where a link names it in a text', async () => {
    // The id is a string here, as in a link, and is read back below both as a string and as a
    // number. Both forms must find the same course.
    app.store.dispatch(courseActions.requestSingleCourse({ id: '3001' }));
    await until(() => getCourseTree(state(), '3001') && getCourseById(state())(3001)?.members);
    expect(state().singleCourse.loading.size).toBe(0);

    // Asks for the neighbours of a step. The cases are the first step, a topic followed by a
    // lesson on another level, a step whose next one is disabled, and an id that isn't in the
    // course.
    const around = (itemId: number) => getPreNext(state(), { courseId: 3001, itemId });
    expect(around(4001).prevObject).toBeNull();
    expect(around(4004).nextObject).toMatchObject({ id: 4005, type: 'lesson', sameLevel: false });
    expect(around(4006).nextObject).toBe('disabled');
    expect(around(1)).toEqual({ nextObject: null, prevObject: null });
  });

  test('keeps loading its tree while another course loads its own', async () => {
    // Keeps the tree of 3001 open while 3003 loads completely. If the second load cancelled the
    // first, the tree of 3001 would never arrive.
    const held = app.site.hold(TREE, 1);
    app.store.dispatch(courseActions.requestDetails({ id: 3001 }));
    await held.arrived;
    app.store.dispatch(courseActions.requestDetails({ id: 3003 }));
    await until(() => getCourseTree(state(), 3003));
    await held.release();
    expect(getCourseTree(state(), 3001)).toBeDefined();
    expect(state().singleCourse.loadingDetails.size).toBe(0);
  });

  test('leaves no progress behind when its tree arrives after a logout', async () => {
    const held = app.site.hold(TREE);
    app.store.dispatch(courseActions.requestDetails({ id: 3001 }));
    await held.arrived;
    // Logs out while the request is still open, so that its answer comes too late and has to be
    // dropped.
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    await held.release();
    expect(state().singleCourse.courseTree.size).toBe(0);
  });

  test('that a member has joined is no failure when it can’t be loaded again', async () => {
    const { id } = app.site.db.courses.find(({ entry }) => entry === 'free')!;
    // Puts a title in the cache, to show below that the stored record is kept and only gains the
    // access.
    app.store.dispatch(courseActions.courseLoaded({ id, title: { rendered: 'Compost' } }));
    // Fails the loading of the course, not the enrolment, which therefore succeeds.
    app.site.fail(`${COURSES}/:id`, { status: 500 });
    app.store.dispatch(courseActions.enrollCourse(id));
    await until(() => !state().singleCourse.isEnrolling.size);
    expect(state().singleCourse.enrollErrorMessage).toBeNull();
    expect(getCourseById(state())(id)).toMatchObject({ title: { rendered: 'Compost' }, has_course_access: true });
  });

  test.each([
    [3012, 'You cannot join this course by yourself.'],
    [3013, 'All seats are taken.'],
  ])('%d refuses an enrolment with the site’s message', async (id, message) => {
    app.store.dispatch(courseActions.enrollCourse(id));
    await until(() => !state().singleCourse.isEnrolling.size);
    expect(state().singleCourse.enrollErrorMessage).toBe(message);
  });
});

// The epic is added before the app is launched anew. Course 3003 is cached with an old title,
// which changes only if the course is fetched again.
test('custom code can have the cached courses loaded again when one is completed', async () => {
  getExternalCodeSetup().storeApi.addEpic('refreshCoursesCache', refreshCoursesCache);
  await app.launch();
  await app.start();
  await app.logIn();
  app.store.dispatch(courseActions.courseLoaded({ id: 3003, title: { rendered: 'Old' } }));
  // The second argument says that the completion is news. The refresh depends on this action, and
  // must ask for the courses in a single request.
  app.store.dispatch(courseActions.courseLoaded({ id: 3001, completed: true }, true));
  await until(() => getCourseById(state())(3003)?.title?.rendered !== 'Old');
  expect(app.site.sent(COURSES)).toHaveLength(1);
});

test('the site’s labels replace the usual ones as a whole', async () => {
  Object.assign(app.site.db.settings.learndash, { labels: { course: 'Path' } });
  await app.launch();
  await app.start();
  await until(() => getLearndashLabels(state()).course === 'Path');
  // The site sets just one label. The others stay undefined instead of falling back on the
  // defaults.
  expect(getLearndashLabels(state()).quizzes).toBeUndefined();
});
