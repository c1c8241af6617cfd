/*
 * Plays whole quizzes through the app's screens against a simulated site, and checks what the
 * learner sees, which requests went out and what the store and the site hold afterwards. A test
 * first shapes the quiz record, then opens it, presses its way through and often leaves and
 * returns. Failures and held answers must be set up before the step that sends the request, since
 * they catch requests to come. Jumps of the clock, a lost network and a phone put away are staged
 * in the same way. All tests share one `app`, and the helpers for quizzes are built on it.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { setTimeout } from 'node:timers/promises';
import { Button, DeviceEventEmitter, StyleSheet } from 'react-native';
import { setUpApp } from '@/app/testing';
import { getApi } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { courseActions } from '@/learn/course/actions';
import { getOwner } from '@/learn/offline/owner';
import { getQueuedRequestManager } from '@/learn/offline/queue/QueuedRequestManager';
import { topicActions } from '@/learn/step/actions';
import * as screenReader from '@/platform/screenReader';
import { SoftInputMode } from '@/platform/softInput';
import { playPhone, pressAlert, shownAlert, waitForAlert } from '@/platform/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { Trouble } from '../../site/server';
import { quizActions } from './actions';
import { COURSE, press, quizPath, setUpQuizzes } from './testing';

/**
 * Null is what `parent` gives above the root, which ends a walk up the tree.
 */
type Host = ReturnType<typeof screen.getByText> | null;

const app = setUpApp();
const { quizOf, placeOf, open, leave } = setUpQuizzes(app);
/**
 * Reads the store anew at each call, so it can be polled inside `waitFor`.
 */
const state = () => app.store.getState();
const sent = (end: string) => app.site.sent(`POST ${quizPath}/${end}`);
const choose = async (option: string) => fireEvent.press(await screen.findByText(option));
/**
 * The timer is in seconds, so a save falls due about every 1050 ms, just beyond the second within
 * which a repeated request counts as a double tap.
 */
const savedEverySecond = { _quiz_saving: { quiz_resume: true, quiz_resume_cookie_send_timer: 1.05 } };

/** Lets the time of day jump ahead. */
function skipSeconds(seconds: number) {
  // Binds whatever clock is in force, so jumps add up: 60 and then 31 seconds make 91. Only
  // `Date.now` moves; timers keep their real pace, so the app notices a jump when it next reads
  // the time.
  const now = Date.now.bind(Date);
  Date.now = () => now() + seconds * 1000;
}
const realNow = Date.now;
// Without this, the jumps of one test would still be in force in the next.
afterEach(() => void (Date.now = realNow));

test('an attempt is booked on its own topic while another is held, and a jump does not pass forced answers', async () => {
  Object.assign(quizOf(6006), { mode: 'Normal', settings: { _forcingQuestionSolve: true } });
  // Fills the store's single topic with one from course 3007, while the quiz belongs to 3018. A
  // start that took its place from the store would be booked on the wrong topic.
  app.store.dispatch(topicActions.requestSingleTopic({ id: 4028 }, 3007));
  await waitFor(() => expect(state().singleLearnTopic.topic?.id).toBe(4028));
  await open(6006);
  await press('Start Quiz');
  await choose('Air');
  const { parentId } = placeOf(6006);
  // In the site's data this topic's id is one above that of its lesson, hence `parentId - 1`.
  // Query values are compared as strings.
  expect(sent('start')[0]?.query).toEqual({ course: '3018', lesson: `${parentId - 1}`, topic: `${parentId}` });

  // Jumps over question 2, so 1 and 3 have answers and the attempt has a gap when it is finished.
  await press('Question 3');
  await choose('Like soup');
  await press('Summary');
  await press('Finish quiz');
  expect((await waitForAlert()).title).toBe('Some questions are not completed');
  expect(sent('save')).toHaveLength(0);
});

test('"Next" on a quiz that was passed says why the site keeps the next step locked', async () => {
  const message = 'Available on: June 1, 2030 9:00';
  const quiz = [{ id: 6010 }, { id: 6012, error_message: { message } }];
  const prenext = quiz.map(({ id }) => ({ id, type: 'quiz' as const, parent: COURSE, completed: id === 6010 }));
  // The site and the store get the same details, so a reload of the course cannot wipe out the
  // message on 6012.
  app.site.fail('GET tessarine-app/learndash/v1/courses/:id/details', { body: { quiz, prenext } });
  app.store.dispatch(courseActions.detailsLoaded(COURSE, { quiz, prenext }));
  await open(6010);
  // It is off while the screen slides in.
  await waitFor(() => expect(screen.getByRole('button', { name: 'Next' })).toBeEnabled());
  await press('Next');
  expect((await waitForAlert()).title).toBe(message);
});

test('the phone’s way back leads from the last summary to the questions, and hands nothing in', async () => {
  quizOf(6010).settings = {};
  await open(6010);
  await press('Start Quiz');
  await press('Question 3');
  await press('Summary');
  await screen.findByText('Finish quiz');
  // A touch beside it does nothing.
  expect(screen.queryByRole('button', { name: 'Close' })).toBeNull();
  // Back may close only the summary, not the quiz: question 1 has to be reachable afterwards.
  await act(async () => playPhone.pressBack());
  await waitFor(() => expect(screen.queryByText('Finish quiz')).toBeNull());
  await press('Question 1');
  await screen.findByText('Question 1 of 3');
  expect(sent('save')).toHaveLength(0);
});

