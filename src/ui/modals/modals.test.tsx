/*
 * Tests the sheets from the outside: what is drawn, what is hidden behind them, and which
 * callbacks run. Time is faked, so each slide is over once the test has waited for it. Sheets are
 * opened through a reference, a context or a `visible` prop. The last group plays the navigation
 * itself, reporting made-up screens through `screensChanged`, to check when a sheet leaves, comes
 * back or closes.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { use, type ReactNode } from 'react';
import { DeviceEventEmitter, Keyboard, Text, TextInput, View } from 'react-native';
import { Provider } from 'react-redux';
import { legacy_createStore } from 'redux';
import { setAsker } from '@/api';
import { isIos } from '@/platform/os';
import { defaultAppConfig } from '@/store/config';
import {
  BottomModal,
  ModalContext,
  PortalHost,
  PortalScrollableModal,
  screensChanged,
  useScrollableModal,
  withModal,
  type ModalControls,
} from '.';
import { wait } from '../testing';

/**
 * The reducer ignores its actions, so the state is the same for the whole file.
 */
const store = legacy_createStore(() => ({ config: defaultAppConfig, user: {} }));
const draw = (children: ReactNode) => render(<Provider store={store}>{children}</Provider>);

// Set before each render, as a timer started on the real clock couldn't be moved on by
// `advanceTimersByTime`.
beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(() => {
  jest.useRealTimers();
});

test('a sheet tells each step, and covers the app from anywhere in it', async () => {
  // All four handlers write into one list, so the order is checked along with the number of calls.
  const steps: string[] = [];
  const told = Object.fromEntries(
    ['onOpen', 'onOpened', 'onClose', 'onClosed'].map((step) => [step, () => steps.push(step)]),
  );
  let sheet!: ReturnType<typeof useScrollableModal>;
  const Screen = () => {
    // Taken out of the render, so that the test can call the same functions as the screen's code.
    sheet = useScrollableModal();
    return (
      <View testID="screen">
        <PortalScrollableModal ref={sheet.modalRef} {...told}>
          <Text>Move the topic</Text>
        </PortalScrollableModal>
      </View>
    );
  };
  await draw(
    <PortalHost>
      <Screen />
    </PortalHost>,
  );
  expect(screen.queryByText('Move the topic')).toBeNull();

  await act(async () => sheet.openModal());
  expect(screen.getByText('Move the topic')).toBeOnTheScreen();
  // The sheet is written inside this view but drawn by the `PortalHost`. Otherwise it would be
  // hidden here together with its screen.
  expect(screen.queryByTestId('screen')).toBeNull();
  await wait(500);
  // The sheet itself offers this button, and no `onRequestClose` is given: pressing it runs the
  // sheet's own `close`.
  await fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  await wait(500);
  expect(steps).toEqual(['onOpen', 'onOpened', 'onClose', 'onClosed']);
  expect(screen.queryByText('Move the topic')).toBeNull();
  expect(screen.getByTestId('screen')).toBeOnTheScreen();

  // Opened and closed within one `act`, before anything is drawn in between: the last call has to
  // win.
  await act(async () => {
    sheet.openModal();
    sheet.closeModal();
  });
  await wait(500);
  expect(screen.queryByText('Move the topic')).toBeNull();

  // This time the sheet is opened again while it is still closing. The end of the first closing
  // must not take the new one away.
  await act(async () => sheet.openModal());
  await act(async () => sheet.closeModal());
  await act(async () => {
    sheet.openModal();
    // A busy phone draws it only after the time in which it would have gone.
    jest.advanceTimersByTime(500);
  });
  expect(screen.getByText('Move the topic')).toBeOnTheScreen();
});

