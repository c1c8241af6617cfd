/*
 * Starts a site, opens the whole app on it as a guest, and logs in through the sheet that a
 * guarded control opens. The store and the navigator then tell whether the login led back to the
 * same place and refreshed the record open there. The screen reader's test stays a guest and reads
 * the names of the guarded controls. Those tests share the login helper, and at the end each
 * closes its app before it stops its site. The table at the end needs no site: it draws the
 * wrapper alone over a hand-made store.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Provider } from 'react-redux';
import { openApp } from '@/app/testing/openApp';
import { forumsActions } from '@/forums/forum/actions';
import { getForumsMap } from '@/forums/forum/selectors';
import { topicsActions } from '@/forums/topic/actions';
import { getTopicsMap } from '@/forums/topic/selectors';
import { getGroup } from '@/groups/cache/selectors';
import { groupActions } from '@/groups/group/actions';
import { getAnyUserRequested } from '@/members/users/actions';
import { getCachedUser } from '@/members/users/selectors';
import { getNavigationService, toGroup, unlistedRoute } from '@/navigation';
import { defaultAppConfig } from '@/store/config';
import { AppStorage } from '@/store/persistence/storage';
import { startSite } from '../../../site/server';
import { GuestAuthWrapper } from './GuestAuthWrapper';
import { reloadPlace } from './reloadPlace';

// Else each test begins as the member of the one before, whom its site doesn't know.
beforeEach(() => AppStorage.clear());

/**
 * Call it after a press that opens the sheet: the first lookup waits for the form, and the other
 * two then find theirs at once. The labels are the tools' names, which useToolName puts there as
 * long as no screen reader runs.
 */
const logInFromSheet = async () => {
  await fireEvent.changeText(await screen.findByLabelText('login_username_input'), 'mara');
  await fireEvent.changeText(screen.getByLabelText('login_password_input'), 'garden');
  await fireEvent.press(screen.getByLabelText('login_button'));
};

test('a guest who touches what needs an account logs in there, and is a member in the same place', async () => {
  const site = await startSite();
  const app = await openApp(site);
  await act(async () => getNavigationService().navigate('noAuth'));
  await act(async () => getNavigationService().navigate(unlistedRoute('MoreScreen')));
  await fireEvent.press(await screen.findByText('Groups'));
  await fireEvent.press((await screen.findAllByText('Join'))[0]!);
  await logInFromSheet();
  // The store changes first, and only then does useReturn hide the sheet in an effect, so each
  // needs its own wait before the route is read.
  await waitFor(() => expect(app.store.getState().auth.isLoggedIn).toBe(true));
  await waitFor(() => expect(screen.queryByLabelText('login_button')).toBeNull());
  expect(getNavigationService().getCurrentRoute()).toMatchObject({ name: 'GroupsScreen' });
  await app.close();
  await site.stop();
});

// Each row holds the tab's route as a guest opens it, then the route that the login must lead to.
test.each([
  ['the first one', 'ActivityScreenTabRoute0', 'ActivityScreenTabRoute0'],
  ['one that has another position for members', 'CoursesScreenTabRoute2', 'CoursesScreenTabRoute3'],
])('a guest who logs in from a tab is back on it, once: %s', async (_, guests, members) => {
  const site = await startSite();
  const [home, forums, courses, notifications, more] = site.db.menu.tabbar;
  // With notifications second, courses stands at index 3 of the member's menu, while the guest's
  // route for it ends in 2. useReturn finds the tab there by its item's id and swaps the number,
  // so CoursesScreenTabRoute2 becomes CoursesScreenTabRoute3.
  site.db.menu.tabbar = [home!, notifications!, forums!, courses!, more!];
  const app = await openApp(site);
  await act(async () => getNavigationService().navigate('noAuth'));
  await act(async () => getNavigationService().navigate(unlistedRoute(guests)));
  await fireEvent.press((await screen.findAllByHintText('Login')).at(-1)!);
  await logInFromSheet();
  await waitFor(() => expect(screen.queryByLabelText('login_button')).toBeNull());
  await waitFor(() => expect(getNavigationService().getCurrentRoute()?.name).toBe(members));
  // The current route's name alone wouldn't show a second copy of the tab further down, so the
  // names are counted in the whole navigation state.
  const screens = JSON.stringify(getNavigationService().getNavigator()!.getRootState());
  // The tab, and its own screen in it
  expect(screens.match(new RegExp(`"name":"${members}"`, 'g'))).toHaveLength(2);
  await app.close();
  await site.stop();
});