test.each([
  ['', false],
  [', also if it was refused before and hears of that later', true],
])('a quiz that was opened in a tunnel opens once the site knows of the topics before it%s', async (_, isLate) => {
  const course = app.site.db.courses.find(({ id }) => id === COURSE)!;
  const [first, lesson] = course.lessons;
  course.isFreeForm = false;
  // Only the first lesson counts as done on the site. The topics of the second are completed on
  // the phone below, and the site learns of them only when the queue is sent.
  app.site.db.progress[1]![COURSE] = [first!.id];
  for (const topic of lesson!.topics) delete topic.quiz;
  await act(async () => playPhone.setOffline());
  await app.site.goAway();
  // The phone is offline by now, so these completions wait in the queue that `hasUnsent` asks
  // about.
  for (const { id } of lesson!.topics) app.store.dispatch(topicActions.complete('complete', id, lesson!.id, COURSE));
  await open(6005);
  await waitFor(() => expect(app.types).toContain('SINGLE_QUIZ_LOAD_FAILURE'));
  // The line is bad at first.
  app.site.fail('POST tessarine-app/learndash/v1/topics/:id/complete', 'dropped connection', 1);
  await app.site.comeBack();
  // Catches the first request for the quiz after the return, so that the test decides when its
  // answer comes in relation to the queue.
  const early = app.site.holdAnswer(`GET ${quizPath}`, 1);
  await act(async () => playPhone.setOnline());
  await early.arrived;
  const isAhead = () => getQueuedRequestManager().hasUnsent(getOwner(state()), COURSE);
  // In the late case this waits until nothing of the course is left in the queue, so the held
  // answer arrives after the completions. In the other case `isLate && …` is false at once, and
  // the answer is released without waiting for the queue.
  await waitFor(() => expect(isLate && isAhead()).toBe(false));
  await act(() => early.release());
  await screen.findByText('Start Quiz');
  expect(shownAlert()).toBeUndefined();
});

test('a failed save is sent again, and a shuffled attempt resumes with its order, lock and marks', async () => {
  Object.assign(quizOf(6006).settings!, savedEverySecond, { _questionRandom: true });
  // Without a count, a failure lasts until the returned function is called. With a count, as in
  // other tests, it ends by itself after that many requests.
  const mend = app.site.fail(`POST ${quizPath}/cookies`, { status: 500 });
  await open(6006);
  await press('Start Quiz');
  await waitFor(() => expect(app.types).toContain('QUIZ_SAVE_REQUEST_FAILURE'));
  mend();
  await choose('Leaves');
  await press('Check');
  await screen.findByText('Oops!');
  await press('Next');
  await screen.findByText('Question 2 of 3');
  await press('Review Question');
  const saved = () => app.site.db.savedQuizzes['1-6006'];
  // In the order [7, 8, 6] the second question has the id 8, which is what `nextQuestion` names.
  // Its mark sits at index 1 of `reviewBox`, as that list goes by place and not by id.
  await waitFor(() => expect(saved()?.main).toMatchObject({ reviewBox: [{}, { review: true }], nextQuestion: 8 }));
  expect(saved()?.items.randomOrder).toEqual([7, 8, 6]);

  await leave();
  await open(6006);
  await press('Continue Quiz');
  await screen.findByText('Like soup');
  screen.getByRole('button', { name: 'Question 2, Current, Review' });
  await press('Question 1, Incorrect');
  await choose('Straw');
  // Answers are kept by quiz id and then by place, counted from 1. The first question was checked
  // before the quiz was left, so it is locked: pressing "Straw" must leave the first option,
  // "Leaves", as the answer.
  const answer = state().singleQuizQuestions.questionsState.get(6006)?.get(1);
  expect(answer?.apiAnswer).toEqual([true, false, false, false]);
});

test('a screen reader hears the hint, and is led to each question and to the result', async () => {
  const lead = jest.spyOn(screenReader, 'leadReaderTo');
  const say = jest.spyOn(screenReader, 'announce');
  const quiz = quizOf(6005);
  quiz.questions = quiz.questions.slice(0, 2);
  // With the summary hidden, "Complete" on the last question leads straight to the result, with no
  // "Finish quiz" in between.
  quiz.settings = { _quizSummaryHide: true };
  await open(6005);
  await press('Start Quiz');
  await press('Hint');
  await waitFor(() => expect(say).toHaveBeenCalledWith('Look for little knots on the roots.'));
  // The one call belongs to the first question; the hint is announced and must not move the
  // reader. The next question and the result then add one call each.
  expect(lead).toHaveBeenCalledTimes(1);
  // The header's "Next" leaves the quiz.
  await press('Next');
  await choose('Kale');
  expect(lead).toHaveBeenCalledTimes(2);
  await press('Complete');
  await screen.findByText('Take Again');
  expect(lead).toHaveBeenCalledTimes(3);
});

