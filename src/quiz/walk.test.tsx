// A quiz with a question of each kind, whose line is cut at each of its requests in turn, and whose app is ended twice.
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { getNavigationService } from '@/navigation';
import { pressAlert, shownAlert } from '@/platform/testing';
import type { Trouble } from '../../site/server';
import { quizActions } from './actions';
import { changedState } from './answers/states';
import { ids, rightAnswers, type Name } from './questions/testing';
import { questionToViewModel } from './questions/viewModel';
import { getQuestions, getQuestionsState } from './selectors';
import { COURSE, quizPath } from './testing';

/**
 * Shared by the tests here; start puts the store of the newest launch on it, while its site stays
 * the same across launches.
 */
const app = setUpApp();
const QUIZ = 6005;
const state = () => app.store.getState();
const names = Object.keys(ids) as Name[];

/**
 * Each start replaces this, so the hook below ends the app that was launched last.
 */
let close: () => Promise<void>;
afterEach(() => close());
/**
 * The launch is given app.site again, so a restarted app meets the results and the request log of
 * the one before.
 */
const start = async () => void ({ store: app.store, close } = await openApp(app.site));

async function openQuiz(quizId = QUIZ) {
  // Navigation has to wait until the app shows its own screens, which the Forums label proves.
  await waitFor(() => screen.getAllByLabelText('Forums'));
  await act(async () =>
    getNavigationService().navigate('QuizSingleScreen', {
      quizId,
      courseId: COURSE,
      parent: 'course',
      parentId: COURSE,
    }),
  );
}

const realNow = Date.now;
// Tests wrap Date.now, and pressUntil does so at every press. Without this the shifted clock would
// leak into the next test.
afterEach(() => void (Date.now = realNow));

/**
 * Order matters: pressUntil takes the first match, so a retry or a Continue button goes before the
 * button of question 9.
 */
const waysOn = [/^(retry|(Start|Continue|Finish) Quiz|Complete)$/i, /^Question 9/];

/** As somebody who presses whatever the screen offers, until it shows what they want. */
async function pressUntil(isThere: () => unknown) {
  // The limit turns a quiz that goes round in circles into a failure instead of an endless test.
  for (let tries = 0; tries < 12; tries++) {
    // Throwing makes waitFor look again. An undefined result means that the goal is on the screen,
    // and it is checked first so that nothing is pressed beyond it.
    const button = await waitFor(() => {
      if (isThere()) return undefined;
      const [found] = waysOn.flatMap((name) => screen.queryAllByRole('button', { name }));
      if (!found) throw new Error('There is no way on.');
      return found;
    });
    if (!button) return;
    // Buttons ignore a second press that comes too soon.
    const now = Date.now.bind(Date);
    // The shifts add up, as each wraps the one before: after three presses the clock is 9 seconds
    // ahead.
    Date.now = () => now() + 3000;
    await fireEvent.press(button);
  }
  throw new Error('The quiz never went on.');
}

const answers = { ...rightAnswers, upload: { selectedDocument: { uri: 'file:///plan.pdf', name: 'plan.pdf' } } };

const answer = (some: Name[]) =>
  act(async () => {
    for (const name of some) {
      // The question is read from the store anew for each name, so it includes what the earlier
      // rounds of this loop changed.
      const question = getQuestions(state(), QUIZ)!.find(({ id }) => id === ids[name])!;
      const answered = changedState(questionToViewModel(question), answers[name]);
      app.store.dispatch(quizActions.changeAnswer(QUIZ, question.index!, answered));
    }
  });

const isAnswering = () => screen.queryByText(/^Question \d of 9$/);

const requests = [
  `GET ${quizPath}`,
  `POST ${quizPath}/start`,
  'GET tessarine-app/learndash/v1/quiz/user_quizdata',
  `POST ${quizPath}/cookies`,
  `POST ${quizPath}/upload`,
  `POST ${quizPath}/save`,
];
const cuts: [string, Trouble][] = [
  ['before it arrives', 'dropped connection'],
  ['after the site has done it', 'lost answer'],
];