test('what a guest has open says after the login what the member may do there', async () => {
  const site = await startSite();
  const { store, close } = await openApp(site);
  // Always in the order group, member, topic, forum. A record that hasn't loaded gives undefined,
  // which isn't equal to false, so waiting for false also waits for the record.
  const rights = () => {
    const state = store.getState();
    return [
      getGroup(state, 1)?.is_member,
      getCachedUser(state, 2)?.can_follow,
      getTopicsMap(state).get('1011')?.current_user_permissions?.edit,
      getForumsMap(state).get('201')?.user_permission?.create_topic,
    ];
  };
  await act(async () => getNavigationService().navigate('noAuth'));
  await act(async () => {
    store.dispatch(groupActions.socialGroupRequested(1));
    store.dispatch(getAnyUserRequested(2));
    store.dispatch(topicsActions.navigateToTopic(1011));
  });
  await waitFor(() => expect(rights().slice(0, 3)).toEqual([false, false, false]));
  // Opened last, so that the forum is what the guest is looking at when the sheet opens. useReturn
  // remembers that one place only.
  await act(async () => void store.dispatch(forumsActions.navigateToForum(201)));
  await waitFor(() => expect(rights()).toEqual([false, false, false, false]));
  await fireEvent.press((await screen.findAllByHintText('Login')).at(-1)!);
  await logInFromSheet();
  // Nothing here asks for the forum again: the change to true comes from the reloadPlace action
  // that useReturn dispatches after the login.
  await waitFor(() => expect(rights().at(-1)).toBe(true));

  // The other screens that keep the record they were opened with
  const topic = getTopicsMap(store.getState()).get('1011');
  // The group and the member need just an id, but reloadPlace copies the topic's record into its
  // action, so the topic is taken from the store.
  const places = [
    { name: 'GroupsSingleScreen', params: { group: { id: 1 } } },
    { name: 'ProfileScreen', params: { user: { id: 2 } } },
    { name: 'TopicsSingleScreen', params: { topic } },
  ];
  for (const place of places) store.dispatch(reloadPlace(place)!);
  await waitFor(() => expect(rights()).toEqual([true, true, true, true]));
  await close();
  await site.stop();
});

test("a screen reader finds each button of a group's header by its own name, also as a guest", async () => {
  const site = await startSite();
  const { close } = await openApp(site);
  await act(async () => getNavigationService().navigate('noAuth'));
  await act(async () => toGroup(getNavigationService(), { id: 2 }));
  await screen.findByText('Join');
  // Only a Gate's hint is searched for, and its label comes from nameOf, which looks at the
  // child's own label before its children. Other guarded buttons may be in the list too, in
  // whatever order.
  const names = screen.getAllByHintText('Login').map(({ props }) => props.accessibilityLabel);
  expect(names).toEqual(expect.arrayContaining(['Join', 'Group Info']));
  await close();
  await site.stop();
});

type Action = Parameters<typeof GuestAuthWrapper>[0]['actionOnGuestLogin'];
/**
 * Tells in one word what became of the control and its touch. "gone" means that the text isn't
 * drawn, even if the login icon stands in its place; "kept back" means that neither handler ran,
 * since a Gate lets no touch through to the text.
 */
const drawn = async (isLoggedIn: boolean | undefined, actionOnGuestLogin: Action) => {
  const press = jest.fn();
  const handled = jest.fn();
  // Without an auth slice the selector gives undefined, neither true nor false, and the wrapper
  // then shows its children as they are.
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
  // Must come before the next call, which would otherwise find this one's text on the screen as
  // well.
  await unmount();
  if (!control) return 'gone';
  if (handled.mock.calls.length) return 'handled';
  return press.mock.calls.length ? 'pressed' : 'kept back';
};

// An undefined action takes the default, so the first two rows agree. Only "unhide" keeps
// something from a member: a guest's touch reaches the control, and a member gets null.
// "showAlways" ends in the switch's default branch.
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
