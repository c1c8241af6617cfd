/*
 * Checks that StatusBarManager passes on only changed styles, and that the controller picks its
 * style from a colour or from the brightness that its web page reports. The phone's setStatusBar
 * is a mock, while StatusBarManager is the real one and keeps its last style from test to test.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { isIos } from '@/platform/os';
import { setStatusBar } from '@/platform/screen';
import { StatusBarManager } from '../device/statusBar';
import { CoverImageStatusBarController } from './CoverImageStatusBarController';

// Jest lifts the mocks above the imports, so the modules under test load with a top inset of 47
// already in place.
jest.mock('react-native-safe-area-context', () => ({
  ...jest.requireActual('react-native-safe-area-context/jest/mock').default,
  initialWindowMetrics: {
    frame: { x: 0, y: 0, width: 390, height: 844 },
    insets: { top: 47, right: 0, bottom: 34, left: 0 },
  },
}));

jest.mock('@/platform/screen', () => ({ ...jest.requireActual('@/platform/screen'), setStatusBar: jest.fn() }));

// Has to run first: had an earlier test left the style light, the first call here would be dropped
// and the list would lack its light entry.
test('the phone is told only of a new style', () => {
  StatusBarManager.setBarStyle('light-content');
  StatusBarManager.setBarStyle('light-content');
  StatusBarManager.setBarStyle('dark-content');
  expect(jest.mocked(setStatusBar).mock.calls).toEqual([[{ content: 'light' }], [{ content: 'dark' }]]);
});

test.each([
  ['#101418', 'light-content'],
  ['#f4f6f1', 'dark-content'],
  [undefined, 'dark-content'],
])('over a cover of the colour %s the symbols are %s', async (backgroundColor, style) => {
  const onSetStatusStyle = jest.fn();
  await render(<CoverImageStatusBarController backgroundColor={backgroundColor} onSetStatusStyle={onSetStatusStyle} />);
  expect(onSetStatusStyle.mock.calls).toEqual([[style]]);
});

test('over a picture they follow its brightness, where it lies behind the status bar', async () => {
  const onSetStatusStyle = jest.fn();
  // An unescaped closing tag in the address would end the page's script early and add a third
  // match to the count below.
  const image = 'https://garden.org/covers/</script>.png';
  await render(<CoverImageStatusBarController image={image} onSetStatusStyle={onSetStatusStyle} />);
  // Android's covers end below the status bar.
  const pages = screen.queryAllByTestId('web-view', { includeHiddenElements: true });
  expect(pages).toHaveLength(isIos ? 1 : 0);
  // Each page has the web view's script and its own.
  expect(pages.flatMap(({ props }) => props.source.html.match(/<\/script>/g))).toHaveLength(2 * pages.length);

  // The limit is 127.5, so 127 gives light and 128 dark. The text that isn't JSON and the null
  // brightness must not reach the callback.
  const messages = ['{"statusBrightness":127}', '{"statusBrightness":128}', 'hello', '{"statusBrightness":null}'];
  for (const page of pages) for (const data of messages) await fireEvent(page, 'message', { nativeEvent: { data } });
  expect(onSetStatusStyle.mock.calls.flat()).toEqual(isIos ? ['light-content', 'dark-content'] : []);
});
