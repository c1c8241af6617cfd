/*
 * Tests the quiz results from the counting ring and the passing points up to whole screens. The
 * screen tests run the app against a simulated site: `handIn` opens the app, logs in and completes
 * a quiz, and its return value serves as the route's parameters. Tests that need other settings or
 * answers change that value before they open the screen.
 */
import { act, renderHook, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { getApi } from '@/api';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { go, press } from '@/app/testing/person';
import { getExternalCodeSetup } from '@/hooks';
import { pressAlert, waitForAlert } from '@/platform/testing';
import { passingPoints } from './scores';
import { useCountingRing } from './useCountingRing';

const BOARD = 'tessarine-app/learndash/v1/quiz/6005/leaderboard';
/**
 * The quiz id must match the one in `BOARD`, or the failures and requests checked there would
 * belong to another quiz.
 */
const place = { parent: 'course', parentId: 3018, courseId: 3018, quizId: 6005 };

test('the ring counts by tens, then by ones, and stops at the score', async () => {
  jest.useFakeTimers();
  // A set keeps each value once, in order of first appearance, so repeated renders with the same
  // number do not matter.
  const shown = new Set<number>();
  await renderHook(() => shown.add(useCountingRing(32.5)));
  // Each tick has its own `act`, so that its render is finished before the next one. Twenty ticks
  // of 100 ms are more than the six changes need, which also proves that the ring stops at 32.5.
  for (let step = 0; step < 20; step++) await act(async () => jest.advanceTimersByTime(100));
  jest.useRealTimers();
  expect([...shown]).toEqual([0, 10, 20, 30, 31, 32, 32.5]);
});

// 7 * 75 / 100 is 5.25 and 10 * 75 / 100 is 7.5, cut to 5 and 7. Rounding would give 8 for the
// second. Missing points count as 0.
test.each([
  [7, 5],
  [10, 7],
  [undefined, 0],
])('75 percent of %s points are %d', (possible_points, points) => {
  expect(passingPoints({ possible_points, passing_percentage: 75 })).toBe(points);
});

describe('after an attempt', () => {
  const app = setUpApp();
  // Set by `handIn` and called after each test, so a test in this block has to call `handIn`
  // first.
  let close: () => Promise<void>;
  afterEach(async () => {
    await close();
    jest.restoreAllMocks();
  });

  const closeAlert = async () => {
    // The title is read before the alert is dismissed, so that the test can compare it afterwards.
    const { title } = await waitForAlert();
    await act(async () => pressAlert('OK'));
    return title;
  };

  /** Of nine questions and 14 points, only the free answer is right. */
  async function handIn() {
    // The parentheses let the destructuring assign to the existing variables instead of opening a
    // block.
    ({ store: app.store, close } = await openApp(app.site));
    await app.logIn();
    // Waits for the home content before the API is used, so that the login has taken effect in the
    // app.
    await waitFor(() => screen.getAllByLabelText('Forums'));
    const api = getApi(app.store.getState().config);
    const quiz = await api.getQuiz(6005);
    const questions = await api.startQuiz(6005, {}, { course_id: 3018 });
    const { data: result } = await api.completeQuiz(6005, { 3: ['Mulch'] }, {});
    return { ...place, quiz, questions, result };
  }

  test('the result is saved to the leaderboard once, also after a failure', async () => {
    await go('QuizResults', await handIn());
    await screen.findByText('1 of 9 questions answered correctly.');
    await screen.findByText('92.86%');
    screen.getByLabelText('7.14%, Not passed');
    expect(screen.queryByText('View Certificate')).toBeNull();

    // Just one request fails, so the second press goes through. The button must still be there
    // after the failure and be gone after the success.
    app.site.fail(`POST ${BOARD}`, 'dropped connection', 1);
    await press(/Save Result/);
    expect(await closeAlert()).toBe('Something went wrong.');
    await press(/Save Result/);
    expect(await closeAlert()).toBe('Result is successfully saved');
    await screen.findByText('Mara Lindqvist');
    expect(screen.queryByText('Save Result')).toBeNull();
    // One of 14 points is 7.1428..., sent as 7.14.
    expect(app.site.sent(`POST ${BOARD}`).at(-1)!.body).toEqual({ point: 1, result: 7.14 });
  });

  test('details and review do without the site’s labels, and without the verdict on a question', async () => {
    Object.assign(app.site.db.settings.learndash, { labels: {} });
    const attempt = await handIn();
    // Takes the verdict on one question out of the result before the review gets it.
    delete attempt.result.answers![1];
    await go('QuizResults', attempt);
    await press('View Details');
    await screen.findByText('Quiz Details');
    // The passing score is 80% of 14 points: 11.2, cut to 11.
    for (const text of ['Soil', '33%', '1 point', '80%', '11 points']) expect(screen.getByText(text)).toBeTruthy();
    await screen.findByText('Not ripe yet');
    await press('Review Quiz');
    await screen.findByText('Question 1 of 9');
    expect(screen.getByText('Answer is empty')).toBeTruthy();
  });

  test('the quiz’s settings hide parts, and custom code replaces them', async () => {
    getExternalCodeSetup().quizResultApi.setResultQuizTime(({ result }) => <Text>Scored {result.result}</Text>);
    const attempt = await handIn();
    // The settings are changed on the fetched quiz, which the route carries to the screen, so this
    // has to come before `go`.
    Object.assign(attempt.quiz.settings!, {
      _toplistData: { toplistDataShowIn: 0 },
      _btnRestartQuizHidden: true,
      _btnViewQuestionHidden: true,
      _showCategoryScore: false,
    });
    await go('QuizResults', attempt);
    await screen.findByText('Scored 7.14');
    for (const text of ['Leader Board', 'Take Again']) expect(screen.queryByText(text)).toBeNull();
    await press('View Details');
    await screen.findByText('Passing Score');
    for (const text of ['Categories', /Review Quiz/]) expect(screen.queryByText(text)).toBeNull();
  });

  test('the profile lists all attempts from one request', async () => {
    await handIn();
    // Adds 24 references to the first stored result, so the list is long enough to show whether it
    // asks the site more than once.
    app.site.db.results.push(...Array(24).fill(app.site.db.results[0]));
    await go('ProfileResults', { user: { id: 1 } });
    await screen.findAllByText('Score 1 out of 9 Question');
    expect(screen.getAllByText('Points: 1/14')[0]).toBeTruthy();
    expect(app.site.sent('GET tessarine-app/learndash/v1/quiz/user_quizdata')).toHaveLength(1);
  });
});
