/*
 * Runs the leading functions on fake timers against a mocked phone module that notes its calls in
 * one list, so their order and window numbers can be compared.
 */
import { leadReader, leadReaderToTitle } from '.';

const mockAsked: string[] = [];
let mockIsWriting = false;
jest.mock('react-native', () => ({ findNodeHandle: () => 8 }));
jest.mock('../keyboard', () => ({ isKeyboardShown: () => mockIsWriting }));
jest.mock('../phoneModule', () => {
  const note = (name: string) => async (value: number) => {
    mockAsked.push(`${name} ${value}`);
    // The call is noted before it fails, so the rejection has to be swallowed by the code under
    // test.
    if (name === 'into') throw new Error('The view is gone');
  };
  return {
    phoneModule: {
      rememberReader: note('at'),
      leadReaderInto: note('into'),
      leadReaderToTitle: () => note('title')(0),
      leadReaderBack: note('back'),
    },
  };
});

test('a screen reader is led into a window that stays, and back from each one unless a field has the keyboard', () => {
  jest.useFakeTimers();
  const leaveSheet = leadReader(null);
  jest.runAllTimers();
  const leaveQuestion = leadReader(null);
  leaveQuestion();
  leaveSheet();
  // The second window was left before its 600 ms had passed, so nothing led into it.
  expect(mockAsked).toEqual(['at 1', 'into 8', 'at 2']);
  jest.runAllTimers();
  expect(mockAsked.slice(3)).toEqual(['back 2', 'back 1']);

  leadReader(null)();
  mockIsWriting = true;
  jest.runAllTimers();
  // The keyboard is looked at when the timer ends, not on leaving, so "back 3" stays out.
  expect(mockAsked.slice(5)).toEqual(['at 3']);

  leadReaderToTitle();
  jest.runAllTimers();
  mockIsWriting = false;
  leadReaderToTitle();
  jest.runAllTimers();
  expect(mockAsked.slice(6)).toEqual(['at 4', 'at 5', 'title 0']);
  jest.useRealTimers();
});
