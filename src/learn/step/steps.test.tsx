/*
 * Drives lessons and topics against a simulated site, first by dispatching actions and reading the
 * store, then through the screens of an opened app. Replies are arranged with `app.site.fail` or
 * `app.site.hold` before the step that sends the request, and `app.site.sent` tells afterwards
 * what was asked for. Tests that need screens start with `openLoggedIn`, which swaps the shared
 * `app.store`, and end with the `close` it returns. A few cases check the rules and the timer on
 * their own, without a site.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { go, press, swipeBack } from '@/app/testing/person';
import { getExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import { getNavigationService, openCourseSingleScreen, type RouteName } from '@/navigation';
import { playPhone, shownAlert, waitForAlert } from '@/platform/testing';
import { getOwner } from '../offline/owner';
import { getQueuedRequestManager } from '../offline/queue/QueuedRequestManager';
import { lessonToViewModel, _topicToViewModel } from '../viewModels';
import { assignmentActions } from '../assignments/actions';
import { courseActions } from '../course/actions';
import { getCourseTree } from '../course/selectors';
import { lessonActions, topicActions } from './actions';
import { ElapsedTimer } from './components/ElapsedTimer';
import { displayRules, lessonRefusal, topicRefusal } from './rules';
import { getLessonTopics } from './selectors';

const app = setUpApp();
/**
 * Reads the store anew at each call, because `openLoggedIn` puts another one into `app.store`.
 */
const state = () => app.store.getState();
const lms = 'tessarine-app/learndash/v1';
/**
 * Passes at once if the type is already in `app.types`, so it can't be used to wait for a second
 * action of the same type.
 */
const until = (type: string) => waitFor(() => expect(app.types).toContain(type));

describe('loading and completing', () => {
  beforeEach(async () => {
    await app.launch();
    await app.logIn();
  });

  test('a completion stands although the next lesson does not load', async () => {
    // This covers any lesson, so the one that follows 4013 can't load either. The completion
    // itself is a POST and still gets its answer.
    app.site.fail(`GET ${lms}/lessons/:id`, { status: 500 });
    app.store.dispatch(lessonActions.complete('complete', 4013, 3003));
    await until('LESSON_COMPLETE_REQUEST_SUCCESS');
    expect(state().singleLesson.cache.get(4013)?.completed).toBe(true);
  });

  test('a topic stands, loaded and completed, although the next one does not load', async () => {
    app.site.fail(({ path }) => path.endsWith('/topics/4025'), { status: 500 });
    app.store.dispatch(topicActions.requestSingleTopic({ id: 4024, lesson: 4023 }, 3007));
    await until('SINGLE_TOPIC_LOAD_SUCCESS');
    app.store.dispatch(topicActions.complete('complete', 4024, 4023, 3007));
    await until('SINGLE_TOPIC_COMPLETE_SUCCESS');
    // Topic 4025 is asked for once after the load of 4024 and once after its completion. Both
    // requests fail, and neither may undo what 4024 has reached.
    expect(app.site.sent(({ path }) => path.endsWith('/topics/4025'))).toHaveLength(2);
    expect(state().singleLearnTopic.topic).toMatchObject({ id: 4024, completed: true });
  });

  test('a lesson’s list of topics, asked for without the cookies of watched videos, locks none that is open', async () => {
    app.store.dispatch(courseActions.requestDetails({ id: 3007 }));
    await until('SINGLE_COURSE_DETAILS_SUCCESS');
    // The list claims that both topics are locked for an unwatched video, while the course tree,
    // loaded just before, has them open.
    const error_message = { code: 'learndash_json_video_not_watched', message: 'Please watch the video first.' };
    const locked = { lesson: 4023, course: 3007, has_content_access: false, error_message };
    app.site.fail(`GET ${lms}/topics`, { body: [4024, 4025].map((id) => ({ ...locked, id, completed: id === 4024 })) });
    app.store.dispatch(lessonActions.requestSingleLesson({ id: 4023 }, 3007));
    await until('SINGLE_LESSON_LOAD_SUCCESS');
    const open = { has_content_access: true, error_message: {} };
    const shown = [{ ...open, completed: true }, open];
    // The tree and the lesson's own list are separate places in the state, so both are checked.
    // The lock must not get into either, while `completed` of topic 4024 must remain.
    expect(getCourseTree(state(), 3007)?.lessons?.[0]?.topics).toMatchObject(shown);
    expect(getLessonTopics(state(), 4023).toArray()).toMatchObject(shown);
  });

  test('a topic that says why it is locked still does so after its lesson was opened', async () => {
    app.store.dispatch(courseActions.requestDetails({ id: 3007 }));
    await until('SINGLE_COURSE_DETAILS_SUCCESS');
    const error_message = { code: 'learndash_json_not_yet', message: 'Opens on Monday.' };
    // Here `has_content_access` is true and the reason stands only in `error_message`. Unlike the
    // code for an unwatched video, this reason has to survive the merge with the lesson's list.
    const locked = { id: 4025, lesson: 4023, course: 3007, has_content_access: true, error_message };
    app.store.dispatch(topicActions.loaded(locked));
    app.site.fail(`GET ${lms}/topics`, { body: [locked] });
    app.store.dispatch(lessonActions.requestSingleLesson({ id: 4023 }, 3007));
    await until('SINGLE_LESSON_LOAD_SUCCESS');
    expect(getCourseTree(state(), 3007)?.lessons?.[0]?.topics?.[1]).toMatchObject({ error_message });
  });

  test('a topic is completed with its own cookies while another one is held', async () => {
    app.store.dispatch(lessonActions.requestSingleLesson({ id: 4023 }, 3007));
    // Makes 4028 the topic held in `singleLearnTopic`, so that a completion that took its cookies
    // from the held topic would send the wrong ones.
    app.store.dispatch(topicActions.requestSingleTopic({ id: 4028 }, 3007));
    await until('SINGLE_LESSON_LOAD_SUCCESS');
    await until('SINGLE_TOPIC_LOAD_SUCCESS');
    app.store.dispatch(topicActions.videoWatched(4025));
    app.store.dispatch(topicActions.complete('complete', 4025, 4023, 3007));
    await until('SINGLE_TOPIC_COMPLETE_SUCCESS');
    // The default lets a request that was never sent fail at the comparison of headers below, not
    // at the destructuring.
    const [{ headers } = { headers: {} }] = app.site.sent(`POST ${lms}/topics/:id/complete`);
    expect(headers).toMatchObject({ cookie: 'learndash-video-progress-4025={"video_state":"complete"};' });
  });
});