test('the app’s own sheet shows what a screen fills it with, and tells when it has closed', async () => {
  let modal!: ModalControls;
  const Screen = () => {
    modal = use(ModalContext);
    return <Text>Page</Text>;
  };
  // No `PortalHost` is needed, as the app's own sheet is drawn in its place beside the app.
  const App = withModal(Screen);
  await draw(<App />);
  const close = jest.fn();
  // Everything is set in one go before the sheet shows, as a screen would do it.
  await act(async () => {
    modal.setModalComponents({
      type: 'default',
      // `hide` is `hideModal` from the controls, pressed further down to close the sheet in the
      // permitted way.
      renderHeader: (hide) => <Text onPress={hide}>Done</Text>,
      renderContent: () => <Text>Comments</Text>,
    });
    modal.setModalCallbacks({ close });
    modal.setGestureCloseEnabled(false);
    modal.showModal();
  });
  expect(screen.getByText('Comments')).toBeOnTheScreen();
  expect(screen.queryByText('Page')).toBeNull();

  // With closing by touch off, the button beside the sheet is hidden from screen readers. It still
  // takes the touch, so it is pressed as a hidden element to show that nothing happens.
  expect(screen.queryByLabelText('Close')).toBeNull();
  await fireEvent.press(screen.getByLabelText('Close', { includeHiddenElements: true }));
  await wait(500);
  expect(close).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByText('Done'));
  await wait(500);
  // Counted only after the wait, because `close` belongs to `onClosed` and not to the press.
  expect(close).toHaveBeenCalledTimes(1);
  expect(screen.getByText('Page')).toBeOnTheScreen();
});

test('a modal closes when its owner says so', async () => {
  const onRequestClose = jest.fn();
  const onClose = jest.fn();
  // Holds the provider too, since `rerender` replaces the whole tree and not just the modal.
  const modal = (visible: boolean) => (
    <Provider store={store}>
      <BottomModal visible={visible} onRequestClose={onRequestClose} onClose={onClose}>
        <Text>Switch back?</Text>
      </BottomModal>
    </Provider>
  );
  await render(modal(true));
  await fireEvent.press(screen.getByRole('button', { name: 'Close' }));
  await wait(500);
  // The press only asks. `visible` is still true, so the modal has to stand there after the wait.
  expect(onRequestClose).toHaveBeenCalledTimes(1);
  expect(screen.getByText('Switch back?')).toBeOnTheScreen();
  await screen.rerender(modal(false));
  await wait(500);
  // The owner's own closing is told through `onClose`, and doesn't ask `onRequestClose` first.
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Switch back?')).toBeNull();
});

test('a sheet stands on the keyboard of an iPhone; Android’s app ends above it', async () => {
  const modal = (
    <BottomModal visible onRequestClose={() => {}}>
      <Text>Reply</Text>
    </BottomModal>
  );
  await draw(modal);
  await act(async () => {
    // The height is an odd 301 so that the padding found below can only come from the keyboard.
    const endCoordinates = { screenX: 0, screenY: 500, width: 390, height: 301 };
    DeviceEventEmitter.emit(isIos ? 'keyboardWillShow' : 'keyboardDidShow', { endCoordinates });
  });
  await wait(500);
  // The same line checks both platforms: the padding has to be there on an iPhone and must be
  // absent on Android.
  expect(JSON.stringify(screen.toJSON()).includes('"paddingBottom":301')).toBe(isIos);
});

test('a modal closes the keyboard before it opens', async () => {
  const closeKeyboard = jest.spyOn(Keyboard, 'dismiss');
  const modal = (visible: boolean) => (
    <Provider store={store}>
      <PortalHost>
        <BottomModal visible={visible} onRequestClose={() => {}}>
          <Text>Choose a day</Text>
        </BottomModal>
      </PortalHost>
    </Provider>
  );
  const { rerender } = await render(modal(false));
  // Drawing a modal that isn't visible must leave the keyboard alone, or typing elsewhere on the
  // screen would be cut off.
  expect(closeKeyboard).not.toHaveBeenCalled();
  await rerender(modal(true));
  expect(screen.getByText('Choose a day')).toBeOnTheScreen();
  // Exactly one call: a further one could close a keyboard opened by a field within the modal.
  expect(closeKeyboard).toHaveBeenCalledTimes(1);
});

