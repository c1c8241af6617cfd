// What a learner sees, and what the site has, after each kind of answer to what the learner has done.
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { answer, go, press } from '@/app/testing/person';
import type { RouteName } from '@/navigation';
import { cacheDirectory, writeFile } from '@/platform/files';
import { closeAlerts, playPhone, shownAlert } from '@/platform/testing';
import type { Trouble } from '../../site/server';
import { assignmentActions } from './assignments/actions';

const app = setUpApp();
const open = setUpOpening(app);
const lms = 'tessarine-app/learndash/v1';
const message = 'The shed is locked.';
const updateFailed = 'Course Update Failed';

/**
 * The trouble is what the site is made to answer with, and `undefined` leaves it working. `isTold`
 * says whether the learner gets an alert.
 */
type Answer = [what: string, trouble: Trouble | undefined, isTold: boolean];

/**
 * Only the two answers that carry an error code count as a refusal. The last three leave open
 * whether the work arrived, so it is shown as done and sent again. The quiz test compares with the
 * name "refused without a status", so a change of that name must be made there too.
 */
const answers: Answer[] = [
  ['done', undefined, false],
  ['refused', { status: 403, code: 'learndash_json_no_access', message }, true],
  ['refused without a status', { status: 500, code: 'learndash_json_no_progress', message }, true],
  ['a gateway’s error', { page: 502 }, false],
  ['a page', { page: 200 }, false],
  ['nothing', 'dropped connection', false],
];

interface Submission {
  what: string;
  screen: [RouteName, object];
  /** Brings it to the site. */
  route: string;
  button: string;
  /** What follows the press. */
  goOn?: () => Promise<unknown>;
  /** How often it is sent before a refusal counts, when it was done without a network. */
  tries: number;
  /**
   * Titles of the alert: `online` when the refusal follows the press directly, `later` when the
   * work was done without a network and sent afterwards.
   */
  told: { online: string; later: string };
  isOnSite: () => boolean;
  /** As the screen says it. */
  isShownAsDone: () => boolean;
  /**
   * Takes the work back on the screen and on the site, since all answers are tried in turn within
   * one opened app.
   */
  undo: () => Promise<unknown>;
}

const hasButton = (name: string) => screen.queryByRole('button', { name }) !== null;
/**
 * A course without progress has no entry; `Boolean` turns that `undefined` into the `false` that
 * the tests compare with.
 */
const isDone = (course: number, step: number) => Boolean(app.site.db.progress[1]![course]?.includes(step));

const submissions: Submission[] = [
  {
    what: 'a lesson',
    screen: ['LessonSingleScreen', { courseId: 3003, lessonId: 4013 }],
    route: `POST ${lms}/lessons/:id/complete`,
    button: 'Mark Complete',
    tries: 2,
    told: { online: 'Could not complete lesson', later: updateFailed },
    isOnSite: () => isDone(3003, 4013),
    isShownAsDone: () => hasButton('Mark Incomplete'),
    undo: () => press('Mark Incomplete'),
  },
  {
    what: 'a topic',
    screen: ['LearnTopicSingleScreen', { courseId: 3007, lessonId: 4023, id: 4024 }],
    route: `POST ${lms}/topics/:id/complete`,
    button: 'Mark as Complete',
    tries: 2,
    told: { online: 'Could not complete topic', later: updateFailed },
    isOnSite: () => isDone(3007, 4024),
    isShownAsDone: () => hasButton('Mark Incomplete'),
    undo: () => press('Mark Incomplete'),
  },
  {
    what: 'an assignment',
    screen: ['LessonSingleScreen', { courseId: 3007, lessonId: 4029 }],
    route: `POST ${lms}/assignments/:step/upload`,
    button: 'Upload Assignments',
    goOn: async () => {
      // The file has to exist and the picker has to know its choice before "Browse..." is pressed.
      const uri = `${cacheDirectory}DocumentPicker/plan.pdf`;
      await writeFile(uri, 'Plan');
      playPhone.willPickDocuments([{ uri, name: 'plan.pdf', size: 4 }]);
      await answer('Browse...');
    },
    tries: 1,
    told: { online: 'Message', later: 'Message' },
    isOnSite: () => app.site.db.assignments.some(({ name }) => name === 'plan.pdf'),
    // The file's name alone doesn't prove that the upload is over: the "Cancel" button must be
    // gone as well.
    isShownAsDone: () => screen.queryByText('plan.pdf') !== null && !hasButton('Cancel'),
    // The assignment is removed straight from the site's data, so the screen learns of it only
    // through the request that follows.
    undo: async () => {
      app.site.db.assignments = app.site.db.assignments.filter(({ name }) => name !== 'plan.pdf');
      await act(async () => app.store.dispatch(assignmentActions.assignmentRequested(3007, 4029, true)));
    },
  },
];