// The four expected values are `showVideo`, `showComplete`, `completeDisabled` and
// `contentListUnlocked`. An unwatched video set to BEFORE shows with a disabled button and a
// locked list, and watching it turns both round. One set to AFTER hides itself and the button
// until the steps are completed. With an empty setting the video doesn't show and holds nothing
// back.
test.each([
  ['BEFORE', false, false, [true, true, true, false]],
  ['BEFORE', true, false, [true, true, false, true]],
  ['AFTER', false, false, [false, false, true, true]],
  ['AFTER', true, true, [true, true, false, true]],
  ['', false, false, [false, true, false, true]],
])('a video %p, watched %p, after steps %p', (shown, videoWatched, stepsCompleted, expected) => {
  const step = { settings: { video: { shown } }, videoUrl: 'video.mp4' };
  const rules = displayRules(step, { videoWatched, stepsCompleted, mayComplete: true });
  expect([rules.showVideo, rules.showComplete, rules.completeDisabled, rules.contentListUnlocked]).toEqual(expected);
});

// With a minimum of 90 seconds, a lesson still refuses at 90 and lets go at 91, whereas a topic
// refuses at 89 and lets go at 90. The message writes the 90 seconds as 00:01:30.
test('a lesson needs more than its time, a topic only as much', () => {
  const step = {
    id: 1,
    has_course_access: true,
    has_content_access: true,
    quiz_completed: true,
    duration: { min: 90 },
  };
  const ofLesson = (seconds: number) => lessonRefusal(lessonToViewModel(step), [], seconds, t, { lesson: 'Unit' });
  const ofTopic = (seconds: number) => topicRefusal(_topicToViewModel(step), seconds, t, {});
  expect(ofLesson(90)?.message).toBe('You must spend 00:01:30 on this unit.');
  expect([ofLesson(91), ofTopic(89)?.title, ofTopic(90)]).toEqual([undefined, 'Spend more time', undefined]);
});

