/*
 * Counts redraws instead of time while someone types or drags fifty times. The first test sends
 * keystrokes as messages of the web view and counts how often the page's HTML is built. The second
 * puts one mock in the place of the free answer input and of the sort rows, and counts its calls.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { TextInput } from 'react-native';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import type { QuestionAnswerState } from '../answers/types';
import { Card } from './testing';

const app = setUpApp();
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={app.store}>{children}</Provider>;
/**
 * One letter up to fifty, as a text grows while it is typed. The indexes 0 to 49 serve as finger
 * positions further down.
 */
const texts = Array.from({ length: 50 }, (_, at) => 'a'.repeat(at + 1));
beforeEach(() => app.launch());

test('the page with the blanks is built and loaded once while one types', async () => {
  const stored: QuestionAnswerState[] = [];
  const built = jest.fn((html: string) => html);
  getExternalCodeSetup().quizApi.setWrapQuestionHtmlFilter(built);
  await render(<Card name="cloze" stored={stored} />, { wrapper });
  const { source } = screen.getByTestId('web-view').props;
  for (const inputValue of texts) {
    const data = JSON.stringify({ type: 'ON_PLEXARN_INPUT_CHANGE', inputName: '0', inputValue });
    await fireEvent(screen.getByTestId('web-view'), 'message', { nativeEvent: { data } });
  }
  console.log(`${texts.length} keystrokes in a blank: ${built.mock.calls.length} page`);
  // One more than the keystrokes, because the card stores an empty state when it is first shown.
  expect(stored).toHaveLength(texts.length + 1);
  expect(built).toHaveBeenCalledTimes(1);
  // `toBe` compares identity, so a new `source` object with equal content would fail as well.
  expect(screen.getByTestId('web-view').props.source).toBe(source);
});

test('typing and dragging redraw no input and no row', async () => {
  const drawn = jest.fn(({ onChangeText }: any) => <TextInput testID="part" onChangeText={onChangeText} />);
  getExternalCodeSetup().quizAnswersApi.setFreeAnswerComponent((props) => drawn(props));
  getExternalCodeSetup().quizAnswersApi.setQuestionSortItemComponent((props) => drawn(props));

  await render(<Card name="free" stored={[]} />, { wrapper });
  for (const text of texts) await fireEvent.changeText(screen.getByTestId('part'), text);
  expect(drawn).toHaveBeenCalledTimes(1);

  await render(<Card name="sort" stored={[]} />, { wrapper });
  const rows = await screen.findByTestId('sortable-rows');
  await fireEvent(rows, 'dragStart', '0');
  // Forgets the draws of mounting and of the drag's start, so that just the moves are counted.
  drawn.mockClear();
  for (const y of texts.keys()) await fireEvent(rows, 'dragMove', y);
  console.log(`${texts.length} moves of a sort row: ${drawn.mock.calls.length} rows redrawn`);
  expect(drawn).not.toHaveBeenCalled();
});