test.each([
  ['app is put away', () => act(async () => playPhone.setAppState('background'))],
  ['quiz is closed', leave],
])('answers are saved when the %s, long before the next tick', async (_what, stop) => {
  Object.assign(quizOf(6006).settings!, { _quiz_saving: { quiz_resume: true, quiz_resume_cookie_send_timer: 600 } });
  await open(6006);
  await press('Start Quiz');
  await choose('Air');
  // With 600 seconds between ticks, nothing has been saved yet, so whatever is saved below comes
  // from putting the app away or closing the quiz.
  expect(sent('cookies')).toHaveLength(0);
  await stop();
  await waitFor(() => expect(app.site.db.savedQuizzes['1-6006']).toBeDefined());
});

describe('after a failed "Complete"', () => {
  const tryToComplete = async (trouble: Trouble) => {
    const saving = { quiz_resume: true, quiz_resume_cookie_send_timer: 600 };
    quizOf(6006).settings = { _quiz_saving: saving, _quizSummaryHide: true };
    // Progress that points to question 8, the last of three, lets the quiz resume there, so one
    // answer is enough to reach "Complete".
    app.site.db.savedQuizzes['1-6006'] = { items: { randomOrder: [6, 7, 8] }, main: { nextQuestion: 8 } };
    app.site.fail(`POST ${quizPath}/save`, trouble, 1);
    await open(6006);
    await press('Continue Quiz');
    await choose('Like a biscuit');
    await press('Complete');
    await waitFor(() => expect(app.types).toContain('QUIZ_COMPLETE_REQUEST_FAILURE'));
  };

  test('answers are still saved where the site has refused them', async () => {
    await tryToComplete({ status: 403, code: 'learndash_json_no_access' });
    // Changes the answer after the refusal, so that there is something new to save on leaving. It
    // belongs to question 8, the key looked for below.
    await choose('Like soup');
    await leave();
    await waitFor(() => expect(app.site.db.savedQuizzes['1-6006']?.items).toHaveProperty('8'));
    await open(6006);
    await screen.findByText('Continue Quiz');
  });

  test('a quiz that may be finished saves no progress again, and is offered to be handed in', async () => {
    await tryToComplete('lost answer');
    await leave();
    await open(6006);
    // A second request within a second is taken for a double tap.
    await act(() => setTimeout(1000));
    await press('Finish Quiz');
    await screen.findByText('Take Again');
    // Saving progress would write an unfinished attempt beside one the site may have booked
    // already. One start, one save and a single result show that handing in again did not book it
    // twice.
    expect([sent('cookies'), sent('start'), sent('save')].map(({ length }) => length)).toEqual([0, 1, 1]);
    expect(app.site.db.results.filter(({ quiz }) => quiz === 6006)).toHaveLength(1);

    await press('Take Again');
    await screen.findByText('Air');
    // The new attempt must begin with no question marked as completed, although the answers of the
    // last one were kept until now.
    expect(
      state()
        .singleQuizQuestions.questionsState.get(6006)
        ?.some((one) => one.questionCompleted),
    ).toBe(false);
  });

  test('what was corrected since is handed in, also after the quiz was closed', async () => {
    await tryToComplete('dropped connection');
    await choose('Like soup');
    // Read before the quiz is closed, so it is the corrected answer that the later request is
    // compared with. The request carries its values as strings, hence `map(String)`: true is sent
    // as "true".
    const corrected = state().singleQuizQuestions.questionsState.get(6006)?.get(3)?.apiAnswer;
    await leave();
    await open(6006);
    await act(() => setTimeout(1000));
    await press('Finish Quiz');
    await screen.findByText('Take Again');
    expect(sent('save').at(-1)?.body.answer[3]).toEqual(corrected?.map(String));
  });
});