/**
 * Opens the whole app, logs in and waits until the first screen shows its Forums label. The caller
 * must await the returned `close` at its end.
 */
async function openLoggedIn() {
  const { store, close } = await openApp(app.site);
  // Has to come before the login, as `state` and the tests' own dispatches go through `app.store`.
  app.store = store;
  await app.logIn();
  await waitFor(() => screen.getAllByLabelText('Forums'));
  return close;
}

test('a failing tree is asked for once, and the token stays away from a foreign page', async () => {
  const close = await openLoggedIn();
  const tree = `GET ${lms}/courses/:id/details`;
  const link = 'https://elsewhere.example/lesson/';
  // The last argument limits the failure to one request, so the press on retry below gets the
  // tree.
  app.site.fail(tree, { status: 500 }, 1);
  app.site.fail(`GET ${lms}/lessons/:id`, { body: { id: 4002, link, content: { rendered: 'Text' } } });
  await act(async () => getNavigationService().navigate('LessonSingleScreen', { courseId: 3001, lessonId: 4002 }));
  const retry = await screen.findByText(/^retry$/i);
  await until('SINGLE_LESSON_LOAD_SUCCESS');
  // Counted before the retry is pressed, so a screen that asked again by itself after the failure
  // would show up here as a 2.
  expect([tree, `GET ${lms}/lessons/:id`, `GET ${lms}/topics`].map((one) => app.site.sent(one).length)).toEqual([
    1, 1, 1,
  ]);

  await fireEvent.press(retry);
  await screen.findByText('Lesson 2 of 5');
  // The link is on another host than the site, so the page gets the query parameter but no
  // headers, and with them no token.
  expect(screen.getByTestId('web-view').props.source).toEqual({ uri: `${link}?mobile-view-content=1`, headers: {} });
  await close();
});

test.each([
  [3003, 4013, undefined],
  [3002, 4010, 'Please join this course first.'],
])('access to course %d is judged when it has arrived', async (courseId, lessonId, refusal) => {
  const close = await openLoggedIn();
  // Brings in the course's tree beforehand, so that the position of the lesson can show while the
  // course itself is still held back.
  await act(async () => app.store.dispatch(courseActions.requestDetails({ id: courseId })));
  const course = app.site.hold(`GET ${lms}/courses/:id`);
  await act(async () => getNavigationService().navigate('LessonSingleScreen', { courseId, lessonId }));
  await until('SINGLE_LESSON_LOAD_SUCCESS');
  await screen.findByText(/^Lesson \d of/);
  // The lesson is there and the course is not, so it is too early to refuse, even for course 3002,
  // which does refuse later.
  expect(shownAlert()).toBeUndefined();
  await act(course.release);
  await until('SINGLE_COURSE_MEMBERS_SUCCESS');
  // For course 3003 the expected title is undefined, which here means that no alert has come up
  // even after the course arrived.
  expect((refusal ? await waitForAlert() : shownAlert())?.title).toBe(refusal);
  await close();
});

test('a lesson that has not arrived says so, cannot be completed, and is asked for again on the next visit', async () => {
  const close = await openLoggedIn();
  const service = getNavigationService();
  // Only the first request is dropped. The second visit therefore succeeds without a press on
  // Retry, which shows that the return to the screen asks again.
  app.site.fail(`GET ${lms}/lessons/:id`, 'dropped connection', 1);
  await act(async () => service.navigate('LessonSingleScreen', { courseId: 3003, lessonId: 4013 }));
  await until('SINGLE_LESSON_LOAD_FAILURE');
  expect(await screen.findByRole('button', { name: 'Mark Complete' })).toBeDisabled();
  await screen.findByRole('button', { name: 'Retry' });
  await act(async () => service.navigate('MembersScreen'));
  await act(async () => service.getNavigator()?.goBack());
  await waitFor(() => expect(screen.getByRole('button', { name: 'Mark Complete' })).toBeEnabled());
  expect(screen.queryByRole('button', { name: 'Retry' })).toBeNull();
  await close();
});

