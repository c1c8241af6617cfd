/*
 * Tests the quiz store against a simulated site, then a few pure helpers. The store tests dispatch
 * `quizActions`, hold or fail a request at the site to fix the moment in question, and check the
 * state or what the site received. Awaiting `held.arrived` before the next action and
 * `held.release` after it sets the order, which would otherwise depend on timing. All tests share
 * one `app`; the `requests` group launches it and logs in before each test, and the persistence
 * tests do so themselves.
 */
import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import { buildQuizEmbedUrl } from '@/lib/embedUrls';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { AppStorage } from '@/store/persistence/storage';
import { changeNetworkStatus } from '@/store/slices/network';
import { quizActions } from './actions';
import { calculateStartOffset, overviewStateOf, stateLabelOf } from './overview/bubbles';

const app = setUpApp();
const state = () => app.store.getState();
const path = 'tessarine-app/learndash/v1/quiz/:id';
/**
 * Looks through all recorded types, so an action of the same type recorded earlier would satisfy
 * it too.
 */
const until = (type: string) => waitFor(() => expect(app.types).toContain(type));
const quizAssociatedIds = { course_id: 3018 };
const start = (id: number) => quizActions.start({ id, form: null, quizAssociatedIds, random_order: [] });
const complete = (quizId: number) =>
  quizActions.complete({ quizId, answers: {}, form: null, quizAssociatedIds, course: { id: 3018 } });

test('where custom code keeps the quizzes, their records outlive a start and a running load does not', async () => {
  getExternalCodeSetup().storeApi.addPersistorConfigChanger((config) => ({
    ...config,
    whitelist: [...config.whitelist, 'singleQuiz'],
  }));
  await app.launch();
  await app.logIn();
  const held = app.site.hold(`GET ${path}`, 1);
  app.store.dispatch(quizActions.requestSingleQuiz({ id: 6005, title: 'Short' }, 3018));
  await held.arrived;
  // Launches again while the request is still held, so its reply comes only after the restart.
  await app.launch();
  await held.release();
  // The record has just the two fields given at the dispatch, so the released reply has not
  // altered it.
  expect(state().singleQuiz.cache.get(6005)).toEqual({ id: 6005, title: 'Short' });
  expect(state().singleQuiz.loading.has(6005)).toBe(false);
});

describe('requests', () => {
  beforeEach(async () => {
    await app.launch();
    await app.logIn();
  });

  test('a quiz is asked for once while it loads, and anew after its screen was closed', async () => {
    const held = app.site.hold(`GET ${path}`, 1);
    app.store.dispatch(quizActions.requestSingleQuiz({ id: 6005 }, 3018, { lessonId: 7 }));
    app.store.dispatch(quizActions.requestSingleQuiz({ id: 6005, title: 'Short' }, 3018));
    await held.arrived;
    // The second dispatch sends nothing, but its title still reaches the record.
    expect(state().singleQuiz.cache.get(6005)).toEqual({ id: 6005, title: 'Short' });
    app.store.dispatch(quizActions.close(6005));
    app.store.dispatch(quizActions.requestSingleQuiz({ id: 6005 }));
    // The first request is still held here, so this success belongs to the one sent after the
    // close.
    await until('SINGLE_QUIZ_LOAD_SUCCESS');
    await held.release();
    // Three dispatches make two requests. The dropped one would have shown as course 3018 without
    // a `lesson_id`.
    expect(app.site.sent(`GET ${path}`).map(({ query }) => query)).toEqual([
      { _embed: 'true', course_id: '3018', lesson_id: '7' },
      { _embed: 'true' },
    ]);
  });

  test('a logout ends a start', async () => {
    const held = app.site.hold(`POST ${path}/start`, 1);
    app.store.dispatch(start(6005));
    await held.arrived;
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    // The reply arrives only after the logout and must not bring any questions back.
    await held.release();
    expect(state().singleQuizQuestions.questions.size).toBe(0);
  });

  test('a quiz that fails to start, or is finished, takes nothing from another one', async () => {
    app.store.dispatch(start(6005));
    app.store.dispatch(start(6007));
    await waitFor(() => expect(state().singleQuizQuestions.questions.size).toBe(2));
    // Set up after the first two quizzes have loaded, so that the single failure hits the third.
    app.site.fail(`POST ${path}/start`, { status: 500 }, 1);
    app.store.dispatch(start(6006));
    await until('QUIZ_START_FAILURE');
    app.store.dispatch(quizActions.reset(6007));
    const { questions, questionsState } = state().singleQuizQuestions;
    // 6006 never loaded and 6007 was reset, which leaves 6005. Both maps are checked, since a quiz
    // must leave them together.
    expect([[...questions.keys()], [...questionsState.keys()]]).toEqual([[6005], [6005]]);
  });

  test('a second completion within a second is dropped, and the first one outlasts its screen', async () => {
    const held = app.site.hold(`POST ${path}/save`, 1);
    app.store.dispatch(complete(6007));
    app.store.dispatch(complete(6007));
    await held.arrived;
    // Leaving another quiz must not clear the completion that is running for 6007.
    app.store.dispatch(quizActions.leave(6006, undefined));
    expect(state().singleQuiz.completing).toBe(6007);
    app.store.dispatch(quizActions.leave(6007, 12));
    await held.release();
    await waitFor(() => expect(state().singleQuiz.completing).toBeNull());
    expect(app.site.sent(`POST ${path}/save`)).toHaveLength(1);
    const { completed, timer } = state().singleQuiz;
    expect([[...completed.keys()], timer.size]).toEqual([[6007], 0]);
  });

  test('two quizzes that end at once are both handed in', async () => {
    app.store.dispatch(complete(6005));
    app.store.dispatch(complete(6007));
    // Either quiz may finish first, so the order is left open. Dropping a repeated completion must
    // go by quiz, or the second one here would be lost.
    await waitFor(() => expect([...state().singleQuiz.completed.keys()]).toEqual(expect.arrayContaining([6005, 6007])));
  });

  test('a site that is being updated gets the answers afterwards, however long that takes', async () => {
    const { setInterval: real } = globalThis;
    // Only the pauses between two tries: so long it waits for what the site has booked.
    const isPause = (time: number) => time >= 1000 && time !== 10_000;
    // Runs the long pauses without delay, so that nine refusals take no real waiting; shorter
    // intervals, and the one of 10,000 ms, keep their time.
    const waits = jest
      .spyOn(globalThis, 'setInterval')
      .mockImplementation(((run: () => void, delay: number) => real(run, isPause(delay) ? 0 : delay)) as typeof real);
    // Nine tries are refused, so the quiz can only be completed by a later one.
    app.site.fail(`POST ${path}/save`, { status: 503 }, 9);
    app.store.dispatch(quizActions.complete({ ...complete(6007), isUnattended: true }));
    await waitFor(() => expect([...state().singleQuiz.completed.keys()]).toEqual([6007]));
    waits.mockRestore();
  });

  test('answers are sent until the site has them once their screen is closed', async () => {
    app.site.fail(`POST ${path}/save`, { status: 502 }, 1);
    const held = app.site.hold(`POST ${path}/save`, 1);
    app.store.dispatch(complete(6007));
    await held.arrived;
    app.store.dispatch(quizActions.close(6007));
    await held.release();
    await waitFor(() => expect([...state().singleQuiz.completed.keys()]).toEqual([6007]));
    // One failed try and the one that got through; a further request would mean that sending went
    // on after success.
    expect(app.site.sent(`POST ${path}/save`)).toHaveLength(2);
  });
});

