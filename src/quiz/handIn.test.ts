/*
 * Runs the whole app against a simulated site and checks what becomes of an attempt that is handed
 * in while something goes wrong. Most tests answer a question, make the site fail or hold back its
 * answer, complete the quiz, and then compare the store with the attempts the site has booked. A
 * relaunch within a test stands for the phone having ended the app. The recurring demand is that
 * an attempt is booked once, for the right person, and that the answers survive until then.
 */
import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { viewAsRestoreRequest, viewAsSwitchRequest } from '@/auth/viewAs/actions';
import { getOwner } from '@/learn/offline/owner';
import { ActionTypes } from '@/store/actionTypes';
import { AppStorage, getStoredJsonItem, saveStoredJsonItem } from '@/store/persistence/storage';
import { makeAction } from '@/store/action';
import type { Trouble } from '../../site/server';
import { quizActions } from './actions';
import type { QuestionAnswerState } from './answers/types';
import { getHeldAttempt, getProgress, hasNewerAnswers } from './selectors';

const app = setUpApp();
/**
 * Read anew at each call, since the store moves on between the steps of a test.
 */
const state = () => app.store.getState();
const path = 'tessarine-app/learndash/v1/quiz/:id';
const QUIZ = 6007;
const save = `POST ${path}/save`;
const quizAssociatedIds = { course_id: 3018 };
/**
 * Counts what the site has booked, not what was sent: an attempt whose answer was lost counts as
 * well, and so would a second booking of the same attempt.
 */
const booked = () => app.site.db.results.filter(({ quiz }) => quiz === QUIZ).length;

const answer: QuestionAnswerState = {
  apiAnswer: ['a'],
  questionCompleted: true,
  questionInternalState: { selectedIndexes: [0] },
};

/** Pauses between two tries are over at once. */
let restoreWaits: () => void;
/**
 * How long an interval of 10,000 ms really takes. Tests that need such a wait to run out lower it,
 * and must set it back, because the variable outlives the test.
 */
let patience = 10_000;
beforeEach(async () => {
  // Taken before the spy is set, since the mock would otherwise call itself.
  const { setInterval: real } = globalThis;
  // An interval of exactly 10,000 ms lasts as long as the patience, any other of a second or more
  // fires at once, and shorter ones are left alone: 3000 becomes 0, 500 stays 500.
  const waits = jest
    .spyOn(globalThis, 'setInterval')
    .mockImplementation(((run: () => void, delay: number) =>
      real(run, delay === 10_000 ? patience : delay >= 1000 ? 0 : delay)) as typeof real);
  restoreWaits = () => waits.mockRestore();
  await app.launch();
  await app.logIn();
});
afterEach(() => restoreWaits());

/**
 * The answer is given only once the state knows what was booked before, so that this question to
 * the site is over before a test goes on to hand in.
 */
async function answerOne() {
  app.store.dispatch(quizActions.start({ id: QUIZ, form: null, quizAssociatedIds, random_order: [] }));
  await waitFor(() => expect(getProgress(state(), QUIZ)?.booked).toBeDefined());
  app.store.dispatch(quizActions.changeAnswer(QUIZ, 1, answer));
}

/**
 * Unattended means that nobody is there to press again, so the app has to retry by itself;
 * otherwise a failure is left to the member. The answers match those that answerOne gives.
 */
const complete = (isUnattended: boolean) =>
  app.store.dispatch(
    quizActions.complete({
      quizId: QUIZ,
      title: 'Before the kettle boils',
      answers: { 1: ['a'] },
      form: null,
      quizAssociatedIds,
      course: { id: 3018 },
      isUnattended,
    }),
  );

/**
 * Troubles that leave it open whether the site took the attempt, or say nothing about the attempt
 * itself. Each one runs through both tests below.
 */
const unanswered: [what: string, trouble: Trouble][] = [
  ['a lost connection', 'dropped connection'],
  ['a fault of the site', { status: 500, code: 'internal_server_error' }],
  ['a site that is being updated', { status: 503 }],
  ['a gateway', { page: 502 }],
  ['the login page of a hotel', { page: 200 }],
  ['quizzes that are switched off', { status: 404, code: 'rest_no_route' }],
  ['an attempt that was booked, whose answer was lost', 'lost answer'],
];