// Six requests with two cuts each give twelve tests. The title shows the request and the moment,
// not the name of the trouble.
test.each(requests.flatMap((request) => cuts.map(([when, cut]) => [request, when, cut] as const)))(
  '%s, cut %s: nothing is lost, and nothing is booked twice',
  async (request, _when, cut) => {
    const quiz = app.site.db.quizzes.find(({ id }) => id === QUIZ)!;
    // Set in the site's data before the app starts, so that the app loads the quiz with this
    // setting.
    Object.assign(quiz.settings!, { _quizSummaryHide: true });
    await start();
    await app.logIn();
    // Arranged before the quiz opens, because some of these requests may go out at its opening.
    app.site.fail(request, cut, 1);
    await openQuiz();
    await pressUntil(isAnswering);
    await answer(names.slice(0, 5));

    await close();
    // There is no second login: the session has to outlive the restart just as the answers do.
    await start();
    await openQuiz();
    await pressUntil(isAnswering);
    // Exactly the five answers given before the restart must be back, none lost and none added.
    expect(getQuestionsState(state(), QUIZ)?.filter(({ questionCompleted }) => questionCompleted).size).toBe(5);
    await answer(names.slice(5));
    await waitFor(async () => {
      // A cut request can raise an alert. It is pressed within the polling, so the check is simply
      // repeated until the answer has its one entry.
      if (shownAlert()) await act(async () => pressAlert('Retry'));
      expect(getQuestionsState(state(), QUIZ)?.get(names.length)?.apiAnswer).toHaveLength(1);
    });
    // Stops as soon as the save is sent, so the app is ended right after, whether or not the reply
    // has arrived.
    await pressUntil(() => app.site.sent(`POST ${quizPath}/save`).length > 0);

    await close();
    await start();
    await openQuiz();
    // Either button means that no attempt is open. Since pressUntil looks before it presses, it
    // doesn't start another one.
    await pressUntil(() => screen.queryByText('Take Again') ?? screen.queryByText('Start Quiz'));
    // Had the request never been sent, the cut would not have happened and the case would prove
    // nothing.
    expect(app.site.sent(request)).not.toEqual([]);
    // The list must hold exactly one result: a second booking fails here, and so does a lost
    // answer that lowers the 100.
    expect(app.site.db.results.filter((one) => one.quiz === QUIZ)).toEqual([expect.objectContaining({ result: 100 })]);
  },
);

test('a quiz against the clock waits for a press after the app was ended, also at the second visit, and has the time that was left', async () => {
  await start();
  await app.logIn();
  await openQuiz(6007);
  // Pressed once: on a busy machine a second press would start the quiz twice.
  await fireEvent.press(await screen.findByRole('button', { name: 'Start Quiz' }));
  await screen.findByText('Air');
  const now = Date.now.bind(Date);
  // A minute passes on the clock, and the app is ended and launched again under the shifted time.
  Date.now = () => now() + 60_000;
  await close();
  await start();
  for (let visit = 0; visit < 2; visit++) {
    await openQuiz(6007);
    await screen.findByText('Continue Quiz');
    const asked = () => app.site.sent('GET tessarine-app/learndash/v1/quiz/user_quizdata').length;
    // The first launch asked once, so the visits after the restart bring the count to 2 and then
    // 3.
    await waitFor(() => expect(asked()).toBe(2 + visit));
    if (visit === 0) await act(async () => getNavigationService().getNavigator()?.goBack());
  }
  // Neither visit may have started a new attempt by itself.
  expect(app.site.sent(`POST ${quizPath}/start`)).toHaveLength(1);
  await pressUntil(() => screen.queryByText('Air'));
  // Accepts 20 to 39 seconds, which leaves room for the 3 seconds that each press adds and for a
  // slow machine.
  screen.getByText(/^00:00:[23]\d$/);
});
