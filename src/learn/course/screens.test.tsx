/*
 * Opens the app against a test site, goes to the course screens and checks what a learner sees and
 * can press. The tests share the app and the function that closes it: opening a screen sets both,
 * and each test ends by closing, so each has to open the app itself. Many tests change the site's
 * records or make one of its requests fail, and the moment at which they do so, before or after
 * the first load, decides what is tested.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { go } from '@/app/testing/person';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService, type RouteName } from '@/navigation';
import { playPhone, pressAlert, waitForAlert } from '@/platform/testing';
import { coursesActions } from '../lists/actions';
import { courseActions } from './actions';

const app = setUpApp();
let close: () => Promise<void>;
afterEach(() => close());

/**
 * Starts the app, enters it as a guest or a member and goes to the named screen. The wait for the
 * forums label keeps the navigation from starting before the app is past its login.
 */
const open = async (name: RouteName, params?: object, asGuest = false) => {
  ({ store: app.store, close } = await openApp(app.site));
  await (asGuest ? fireEvent.press(await screen.findByText('Continue without logging in')) : app.logIn());
  await waitFor(() => screen.getAllByLabelText('Forums'));
  await go(name, params);
};
const openCourse = (id: number) => open('CoursesSingleScreen', { id });
const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));

// The columns are the course, the label of its main button, whether that can be pressed, and a
// text that shows the course's state.
test.each([
  [3001, 'Continue', true, '50%'],
  [3002, 'Take this Course', true, '3 Lessons'],
  [3003, 'Start Course', true, '+1 Enrolled'],
  [3004, 'Buy Now', true, '2 Lessons'],
  [3006, 'Closed', true, '1 Topic'],
  [3011, 'Download Certificate', true, '100%'],
  [3013, 'No seats left', false, '1 Lesson'],
  [3014, 'Closed', false, /first complete “Compost without secrets”/],
])('course %d offers "%s"', async (id, action, isEnabled, status) => {
  await openCourse(id);
  await screen.findByText(status);
  // A button without an accessibility state counts as enabled, so undefined is read as not
  // disabled.
  expect((await button(action)).props.accessibilityState?.disabled ?? false).toBe(!isEnabled);
});

test('a locked step says why, and "Expand All" shows the topics', async () => {
  await openCourse(3001);
  await press(/^Water/);
  expect((await waitForAlert()).title).toBe('Please go back and complete the previous lesson.');
  await act(async () => pressAlert('OK'));
  // The topic is looked for before the unfolding as well, since finding it afterwards would prove
  // nothing if it had been there from the start.
  expect(screen.queryByText('Which compost?')).toBeNull();
  await press('Expand All');
  await screen.findByText('Which compost?');
  await press('Collapse All');
  expect(screen.queryByText('Which compost?')).toBeNull();
});

test('a course that fails to load can be tried again', async () => {
  // The failure is for one request, so the retry below gets an answer.
  app.site.fail('GET tessarine-app/learndash/v1/courses/:id', 'dropped connection', 1);
  await openCourse(3001);
  await press(/retry/i);
  expect(await screen.findByText('Course Content')).toBeTruthy();
});

// A full load needs both requests, and the failure of either one must leave the course unfinished.
test.each(['courses/:id', 'courses/:id/details'])(
  'a course from a list that fails to load (%s) says so, and is no new one',
  async (path) => {
    await open('CoursesScreen');
    await screen.findByText('A pond in one weekend');
    // Changed after the list has arrived, so the list's record is older than the site's. With step
    // 4013 completed the right button is "Continue", while the list would still suggest "Start
    // Course". Neither may show until a load succeeds.
    app.site.db.progress[1]![3003] = [4013];
    app.site.fail(`GET tessarine-app/learndash/v1/${path}`, { status: 500 }, 1);
    await go('CoursesSingleScreen', { id: 3003 });
    await button('Retry');
    expect(screen.queryByRole('button', { name: /Start Course|Continue/ })).toBeNull();
    await press('Retry');
    await button('Continue');
    expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  },
);

test('a course that can’t be taken says so, also where the site gives no reason', async () => {
  // An answer that is a page instead of data holds no message to pass on, so the alert has to fall
  // back on a general one.
  app.site.fail('POST tessarine-app/learndash/v1/courses/:id/enroll', 'HTML page', 1);
  await openCourse(3002);
  await press('Take this Course');
  expect((await waitForAlert()).message).toBe('Server request failed');
  await act(async () => pressAlert('OK'));
  // The refused enrolment must end its waiting state, or the button would not come back for a
  // second try.
  await button('Take this Course');
});

