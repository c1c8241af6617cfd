/*
 * Checks which entries the shake menu offers in each situation, and that a shake opens it and a
 * choice closes it. The table cases call getShakeMenuItems directly; the last test renders the
 * component with a simple store.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { playPhone } from '@/platform/testing';
import { buildConfig } from '@/store/config';
import { createSimpleStore } from '../store';
import { getShakeMenuItems, ShakeMenu } from './ShakeMenu';

const onPress = jest.fn();

// The setup and buildConfig are shared by the whole module, and the 'live' case changes app_type
// for good, so each test starts again from 'dev' with one custom entry.
beforeEach(() => {
  resetExternalCodeSetup();
  buildConfig.app_type = 'dev';
  getExternalCodeSetup().shakeManagerApi.addMenuItems([{ title: 'Custom', onPress }]);
});

const connected = { hasDevAccess: true, hasActiveDevSession: true };
/**
 * Taken once at load, before the resets: what the cases set through these must still be what
 * getShakeMenuItems reads.
 */
const { configApi, appInitialisationApi } = getExternalCodeSetup();

test.each([
  ['a live build', {}, () => Object.assign(buildConfig, { app_type: 'live' }), 'Custom'],
  ['a site without developer access', { hasActiveDevSession: true }, () => {}, 'Switch Connected Site, Custom'],
  ['no session', { hasDevAccess: true }, () => {}, 'Switch Connected Site, Development Session, Custom'],
  ['a session', connected, () => {}, 'Switch Connected Site, Development Session, Reload, End Session, Custom'],
  ['the app switch', connected, () => configApi.setAppSwitchEnabled(true), 'Switch App, Custom'],
  ['a sandbox', connected, () => appInitialisationApi.enableSandbox(), ''],
])('with %s the menu offers what can be done there', (_case, situation, prepare, titles) => {
  prepare();
  const items = getShakeMenuItems({
    dispatch: jest.fn(),
    hasDevAccess: false,
    hasActiveDevSession: false,
    ...situation,
  });
  expect(items.map(({ title }) => title).join(', ')).toBe(titles);
});

test('a shake opens the menu, and a choice closes it', async () => {
  await render(
    <Provider store={createSimpleStore({})}>
      <ShakeMenu>{null}</ShakeMenu>
    </Provider>,
  );
  expect(screen.queryByText('Custom')).toBeNull();
  await act(playPhone.shake);
  await fireEvent.press(screen.getByText('Custom'));
  expect(screen.queryByText('Custom')).toBeNull();
  // The choice runs its handler a frame after closing. This frame is requested later, so the
  // handler has run by the time it resolves.
  await act(() => new Promise(requestAnimationFrame));
  expect(onPress).toHaveBeenCalledTimes(1);
});
