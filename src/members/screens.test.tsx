/*
 * Tests the member area at two levels. Some tests call helpers with records made by hand, or
 * render a single row. The others run the whole app from `setUpApp` against a simulated site,
 * whose answers they hold, replace or let fail before they open a screen, and then look at the
 * screen, the alert or the store. In those the order counts: an answer has to be arranged before
 * the request that it is meant for.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { LayoutAnimation, Text } from 'react-native';
import { Provider } from 'react-redux';
import type { MemberRecord, ProfileTab } from '@/api/records';
import { setUpApp } from '@/app/testing';
import { openApp, setUpOpening } from '@/app/testing/openApp';
import { go } from '@/app/testing/person';
import { getExternalCodeSetup } from '@/hooks';
import { navigateToProfile } from '@/navigation';
import { playPhone, pressAlert, shownAlert } from '@/platform/testing';
import { memberToViewModel } from '@/store/viewModels';
import { profileActionButtons } from './actionButtons';
import { MemberItem } from './directory/components/MemberItem';
import { getGamipressBadgeData, nameOfAmount } from './gamification/badges';
import { filteredProfileTabs } from './profile/useProfileLinks';
import { profileTabsActions } from './tabs/actions';
import { inverted, updateProfileTabsWithPermalinks } from './tabs/permalinks';
import { getProfileTabs } from './tabs/selectors';

// Each row names a member, gives the fields in which they differ from a stranger, and lists the
// expected buttons in their order.
test.each<[string, Partial<MemberRecord>, string]>([
  ['a stranger', {}, 'add follow message title_member filterBlock'],
  [
    'somebody who asks to connect',
    { friendship_status: 'awaiting_response', can_follow: false },
    'accept reject message title_member filterBlock',
  ],
  [
    'a followed connection',
    { friendship_status: 'is_friend', is_following: true },
    'connected following message title_member filterBlock',
  ],
  ['somebody reported and blocked', { user_reported: true, reported: true }, 'add follow message'],
  ['an administrator', { is_wp_admin: true, friendship_status: 'pending' }, 'cancel follow message'],
])('the buttons on the profile of %s', (_whom, fields, expected) => {
  // All rights are granted at first, so a missing button comes from the row's own fields. Those
  // are spread last and can take a right back, as `can_follow: false` does.
  const may = {
    create_friendship: true,
    can_follow: true,
    can_send_message: true,
    can_report: true,
    can_user_report: true,
  };
  const buttons = profileActionButtons({
    user: memberToViewModel({ id: 3, friendship_status: 'not_friends', ...may, ...fields }),
    isPlatformSettingEnabled: () => true,
    navigation: { dispatch: jest.fn() },
    onReport: jest.fn(),
    openBlockModal: jest.fn(),
  });
  // Labels are compared by the part after the colon, so `ns:follow` would count as `follow`. A
  // button's `actionLabel` is used where it has one, else its `label`.
  expect(buttons.map(({ label, actionLabel = label }) => actionLabel.split(':')[1]).join(' ')).toBe(expected);
});

test("a profile shows the tabs that the app can open, under the ids that it knows, also on a site's own slugs", () => {
  const link = 'https://garden.example/tab/';
  // Besides tabs that are kept, the list has one for each reason to drop a tab: an id the app has
  // no screen for, hidden in the app, not shown for the displayed user, and no access.
  const listed: ProfileTab[] = [
    ...['lessons', 'gamipress_leaves', 'gamipress_ranks', 'certificates', 'settings', 'unknown'].map((id) => ({ id })),
    { id: 'groups', hide_in_app: true },
    { id: 'photos', show_for_displayed_user: false },
    { id: 'shop', link },
    { id: 'cellar', link, user_has_access: false },
  ];
  // The site's slugs are turned back into the app's ids first: `lessons` becomes `courses`, and
  // `gamipress_leaves` becomes `gamipress_points`.
  const tabs = updateProfileTabsWithPermalinks(listed, inverted({ courses: 'lessons', points: 'leaves' }));
  const shown = (isOwn: boolean, hasGamipress: boolean) =>
    filteredProfileTabs(tabs, isOwn, hasGamipress).map(({ id }) => id);
  // Without Gamipress the ranks are hidden and the certificates stay; with it, as in the next
  // check, it is the other way round.
  expect(shown(true, false)).toEqual(['courses', 'gamipress_points', 'certificates', 'shop']);
  expect(shown(true, true)).toEqual(['courses', 'gamipress_points', 'gamipress_ranks', 'shop']);
  // On somebody else's profile `courses` and `certificates` go as private tabs, and the ranks go
  // for want of Gamipress.
  expect(shown(false, false)).toEqual(['gamipress_points', 'shop']);
});

test('badges show where the site places them, and only the number 1 has the singular name', () => {
  const names = { singular_name: 'Leaf', plural_name: 'Leaves' };
  // The point values are the number 1, the string '1' and the number 2; only the first gets
  // "Leaf". The rank entry is empty inside and must leave no badge.
  const member = { user_points: [1, '1', 2].map((point) => ({ point, ...names })), user_ranks: [{ rank: {} }] };
  const { points, ranks } = getGamipressBadgeData({ showPoints: true }, member);
  expect([points.map(nameOfAmount), ranks]).toEqual([[' Leaf', ' Leaves', ' Leaves'], []]);
});

const app = setUpApp();

test('a member’s badges, which are links inside the row, are actions of the row for screen readers, which is drawn once', async () => {
  await app.launch();
  const navigation = { dispatch: jest.fn() };
  const gamipressBadges = { points: [], ranks: [], achievements: [{ achievement: [{ title: 'Green thumb' }] }] };
  const drawn = jest.fn();
  const member = {
    ...memberToViewModel({ id: 3, name: 'Ada' }),
    gamipressBadges,
    // The getter counts how often the row reads the avatar, which tells how often it was drawn. It
    // stands after the spread, so that a plain value from there can't replace it.
    get avatar_urls() {
      drawn();
      return {};
    },
  };
  await render(
    <Provider store={app.store}>
      <MemberItem item={member} navigation={navigation} />
    </Provider>,
  );
  expect(drawn).toHaveBeenCalledTimes(1);
  const actionName = 'Green thumb';
  // The action is named by the badge's title, and the event goes to the row's button, not to the
  // badge inside it.
  await fireEvent(screen.getByRole('button', { name: /Ada/ }), 'accessibilityAction', {
    nativeEvent: { actionName },
  });
  expect(JSON.stringify(navigation.dispatch.mock.calls)).toContain('ProfileGamipress_achievements');
});

describe('in the app', () => {
  const openProfile = (id: number) =>
    act(async () => app.store.dispatch(navigateToProfile(undefined, undefined, { id })));
  const start = setUpOpening(app);

  test('a profile says each time that following failed, and is an outline while offline', async () => {
    await start();
    await openProfile(3);
    // This failure is never lifted in the test, so the second press on "Follow" further down fails
    // as well and has to be announced anew.
    app.site.fail('POST tessarine/v1/members/action/:id', { status: 500 });
    await fireEvent.press(await screen.findByLabelText('Follow'));
    await waitFor(() =>
      expect(shownAlert()).toMatchObject({
        title: 'Sorry, something went wrong.',
        message: 'Please try again later.',
      }),
    );
    await act(async () => pressAlert('OK'));

    await act(async () => playPhone.setOffline());
    await screen.findByTestId('offline-profile');
    await act(async () => playPhone.setOnline());
    await fireEvent.press(await screen.findByLabelText('Follow'));
    await waitFor(() => expect(shownAlert()).toMatchObject({ title: 'Sorry, something went wrong.' }));
  });

  test('a member who can’t be shown interrupts nobody', async () => {
    await start();
    app.site.fail('GET tessarine/v1/members/:id', { status: 403, message: 'Members only.' });
    await openProfile(5);
    // The failure has to arrive before the next check, which would otherwise pass merely because
    // nothing had happened yet.
    await waitFor(() => expect(app.types).toContain('GET_ANY_USER_FAILURE'));
    expect(shownAlert()).toBeUndefined();
  });

  test("parts of a profile may be a customer's own", async () => {
    const slots = getExternalCodeSetup().profileScreenHooksApi;
    slots.setUserTypeComponent(({ user }) => <Text>A {user.type}</Text>);
    // Only the site's first row is kept and one is added, which is why "Profile" is found below
    // and "Timeline" is not.
    slots.setTabsList((rows, _navigation, user) => [...rows.slice(0, 1), { label: `Ask ${user.name}` }]);
    await start();
    await openProfile(2);
    for (const text of ['A Mentor', 'Profile', 'Ask Jonas Weber'])
      expect(await screen.findAllByText(text)).not.toHaveLength(0);
    expect(screen.queryByText('Timeline')).toBeNull();
  });

  test("a customer's tab appears together with the site's, in its place, and also where those can't be had", async () => {
    const TABS = 'GET tessarine/v1/members/:id/detail';
    getExternalCodeSetup().profileScreenHooksApi.setTabsList((rows) => [...rows, { label: 'Ask me' }]);
    await start();
    // The answer is held back, so that the profile can be looked at while its tabs are still
    // loading.
    const held = app.site.hold(TABS);
    await openProfile(2);
    await held.arrived;
    // `useProfileLinks` gives no rows at all while it waits, so the customer's row is not there by
    // itself.
    expect(screen.queryByText('Ask me')).toBeNull();
    await act(held.release);
    expect(await screen.findByText('Ask me')).toBeOnTheScreen();
    expect(screen.getByText('Timeline')).toBeOnTheScreen();

    // A failure ends the wait without any tabs. The customer's function then gets an empty list
    // and adds its row to that.
    app.site.fail(TABS, { status: 500 });
    await openProfile(3);
    expect(await screen.findByText('Ask me')).toBeOnTheScreen();
    expect(screen.queryByText('Timeline')).toBeNull();
  });

  test('a profile that counts its tabs anew moves nothing on the screen that covers it', async () => {
    await start();
    await openProfile(2);
    await screen.findByText('Timeline');
    await go('GroupsScreen');
    // Calls made while the screens were opening are cleared, so that only the new request for tabs
    // counts.
    const animate = jest.spyOn(LayoutAnimation, 'configureNext').mockClear();
    const before = getProfileTabs(app.store.getState(), 2);
    await act(async () => app.store.dispatch(profileTabsActions.requestProfileTabs('2')));
    // A different reference shows that the new tabs are in the store; before that, the absence of
    // an animation would prove nothing.
    await waitFor(() => expect(getProfileTabs(app.store.getState(), 2)).not.toBe(before));
    expect(animate).not.toHaveBeenCalled();
  });

  test('a profile skips the empty entries among its tabs', async () => {
    await start();
    // `fail` serves here to put another body in place of the usual answer. Neither `null` nor `{}`
    // has an id to open, and they must not keep "Clubs" from showing.
    app.site.fail('GET tessarine/v1/members/:id/detail', {
      body: { tabs: [null, {}, { id: 'groups', title: 'Clubs' }] },
    });
    await openProfile(3);
    expect(await screen.findByText('Clubs')).toBeOnTheScreen();
  });

  test('a tab that failed is asked for again, and shows what lacks fields too', async () => {
    const ACHIEVEMENTS = 'GET tessarine-app/badgeos/v1/achievements';
    await start();
    // The first answer is text instead of a list. `fail` returns a function that lifts the
    // failure, called before the retry.
    const mend = app.site.fail(ACHIEVEMENTS, 'HTML page');
    await go('ProfileBadgeos_achievements');
    const retry = await screen.findByText(/^(Retry|Try again)$/i);
    mend();
    // Each record lacks something: '15' is a string and still counts as 15, 1 takes the singular,
    // 'many' is no number and becomes 0, and only the last brings its own word for points.
    app.site.fail(ACHIEVEMENTS, {
      body: [{ points: '15' }, { points: 1 }, { points: 'many' }, { points: 5, points_type: 'Leaves' }],
    });
    await fireEvent.press(retry);
    for (const text of ['15 points', '1 Point', '0 points', '5 Leaves'])
      expect(await screen.findByText(text)).toBeTruthy();
    // The screen was opened without params, and the request then carries the id 1.
    expect(app.site.sent(ACHIEVEMENTS)[0]?.query.user_id).toBe('1');
  });

  test('a screen reader hears the title of a list in a profile', async () => {
    await start();
    await go('BlockedUsers');
    expect(await screen.findByRole('heading', { name: 'Blocked Members' })).toBeOnTheScreen();
  });

  test('the requests among connections have no sorts and types to choose from', async () => {
    await start();
    await go('ProfileFriends', { tab: 'friends' });
    // A name from the list is awaited first, so that the sorts are looked for on a screen that has
    // its content.
    await screen.findByText('Kenji Mori');
    expect(screen.queryByText('Recently Active')).toBeTruthy();
    await go('ProfileFriends', { tab: 'requests' });
    await screen.findByText('Aoife Byrne');
    expect(screen.queryByText('Recently Active')).toBeNull();
  });
});

test('a guest has no achievements', async () => {
  // This app is opened by the test itself, without a login, and so the test also closes it.
  const { close } = await openApp(app.site);
  await fireEvent.press(await screen.findByText('Continue without logging in'));
  await go('ProfileBadgeos_achievements');
  expect(await screen.findByText('No Achievements Found')).toBeOnTheScreen();
  await close();
});
