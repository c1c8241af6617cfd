/*
 * Tests the question cards from the outside: a card is rendered by its name, gets events as a
 * finger, a keyboard, a web view or a screen reader would send them, and is judged by the states
 * that it adds to `stored`. The placing of matrix values, the countdown and the form are tested
 * directly. Every test starts with an empty `stored` and a launched app. Showing a card again with
 * the same array lets it go on from the last state.
 */
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react-native';
import { createRef, type ComponentRef, type ReactNode } from 'react';
import { DeviceEventEmitter, Dimensions, Text, TextInput, View } from 'react-native';
import { GestureHandlerRootView, State } from 'react-native-gesture-handler';
import { fireGestureHandler, getByGestureTestId } from 'react-native-gesture-handler/jest-utils';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import { playPhone, pressAlert } from '@/platform/testing';
import type { QuestionAnswerState } from '../answers/types';
import { useFieldAboveKeyboard } from '../components/keyboard';
import { QuizForm } from '../form/QuizForm';
import { aimAt, bindValue } from './matrix/placing';
import { QuizCountdown, type QuizCountdownHandle } from './QuizCountdown';
import { Card, type Name } from './testing';
import type { QuestionProps } from './types';

const app = setUpApp();
const wrapper = ({ children }: { children: ReactNode }) => <Provider store={app.store}>{children}</Provider>;
let stored: QuestionAnswerState[];
/**
 * Reads `stored` at the moment of the call, so a test may put another array there before it shows
 * a card.
 */
const show = (name: Name, props?: Partial<QuestionProps>) =>
  render(<Card {...{ name, stored }} {...props} />, { wrapper });

beforeEach(async () => {
  stored = [];
  await app.launch();
});
afterEach(() => jest.restoreAllMocks());

test('a card stores the empty state, and marks a stored one only if it holds an answer', async () => {
  await show('free');
  expect(stored).toEqual([{ apiAnswer: [], questionCompleted: false, questionInternalState: {} }]);
  await fireEvent.changeText(screen.getByPlaceholderText('Write Here...'), '');
  await show('free');
  // An empty text is kept in `apiAnswer`, but doesn't make the question completed when the card is
  // shown again.
  expect(stored.at(-1)).toMatchObject({ apiAnswer: [''], questionCompleted: false });

  // Holds an answer though it is marked as not completed. Showing the card has to correct that
  // flag and leave the rest alone, `questionSkiped` included.
  stored = [
    { apiAnswer: ['a'], questionCompleted: false, questionInternalState: { input: 'a' }, questionSkiped: true },
  ];
  await show('free');
  expect(stored.at(-1)).toEqual({ ...stored[0], questionCompleted: true });
});

describe('the keyboard', () => {
  /** The card's scroll area, and the keyboard that comes over its lower end. */
  async function openKeyboard() {
    const { result } = await renderHook(() => useFieldAboveKeyboard());
    const scrollTo = jest.fn();
    Object.assign(result.current.innerRef, { current: { scrollTo } });
    const event = { duration: 0, endCoordinates: { screenX: 0, screenY: 500, width: 390, height: 321 } };
    // Both events of one opening are sent, and still a field may be moved just once.
    for (const name of ['keyboardWillShow', 'keyboardDidShow']) DeviceEventEmitter.emit(name, event);
    return scrollTo;
  }

  test.each([
    [240, 1],
    [3000, 0],
  ])('moves a field of %i points %i times, since a long essay may be corrected at its top', async (height, times) => {
    // Settles when the focused field is measured, so that a count of 0 isn't read before the code
    // had its chance to scroll.
    const measured = Promise.withResolvers<void>();
    // The field begins at y 900, below the keyboard's top edge at 500, so its height alone decides
    // between the two cases.
    const measureInWindow = (tell: (...frame: number[]) => void) => {
      tell(0, 900, 390, height);
      measured.resolve();
    };
    jest.spyOn(TextInput.State, 'currentlyFocusedInput').mockReturnValue({ measureInWindow } as never);
    const scrollTo = await openKeyboard();
    await measured.promise;
    expect(scrollTo).toHaveBeenCalledTimes(times);
  });

  test('leaves the blank in sight that has the focus', async () => {
    const scrollTo = await openKeyboard();
    await show('cloze');
    // Puts the top of the page at y 400 in the window. `inputEnd` counts from there.
    jest
      .spyOn(View.prototype as ComponentRef<typeof View>, 'measureInWindow')
      .mockImplementation((tell) => tell(0, 400, 390, 900));
    const focusAt = (inputEnd: number) =>
      fireEvent(screen.getByTestId('web-view'), 'message', { nativeEvent: { data: JSON.stringify({ inputEnd }) } });
    await focusAt(100);
    expect(scrollTo).not.toHaveBeenCalled();
    await focusAt(800);
    const { height } = Dimensions.get('window');
    // The blank ends at 400 + 800 in the window, 50 more are kept free below it, and `height -
    // 321` is what the keyboard leaves. In a window 844 high that would be 1250 - 523 = 727.
    expect(scrollTo).toHaveBeenCalledWith({ y: 400 + 800 + 50 - (height - 321) });
  });
});