describe('a quiz that is opened again', () => {
  const answerOf = (index: number) => state().singleQuizQuestions.questionsState.get(6005)?.get(index);
  // The log of actions covers the whole test, and resuming counts as a start too. After `begin`, a
  // first return makes 2 and a second one makes 3.
  const waitForStart = (count: number) =>
    waitFor(() => expect(app.types.filter((type) => type === 'QUIZ_START_SUCCESS')).toHaveLength(count));
  const begin = async (questions: number[], quiz_resume: boolean) => {
    const quiz = quizOf(6005);
    // Filtering keeps the order of the record, not that of the argument. Since the remaining
    // questions are numbered from 1, `begin([11, 13], …)` makes 13 the second.
    quiz.questions = quiz.questions.filter(({ id }) => questions.includes(id));
    quiz.settings = { _quiz_saving: { quiz_resume, quiz_resume_cookie_send_timer: 600 } };
    await open(6005);
    await press('Start Quiz');
    return quiz;
  };

  test('has the answers of the phone where the site keeps none, also if it deals the options anew', async () => {
    const quiz = await begin([11, 15], false);
    await choose('Beans');
    await press('Question 2');
    // The list of row keys is the order after the drop; here it turns all four rows round.
    await fireEvent(await screen.findByTestId('sortable-rows'), 'dragEnd', ['3', '2', '1', '0'], '0');
    const given = [1, 2].map((index) => answerOf(index)?.apiAnswer);
    await leave();
    // Drops the dealt order from the record, so the options may arrive differently. An answer kept
    // as mere places on the screen would then mean other options.
    quiz.questions = quiz.questions.map((question) => ({ ...question, shown: undefined }));
    await open(6005);
    await press('Continue Quiz');
    await screen.findByText('Question 2 of 2');
    expect([1, 2].map((index) => answerOf(index)?.apiAnswer)).toEqual(given);
    // Besides the stored answer, the rows themselves have to stand in the learner's order.
    const rows = within(await screen.findByTestId('sortable-rows')).getAllByText(/^(Pod|Seed|Flower|Seedling)$/);
    expect(rows.map(({ props }) => props.children)).toEqual(['Pod', 'Seed', 'Flower', 'Seedling']);
  });

  test('has what was answered on another phone since, except where this one knows better', async () => {
    await begin([11, 13], true);
    await choose('Beans');
    await leave();
    await waitFor(() => expect(app.types).toContain('QUIZ_SAVE_REQUEST_SUCCESS'));
    const { items } = app.site.db.savedQuizzes['1-6005']!;
    // The save above has succeeded, so the phone holds nothing that the site lacks. What is
    // changed here counts as newer and has to replace the phone's answer.
    items[11].value = [false, true, false];
    items[13] = { index: 1, type: 'free_answer', value: 'gulch' };
    await open(6005);
    await press('Continue Quiz');
    await waitFor(() => expect(answerOf(2)?.apiAnswer).toEqual(['gulch']));
    expect(answerOf(1)?.questionInternalState).toEqual({ selectedIndexes: [2] });

    // From here on the site never gets "Tomatoes", so for question 1 the phone knows better and
    // keeps index 0. Question 2 was not touched on the phone, so it keeps "gulch" from the site.
    const mend = app.site.fail(`POST ${quizPath}/cookies`, 'dropped connection');
    await choose('Tomatoes');
    await leave();
    mend();
    await open(6005);
    await press('Continue Quiz');
    await waitForStart(3);
    expect(answerOf(2)?.apiAnswer).toEqual(['gulch']);
    expect(answerOf(1)?.questionInternalState).toEqual({ selectedIndexes: [0] });
  });

  test('can be answered anew where it was finished elsewhere after an answer was checked', async () => {
    await open(6006);
    await press('Start Quiz');
    await choose('Air');
    await press('Check');
    await screen.findByText('Turn it, and add something dry.');
    await leave();
    const saves = () => app.types.filter((type) => type.startsWith('QUIZ_SAVE_REQUEST'));
    // Success as the last entry means that no save is under way which could write progress again
    // after the quiz is finished below.
    await waitFor(() => expect(saves().at(-1)).toBe('QUIZ_SAVE_REQUEST_SUCCESS'));
    // Goes straight to the site, past the store, as another device would, so the phone knows
    // nothing of the finish yet.
    await getApi(state().config).completeQuiz(6006, {}, {}, { course_id: COURSE });
    await open(6006);
    // The label depends on whether the phone has already heard of the finish, so both are
    // accepted; either way a second start has to follow.
    await press(/^(Start|Continue) Quiz$/);
    await waitFor(() => expect(sent('start')).toHaveLength(2));
    await screen.findByText('Air');
    expect(state().singleQuizQuestions.questionsState.get(6006)?.get(1)?.answerResult).toBeUndefined();
  });

  test.each([
    ['the whole that was written elsewhere, not this phone’s half', 'dropped connection', 'Half and whole'],
    ['what was written after a save whose answer was lost', 'lost answer', undefined],
  ] as const)('has %s', async (_, trouble, elsewhere) => {
    const fail = (what: Trouble) => app.site.fail(`POST ${quizPath}/cookies`, what);
    const failures = () => app.types.filter((type) => type === 'QUIZ_SAVE_REQUEST_FAILURE').length;
    const write = async (text: string) =>
      fireEvent.changeText(await screen.findByPlaceholderText('Write Here...'), text);
    await begin([13], true);
    // The "<" matters: the site may hand it back as a reference, and the phone still has to know
    // the text as its own.
    await write('Half < whole');
    const mendFirst = fail(trouble);
    await act(async () => playPhone.setAppState('background'));
    await waitFor(() => expect(failures()).toBe(1));
    mendFirst();
    const mend = fail('dropped connection');
    await act(async () => playPhone.setAppState('active'));
    // In this case the first save did reach the site and only its answer was lost. The site's
    // "Half &lt; whole" must be seen as the phone's own earlier text; taken for foreign writing,
    // it would displace the longer one.
    if (!elsewhere) {
      // WordPress writes some characters as references.
      app.site.db.savedQuizzes['1-6005']!.items[13].value = 'Half &lt; whole';
      await write('Half < whole and more');
      // The line stays dead for long.
      for (let lastQuestion = 0; lastQuestion < 20; lastQuestion++)
        app.store.dispatch(quizActions.save(6005, COURSE, { reviewBox: [], lastQuestion }));
    }
    // One failure comes from putting the app away. Only where more was written does a second
    // follow while the quiz is open. Leaving then adds one in both cases, so the totals are 2 and
    // 3.
    const before = elsewhere ? 1 : 2;
    await waitFor(() => expect(failures()).toBe(before));
    await leave();
    await waitFor(() => expect(failures()).toBe(before + 1));
    mend();
    if (elsewhere) app.site.db.savedQuizzes['1-6005'] = { items: { 13: { value: elsewhere } }, main: {} };
    await open(6005);
    await press('Continue Quiz');
    await waitForStart(2);
    expect(answerOf(1)?.apiAnswer).toEqual([elsewhere ?? 'Half < whole and more']);
  });
});