describe.each(unanswered)('%s', (_what, trouble) => {
  test('keeps what nobody can hand in again until the site has it, once', async () => {
    await answerOne();
    // Seven failures are more than the six tries after which a site that can't take the quiz is
    // given up in a later test, so troubles that book nothing must not count towards that limit.
    app.site.fail(save, trouble, 7);
    complete(true);
    await waitFor(() => expect(state().singleQuiz.completed.has(QUIZ)).toBe(true));
    expect(booked()).toBe(1);
    // Once the site has the attempt, the phone holds it no longer.
    expect(getHeldAttempt(state(), QUIZ)).toBeUndefined();
  });

  test('leaves what was pressed to the member, also after the phone has ended the app', async () => {
    await answerOne();
    app.site.fail(save, trouble, 1);
    complete(false);
    await waitFor(() => expect(app.types).toContain('QUIZ_COMPLETE_REQUEST_FAILURE'));
    await app.launch();
    await app.start();
    await waitFor(() => expect(getProgress(state(), QUIZ)?.handIn?.isForMember).toBe(true));
    // The one request is the press that failed. The relaunch has found the attempt and offers it,
    // but sent nothing by itself.
    expect(app.site.sent(save)).toHaveLength(1);
    complete(false);
    await waitFor(() => expect(state().singleQuiz.completed.has(QUIZ)).toBe(true));
    expect(booked()).toBe(1);
  });
});

// Refusals that another try wouldn't change. Unlike the troubles above they are reported after a
// single request, even when unattended.
test.each([
  ['a course that the member has not joined', { status: 403, code: 'learndash_json_no_access' }],
  ['no attempts that are left', { status: 403, code: 'learndash_json_quiz_taken' }],
])('%s: the refusal names the quiz, and the answers stay for the next visit', async (_what, trouble) => {
  await answerOne();
  app.site.fail(save, { ...trouble, message: 'Not you.' });
  complete(true);
  await waitFor(() => expect(state().singleQuiz.completeErrorCode).toBe('Before the kettle boils: Not you.'));
  // Nothing waits to be handed in any more, yet the answers still count as newer than what the
  // site has.
  expect(getProgress(state(), QUIZ)?.handIn).toBeUndefined();
  expect(hasNewerAnswers(state(), QUIZ)).toBe(true);
  expect(app.site.sent(save)).toHaveLength(1);
});

test('a site that cannot take a quiz is told after six tries, and a press hands the answers in', async () => {
  await answerOne();
  // Without a count the failure lasts until mend is called, so the number of requests below is set
  // by the app and not by the site.
  const mend = app.site.fail(save, { status: 500, code: 'db_insert_error', message: 'Not now.' });
  complete(true);
  await waitFor(() => expect(state().singleQuiz.completeErrorCode).toBe('Before the kettle boils: Not now.'));
  expect(app.site.sent(save)).toHaveLength(6);
  mend();
  await app.launch();
  await app.start();
  // After six failed tries the attempt is the member's to hand in, although it began unattended
  // and the site works again by now.
  await waitFor(() => expect(getProgress(state(), QUIZ)?.handIn?.isForMember).toBe(true));
  complete(false);
  await waitFor(() => expect(state().singleQuiz.completed.has(QUIZ)).toBe(true));
  expect(booked()).toBe(1);
});

test('where the site does not tell what it has booked, it is asked once, and "Complete" does not wait for it', async () => {
  const list = 'GET tessarine-app/learndash/v1/quiz/user_quizdata';
  // The entry has a title but nothing that tells which quiz it belongs to, so the app can't learn
  // from it whether the attempt was booked.
  app.site.fail(list, { body: [{ quiz: { post_title: 'A quiz' } }] });
  await answerOne();
  complete(false);
  await waitFor(() => expect(state().singleQuiz.completed.has(QUIZ)).toBe(true));
  expect(app.site.sent(list)).toHaveLength(1);
});