describe('blanks', () => {
  // A function, because the page has to be looked up again after a card is shown anew.
  const page = () => screen.getByTestId('web-view');
  const type = (inputName: unknown, inputValue: unknown) =>
    fireEvent(page(), 'message', {
      nativeEvent: { data: JSON.stringify({ type: 'ON_PLEXARN_INPUT_CHANGE', inputName, inputValue }) },
    });

  test('only a blank that exists is written, and its text stays inside its input', async () => {
    await show('cloze');
    // Quotes and angle brackets would end the `value` attribute early, and `$&` would turn into
    // the matched text if it were used as a replacement string.
    await type('0', '"><b>{___}$&');
    // There are two blanks, so 2 is the first index past the end. `length` and `__proto__` can be
    // read from any array and yet are no blanks.
    for (const name of ['2', '-1', 'length', '__proto__', '', null]) await type(name, 'x');
    // A value that isn't text is ignored, and so is the message below, which isn't valid JSON.
    await type('1', {});
    await fireEvent(page(), 'message', { nativeEvent: { data: '{' } });
    // Without the state from the first showing one entry is left, so none of the other messages
    // was stored. The untouched second blank is null.
    expect(stored.slice(1)).toMatchObject([{ apiAnswer: ['"><b>{___}$&', null], questionCompleted: true }]);

    await show('cloze');
    // Reads the inputs out of the HTML that the second card built from the stored answer.
    const values = [...page().props.source.html.matchAll(/<input [^>]*value="([^"]*)">/g)].map((match) => match[1]);
    expect(values).toEqual(['&quot;&gt;&lt;b&gt;{___}$&amp;', '']);
  });

  test('a keyboard that is still open changes nothing in a locked question', async () => {
    await show('cloze', { isLockedQuestion: true });
    const data = '{"type":"ON_PLEXARN_INPUT_CHANGE","inputName":"0","inputValue":"x"}';
    // Calls the handler itself, since `fireEvent` may skip an element that takes no events, and
    // then the lock wouldn't be tested.
    await act(() => page().props.onMessage({ nativeEvent: { data } }));
    expect(stored).toHaveLength(1);
  });

  test('they can be drawn without a web view', async () => {
    getExternalCodeSetup().quizApi.setQuestionClosedRenderMode('native');
    await show('cloze');
    // Both blanks are empty inputs here. The second is filled, so the first stays null in the
    // answer.
    await fireEvent.changeText((await screen.findAllByDisplayValue(''))[1]!, 'morning');
    expect(stored.at(-1)?.apiAnswer).toEqual([null, 'morning']);
  });
});