test('a quiz whose time is over still asks for its form, also after it was closed', async () => {
  Object.assign(quizOf(6009).settings!, { _timeLimit: 90 });
  // One field is left, so the name alone completes the form.
  quizOf(6009).form = quizOf(6009).form!.slice(0, 1);
  await open(6009);
  await press('Start Quiz');
  await choose('Little and often');
  skipSeconds(91);
  await fireEvent.changeText(await screen.findByLabelText(/Your name/), 'Ada');
  await leave();
  await open(6009);
  expect((await screen.findByLabelText(/Your name/)).props.value).toBe('Ada');
  // The time ran out long ago, but the answers stay on the phone until the form is handed in.
  expect(sent('save')).toHaveLength(0);
  await press('Complete');
  await screen.findByText('Take Again');
  // Only question 1 was answered before the time was over, so the one save has the single key 1,
  // together with the form, whose values go by field id.
  expect(sent('save').map(({ body }) => [Object.keys(body.answer), body.form])).toEqual([[['1'], { 71: 'Ada' }]]);
});

test('the clock goes on after a return and without a network, hands in at zero, and leaves no time behind', async () => {
  await open(6007);
  await press('Start Quiz');
  await screen.findByText('Air');
  skipSeconds(60);
  await leave();
  // The store keeps the seconds that have passed, not those that remain, and gets them when the
  // screen is left.
  await waitFor(() => expect(state().singleQuiz.timer.get(6007)).toBeGreaterThan(60));
  await open(6007);
  await choose('Air');
  screen.getByText(/^00:00:[123]\d$/);

  await act(async () => playPhone.setOffline());
  await screen.findByText('Come back later');
  expect(screen.queryByText('Air')).toBeNull();
  // With the 60 seconds from before, this makes 91, more than the quiz allows.
  skipSeconds(31);
  // The notice hides the quiz but leaves it mounted, so the clock can be found only among hidden
  // elements. It has to reach zero there for the attempt to be handed in once the network returns.
  await screen.findByText('00:00:00', { includeHiddenElements: true });
  await act(async () => playPhone.setOnline());
  await screen.findByText('Take Again');
  expect(sent('save').map(({ body }) => Object.values(body.answer).length)).toEqual([1]);
  await leave();
  await waitFor(() => expect(screen.queryByText('Take Again')).toBeNull());
  // An entry left here would shorten the next attempt at this quiz.
  expect(state().singleQuiz.timer.size).toBe(0);
});

test.each([
  ['before the learner presses', 'Start Quiz'],
  ['afterwards', 'Continue Quiz'],
])(
  'a quiz that was finished on another device does not start by itself, and has its whole time, if the site says so %s',
  async (_, button) => {
    await open(6007);
    await press('Start Quiz');
    await choose('Air');
    skipSeconds(60);
    await leave();
    await waitFor(() => expect(app.site.db.savedQuizzes).toHaveProperty('1-6007'));
    await getApi(state().config).completeQuiz(6007, {}, {}, { course_id: COURSE });
    // This list is where the phone hears of the finish. Holding it lets each row choose whether
    // the news comes before the button is pressed or after.
    const list = app.site.hold('GET tessarine-app/learndash/v1/quiz/user_quizdata', 1);
    await open(6007);
    await list.arrived;
    if (button === 'Start Quiz') await act(() => list.release());
    await press(button);
    await screen.findByText('Air');
    await act(() => list.release());
    // A clock that still counted the 60 skipped seconds would show about half a minute; a fresh
    // one stands near a minute and a half.
    await screen.findByText(/^00:01:[23]\d$/);
    expect(sent('start')).toHaveLength(2);
  },
);

describe('the answers reach the site', () => {
  // Gives one entry for each save, so the length tells how often the answers were sent.
  const answers = () => sent('save').map(({ body }) => Object.values(body.answer));
  const given = [[expect.any(String)]];

  beforeEach(async () => {
    await open(6007);
    await press('Start Quiz');
    await choose('Air');
  });

  test('when the time runs out behind another screen, and the first try fails', async () => {
    app.site.fail(`POST ${quizPath}/save`, { status: 502 }, 1);
    // Puts another screen on top without leaving the quiz, whose clock must go on behind it.
    await act(async () => getNavigationService().navigate('SettingsScreen'));
    skipSeconds(91);
    // The 502 costs the first try, so the same single answer has to be sent a second time, without
    // any press.
    await waitFor(() => expect(answers()).toEqual([given, given]));
    await leave();
    await screen.findByText('Take Again');
  });

  test('when the time runs out without a network, and the quiz is closed', async () => {
    await act(async () => playPhone.setOffline());
    skipSeconds(91);
    // Waits until the quiz is noted as being completed. Leaving before that would test the close
    // and not the end of the time, and the note is what outlives the screen.
    await waitFor(() => expect(state().singleQuiz.completing).toBe(6007));
    await leave();
    await act(async () => playPhone.setOnline());
    await waitFor(() => expect(answers()).toEqual([given]));
  });
});

