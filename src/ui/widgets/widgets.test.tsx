/*
 * Draws the shared widgets as a user would meet them and checks the text, style or callback that
 * comes of it, then checks a few plain helpers: Base64, addresses and the reducer for card modals.
 * Widget tests go from a render through a press, a layout event or a call on a ref to what is then
 * on the screen. The phone's layout direction and the external code setup outlive a test, so the
 * tests that change them put them back themselves.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef, type PropsWithChildren } from 'react';
import { ScrollView, StyleSheet, Text } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { playPhone } from '@/platform/testing';
import { BuildConfigContext } from '@/store/config';
import { atob, btoa } from '@/lib/base64';
import { uiReducers } from '../reducers';
import { getFormattedUrl, getHostUrl } from '@/lib/urls';
import {
  addBackHandling,
  FadingScrollView,
  GradientView,
  IntercomButton,
  ProgressBar,
  SegmentedControl,
  SimplePager,
  withLoadingController,
  type FadingScrollViewHandle,
} from '.';

describe('a screen that loads its data', () => {
  // Only the loaded flag is renamed here; the other four names stay the usual ones. The screen
  // prints the names of the props it got, so one that the controller failed to keep back would
  // show in the text.
  const Screen = withLoadingController({ isLoadedProp: 'hasCourse' })((props: { title?: string }) => (
    <Text>{Object.keys(props).join()}</Text>
  ));
  const loadData = jest.fn();
  // Both tests count calls of this one mock, so the two calls of the first would otherwise break
  // the second.
  beforeEach(() => loadData.mockClear());
  const store = legacy_createStore(() => ({ network: { online: true } }));
  const wrapper = ({ children }: PropsWithChildren) => <Provider store={store}>{children}</Provider>;

  test('asks for them when it opens, and again after a failure', async () => {
    const { rerender } = await render(<Screen loadData={loadData} />, { wrapper });
    expect(loadData).toHaveBeenCalledTimes(1);
    // The mock changes no props, so with no flag and no error the controller ends at its failure
    // page, without a text.
    expect(screen.getByText('No data')).toBeOnTheScreen();
    await rerender(<Screen loadData={loadData} error="The course is private." />);
    expect(screen.getByText('The course is private.')).toBeOnTheScreen();
    await fireEvent.press(screen.getByText(/^retry$/i));
    // One call came from opening and one from the press; the new error in between adds none.
    expect(loadData).toHaveBeenCalledTimes(2);
  });

  test('gets only its own props, and asks for nothing that is there or on its way', async () => {
    const { rerender } = await render(<Screen loadData={loadData} hasCourse isLoading={false} title="Soil" />);
    expect(screen.getByText('title')).toBeOnTheScreen();
    // The new key makes React mount the screen afresh, so the effect that loads runs again, now
    // with `isLoading` set. Without the key it would not run, and the last check would say nothing
    // about loading.
    await rerender(<Screen key="loading" loadData={loadData} isLoading renderLoading={() => <Text>Wait</Text>} />);
    expect(screen.getByText('Wait')).toBeOnTheScreen();
    expect(loadData).not.toHaveBeenCalled();
  });
});

test('the pager draws one page, and says which', async () => {
  const pager = createRef<{ setPage: (index: number) => void }>();
  const onPageSelected = jest.fn();
  await render(
    <SimplePager ref={pager} onPageSelected={onPageSelected}>
      <Text>Likes</Text>
      <Text>Hearts</Text>
    </SimplePager>,
  );
  // A call through the ref goes past the library's event helpers, so `act` is needed for the new
  // page to be drawn before the queries. Pages count from 0.
  await act(async () => pager.current?.setPage(1));
  expect(screen.queryByText('Likes')).toBeNull();
  expect(screen.getByText('Hearts')).toBeOnTheScreen();
  expect(onPageSelected).toHaveBeenCalledWith({ nativeEvent: { position: 1 } });
});

test('a segment tells that it was pressed, and its owner decides', async () => {
  const onChange = jest.fn();
  await render(<SegmentedControl values={['Unread', 'Read']} selectedIndex={0} onChange={onChange} />);
  await fireEvent.press(screen.getByText('Read'));
  expect(onChange).toHaveBeenCalledWith({ nativeEvent: { selectedSegmentIndex: 1 } });
  // The owner left `selectedIndex` at 0, so the press alone must not move the selection.
  expect(screen.getByRole('tab', { selected: true })).toHaveTextContent('Unread');
});

test('a bar is filled as far as the work is done', async () => {
  await render(<ProgressBar progress={40} width={200} height={4} color="#0a0" />);
  // Progress is a percentage: 40 of 100 on a width of 200 gives 80.
  expect(screen.getByRole('progressbar').children[0]).toHaveStyle({ width: 80, backgroundColor: '#0a0' });
});

// The last value says whether the children are drawn. An unreadable gradient takes them away too,
// while one that is switched off leaves them.
test.each<[string, object, boolean]>([
  ['without a gradient', { showGradient: false }, true],
  [
    'on the one that the site writes',
    { gradientString: 'background: linear-gradient(90deg,#fff 0%,#000 100%);' },
    true,
  ],
  ['on none that it can read', { gradientString: 'none' }, false],
])('children stand %s', async (_, gradient, isThere) => {
  await render(
    <GradientView {...gradient}>
      <Text>Quote</Text>
    </GradientView>,
  );
  expect(screen.queryByText('Quote') !== null).toBe(isThere);
});

// The commas within `rgba(0, 0, 0, 0.5)` must not pass for several colours. In the last case the
// first gradient has two colours, but the second has one, and that drops the whole string.
test.each([
  ['linear-gradient(135deg,rgba(6,147,227,1) 0%,rgb(155,81,224) 100%)', true],
  ['radial-gradient(circle at center, white, #000)', true],
  ['linear-gradient(red)', false],
  ['linear-gradient(to right, rgba(0, 0, 0, 0.5) 20%)', false],
  ['linear-gradient(red, blue), radial-gradient(circle at center, red)', false],
])('Android gets no gradient of a single colour: %s is drawn: %s', async (gradientString, isDrawn) => {
  await render(<GradientView gradientString={gradientString} testID="gradient" />);
  // Without a style `flatten` returns undefined, which the empty object makes up for.
  const { backgroundImage } = StyleSheet.flatten(screen.getByTestId('gradient').props.style) ?? {};
  expect(backgroundImage).toBe(isDrawn ? gradientString : undefined);
});

// `sides` lists where the gradients run to, the one at the start first. Written from left to
// right, the start is on the left, so its gradient runs to the right.
test.each([
  ['left to right', false, ['right', 'left']],
  ['right to left', true, ['left', 'right']],
])('a row that scrolls sideways fades out at its start and end, written from %s', async (_, isRtl, sides) => {
  playPhone.turnLayout(isRtl);
  await render(<FadingScrollView scrollViewProps={{ horizontal: true }} />);
  const tree = JSON.stringify(screen.toJSON());
  // Turned back before the checks, since a failing one throws and would leave later tests with the
  // wrong direction.
  playPhone.turnLayout(false);
  expect([...tree.matchAll(/linear-gradient\(to (\w+)/g)].map(([, side]) => side)).toEqual(sides);
  // Phones would take a left or right for the start or end, and so mirror them once more.
  expect(tree).toMatch(/"start":0.*"end":0/);
  expect(tree).not.toMatch(/"(left|right)":0/);
});

test('a row that scrolls sideways is scrolled only where it is longer than its view', async () => {
  const scrollTo = jest.spyOn(ScrollView.prototype, 'scrollTo').mockImplementation(() => {});
  const row = createRef<FadingScrollViewHandle>();
  await render(<FadingScrollView ref={row} scrollViewProps={{ horizontal: true, testID: 'row' }} />);
  const scrollIn = async (view: number, content: number) => {
    await fireEvent(screen.getByTestId('row'), 'layout', { nativeEvent: { layout: { width: view, height: 40 } } });
    await fireEvent(screen.getByTestId('row'), 'contentSizeChange', content, 40);
    row.current!.scrollToMiddle({ x: 200, y: 0, width: 40, height: 40 });
    // This is the total so far, so 0 and then 1 means that only the second call scrolled: 300 fits
    // into 390, but not into 100.
    return scrollTo.mock.calls.length;
  };
  expect(await scrollIn(390, 300)).toBe(0);
  expect(await scrollIn(100, 300)).toBe(1);
});

test('the support chat has its button only in builds that have the chat', async () => {
  getExternalCodeSetup().configApi.setIntercomButton(() => <Text>Help</Text>);
  const { rerender } = await render(<IntercomButton />);
  // A registered button is not enough; the build's config must have the chat as well.
  expect(screen.queryByText('Help')).toBeNull();
  const intercom = {
    is_enabled_ios: true,
    is_enabled_android: true,
    intercom_app_id: 'a1',
    ios_key: null,
    android_key: null,
  };
  await rerender(
    <BuildConfigContext value={{ intercom }}>
      <IntercomButton />
    </BuildConfigContext>,
  );
  expect(screen.getByText('Help')).toBeOnTheScreen();
  resetExternalCodeSetup();
});

test("a screen answers Android's back button while it is there", async () => {
  const goBack = jest.fn((_name: string) => true);
  const Screen = addBackHandling(
    ({ name }: { name: string }) => <Text>{name}</Text>,
    (_, { name }) => goBack(name),
  );
  const { unmount } = await render(<Screen name="Sign up" />);
  playPhone.pressBack();
  // Unmounting has to end the subscription, so the second press adds no call.
  await unmount();
  playPhone.pressBack();
  expect(goBack.mock.calls).toEqual([['Sign up']]);
});

test('Base64 is read with and without its padding, and as links carry it', () => {
  // The last letter is the single byte e9, not the two of UTF-8. A character above ff, such as
  // 20ac below, has no such byte and throws.
  expect(btoa('caf\u00e9')).toBe('Y2Fm6Q==');
  // White space is skipped, and the closing `-` adds nothing to the result.
  expect(['Y2Fm6Q==', 'Y2Fm6Q', ' Y2Fm\n6Q-'].map(atob)).toEqual(Array(3).fill('caf\u00e9'));
  expect(atob()).toBe('');
  expect(() => btoa('\u20ac')).toThrow(/character/i);
});

test('addresses are shortened for people, and compared by their host', () => {
  expect(getFormattedUrl('www.garden.org/www.html')).toBe('garden.org/www.html');
  expect(getFormattedUrl(null)).toBe('');
  expect(getHostUrl('https://garden.org:8080/a?b')).toBe('garden.org');
});

test('the screen behind a card knows whether one lies over it', () => {
  const { cardModal } = uiReducers;
  const opened = cardModal(undefined, { type: 'OPEN_MODAL' });
  expect(opened).toEqual({ action: 'openModal' });
  // Closing is recorded as an action of its own, in place of the opening one.
  expect(cardModal(opened, { type: 'CLOSE_MODAL' })).toEqual({ action: 'closeModal' });
});