test('a sort row that was moved and put back confirms the order, one that was only held does not; custom code may hold back a drag', async () => {
  const card = { onDragStart: jest.fn(), onDragging: jest.fn(), onDragEnd: jest.fn() };
  const slot = jest.fn();
  // This callback never calls the `dragStart` that it is given, so the card isn't told of the
  // start, while moves and ends still come through.
  getExternalCodeSetup().quizAnswersApi.setSortItemOnDragStartCallback(slot);
  await show('sort', card);
  const rows = await screen.findByTestId('sortable-rows');
  await fireEvent(rows, 'dragStart', '2');
  await fireEvent(rows, 'dragMove', 300);
  // An end without an order stands for a row that was held but not moved, and confirms nothing.
  await fireEvent(rows, 'dragEnd', undefined, '2');
  expect(stored.at(-1)).toMatchObject({ questionCompleted: false });
  // The same order as before, but given explicitly, counts as an answer.
  await fireEvent(rows, 'dragEnd', ['0', '1', '2', '3'], '2');
  expect(slot).toHaveBeenCalledWith(expect.objectContaining({ index: 2, order: [0, 1, 2, 3] }));
  // No start, one move to 300, and two ends without arguments.
  expect(Object.values(card).map(({ mock }) => mock.calls)).toEqual([[], [[300]], [[], []]]);
  expect(stored.at(-1)).toMatchObject({ questionCompleted: true, questionInternalState: { order: [0, 1, 2, 3] } });

  await fireEvent(rows, 'dragEnd', ['2', '0', '1', '3'], '2');
  expect(stored.at(-1)).toMatchObject({ questionCompleted: true, questionInternalState: { order: [2, 0, 1, 3] } });
});

test('a screen reader sorts rows and places values without a drag', async () => {
  const choose = (element: ReturnType<typeof screen.getByText>, actionName: string) =>
    fireEvent(element, 'accessibilityAction', { nativeEvent: { actionName } });
  const actionsOf = (element: ReturnType<typeof screen.getByText>) =>
    element.props.accessibilityActions.map(({ label }: { label: string }) => label);
  // Looked up anew for each use, because the rows change places after an action.
  const movable = () => screen.getByTestId('sortable-rows').queryAll(({ props }) => props.accessibilityActions);
  await show('sort');
  await screen.findByTestId('sortable-rows');
  // The first row can't go up and the last can't go down.
  expect(movable().map(actionsOf)).toEqual([
    ['Move down'],
    ['Move up', 'Move down'],
    ['Move up', 'Move down'],
    ['Move up'],
  ]);
  await choose(movable()[0]!, 'Move down');
  await choose(movable()[3]!, 'Move up');
  // Moving the first row down gives [1, 0, 2, 3], and moving the last one up then gives [1, 0, 3,
  // 2].
  expect(stored.at(-1)).toMatchObject({ questionCompleted: true, questionInternalState: { order: [1, 0, 3, 2] } });

  // A new array, so that the matrix doesn't start from the answer of the sort question.
  stored = [];
  await render(
    <GestureHandlerRootView>
      <Card name="matrix" stored={stored} />
    </GestureHandlerRootView>,
    { wrapper },
  );
  const value = (index: number) => screen.getByTestId(`matrix-value-${index}`);
  // The labels of the first two cells, which also serve as the names of the actions.
  const [cell, other] = actionsOf(value(1));
  await choose(value(1), other);
  await choose(value(0), other);
  await choose(value(0), cell);
  // Value 1 goes to the second cell, value 0 pushes it from there into the tray, and then value 0
  // moves on to the first cell. Its old cell is left empty.
  expect(stored.at(-1)?.questionInternalState).toEqual({ answerIndexes: { 0: 0 } });
  await choose(value(0), 'Reset');
  expect(stored.at(-1)?.questionInternalState).toEqual({ answerIndexes: {} });
});

test('custom code is asked before each step of a matrix drag', async () => {
  const card = { onDragStart: jest.fn(), onDragging: jest.fn(), onDragEnd: jest.fn() };
  const { quizAnswersApi } = getExternalCodeSetup();
  const heldBack = jest.fn();
  quizAnswersApi.setMatrixItemOnDragStartCallback(({ dragStart }) => dragStart());
  // Of the three steps just this one isn't passed on, so the card should hear of the start and the
  // end but of no move.
  quizAnswersApi.setMatrixItemOnDraggingCallback(heldBack);
  quizAnswersApi.setMatrixItemOnDragEndCallback(({ dragEnd }) => dragEnd());
  await render(
    <GestureHandlerRootView>
      <Card name="matrix" stored={stored} {...card} />
    </GestureHandlerRootView>,
    { wrapper },
  );
  // A drag from lift to release, with one move to y 200 in between.
  const moves = [{ state: State.ACTIVE }, { state: State.ACTIVE, absoluteY: 200 }, { state: State.END }];
  await act(async () => fireGestureHandler(getByGestureTestId('matrix-value-1'), moves));
  await waitFor(() => expect(Object.values(card).map(({ mock }) => mock.calls.length)).toEqual([1, 0, 1]));
  expect(heldBack).toHaveBeenCalledWith(expect.objectContaining({ index: 1, item: expect.any(Object) }));
});