test('a completed lesson opens the next one, also where the course’s new tree is lost', async () => {
  const close = await openLoggedIn();
  await act(async () => getNavigationService().navigate('LessonSingleScreen', { courseId: 3003, lessonId: 4013 }));
  await waitFor(() => expect(screen.getByRole('button', { name: 'Mark Complete' })).toBeEnabled());
  // Waits for the trees already on their way, so that the failure set up next hits the one that is
  // asked for after the completion.
  await waitFor(() => expect(state().singleCourse.loadingDetails.size).toBe(0));
  app.site.fail(`GET ${lms}/courses/:id/details`, 'dropped connection');
  await fireEvent.press(screen.getByRole('button', { name: 'Mark Complete' }));
  await screen.findByRole('button', { name: 'Mark Incomplete' });
  // The label names a next lesson although the new tree was dropped, so the step has to come from
  // what was known before.
  await fireEvent.press(screen.getByRole('button', { name: /^Next, / }));
  expect(await screen.findByText('Lesson 2 of 2')).toBeTruthy();
  expect(shownAlert()).toBeUndefined();
  await close();
});

test.each([
  ['that was completed says when the next one opens', [4013], 'Available on: June 1, 2030 9:00'],
  ['that was not completed asks for that', [], 'Lesson Incomplete'],
])('"Next" on a lesson %s', async (_, done, title) => {
  // Sets the progress before the app opens. With 4013 in it the lesson starts completed, and with
  // an empty list it doesn't.
  app.site.db.progress[1]![3003] = done;
  const close = await openLoggedIn();
  const error_message = { code: 'learndash_json_not_yet', message: 'Available on: June 1, 2030 9:00' };
  const lessons = [{ id: 4013 }, { id: 4014, has_content_access: false, error_message }];
  // Follows `done`, so that the tree agrees with the progress set above: 4013 is completed in the
  // first case and open in the second.
  const prenext = lessons.map(({ id }) => ({ id, type: 'lesson', parent: 3003, completed: done.includes(id) }));
  app.site.fail(`GET ${lms}/courses/:id/details`, { body: { lessons, prenext } });
  await go('LessonSingleScreen', { courseId: 3003, lessonId: 4013 });
  await screen.findByText('Lesson 1 of 2');
  await waitFor(() => expect(state().singleCourse.loadingDetails.size).toBe(0));
  // It is off while the screen slides in.
  await waitFor(() => expect(screen.getByRole('button', { name: 'Next' })).toBeEnabled());
  await fireEvent.press(screen.getByRole('button', { name: 'Next' }));
  // Lesson 4014 is locked in both cases. Its own reason shows only once 4013 is completed, as
  // until then the missing completion is reported first.
  expect((await waitForAlert()).title).toBe(title);
  await close();
});

// In the first case the progress leaves out lesson 4035, so the press must lead to one completion.
// In the second the site has 4035 completed by the time the lesson is loaded again, and no request
// may follow.
test.each([
  ['completes the lesson', [4036, 4037], 1],
  ['leaves a lesson alone that the site has completed itself', [4036, 4037, 4035], 0],
])('a completion that is pressed while the lesson is loaded again %s', async (_, done, completions) => {
  const close = await openLoggedIn();
  const service = getNavigationService();
  await act(async () => service.navigate('LessonSingleScreen', { courseId: 3009, lessonId: 4035 }));
  await waitFor(() => expect(screen.getByRole('button', { name: 'Mark Complete' })).toBeEnabled());
  await act(async () => service.navigate('MembersScreen'));
  app.site.db.progress[1]![3009] = done;
  // Keeps the reload open, so that the press falls between its request and its answer.
  const lesson = app.site.hold(`GET ${lms}/lessons/:id`);
  await act(async () => service.getNavigator()?.goBack());
  // Without this wait the press could come before the reload has begun, and the test would check
  // an ordinary completion.
  await act(() => lesson.arrived);
  await fireEvent.press(screen.getByRole('button', { name: 'Mark Complete' }));
  expect(shownAlert()).toBeUndefined();
  await act(lesson.release);
  expect(await screen.findByRole('button', { name: 'Mark Incomplete' })).toBeTruthy();
  // Counted after the button has turned to Mark Incomplete, which happens in both cases, so the
  // number of requests is what tells them apart.
  expect(app.types.filter((type) => type === 'LESSON_COMPLETE_REQUEST')).toHaveLength(completions);
  await close();
});

