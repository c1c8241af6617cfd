import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { openApp } from '@/app/testing/openApp';
import { getNavigationService, unlistedRoute } from '@/navigation';
import { defaultAppConfig } from '@/store/config';
import { startSite } from '../../../site/server';
import { GuestAuthWrapper } from './GuestAuthWrapper';

test('a guest who touches what needs an account logs in there, and is a member in the same place', async () => {
  const site = await startSite();
  const app = await openApp(site);
  await act(async () => getNavigationService().navigate('noAuth'));
  await act(async () => getNavigationService().navigate(unlistedRoute('MoreScreen')));
  const place = getNavigationService().getCurrentRoute();
  await fireEvent.press(await screen.findByText('Messages'));
  await fireEvent.changeText(await screen.findByLabelText('login_username_input'), 'mara');
  await fireEvent.changeText(screen.getByLabelText('login_password_input'), 'garden');
  await fireEvent.press(screen.getByLabelText('login_button'));
  await waitFor(() => expect(app.store.getState().auth.isLoggedIn).toBe(true));
  await waitFor(() => expect(screen.queryByLabelText('login_button')).toBeNull());
  expect(getNavigationService().getCurrentRoute()).toMatchObject({ name: (place as { name: string }).name });
  await app.close();
  await site.stop();
});

type Action = Parameters<typeof GuestAuthWrapper>[0]['actionOnGuestLogin'];
const drawn = async (isLoggedIn: boolean | undefined, actionOnGuestLogin: Action) => {
  const press = jest.fn();
  const handled = jest.fn();
  const state = { config: defaultAppConfig, auth: isLoggedIn === undefined ? undefined : { isLoggedIn } };
  const store = { getState: () => state, subscribe: () => () => {}, dispatch: jest.fn() };
  const { unmount } = await render(
    <Provider store={store as never}>
      <GuestAuthWrapper actionOnGuestLogin={actionOnGuestLogin} handledOnPressHandler={handled}>
        <Text onPress={press}>Like</Text>
      </GuestAuthWrapper>
    </Provider>,
  );
  const control = screen.queryByText('Like');
  if (control) await fireEvent.press(control);
  await unmount();
  if (!control) return 'gone';
  if (handled.mock.calls.length) return 'handled';
  return press.mock.calls.length ? 'pressed' : 'kept back';
};

test.each<[action: Action, guest: string, member: string, nobody: string]>([
  [undefined, 'kept back', 'pressed', 'pressed'],
  ['showAuthScreen', 'kept back', 'pressed', 'pressed'],
  ['showUserIconPressAuthScreen', 'gone', 'pressed', 'pressed'],
  ['handled', 'handled', 'pressed', 'pressed'],
  ['hide', 'gone', 'pressed', 'pressed'],
  ['unhide', 'pressed', 'gone', 'pressed'],
  ['showAlways', 'pressed', 'pressed', 'pressed'],
  ['' as Action, 'pressed', 'pressed', 'pressed'],
])('a control that says %j is for whom it is meant', async (action, guest, member, nobody) => {
  expect([await drawn(false, action), await drawn(true, action), await drawn(undefined, action)]).toEqual([
    guest,
    member,
    nobody,
  ]);
});