test('a matrix value moves, swaps or displaces, and aims by the edges of cells and tray', () => {
  expect(bindValue({ 0: 5 }, 1, 5)).toEqual({ 1: 5 });
  // Value 5 comes from cell 0, so the 6 that it pushes away takes that cell.
  expect(bindValue({ 0: 5, 1: 6 }, 1, 5)).toEqual({ 0: 6, 1: 5 });
  // Value 5 comes from the tray, so the 6 goes there and drops out of the map.
  expect(bindValue({ 1: 6 }, 1, 5)).toEqual({ 1: 5 });
  // Dropped on its own cell, the value is both the moved and the displaced one, and the map stays
  // the same.
  expect(bindValue({ 1: 5 }, 1, 5)).toEqual({ 1: 5 });

  // The cell reaches from 100 to just before 150, the tray from 200 to 350 with both ends. So 150
  // falls into the gap between them, and 351 lies below the tray.
  const aims = [100, 150, 200, 350, 351].map((y) =>
    aimAt(y, [{ pageY: 100, height: 50 }], { pageY: 200, height: 150 }),
  );
  expect(aims.map((aim) => aim.preselectedCellIndex ?? aim.isStartPositionPreselected)).toEqual([
    0,
    false,
    true,
    true,
    false,
  ]);
});

test('the hint of a matrix stands above its tray, and opens also when the values are locked', async () => {
  const onPress = jest.fn();
  const renderFooter = () => <Text onPress={onPress}>Hint</Text>;
  await render(
    <GestureHandlerRootView>
      <Card name="matrix" stored={stored} isLockedQuestion renderFooter={renderFooter} />
    </GestureHandlerRootView>,
    { wrapper },
  );
  const drawn = JSON.stringify(screen.toJSON());
  // The place of each text in the printed tree tells the order in which the parts are drawn.
  const places = ['matrix-cell-0', '"Hint"', 'matrix-tray'].map((one) => drawn.indexOf(one));
  expect(places).toEqual(places.toSorted((a, b) => a - b));
  await fireEvent.press(screen.getByText('Hint'));
  expect(onPress).toHaveBeenCalled();
  // The lock sits on the tray itself, and the hint stands outside it, so it can still be pressed.
  expect(screen.getByTestId('matrix-tray')).toHaveStyle({ pointerEvents: 'none' });
});

describe('an essay as a file', () => {
  const route = 'POST tessarine-app/learndash/v1/quiz/:id/upload';
  // Grows with each `pick`, so that a second press in the same test also comes late enough.
  let clock = 0;
  async function pick(name: string, type?: string) {
    // The button is deaf for a moment after a press.
    const now = jest.spyOn(performance, 'now').mockReturnValue(performance.now() + (clock += 3000));
    // The document has to be ready before the press, since the picker opens once the alert is
    // answered.
    playPhone.willPickDocuments([{ uri: `file:///${name}`, name, type, size: 1 }]);
    await fireEvent.press(screen.getByRole('button'));
    // From here on the real time counts again, for the alert and for the waiting that follows.
    now.mockRestore();
    await act(async () => pressAlert('Browse...'));
  }
  const uploaded = () => waitFor(() => expect(stored.at(-1)?.questionCompleted).toBe(true));

  // A specific type is kept even if the file's ending says something else. A missing type or the
  // general `application/octet-stream` is replaced by the one that fits the ending.
  test.each([
    ['song.bin', 'audio/mpeg', 'audio/mpeg'],
    ['notes.txt', 'application/octet-stream', 'text/plain'],
    ['plan.pdf', undefined, 'application/pdf'],
  ])('%s, picked as %s, goes as %s', async (name, type, sent) => {
    await show('upload');
    await pick(name, type);
    await uploaded();
    expect(app.site.db.uploads.at(-1)).toMatchObject({ name, type: sent });
    expect(stored.at(-1)?.apiAnswer).toEqual([expect.stringContaining('/uploads/')]);
  });

  test('a second file that is refused leaves nothing of the first', async () => {
    await show('upload');
    await pick('plan.pdf');
    await uploaded();
    await pick('plan.exe');
    await screen.findByText('Sorry, you are not allowed to upload this file type.');
    expect(stored.at(-1)).toMatchObject({ apiAnswer: [], questionCompleted: false });
    // The result of the first upload has to go too, or the card would still hold a file that is no
    // longer the answer.
    expect(stored.at(-1)?.questionInternalState.uploadResult).toBeUndefined();
  });

  test('an upload that was cut off is no answer, and starts again with its card', async () => {
    // Keeps the first upload waiting at the site, so that the card can be unmounted while it is
    // under way.
    const held = app.site.hold(route, 1);
    await show('upload');
    await pick('plan.pdf');
    await held.arrived;
    await screen.unmount();
    await held.release();
    // Nothing is picked this time: the card finds the unfinished upload in `stored` and sends the
    // file again.
    await show('upload');
    await uploaded();
    // Two requests went out, but one completed state was stored, so the answer to the unmounted
    // card's request wasn't written.
    expect(stored.filter(({ questionCompleted }) => questionCompleted)).toHaveLength(1);
    expect(app.site.sent(route)).toHaveLength(2);
  });
});