test('a topic that is opened before its course asks for a failing lesson once, and can be completed', async () => {
  const close = await openLoggedIn();
  const params = { id: 4006, lessonId: 4005, courseId: 3001 };
  app.site.fail(`GET ${lms}/lessons/:id`, 'HTML page', 1);
  await act(async () => getNavigationService().navigate('LearnTopicSingleScreen', params));
  const retry = await screen.findByText(/^retry$/i);
  // The topic's screen needs the lesson as well, and its failure must not set off a second request
  // before retry is pressed.
  expect(app.site.sent(`GET ${lms}/lessons/:id`)).toHaveLength(1);
  await fireEvent.press(retry);
  await waitFor(() => expect(screen.getByRole('button', { name: 'Mark as Complete' })).toBeEnabled());
  await close();
});

test('a lesson has its own assignments again after a topic, and counts them in any language', async () => {
  const close = await openLoggedIn();
  const service = getNavigationService();
  // The label is in another language than the screen, so 1 of 1 comes out only if the count goes
  // by `status`.
  const approved = { id: 1, lesson: 4029, assignment_status: { status: 'approved', label: 'Angenommen' } };
  app.site.fail(({ path }) => path.endsWith('/assignments/4029'), { body: [approved] });
  await act(async () => service.navigate('LessonSingleScreen', { courseId: 3007, lessonId: 4029 }));
  await screen.findByText('1 of 1 approved');
  await act(async () => service.navigate('LearnTopicSingleScreen', { id: 4030, lessonId: 4029, courseId: 3007 }));
  // `assignmentsList` holds the list of one step at a time. The topic's empty list has now taken
  // the place of the lesson's, which must be fetched anew on the way back.
  await waitFor(() => expect(state().assignments.assignmentsList).toMatchObject({ lesson_topic_id: 4030, data: [] }));
  await act(async () => service.getNavigator()?.goBack());
  expect(await screen.findByText('1 of 1 approved')).toBeTruthy();
  await close();
});

test('a lesson that was opened in a tunnel has its assignments once online', async () => {
  const close = await openLoggedIn();
  await act(async () => getNavigationService().navigate('LessonSingleScreen', { courseId: 3007, lessonId: 4029 }));
  await screen.findByText('Assignments');
  await act(async () => getNavigationService().getNavigator()?.goBack());
  await act(async () => app.store.dispatch(assignmentActions.assignmentRequested(3007, 1, true)));
  await act(async () => playPhone.setOffline());
  // The returned function lifts the failure again.
  const dead = app.site.fail(({ path }) => path.includes('/assignments/'), 'dropped connection');
  await act(async () => getNavigationService().navigate('LessonSingleScreen', { courseId: 3007, lessonId: 4029 }));
  await waitFor(() => expect(state().assignments.assignmentsList.error).toBeTruthy());
  expect(screen.queryByText('Assignments')).toBeNull();
  // Has to happen before the network returns, or the request sent on reconnecting would be dropped
  // like the one before.
  dead();
  await act(async () => playPhone.setOnline());
  await screen.findByText('Assignments');
  await close();
});

test.each<[kind: string, name: RouteName, params: object]>([
  ['topic', 'LearnTopicSingleScreen', { courseId: 3001, lessonId: 4002, id: 4003 }],
  ['course', 'CoursesSingleScreen', { id: 3001 }],
])(
  'without a network a notice covers the page of a %s, which is there again afterwards',
  async (_kind, name, params) => {
    const close = await openLoggedIn();
    const page = () => screen.queryByTestId('web-view');
    const notice = () => screen.queryByText('This content is not available offline');
    await go(name, params);
    const broken = await screen.findByTestId('web-view');
    await act(async () => playPhone.setOffline());
    await act(async () => playPhone.setOnline());
    // This page had not fired its load event when the network went, so a new element takes its
    // place once the phone is online.
    expect(page()).not.toBe(broken);

    const loaded = page()!;
    await fireEvent(loaded, 'load');
    await act(async () => playPhone.setOffline());
    // The query passes over hidden elements, so null doesn't mean that the page is gone. The
    // identity check after reconnecting shows that it stayed mounted under the notice.
    expect([page(), notice()]).toEqual([null, expect.anything()]);
    await act(async () => playPhone.setOnline());
    expect(page()).toBe(loaded);
    expect(notice()).toBeNull();
    await close();
  },
);