describe('a sheet whose screen is covered by another', () => {
  // The last name is the screen in front. Names serve as keys, so `Feed` in two calls is the same
  // screen: after `Feed`, `Members` it is at 0 while the index is 1, and counts as covered.
  const show = (...names: string[]) => {
    const routes = names.map((name) => ({ key: name, name }));
    const state = { index: routes.length - 1, routes };
    return act(async () =>
      screensChanged({ getRootState: () => state, getCurrentRoute: () => routes.at(-1) } as never),
    );
  };
  // `visible` stays true throughout, so when the field goes away it is because of the screens and
  // not of the owner.
  const modal = (opening: number, close = () => {}) => (
    <Provider store={store}>
      <PortalHost>
        <Text>Page</Text>
        <BottomModal visible opening={opening} onRequestClose={close}>
          <TextInput placeholder="Comment" />
        </BottomModal>
      </PortalHost>
    </Provider>
  );
  // The screens are kept in a variable of the module and would otherwise reach into the next test.
  afterEach(() => screensChanged(null));

  test('leaves the view, and comes back with it and all that was written', async () => {
    // Has to come before the render: the sheet takes the current screen as its own when it opens,
    // and follows nothing if there is none.
    await show('Feed');
    await render(modal(1));
    await fireEvent.changeText(screen.getByPlaceholderText('Comment'), 'Lovely');
    expect(screen.queryByText('Page')).toBeNull();
    await show('Feed', 'Members');
    expect(screen.getByText('Page')).toBeOnTheScreen();
    expect(screen.queryByPlaceholderText('Comment')).toBeNull();
    await show('Feed');
    // The text is still there only if the sheet was hidden and not unmounted.
    expect(screen.getByPlaceholderText('Comment')).toHaveDisplayValue('Lovely');
    expect(screen.queryByText('Page')).toBeNull();
  });

  test('closes when its screen does', async () => {
    const close = jest.fn();
    await show('Feed');
    await render(modal(1, close));
    await show('Feed', 'Members');
    expect(close).not.toHaveBeenCalled();
    // `Feed` is no longer among the routes while the sheet waits aside, so it has nowhere to come
    // back to and asks to be closed.
    await show('Members');
    expect(close).toHaveBeenCalledTimes(1);
    // The mock hides nothing, yet the field stays out of view because the sheet is still aside.
    expect(screen.queryByPlaceholderText('Comment')).toBeNull();
  });

  test('closes when all screens go with the session, and outlasts it when the site changes its menu', async () => {
    const close = jest.fn();
    setAsker(1);
    await show('Feed');
    await render(modal(1, close));
    // The member is the same, so this counts as a change of menu. The sheet forgets `Feed` and
    // takes `Groups`, the next screen shown, as its own.
    await act(async () => screensChanged(null));
    await show('Groups');
    expect(screen.getByPlaceholderText('Comment')).toBeOnTheScreen();
    // What is opened from the sheet, or by a notification, shows here too.
    await show('Groups', 'Members');
    expect(screen.queryByPlaceholderText('Comment')).toBeNull();
    await show('Groups');
    expect(screen.getByPlaceholderText('Comment')).toBeOnTheScreen();
    expect(close).not.toHaveBeenCalled();
    // The member has to change before the screens go; the other way round it would look like a
    // change of menu again.
    setAsker(undefined);
    await act(async () => screensChanged(null));
    expect(close).toHaveBeenCalledTimes(1);
  });

  test('shows over the other one when it is opened there, and stays when its screen closes', async () => {
    await show('Feed');
    await render(modal(1));
    await show('Feed', 'Members');
    // The new `opening` makes `Members` the sheet's own screen, so it comes back into view there.
    await screen.rerender(modal(2));
    expect(screen.getByPlaceholderText('Comment')).toBeOnTheScreen();
    // `Members` closes while the sheet is in view. Only a sheet that waits aside is closed with
    // its screen, so this one stays.
    await show('Feed');
    expect(screen.getByPlaceholderText('Comment')).toBeOnTheScreen();
  });
});
