/*
 * Measures how much work a running quiz causes: draws of the custom parts around a question,
 * mounted cards and autosave requests. The first test plays a timed quiz with 10 and with 200
 * questions, the second calls the autosave's interval callback by hand. Each figure goes to `tell`
 * with a second number, such as 0 for the draws.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Button } from 'react-native';
import { setUpApp } from '@/app/testing';
import { tell } from '@/app/testing/bench';
import { getExternalCodeSetup } from '@/hooks';
import { press, setUpQuizzes } from './testing';

const app = setUpApp();
const { quizOf, open } = setUpQuizzes(app);

test.each([10, 200])('with %i questions, typing, dragging and the clock redraw nothing around them', async (count) => {
  const quiz = quizOf(6007);
  const written = quizOf(6001).questions.find(({ type }) => type === 'free_answer')!;
  const sorted = quizOf(6005).questions.find(({ type }) => type === 'sort_answer')!;
  // Index 2 gets the sortable question, so it is number 3; ids count up from 100 because the
  // copies would otherwise share one.
  quiz.questions = Array.from({ length: count }, (_, at) => ({ ...(at === 2 ? sorted : written), id: 100 + at }));
  quiz.settings = { _timeLimit: 600 };

  const drawn = jest.fn(() => null);
  let cards = 0;
  const { quizApi, questionApiHooks } = getExternalCodeSetup();
  quizApi.setQuizScreenHeader(drawn);
  questionApiHooks.setQuestionNumberComponent(({ title, onPress }) => {
    drawn();
    return <Button title={`Go to ${title}`} {...{ onPress }} />;
  });
  questionApiHooks.setQuestionHintComponent(function Hint() {
    // Mounting adds one and unmounting takes it away, so `cards` is the number mounted now, not
    // the total so far.
    useEffect(() => {
      cards++;
      return () => {
        cards--;
      };
    }, []);
    return drawn();
  });
  await open(6007);
  await press('Start Quiz');
  await press('Next');
  await screen.findByText(`Question 2 of ${count}`);
  await screen.findByText(/^00:09:5[0-7]$/);

  drawn.mockClear();
  const shown: string = screen.getByText(/^00:09/).props.children;
  for (const text of ['w', 'wo', 'wor', 'worm']) {
    await fireEvent.changeText(screen.getByPlaceholderText('Write Here...'), text);
  }
  // Once the noted time is gone, at least one tick of the clock lies within the counted span.
  await waitFor(() => expect(screen.queryByText(shown)).toBeNull());
  tell(`Draws around the answer and the clock, ${count} questions`, drawn.mock.calls.length, 0, '');

  await press(/^go to 3$/i);
  const rows = await screen.findByTestId('sortable-rows');
  await fireEvent(rows, 'dragStart', '0');
  drawn.mockClear();
  for (let y = 300; y < 350; y++) await fireEvent(rows, 'dragMove', y);
  tell(`Draws around a dragged row, ${count} questions`, drawn.mock.calls.length, 0, '');
  tell(`Cards mounted of ${count}`, cards, 3, '');
});

test('ten ticks of the autosave without a change send one request', async () => {
  quizOf(6007).settings = { _quiz_saving: { quiz_resume: true, quiz_resume_cookie_send_timer: 777 } };
  const intervals = jest.spyOn(globalThis, 'setInterval');
  await open(6007);
  await press('Start Quiz');
  await screen.findByText('Air');
  // 777 seconds become a delay of 777000 ms, which singles out the autosave among all intervals.
  // Until it is registered, `find` yields undefined, the `[0]` throws and `waitFor` tries again.
  const tick = await waitFor(() => intervals.mock.calls.find(([, delay]) => delay === 777_000)![0]);
  tick();
  await waitFor(() => expect(app.types).toContain('QUIZ_SAVE_REQUEST_SUCCESS'));
  for (let ticks = 1; ticks < 10; ticks++) tick();
  tell('Saves asked for in ten ticks', app.types.filter((type) => type === 'QUIZ_SAVE_REQUEST').length, 1, '');
  intervals.mockRestore();
});