test.each([
  ['until the site knows that the one before was completed in a tunnel', true],
  ['but not for ever where the site gives no answer to that', false],
])('the page of a lesson waits %s', async (_, isAnswered) => {
  const close = await openLoggedIn();
  await go('LessonSingleScreen', { courseId: 3003, lessonId: 4013 });
  const complete = await screen.findByRole('button', { name: 'Mark Complete' });
  await screen.findByTestId('web-view');
  await act(async () => playPhone.setOffline());
  await fireEvent.press(complete);
  await screen.findByRole('button', { name: 'Mark Incomplete' });
  await fireEvent.press(screen.getByRole('button', { name: /^Next, / }));
  await screen.findByText('Lesson 2 of 2');

  // Holds back the answer to the completion that was queued offline, so the site doesn't know of
  // it yet when lesson 4014 loads.
  const told = app.site.hold(`POST ${lms}/lessons/:id/complete`, 1);
  // Taken before the spy is installed, as the mock below would otherwise call itself.
  const { setInterval } = globalThis;
  let isPatient = true;
  // What waits with patience does so by an interval. It gives up when the test says so, however long that takes.
  const patience = jest
    .spyOn(globalThis, 'setInterval')
    .mockImplementation((run, time, ...args) =>
      time === 10_000 ? setInterval(() => isPatient || run(), 50) : setInterval(run, time, ...args),
    );
  await act(async () => playPhone.setOnline());
  await waitFor(() => expect(app.site.sent(`POST ${lms}/lessons/:id/complete`)).toHaveLength(1));
  // The record of 4014 has arrived by now, so the missing page can only be due to the wait for the
  // completion.
  await waitFor(() => expect(state().singleLesson.loaded.has(4014)).toBe(true));
  expect(screen.queryByTestId('web-view')).toBeNull();
  if (isAnswered) await act(async () => told.release());
  else isPatient = false;
  const page = await screen.findByTestId('web-view');
  patience.mockRestore();
  // In the case without an answer this is the first release, which lets the queue empty itself
  // before the last check.
  await act(async () => told.release());
  await waitFor(() => expect(getQueuedRequestManager().hasUnsent(getOwner(state()), 3003)).toBe(false));
  // What came before the site knew may be its refusal.
  await waitFor(() => expect(screen.getByTestId('web-view') === page).toBe(isAnswered));
  await close();
});

test('a covered topic does not lead back to its lesson', async () => {
  app.site.db.settings.learndash.is_course_mark_incomplete_enabled = false;
  const close = await openLoggedIn();
  const service = getNavigationService();
  await act(async () => service.navigate('LearnTopicSingleScreen', { id: 4006, lessonId: 4005, courseId: 3001 }));
  await screen.findByText('Topic 1');
  // Covers the topic's screen, which stays in the stack and could still react to the completion
  // dispatched below.
  await act(async () => service.navigate('MembersScreen'));
  const tree = app.site.hold(`GET ${lms}/courses/:id/details`);
  await act(async () => app.store.dispatch(topicActions.complete('complete', 4006, 4005, 3001)));
  // The tree is asked for after the completion. Its arrival is awaited so that the release answers
  // a request that exists.
  await act(() => tree.arrived);
  await act(tree.release);
  await waitFor(() => expect(state().singleCourse.loadingDetails.size).toBe(0));
  // Hidden elements are included because a lesson opened beneath the Members screen would not be
  // found otherwise.
  expect(screen.queryByText('Lesson 3 of 5', { includeHiddenElements: true })).toBeNull();
  expect(app.site.sent(`GET ${lms}/lessons/:id`)).toHaveLength(1);
  await close();
});

