/*
 * Checks which screens reach a navigator, and under which keys. The first group drives a
 * NavigationService before and after it has a container; the second calls the opening functions
 * with a container or a bare mock. Each test makes its own, so no opened route carries over to the
 * next.
 */
import { authDeeplinkNavigate, openProfilePage, toForumSingleScreen, toUserBasedOnSettings } from './openScreens';
import { unlistedRoute } from './routeParams';
import { NavigationService } from './service';
import { createContainer } from './testing';

describe('the navigation service', () => {
  test('keeps the last screen that was asked for in time, and opens it once', () => {
    const service = new NavigationService();
    // Without a container or `waitForNavigator`, neither branch of `navigate` applies and the
    // route is dropped.
    service.navigate({ name: unlistedRoute('Lost') });
    service.navigate({ name: unlistedRoute('First'), waitForNavigator: true });
    service.navigate({ name: unlistedRoute('Last'), params: { id: 3 }, key: 'k', waitForNavigator: true });
    const { opened, container } = createContainer();
    service.setNavigator(container);
    // The pending route is cleared before it is opened, so a second call finds none.
    service.setNavigator(container);
    // A waiting route is stored by name and parameters alone, hence no 'k' here.
    expect(opened).toEqual([{ name: 'Last', params: { id: 3 }, key: undefined }]);
  });

  test('forgets a screen that waits when the app goes away, and opens others at once', () => {
    const service = new NavigationService();
    service.navigate({ name: unlistedRoute('Waiting'), waitForNavigator: true });
    // The waiting route goes through `navigate` once more, but its stored copy lacks
    // `waitForNavigator`, so without a container it is neither opened nor kept.
    service.setNavigator(null);
    const { opened, container } = createContainer();
    service.setNavigator(container);
    service.navigate(unlistedRoute('Forum'), { id: 4 });
    service.navigate({ name: unlistedRoute('Topic'), key: 'topic-5' });
    expect(opened).toMatchObject([
      { name: 'Forum', params: { id: 4 } },
      { name: 'Topic', key: 'topic-5' },
    ]);
  });
});

describe('screens that several features open', () => {
  const verification = { name: 'CodeVerificationScreen', params: { email: 'mara@example.org', code: '1234' } };

  // An activation link needs both address and code: an extra segment or a closing slash does no
  // harm, a missing code opens nothing.
  test.each([
    ['activation/mara@example.org:1234', '', verification],
    ['activation/x/mara@example.org:1234/', '', verification],
    ['activation/mara@example.org', '', undefined],
    ['activation', '', undefined],
    ['invitation/3', 'after_registration', { name: 'SignupScreen' }],
    ['invitation', 'before_registration', { name: 'RegisterProductsScreen' }],
    ['elsewhere/a:b', '', undefined],
    ['', '', undefined],
  ])('follow the link to "%s"', (path, whenToBuyOnRegister, route) => {
    const { opened, container } = createContainer();
    authDeeplinkNavigate(`app://${path}`, container, { whenToBuyOnRegister });
    expect(opened).toEqual(route ? [route] : []);
  });

  test('are another one for each forum, and a new one for each look at a member', () => {
    const { opened, container } = createContainer();
    for (const id of [1, 2, 1]) toForumSingleScreen(container, { id });
    // The key follows from the id, so the third call asks for the first forum's screen again.
    expect(opened.map(({ key }) => key)).toEqual([1, 2, 1].map((id) => `ForumsSingleScreen-${id}`));

    const navigate = jest.fn();
    const mara = { id: 7, link: 'https://example.org/mara' };
    openProfilePage(navigate, 'connections', mara, { fromDeepLinking: true, screenTitle: undefined });
    toUserBasedOnSettings({ navigate }, null, mara);
    toUserBasedOnSettings({ navigate }, null, { id: 8 });
    // Each call passes one record, so flattening gives one entry per call; member 8, who has no
    // link, adds none.
    const [tab, profile, ...others] = navigate.mock.calls.flat();
    expect(tab).toMatchObject({ name: 'ProfileFriends', waitForNavigator: true });
    expect(tab.params).toEqual({ selectedTabId: 'connections', user: mara, fromDeepLinking: true });
    expect(profile.name).toBe('ProfileScreen');
    expect(profile.key).not.toBe(tab.key);
    expect(others).toEqual([]);
  });
});