test('the countdown waits for its start, and reports its end once', async () => {
  jest.useFakeTimers();
  const [ref, onTimePassed, onTimeOver] = [createRef<QuizCountdownHandle>(), jest.fn(), jest.fn()];
  await render(<QuizCountdown secondsLimit={1} {...{ ref, onTimePassed, onTimeOver }} />);
  // Five seconds pass without `startTick`, and the full second is still shown.
  await act(() => jest.advanceTimersByTime(5000));
  expect(screen.getByText('00:00:01')).toBeTruthy();
  await act(() => ref.current?.startTick());
  await act(() => jest.advanceTimersByTime(5000));
  jest.useRealTimers();
  // A tick comes every half second. Nothing follows after 1, although the clock runs on for four
  // more seconds.
  expect(onTimePassed.mock.calls).toEqual([[0.5], [1]]);
  expect(onTimeOver).toHaveBeenCalledTimes(1);
  expect(screen.getByText('00:00:00')).toBeTruthy();
});

test('the form reports every field, with nothing for a required one that is empty', async () => {
  const onFormChange = jest.fn();
  const form = [
    { id: 1, type: 'text', fieldname: 'Name', required: true },
    { id: 2, type: 'checkbox', fieldname: 'Agree', required: true },
    { id: 3, type: 'yesno', fieldname: 'Frame?' },
    { id: 4, type: 'date', fieldname: 'Frost' },
    { id: 5, type: 'unknown' },
  ];
  await render(<QuizForm quiz={{ form }} invalidFields={['1']} invalidEmails={[]} {...{ onFormChange }} />, {
    wrapper,
  });
  // The parts are matched by their shape, so the test doesn't depend on the date that the field
  // starts with.
  const date = {
    day: expect.stringMatching(/^\d\d$/),
    month: expect.stringMatching(/^\d\d$/),
    year: expect.any(String),
  };
  // One report holds all five fields, even the one of an unknown type. `toStrictEqual` tells a key
  // with undefined from a missing key, so the required fields must be there by name. Empty fields
  // that aren't required give an empty string.
  expect(onFormChange.mock.calls).toStrictEqual([[{ 1: undefined, 2: undefined, 3: '', 4: date, 5: '' }]]);
  // Two fields are required, but `invalidFields` names just the first, so the message appears
  // once.
  expect(screen.getAllByText('Required')).toHaveLength(1);

  await fireEvent.changeText(screen.getByLabelText('Name'), 'Ada');
  await fireEvent.press(screen.getByRole('checkbox'));
  await fireEvent.press(screen.getAllByRole('radio')[1]!);
  expect(onFormChange).toHaveBeenLastCalledWith({ 1: 'Ada', 2: true, 3: 'no', 4: date, 5: '' });
  await fireEvent.press(screen.getByRole('checkbox'));
  // Clearing a required checkbox brings back undefined, not false, so it counts as empty again.
  expect(onFormChange.mock.lastCall[0]).toHaveProperty('2', undefined);
});