test('answers that wait for a network outlast an app that the phone ends, and are sent once', async () => {
  await app.launch();
  await app.logIn();
  app.store.dispatch(changeNetworkStatus(false, 'none'));
  // Holds a gap and an empty list on purpose, to show what becomes of them on the way to the site.
  const answers = { 1: ['a', undefined, true], 2: [] };
  app.store.dispatch(quizActions.complete({ ...complete(6007), answers, isUnattended: true }));
  // The restart must wait for this write, or the next launch might find nothing to send.
  await waitFor(async () => expect(await AppStorage.getItem('unsentQuizzes')).toContain('6007'));

  await app.launch();
  // Started twice, to show that the second start does not send the same answers again.
  await app.start();
  await app.start();
  await waitFor(() => expect([...state().singleQuiz.completed.keys()]).toEqual([6007]));
  const sent = () => app.site.sent(`POST ${path}/save`).map(({ body }) => body.answer);
  // The undefined entry is left out without moving the others, so `true` keeps key 2 and arrives
  // as text. Question 2, with its empty list, does not arrive at all.
  expect(sent()).toEqual([{ 1: { 0: 'a', 2: 'true' } }]);
  await waitFor(async () => expect(await AppStorage.getItem('unsentQuizzes')).toBe('{}'));
});

test('a link with a query keeps it in its embedded address', () => {
  expect(['https://a.example/q/', 'https://a.example/?p=6'].map(buildQuizEmbedUrl)).toEqual([
    'https://a.example/q/?mobile-view-content=1',
    'https://a.example/?p=6&mobile-view-content=1',
  ]);
});

// The rows show which sign wins: being current over a mark, a mark over a skipped answer, the
// attempt's own result over the saved one. The saved one counts where the answer says nothing.
test.each([
  [{ isCurrent: true, isMarked: true }, { questionSkiped: true }, undefined, 'currentLabel'],
  [{ isMarked: true }, { questionSkiped: true }, { correct: true }, undefined],
  [{}, { answerResult: { isCorrect: false } }, { correct: true }, 'incorrectLabel'],
  [{}, { questionSkiped: true }, { correct: true }, 'reviewLabel'],
  [{}, {}, { incorrect: true }, 'incorrectLabel'],
  [{}, {}, undefined, undefined],
])('a bubble %j with the answer %j, saved as %j', (flags, answer, saved, label) => {
  // Each row starts from a completed answer; the last row shows that completion alone gives no
  // label.
  const stored = { apiAnswer: ['a'], questionCompleted: true, questionInternalState: {}, ...answer };
  expect(stateLabelOf({ isCurrent: false, isMarked: false, ...flags, ...overviewStateOf(stored, saved) })).toBe(label);
});

test('the strip centres the current bubble once it would not fit', () => {
  // The expected 320 is 10 × 40 + 20 − 200 / 2. The same sum gives 0 for index 2 and −80 for index
  // 0, where the offset stays at 0.
  expect([0, 2, 10].map((index) => calculateStartOffset(200, 40, 20, index))).toEqual([0, 0, 320]);
});