test('an attempt is booked once, also if its screen is left before the site has answered', async () => {
  quizOf(6006).settings = { ...savedEverySecond, _quizSummaryHide: true };
  app.site.db.savedQuizzes['1-6006'] = { items: { randomOrder: [6, 7, 8] }, main: { nextQuestion: 8 } };
  const held = app.site.hold(`POST ${quizPath}/save`, 1);
  await open(6006);
  await press('Continue Quiz');
  await press('Complete');
  await held.arrived;
  await leave();
  // The second screen opens while the first one's save is still unanswered. It must pick up the
  // result of that save and not send its own.
  await open(6006);
  await held.release();
  await screen.findByText('Take Again');
  expect(sent('save')).toHaveLength(1);
});

test('the next member gets neither the clock nor the answers of the last one', async () => {
  await open(6007);
  await press('Start Quiz');
  await screen.findByText('Air');
  // Gives the clock a minute that could leak into the next member's attempt.
  skipSeconds(60);
  await act(async () => void app.store.dispatch(makeAction(ActionTypes.LOGOUT)));
  await waitFor(() => expect(screen.queryByText('Air')).toBeNull());
  expect([state().singleQuiz.timer.size, state().singleQuizQuestions.questionsState.size]).toEqual([0, 0]);
});

test('a new attempt ignores the progress that the last one was resumed from', async () => {
  quizOf(6006).settings = { ...savedEverySecond, _quizSummaryHide: true };
  // Marks question 1 as solved and locked in the old progress. If the new attempt took this over,
  // "Sugar" could not be chosen below.
  const reviewBox = [{ solved: true, correct: true, item: { lockQuestion: true } }];
  app.site.db.savedQuizzes['1-6006'] = { items: { randomOrder: [6, 7, 8] }, main: { reviewBox, nextQuestion: 8 } };
  await open(6006);
  await press('Continue Quiz');
  await press('Complete');
  await press('Take Again');
  await choose('Sugar');
  // The resumed attempt names the saved order; the new one sends an empty list, so it does not
  // claim an order from the old progress.
  expect(sent('start').map(({ body }) => body.random_order)).toEqual([[6, 7, 8], []]);
  expect(state().singleQuizQuestions.questionsState.get(6006)?.get(1)?.questionCompleted).toBe(true);
});

describe('an essay that is still being uploaded when its card is left', () => {
  const upload = `POST ${quizPath}/upload`;
  async function pickAndHandIn() {
    const quiz = quizOf(6005);
    // Puts the essay first and another question after it, so its card can be left while the upload
    // is running.
    quiz.questions = [quiz.questions.at(-1)!, quiz.questions[0]!];
    quiz.settings = { _quizSummaryHide: true };
    const held = app.site.hold(upload, 1);
    await open(6005);
    await press('Start Quiz');
    // Has to be set before the press, since it decides what the phone's file picker will return.
    playPhone.willPickDocuments([{ uri: 'file:///plan.pdf', name: 'plan.pdf', size: 1 }]);
    await press('Upload file');
    await act(async () => pressAlert('Browse...'));
    await held.arrived;
    // The header has a "Next" as well, which would leave the quiz; the last one on the screen
    // belongs to the question.
    await fireEvent.press(screen.getAllByRole('button', { name: 'Next' }).at(-1)!);
    await choose('Beans');
    await press('Complete');
    // The upload is still held here, so "Complete" has been pressed but must not yet hand anything
    // in.
    expect(app.types).not.toContain('QUIZ_COMPLETE_REQUEST');
    await act(() => held.release());
  }

  test('is waited for and handed in', async () => {
    await pickAndHandIn();
    await screen.findByText('Take Again');
    expect(sent('upload')).toHaveLength(1);
    expect(JSON.stringify(sent('save')[0]?.body.answer)).toContain('/uploads/');
  });

  test('holds the answers back when it fails, and can be tried again', async () => {
    app.site.fail(upload, { status: 500, message: 'The disk is full.' }, 1);
    await pickAndHandIn();
    expect(await waitForAlert()).toMatchObject({ title: 'plan.pdf', message: 'The disk is full.' });
    await screen.findByText('Complete');
    await act(async () => pressAlert('Retry'));
    await waitFor(() =>
      expect(state().singleQuizQuestions.questionsState.get(6005)?.get(1)?.apiAnswer).toHaveLength(1),
    );
    // A retry that succeeds only fills in the answer. The earlier press on "Complete" is spent, so
    // the learner has to press it again.
    expect(app.types).not.toContain('QUIZ_COMPLETE_REQUEST');
  });
});