describe.each(submissions)(
  '$what',
  ({ screen: [name, params], route, told, isOnSite, isShownAsDone, ...submission }) => {
    test.each([
      ['online', false],
      ['without a network', true],
    ])('that is done %s', async (_, isLater) => {
      await open();
      await go(name, params);
      for (const [what, trouble, isTold] of answers) {
        await waitFor(() => expect(screen.getByRole('button', { name: submission.button })).toBeEnabled());
        const before = app.site.sent(route).length;
        // Counts from this round's start, as the site's record of requests also holds those of
        // earlier rounds.
        const countSent = () => app.site.sent(route).length - before;
        const mend = trouble ? app.site.fail(route, trouble) : () => {};
        // The network goes before the press, so that the trouble is met only when the kept work is
        // sent on reconnecting.
        if (isLater) await act(async () => playPhone.setOffline());
        await press(submission.button);
        await submission.goOn?.();
        if (isLater) await act(async () => playPhone.setOnline());

        const title = isLater ? told.later : told.online;
        const said = title === updateFailed ? 'There was a problem updating' : message;
        // A lesson refused after offline work is sent twice before the alert; the same refusal
        // online, or a dropped connection, needs just one request here.
        const tries = isTold && isLater ? submission.tries : 1;
        // `what` stands on both sides so that a failed comparison names the answer it was at.
        await waitFor(() => expect([what, countSent() >= tries]).toEqual([what, true]));
        await waitFor(() => expect([what, shownAlert()?.title]).toEqual([what, isTold ? title : undefined]));
        // Without an alert `said` is compared with itself, so the wording matters only where one
        // is shown.
        expect(shownAlert()?.message ?? said).toContain(said);
        closeAlerts();
        // The site must work again before the network returns below, or the repeated request would
        // fail too.
        mend();
        // What had no answer would be sent again by itself, but later.
        await act(async () => playPhone.setOffline());
        await act(async () => playPhone.setOnline());
        await waitFor(() => expect([what, isShownAsDone(), isOnSite()]).toEqual([what, !isTold, !isTold]));
        // No second alert may come up, and refused work must not be sent again by the
        // reconnection. Where nobody is told, the number of requests is left open: both sides are
        // `false`.
        expect([what, shownAlert(), isTold && countSent()]).toEqual([what, undefined, isTold && tries]);

        if (!isTold) await submission.undo();
        await waitFor(() => expect([what, isShownAsDone(), isOnSite()]).toEqual([what, false, false]));
      }
    });
  },
);

describe('a quiz', () => {
  const quiz = 6007;
  const route = `POST ${lms}/quiz/:id/save`;
  const realNow = Date.now;
  afterEach(() => {
    // `Date.now` is replaced by plain assignment, which `restoreAllMocks` doesn't undo; that call
    // restores only the spy on `setInterval`.
    Date.now = realNow;
    jest.restoreAllMocks();
  });

  /** A toast shows it. */
  const told = () => app.store.getState().singleQuiz.completeErrorCode;

  // Whoever has pressed is told, and can press again. When the time is up, the answers are sent until the site has them.
  test.each([
    ['that is handed in', false],
    ['whose time is up', true],
  ])('%s', async (_, isTimeUp) => {
    // Taken before the spy is set, since the replacement calls it and would otherwise call itself.
    const { setInterval: real } = globalThis;
    // Intervals of exactly these lengths run without delay, whoever sets them; others keep their
    // pace.
    const pauses = [1000, 2000, 4000, 8000, 16_000];
    jest
      .spyOn(globalThis, 'setInterval')
      .mockImplementation(((run: () => void, delay: number) =>
        real(run, pauses.includes(delay) ? 0 : delay)) as typeof real);
    const record = app.site.db.quizzes.find(({ id }) => id === quiz)!;
    // With a single question, one tap on "Air" answers the whole quiz.
    record.questions = record.questions.slice(0, 1);
    await open();
    await go('QuizSingleScreen', { quizId: quiz, courseId: 3018, parent: 'course', parentId: 3018 });
    const countResults = () => app.site.db.results.filter((one) => one.quiz === quiz).length;

    for (const [at, [what, trouble, isRefused]] of answers.entries()) {
      await press(at ? 'Take Again' : 'Start Quiz');
      await fireEvent.press(await screen.findByText('Air'));
      const before = app.site.sent(route).length;
      const countSent = () => app.site.sent(route).length - before;
      const mend = trouble ? app.site.fail(route, trouble) : () => {};
      // Holds the clock as it stands in this round. Each round adds 91 seconds to the one before,
      // so by the third it is 273 seconds ahead and never runs backwards within the test.
      const now = Date.now.bind(Date);
      if (isTimeUp) Date.now = () => now() + 91_000;
      else await press('Complete');

      // After a dropped connection, someone who pressed "Complete" is told, but someone whose time
      // ran out isn't; a refusal is told in both cases.
      const isTold = isRefused || (!isTimeUp && trouble !== undefined);
      // Six is the first request and one more for each of the five shortened pauses. The refusal
      // with status 403 is final after one.
      const tries = isTimeUp && what === 'refused without a status' ? 6 : 1;
      const outcome = () => [what, countSent() >= tries, told() !== null, Boolean(told()?.includes(message))];
      await waitFor(() => expect(outcome()).toEqual([what, true, isTold, isRefused]));
      mend();
      // Where the learner was told, only this second press brings the answers in; otherwise they
      // must arrive without one.
      if (isTold) await press('Complete');
      await screen.findByText('Take Again');
      // The second press adds exactly one request, and each round leaves exactly one result: after
      // the third answer there are three, however often the answers were sent.
      expect([what, isTold && countSent(), countResults()]).toEqual([what, isTold && tries + 1, at + 1]);
    }
  });
});
