/*
 * Drives the three developer screens as a person would, each inside a real navigator and a fresh
 * store. The helper `open` fills the store with a current server and the settings, then renders
 * one screen; tests press texts or dispatch further actions and look at what is shown. The session
 * tests go further down: a faked scanner delivers the code, and a fake bundler answers over a real
 * socket.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ComponentType } from 'react';
import { Provider } from 'react-redux';
import { WebSocket } from 'ws';
import type { AppSettings } from '@/api/records';
import { LiveScreenProps } from '@/navigation/root/LiveScreenProps';
import { closeAlerts, playPhone, waitForAlert } from '@/platform/testing';
import { buildConfig, configChanged, settingsLoadingSuccess } from '@/store/config';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { logData } from '@/store/slices/logging';
import { showCode } from '@/platform/qrScanner/index.fake';
import { createSimpleStore } from '../../store';
import { startBundler } from '../bundler.fake';
import { getDevSessionManager } from '../devSessionManager';
import DevelopmentSessionScreen from './DevelopmentSessionScreen';
import DevelopmentSiteScreen from './DevelopmentSiteScreen';
import TestAppOptionsScreen from './TestAppOptionsScreen';

// Jest lifts this call above the imports, so the screens get the fake scanner. `showCode` comes
// from that same fake and so reaches the scanner that the screen has opened.
jest.mock('@/platform/qrScanner', () => jest.requireActual('@/platform/qrScanner/index.fake'));

const Stack = createStackNavigator();

/**
 * The server address set here is the one that `main` carries, which makes `main` the current site
 * in the tests below.
 */
const open = async (Screen: ComponentType<any>, settings: AppSettings = {}) => {
  const store = createSimpleStore({});
  store.dispatch(configChanged({ server_url: 'https://main.example' }));
  store.dispatch(settingsLoadingSuccess(settings, false));
  // The spy comes after the two set-up actions, so they are not among its calls, and before the
  // render, so that components pick up the spied function. It still calls through, and the store
  // changes as usual.
  const dispatch = jest.spyOn(store, 'dispatch');
  await render(
    <Provider store={store}>
      <LiveScreenProps>
        <NavigationContainer>
          <Stack.Navigator screenOptions={{ headerShown: false, animation: 'none' }}>
            <Stack.Screen name="Tool" component={Screen} />
          </Stack.Navigator>
        </NavigationContainer>
      </LiveScreenProps>
    </Provider>,
  );
  return { store, dispatch };
};
const press = (text: string) => fireEvent.press(screen.getByText(text));

const main = { type: 'primary', label: 'Main', url: 'https://main.example' };
const staging = { type: 'secondary', label: 'Staging', url: 'https://staging.example' };
/**
 * A function, since the button has to be looked up again after each change.
 */
const switchButton = () => screen.getByRole('button', { name: 'Switch Connection' });

test('a developer moves to another connected site', async () => {
  // The current site stands second in the list. The button is disabled until another site is
  // chosen, and again once the change is loading.
  const { store, dispatch } = await open(DevelopmentSiteScreen, { connected_sites: [staging, main] });
  expect(switchButton()).toBeDisabled();
  await press('Staging');
  await press('Switch Connection');
  expect(dispatch).toHaveBeenCalledWith({ type: ActionTypes.CHANGE_SITE_REQUESTED, serverUrl: staging.url });
  await waitFor(() => store.dispatch(makeAction(ActionTypes.CHANGE_SITE_LOADING)));
  expect(switchButton()).toBeDisabled();
});

// The heading for secondary sites appears in both cases, though neither list has such a site. A
// further primary site is listed by its own label; a string has to match the whole text, so
// "Second" is not found in "SECONDARY".
test.each([
  ['no secondary site', [main], 'You have not connected any secondary sites'],
  ['two primary sites', [main, { ...main, label: 'Second', url: 'https://second.example' }], 'Second'],
])('shows a site with %s', async (_case, connected_sites, text) => {
  await open(DevelopmentSiteScreen, { connected_sites });
  expect(screen.getByText(text)).toBeTruthy();
  expect(screen.getByText('SECONDARY')).toBeTruthy();
});

test('shows no sections where no site is the primary one', async () => {
  await open(DevelopmentSiteScreen, { connected_sites: [staging] });
  expect(screen.queryByText('SECONDARY')).toBeNull();
});

test('what was logged is shown until the logout', async () => {
  const { store } = await open(TestAppOptionsScreen);
  // Logged values are merged by name: the later `Notifications: 1` turns "Not allowed" into
  // "Allowed". The logout then removes the entry, its title included.
  await waitFor(() => store.dispatch(logData({ Notifications: 0, Other: 'granted' })));
  expect(screen.getByText('Not allowed')).toBeTruthy();
  expect(screen.getByText('granted')).toBeTruthy();
  await waitFor(() => store.dispatch(logData({ Notifications: 1 })));
  expect(screen.getByText('Allowed')).toBeTruthy();
  await waitFor(() => store.dispatch(makeAction(ActionTypes.LOGOUT)));
  expect(screen.queryByText('Notifications')).toBeNull();
});

describe('a development session', () => {
  beforeEach(() => {
    // The socket manager uses the global WebSocket, so the one from `ws` is put there to make real
    // connections under Node.
    Object.assign(globalThis, { WebSocket });
    buildConfig.app_type = 'dev';
    playPhone.setTraits({ permissions: 'granted' });
    closeAlerts();
  });

  test.each([
    ['no JSON', '{"p"', /JSON/],
    ['a number', 5, /^Invalid barcode$/],
    ['a text', '"abc"', /^Invalid barcode$/],
    ['a list', [], /^Failed to start$/],
    ['no session', { p: 1, h: 'localhost' }, /^Failed to start$/],
    ['no address', { p: 1, h: 'no host', s: 'abc' }, /URL/],
  ])('is not started by a code that holds %s', async (_case, code, message) => {
    await open(DevelopmentSessionScreen);
    await press('Scan QR Code');
    await showCode(code);
    expect(await waitForAlert()).toMatchObject({ title: 'Error', message: expect.stringMatching(message) });
    // The installation text is still there, so the failed code has not moved the screen on.
    expect(screen.getByText('Installation')).toBeTruthy();
  });

  test("is started by the bundler's code and told as it goes", async () => {
    const bundler = await startBundler();
    await open(DevelopmentSessionScreen);
    await press('Scan QR Code');
    // The code carries the port as `p`, the host as `h` and the session as `s`.
    await showCode({ p: bundler.port, h: '127.0.0.1', s: 'abc' });
    await screen.findByText('Authenticating');
    // The bundler answers once it has heard the app's first message, which is sent when the socket
    // opens. Each later step also waits for its text before the next message goes out, so no state
    // is skipped.
    await waitFor(() => expect(bundler.heard).toHaveLength(1));
    bundler.say('authenticated');
    await screen.findByText('Authenticated. Waiting for server to be ready.');
    bundler.say('app_connected', '1');
    await screen.findByText('App connected');
    bundler.say('bundler_status', 'ready');
    await screen.findByText('Ready');
    await press('End Session');
    await screen.findByText('Installation');
    expect(getDevSessionManager().sessionInfo.sessionId).toBe('');
    bundler.stop();
  });
});