test.each([
  ['another lesson', '/courses/3001/lessons/4005/', 'Lesson 3 of 5'],
  ['its course', '/courses/3001/', 'Course Content'],
])('the way back leads out of a course, also after a link to %s', async (_what, link, shows) => {
  const close = await openLoggedIn();
  const place = () => getNavigationService().getCurrentRoute();
  const home = place();
  await go('LessonSingleScreen', { courseId: 3001, lessonId: 4002 });
  await screen.findByText('Lesson 2 of 5');
  await act(async () => playPhone.openLink(app.site.url + link));
  await screen.findByText(shows);
  // The limit of four presses turns a way back that goes round in circles into a failed check
  // below, not an endless loop.
  for (let presses = 0; presses < 4 && place() !== home; presses++) {
    const before = place();
    await press('Back');
    // Waits until the press has changed the route, so that the next one acts on the new screen.
    await waitFor(() => expect(place()).not.toBe(before));
  }
  expect(place()).toBe(home);
  await close();
});

test('the way back of the second step leads to its course, and from there out of it', async () => {
  const close = await openLoggedIn();
  const place = () => getNavigationService().getCurrentRoute();
  const home = place();
  await go('LessonSingleScreen', { courseId: 3003, lessonId: 4013 });
  await screen.findByText('Lesson 1 of 2');
  await press('Mark Complete');
  await screen.findByRole('button', { name: 'Mark Incomplete' });
  await press(/^Next, /);
  await screen.findByText('Lesson 2 of 2');
  // The second lesson was reached through Next, yet going back skips the first one and shows the
  // course.
  await press('Back');
  await screen.findByText('Course Content');
  await press('Back');
  await waitFor(() => expect(place()).toBe(home));
  await close();
});

test('a swipe back closes the comments of a lesson, and the next one leaves it', async () => {
  const close = await openLoggedIn();
  await go('LessonSingleScreen', { courseId: 3003, lessonId: 4013 });
  await press('Comments');
  await screen.findByPlaceholderText('Write a response...');
  // The stack tells a quick swipe twice, in less time than a busy machine takes for it.
  jest.useFakeTimers({ doNotFake: ['setImmediate'] });
  await swipeBack();
  await swipeBack();
  await act(async () => jest.advanceTimersByTime(100));
  jest.useRealTimers();
  await waitFor(() => expect(screen.queryByPlaceholderText('Write a response...')).toBeNull());
  // The doubled swipe may close the comments only. A single further swipe then leaves the lesson.
  expect(getNavigationService().getCurrentRoute()?.name).toBe('LessonSingleScreen');
  await swipeBack();
  expect(getNavigationService().getCurrentRoute()?.name).not.toBe('LessonSingleScreen');
  await close();
});

test('the way back of a lesson that custom code keeps out of the tabs leads to its course within them', async () => {
  // Takes the lesson out of the tabs while the menus keep the tab bar on the other screens, so the
  // course and the lesson don't share one stack.
  getExternalCodeSetup().navigationApi.setScreensWithoutTabBar(['LessonSingleScreen']);
  for (const menu of Object.values(app.site.db.settings.app_menu)) menu.show_tabbar_on_all_screens = true;
  const close = await openLoggedIn();
  openCourseSingleScreen(getNavigationService(), { id: 3001 });
  await screen.findByText('Course Content');
  await go('LessonSingleScreen', { courseId: 3001, lessonId: 4002 });
  await screen.findByText('Lesson 2 of 5');
  await press('Back');
  await waitFor(() =>
    expect(getNavigationService().getCurrentRoute()).toMatchObject({
      name: 'CoursesSingleScreen',
      params: { id: 3001 },
    }),
  );
  await close();
});

test('the timer stands still in the background', async () => {
  jest.useFakeTimers();
  await render(<ElapsedTimer initialSeconds={0} />);
  // Each state lasts 40 seconds, 120 in all. The 40 in the background don't count, which leaves 80
  // seconds, shown as 00:01:20.
  for (const appState of ['active', 'background', 'active'] as const) {
    await act(async () => playPhone.setAppState(appState));
    await act(async () => jest.advanceTimersByTime(40_000));
  }
  jest.useRealTimers();
  expect(screen.getByText('00:01:20')).toBeTruthy();
});