test('a course that was left open overnight shows what has changed since', async () => {
  await openCourse(3001);
  await screen.findByText('50%');
  app.site.db.progress[1]![3001] = [4001, 4002, 4003, 4004, 4005, 4006, 4007];
  // The screen notes the time at which the app goes to the background, so this has to come before
  // the clock is moved.
  await act(async () => playPhone.setAppState('background'));
  // The real function is taken out first. The mock calls it, and would call itself without end if
  // it read Date.now instead.
  const { now } = Date;
  // Eight hours are 28,800,000 ms, far over the 600,000 ms after which the screen loads again.
  jest.spyOn(Date, 'now').mockImplementation(() => now() + 8 * 3_600_000);
  await act(async () => playPhone.setAppState('active'));
  expect(await screen.findByText('87%')).toBeTruthy();
  jest.restoreAllMocks();
});

test('a list that arrives late does not take the button away', async () => {
  await openCourse(3001);
  await button('Continue');
  // Asked for after the full course is on the screen, so the list's record reaches the store last.
  // The button has to outlive that.
  await act(async () => app.store.dispatch(coursesActions.requestCourses('my-courses', {}, true, '')));
  await waitFor(() => expect(app.types).toContain('COURSES_REQUEST_SUCCESS'));
  expect(await button('Continue')).toBeTruthy();
});

test('the completion page opens when a course becomes completed', async () => {
  await openCourse(3003);
  // The course must have been shown uncompleted first, because the completion page opens only for
  // a change that happens while the screen is open.
  await button('Start Course');
  app.site.db.progress[1]![3003] = [4013, 4014, 4015];
  await act(async () => app.store.dispatch(courseActions.requestSingleCourse({ id: 3003 })));
  await waitFor(() => expect(getNavigationService().getNavigator()?.getCurrentRoute()?.name).toBe('PageScreen'));
  // Going back focuses the course screen again with the course still completed. The last line
  // checks that this does not open the page a second time.
  await act(async () => getNavigationService().getNavigator()?.goBack());
  await button('Download Certificate');
  expect(getNavigationService().getNavigator()?.getCurrentRoute()?.name).toBe('CoursesSingleScreen');
});

test('the discussion button tells of a failure, and opens the forum at the next press', async () => {
  await openCourse(3001);
  // One failed request, so that the second press shows that the button still works after the
  // alert.
  app.site.fail('GET tessarine/v1/forums/:id', 'HTML page', 1);
  await press('Course Discussion');
  expect((await waitForAlert()).title).toBe('Something went wrong.');
  await act(async () => pressAlert('OK'));
  await press('Course Discussion');
  expect(await screen.findByText('Roots & tubers')).toBeTruthy();
});

// The second column is the record that gets the link, and the third the route's parameters. For
// the topic, 4006 lies in lesson 4005 of course 3001.
test.each([
  ['CoursesSingleScreen', 3003, { id: 3003 }],
  ['LessonSingleScreen', 4013, { lessonId: 4013, courseId: 3003 }],
  ['LearnTopicSingleScreen', 4006, { id: 4006, lessonId: 4005, courseId: 3001 }],
] as const)('%s asks where the links in its text lead before one is pressed', async (name, shown, params) => {
  const link = `${app.site.url}/journal/journal-1/`;
  const text = `<a href="${link}">More</a>`;
  // Courses, lessons and topics in one flat list, so that one search by id finds a record of
  // either kind.
  const records = app.site.db.courses.flatMap((course) => [
    course,
    ...course.lessons.flatMap((lesson) => [lesson, ...lesson.topics]),
  ]);
  // The record is changed in place, which changes what the site will answer. It has to happen
  // before the app opens the screen.
  Object.assign(
    records.find(({ id }) => id === shown)!,
    { about: text, text, blocks: [] },
  );
  await open(name, params);
  // The address is in the store although nothing was pressed.
  await waitFor(() => expect(app.store.getState().urls.byUrl.has(link)).toBe(true));
});

test('the discussion of a course that was left opens over nothing', async () => {
  await openCourse(3001);
  // Holds the forum's answer back, so that the learner can leave the course while the request is
  // still on its way.
  const held = app.site.hold('GET tessarine/v1/forums/:id');
  await press('Course Discussion');
  await held.arrived;
  await go('MembersScreen');
  await act(held.release);
  // Gives a navigation that comes late one frame to happen. Without it the check could pass too
  // early.
  await act(() => new Promise(requestAnimationFrame));
  expect(getNavigationService().getCurrentRoute()?.name).toBe('MembersScreen');
});