test('a quiz that starts by itself waits for its fresh record, which names the saved order, also after a failed load', async () => {
  quizOf(6011).settings = { _autostart: true, _questionRandom: true, _quiz_saving: { quiz_resume: false } };
  await open(6011);
  await screen.findByText(/^Question 1 of/);
  await leave();
  const randomOrder = quizOf(6011).questions.map(({ id }) => id);
  // Set after the first visit, so a record the phone still holds from then does not name this
  // order. Only the freshly loaded one does, and a start that did not wait would send something
  // else.
  app.site.db.savedQuizzes['1-6011'] = { items: { randomQuestions: true, randomOrder }, main: {} };
  await open(6011);
  await waitFor(() => expect(sent('start')[1]?.body.random_order).toEqual(randomOrder));

  await leave();
  app.site.fail(`GET ${quizPath}`, { status: 500 }, 1);
  await open(6011);
  await screen.findByText(/^retry$/i);
  // The count stays at 2: where the load fails, a retry is offered and no attempt is begun from an
  // older record.
  expect(sent('start')).toHaveLength(2);
});

test('custom parts can take a quiz from its start to its end', async () => {
  // Makes a component out of a button: it is handed the props of its slot, and a press calls one
  // of their callbacks. This shows that the callbacks alone are enough to move the quiz on.
  const part = (name: string, press: (props: any) => unknown) => (props: object) => (
    <Button title={name} onPress={() => press(props)} />
  );
  const { quizApi, questionApiHooks, quizResultApi } = getExternalCodeSetup();
  quizApi.setQuizStartButton((props: any) => props.showStart && part('Go', ({ startQuiz }) => startQuiz())(props));
  // The title draws the clock itself through `renderQuizTimer`, so "Give up" reaches the screen by
  // way of this part.
  quizApi.setQuizTitleComponent(({ renderQuizTimer }: any) => renderQuizTimer());
  quizApi.setQuizTimer(part('Give up', ({ onTimeOver }) => onTimeOver()));
  questionApiHooks.setQuestionSubmitButton(part('On', ({ onQuestionSubmitClick }) => onQuestionSubmitClick()));
  quizResultApi.setViewDetailsQuizButton(part('Tell me more', ({ onDetailsClick }) => onDetailsClick()));
  await open(6007);
  await press(/^go$/i);
  await choose('Air');
  await press(/^on$/i);
  await screen.findByText('Leaves');
  await press(/give up/i);
  await press(/tell me more/i);
  await screen.findByText('Passing Score');
  // Only "Air" was chosen before the time was declared over, so one answer is handed in although
  // more questions were left.
  expect(Object.keys(sent('save')[0]?.body.answer)).toHaveLength(1);
});

test('a custom countdown that counts can pause the time, and one that only shows something cannot', async () => {
  let count = (_seconds?: number): void => undefined;
  // Keeps the callback, so the test can play a countdown that reports its own seconds. It draws
  // nothing.
  getExternalCodeSetup().quizApi.setQuizTimer(({ onTimePassed }: any) => {
    count = onTimePassed;
    return null;
  });
  await open(6007);
  await press('Start Quiz');
  await choose('Air');
  await act(async () => count(1));
  skipSeconds(600);
  // A call without a number reports no new time, so the 1 from before must stand although 600
  // seconds have gone by.
  await act(async () => count());
  await leave();
  await waitFor(() => expect(state().singleQuiz.timer.get(6007)).toBe(1));

  await open(6007);
  await screen.findByText('Air');
  // On this visit nothing calls `count`, so the time of day is what counts, and the jump uses up
  // the quiz's time.
  skipSeconds(600);
  await screen.findByText('Take Again');
});