test('where the site does not tell what it has booked, only a press sends the answers again', async () => {
  app.site.fail('GET tessarine-app/learndash/v1/quiz/user_quizdata', { body: [{ quiz: { post_title: 'A quiz' } }] });
  app.site.fail(save, { status: 502 }, 1);
  complete(true);
  await waitFor(() => expect(state().singleQuiz.completeErrorCode).toMatch(/^Before the kettle boils: /));
  await app.launch();
  await app.start();
  await waitFor(() => expect(getProgress(state(), QUIZ)?.handIn?.isForMember).toBe(true));
  // Sending again by itself could book the attempt twice, as the app has no way to check. Hence
  // the single request, even though this completion was unattended.
  expect(app.site.sent(save)).toHaveLength(1);
  complete(false);
  await waitFor(() => expect(state().singleQuiz.completed.has(QUIZ)).toBe(true));
  expect(booked()).toBe(1);
});

test('a site that takes too long to tell what it has booked gets the answers all the same', async () => {
  // The wait of 10,000 ms shrinks to 50, so the app gives up on the held list during the test.
  patience = 50;
  const held = app.site.hold('GET tessarine-app/learndash/v1/quiz/user_quizdata');
  complete(false);
  await held.arrived;
  // The quiz completes while the list is still held back; it is released only afterwards.
  await waitFor(() => expect(state().singleQuiz.completed.has(QUIZ)).toBe(true));
  await held.release();
  patience = 10_000;
});

test('an attempt whose answer was lost is passed or failed as the site says, also if that is lost at first', async () => {
  await answerOne();
  app.site.fail(save, 'lost answer', 1);
  // The first look at the quiz fails too, so the app has to ask again before it knows whether the
  // attempt was passed.
  app.site.fail(`GET ${path}`, 'dropped connection', 1);
  complete(true);
  await waitFor(() => expect(state().singleQuiz.completed.get(QUIZ)?.is_pass).toBe(false));
  expect(booked()).toBe(1);
});

test('an attempt whose answer was lost waits for a list that takes long, and is booked once', async () => {
  await answerOne();
  app.site.fail(save, 'lost answer', 1);
  complete(false);
  await waitFor(() => expect(app.types).toContain('QUIZ_COMPLETE_REQUEST_FAILURE'));
  // Lowered only now, after the first press has failed. That attempt is booked although its answer
  // was lost, so a second press that didn't wait for the list would book it again.
  patience = 50;
  const held = app.site.hold('GET tessarine-app/learndash/v1/quiz/user_quizdata');
  complete(false);
  await held.arrived;
  // Four times the shortened patience: long enough for an app that gives up on the list to send
  // the answers a second time.
  await new Promise((resolve) => setTimeout(resolve, 200));
  await held.release();
  await waitFor(() => expect(state().singleQuiz.completed.has(QUIZ)).toBe(true));
  expect(booked()).toBe(1);
  patience = 10_000;
});

test('what an earlier version of the app was sending is offered to be handed in', async () => {
  const completion = { quizId: QUIZ, answers: { 1: { 0: 'a' } }, form: null, quizAssociatedIds, course: { id: 3018 } };
  // The earlier form keeps answers as a record by position instead of an array, and has a flag
  // beside the completion's other fields.
  const stored = { '1-1-6007': { owner: getOwner(state()), completion: { ...completion, isLastChance: true } } };
  await saveStoredJsonItem('unsentQuizzes', stored);
  await app.launch();
  await app.start();
  await waitFor(() => expect(getProgress(state(), QUIZ)?.handIn).toMatchObject({ completion, isForMember: true }));
  // Finding the stored attempt sends nothing; it waits for the press below, after which the stored
  // list is empty.
  expect(app.site.sent(save)).toEqual([]);
  complete(false);
  await waitFor(() => expect(state().singleQuiz.completed.has(QUIZ)).toBe(true));
  await waitFor(async () => expect(await getStoredJsonItem('unsentQuizzes')).toEqual({}));
});

test('a damaged list of what waits makes place for new answers', async () => {
  // JSON that is cut off, so reading the list fails. The new answer must still be stored, as the
  // one entry.
  await AppStorage.setItem('unsentQuizzes', '{"1-1-60');
  await answerOne();
  // An answer is stored at the next pause, which would fall into a later test.
  app.store.dispatch(quizActions.changePlace(QUIZ, { spentSeconds: 1 }));
  await waitFor(async () => expect(Object.keys(await getStoredJsonItem('unsentQuizzes'))).toHaveLength(1));
});