test('a description on another host gets no token', async () => {
  // Collects the source of each render, and the checks look at the last one.
  const sources: object[] = [];
  getExternalCodeSetup().courseSingleApi.setWebViewDescriptionComponent(({ source }) => {
    sources.push(source);
    return <Text>Description</Text>;
  });
  await openCourse(3001);
  await button('Continue');
  // On the site's own address the token is sent along. Other fields of the source are ignored
  // here, unlike in the strict comparison at the end.
  expect(sources.at(-1)).toMatchObject({ headers: { accessToken: app.store.getState().auth.token } });

  // The cache keeps courses under string keys, hence '3001'. The copy differs from the cached
  // course in its link alone, so a change in the headers can come from nothing else.
  const course = { ...app.store.getState().coursesCache.byId.get('3001')!, link: 'https://elsewhere.example/c/' };
  await act(async () => app.store.dispatch(courseActions.courseLoaded(course)));
  expect(sources.at(-1)).toEqual({ uri: 'https://elsewhere.example/c/?mobile-view-content=1', headers: {} });
});

test('a course speaks with the texts that custom code gives it', async () => {
  getExternalCodeSetup().courseSingleApi.setFilterIncomingCourseProps(({ t, ...props }) => ({
    ...props,
    // Wraps the usual translation, so "Continue" becomes "Continue!". The button lies deeper in
    // the tree than the replaced function was given, which shows that it is passed down.
    t: (key: string, values?: object) => `${t(key, values)}!`,
  }));
  await openCourse(3001);
  expect(await button('Continue!')).toBeTruthy();
});

test('a guest gets two orderings and no courses of their own', async () => {
  await open('CoursesScreen', undefined, true);
  await screen.findByText('A pond in one weekend');
  expect(screen.getByText('Newly Created')).toBeTruthy();
  // Both labels belong to members. A query that finds nothing is enough here, as the list itself
  // has been waited for above.
  expect(screen.queryByText(/My Progress|All Courses/)).toBeNull();
});

test('tiles in the directory have titles that can be read', async () => {
  getExternalCodeSetup().sqliteApi.disableSqlite();
  await open('CoursesScreen');
  expect(await screen.findByText('A pond in one weekend')).toHaveStyle({ color: '#1d2b20' });
});

// The two titles change places between the rows, so a screen that listed all courses would fail in
// both.
test.each<[RouteName, object, string, string]>([
  ['GroupCourses', { groupId: 1 }, 'Balkon, aber richtig', 'A pond in one weekend'],
  ['ProfileCourses', {}, 'A pond in one weekend', 'Balkon, aber richtig'],
])('%s lists its own courses only', async (name, params, listed, other) => {
  await open(name, params);
  await screen.findByText(listed);
  expect(screen.queryByText(other)).toBeNull();
});

test('custom code opens a section, the quizzes and the materials', async () => {
  const [onTopicClick, onQuizClick] = [jest.fn(), jest.fn()];
  const course = { id: 3001, title: 'Beds' };
  await open('CourseSectionScreen', { title: 'First', course, section: { lessons_list: [4002, 1] }, onTopicClick });
  // The route gives the screen no more than the course's id and title. The lessons and topics come
  // from the course tree, which this request brings.
  await act(async () => app.store.dispatch(courseActions.requestDetails({ id: 3001 })));
  await press('Steps of Making the bed');
  await press(/How deep/);
  // The handler gets the topic together with the id of the lesson that holds it, here 4004 in
  // 4002.
  expect(onTopicClick).toHaveBeenCalledWith(expect.objectContaining({ id: 4004 }), 4002);

  await go('CourseQuizzesScreen', { course, quizzes: [{ id: 1, title: 'Locked quiz' }], onQuizClick });
  await press(/Locked quiz/);
  expect(onQuizClick).toHaveBeenCalledWith({ id: 1, title: 'Locked quiz' });

  // The paragraph's tags come as entities and must be decoded before the text is shown, or the
  // exact match on "Bring boots" would fail. The list beside it must not show.
  await go('CourseMaterialsScreen', { materials: '&lt;p&gt;Bring boots&lt;/p&gt;<ul><li>Unseen</li></ul>' });
  await screen.findByText('Bring boots');
  expect(screen.queryByText('Unseen')).toBeNull();
});