describe('a lesson whose quiz has a form', () => {
  const lesson = () => app.site.db.courses.at(-1)!.lessons.find(({ quiz }) => quiz === 6008)!;
  const reachForm = async () => {
    lesson().topics = [];
    const quiz = quizOf(6008);
    quiz.form = quiz.form!.slice(0, 2);
    // Moves the form behind the questions; without it, the form stands on the start page, as the
    // tests that fill it in before "Start Quiz" show.
    quiz.settings!._formShowPosition = 1;
    await open(6008);
    await press('Start Quiz');
    await choose('A fork');
    await press('Complete');
    await screen.findByLabelText(/Your name/);
  };
  const pass = async () => {
    await reachForm();
    await fireEvent.changeText(screen.getByLabelText(/Your name/), 'Ada');
    // The space at the end is meant: the address has to arrive at the site without it.
    await fireEvent.changeText(screen.getByLabelText(/Your e-mail/), 'ada@example.org ');
    await press('Complete');
    await press('Continue');
  };

  test('marks what is wrong by the ids of the fields, and does not start', async () => {
    await open(6008);
    // One field is wrong in form and the other, the name, stays empty, so each of the two messages
    // appears once.
    await fireEvent.changeText(await screen.findByLabelText(/Your e-mail/), 'ada');
    await press('Start Quiz');
    await screen.findByText('Invalid email address');
    screen.getByText('Required');
    expect(sent('start')).toHaveLength(0);
  });

  test('keeps what was entered before the start', async () => {
    await open(6008);
    await fireEvent.changeText(await screen.findByLabelText(/Your name/), 'Ada');
    await leave();
    await open(6008);
    expect((await screen.findByLabelText(/Your name/)).props.value).toBe('Ada');
  });

  test('keeps what was entered where the start has failed', async () => {
    app.site.fail(`POST ${quizPath}/start`, 'dropped connection', 1);
    await open(6008);
    await fireEvent.changeText(await screen.findByLabelText(/Your name/), 'Ada');
    await fireEvent.changeText(screen.getByLabelText(/Your e-mail/), 'ada@example.org');
    await press('Start Quiz');
    // Leaves only after the request has gone out, so it is the failed start that the entries have
    // to survive.
    await waitFor(() => expect(sent('start')).toHaveLength(1));
    await leave();
    await open(6008);
    expect((await screen.findByLabelText(/Your name/)).props.value).toBe('Ada');
  });

  test('leaves no second room for a keyboard above which the app ends', async () => {
    // In this mode the system itself shrinks the window for the keyboard, so a margin added by the
    // app would leave the same room twice.
    SoftInputMode.set(SoftInputMode.ADJUST_RESIZE);
    await reachForm();
    const endCoordinates = { screenX: 0, screenY: 500, width: 390, height: 321 };
    await act(async () => DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates }));
    const margins: unknown[] = [];
    // Looks at every ancestor up to the root, since the margin could sit on any of them. The
    // keyboard's height of 321 is the value that must not turn up.
    for (let view: Host = screen.getByLabelText(/Your name/); view; view = view.parent) {
      margins.push(StyleSheet.flatten(view.props.style)?.marginBottom);
    }
    expect(margins).not.toContain(321);
  });

  test('is completed after a first pass', async () => {
    await pass();
    await waitFor(() => expect(app.site.db.progress[1]?.[COURSE]).toContain(lesson().id));
    expect(sent('save')[0]?.body.form).toEqual({ 71: 'Ada', 72: 'ada@example.org' });
  });

  test('is not completed where it asks for time', async () => {
    // The quiz is passed as before, but the lesson now asks for 60 seconds, so "Continue" must end
    // in the alert without a request to complete it.
    lesson().seconds = 60;
    await pass();
    expect((await waitForAlert()).title).toBe('Spend more time');
    expect(app.types).not.toContain('LESSON_COMPLETE_REQUEST');
  });
});

test('a topic that is loaded while it is being completed does not come back as incomplete', async () => {
  const { parentId: id } = placeOf(6007);
  const topic = { id, lesson: placeOf(6006).parentId - 1, course: COURSE };
  // Only the first request is held: it carries the state from before the completion, while the
  // next one goes through.
  const held = app.site.hold('GET tessarine-app/learndash/v1/topics/:id', 1);
  app.store.dispatch(topicActions.requestSingleTopic(topic, COURSE));
  await held.arrived;
  app.store.dispatch(topicActions.completed({ ...topic, completed: true }, COURSE));
  // The pattern matches requests for any topic, so they are narrowed down by the end of the path.
  // The two are the held one and a second that follows the completion.
  await waitFor(() =>
    expect(
      app.site.sent('GET tessarine-app/learndash/v1/topics/:id').filter(({ path }) => path.endsWith(`/${id}`)),
    ).toHaveLength(2),
  );
  await waitFor(() => expect(state().singleLearnTopic.loading.size).toBe(0));
  await held.release();
});

test('a quiz that fails to load offers a retry; its page on another host gets no token; a locked one only its alert', async () => {
  const mend = app.site.fail(`GET ${quizPath}`, { status: 500 });
  await open(6010, { parentId: null });
  await screen.findByText(/^retry$/i);
  mend();
  const record = { id: 6010, link: 'https://elsewhere.example/q/', settings: {} };
  // From now on the site answers with a record that has a link but no questions, so the retry ends
  // in the web view. Its link lies on another host, hence the empty headers expected below.
  const reply = app.site.fail(`GET ${quizPath}`, { body: record });
  await fireEvent.press(screen.getByText(/^retry$/i));
  const { source } = (await screen.findByTestId('web-view')).props;
  expect(source).toEqual({ uri: `${record.link}?mobile-view-content=1`, headers: {} });
  expect(screen.queryByText('Start Quiz')).toBeNull();
  reply();

  await leave();
  // The lock applies also to a quiz that is opened on its own, without a parent: the alert gives
  // the reason and nothing of the quiz is drawn.
  await open(6001, { parentId: null });
  expect((await waitForAlert()).title).toBe('Please go back and complete the previous lesson.');
  expect(screen.queryByText('Ready for your first bed?')).toBeNull();
});

test('the access rule of the loaded record covers the quiz, which does not start by itself', async () => {
  // The record below only says that access is denied, so the title shown comes from this default.
  app.store.getState().settings.settings!.access_controls = { default_restrict_message: { title: 'Members only' } };
  // The two settings pull against each other: one asks for a start without a press, the other
  // denies access, and the denial has to win.
  const record = { id: 6012, settings: { _autostart: true }, tq_access: { can_access: false } };
  app.site.fail(`GET ${quizPath}`, { body: record });
  await open(6012);
  await screen.findByText('Members only');
  expect(app.types).not.toContain('QUIZ_START_REQUEST');
});