test('what a member has begun waits for their next login, and nobody else gets it', async () => {
  await answerOne();
  app.store.dispatch(quizActions.changePlace(QUIZ, { place: { nextQuestion: 7 }, spentSeconds: 30 }));
  app.store.dispatch(makeAction(ActionTypes.LOGOUT));
  // Emptied in place, so that the wait below can't be satisfied by the search of the first login.
  app.types.length = 0;
  await app.logIn(app.site.logins.administrator);
  await waitFor(() => expect(app.types).toContain('QUIZ_ATTEMPTS_FOUND'));
  // Meaningful only after the search has ended; before that, nothing would be held in any case.
  expect(getHeldAttempt(state(), QUIZ)).toBeUndefined();
  app.store.dispatch(makeAction(ActionTypes.LOGOUT));
  await app.logIn();
  // The first member gets back both the answer and the time spent, though another person has used
  // the app in between.
  await waitFor(() => expect(getHeldAttempt(state(), QUIZ)?.questionsState.get(1)).toEqual(answer));
  expect(state().singleQuiz.timer.get(QUIZ)).toBe(30);
});

test('what an administrator hands in waits for them while they see the app as a member', async () => {
  app.store.dispatch(makeAction(ActionTypes.LOGOUT));
  await app.logIn(app.site.logins.administrator);
  await answerOne();
  const mend = app.site.fail(save, 'dropped connection');
  complete(true);
  await waitFor(() => expect(app.site.sent(save)).not.toEqual([]));
  // Forgets the search that followed the login, so the next wait is for the one after the switch.
  app.types.length = 0;
  app.store.dispatch(viewAsSwitchRequest({ id: 3, name: 'Amina' }));
  await waitFor(() => expect(app.types).toContain('QUIZ_ATTEMPTS_FOUND'));
  expect(getHeldAttempt(state(), QUIZ)).toBeUndefined();
  mend();
  app.store.dispatch(viewAsRestoreRequest());
  await waitFor(() => expect(state().singleQuiz.completed.has(QUIZ)).toBe(true));
  // Checks both at once: a single result for this quiz, and that it belongs to the administrator
  // and not to the member whose view was open.
  expect(app.site.db.results.flatMap(({ quiz, member }) => (quiz === QUIZ ? member : []))).toEqual([2]);
});

test('what an administrator begins or hands in while they see the app as a member isn’t that member’s', async () => {
  const viewAsMara = async () => {
    app.types.length = 0;
    // The order matters: a search that ended before the switch doesn't count.
    app.store.dispatch(viewAsSwitchRequest({ id: 1, name: 'Mara' }));
    // The login before it may only now have looked for attempts.
    await waitFor(() => expect(app.types.join(' ')).toMatch(/VIEW_AS_SWITCH_SUCCESS .*QUIZ_ATTEMPTS_FOUND/));
  };
  app.store.dispatch(makeAction(ActionTypes.LOGOUT));
  await app.logIn(app.site.logins.administrator);
  await viewAsMara();
  await answerOne();
  const mend = app.site.fail(save, 'dropped connection');
  complete(true);
  await waitFor(() => expect(app.site.sent(save)).not.toEqual([]));
  app.store.dispatch(makeAction(ActionTypes.LOGOUT));

  app.types.length = 0;
  await app.logIn();
  await waitFor(() => expect(app.types).toContain('QUIZ_ATTEMPTS_FOUND'));
  expect(getHeldAttempt(state(), QUIZ)).toBeUndefined();
  // The member's own login neither shows the attempt nor starts to hand it in, although it was
  // begun in that member's view.
  expect(app.types).not.toContain('QUIZ_COMPLETE_REQUEST');
  mend();
  app.store.dispatch(makeAction(ActionTypes.LOGOUT));
  await app.logIn(app.site.logins.administrator);
  await viewAsMara();
  // Only when the administrator is back in the same view does the attempt go out, and it is booked
  // once.
  await waitFor(() => expect(booked()).toBe(1));
});
