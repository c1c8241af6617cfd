/*
 * Drives the members' features through the app's store against a simulated site, and checks both
 * the requests that the site received and what the selectors then read. Before each test the app
 * is launched, started and logged in. Most tests dispatch through `send`, which waits for the
 * action that ends a request. Where the order of answers matters, a request is held until it has
 * arrived, something else happens, and then it is released. Replaced answers and edits to the
 * site's data set up the remaining cases.
 */
import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup } from '@/hooks';
import { groupsActions } from '@/groups/directory/actions';
import { getNavigationService, navigateToProfile } from '@/navigation';
import { isAndroid } from '@/platform/os';
import { playPhone, shownAlert } from '@/platform/testing';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { formFieldToViewModel } from '@/ui/formFields';
import { blockingActions } from './blocking/actions';
import { fetchFriendRequests, friendsActions, friendsRequested } from './connections/actions';
import { getFriendRequests, getUsersFriends } from './connections/selectors';
import { membersActions, membersRequested } from './directory/actions';
import { getMembers, getMemberSubFilters } from './directory/selectors';
import { memberHasPermission, Permissions } from './permissions';
import { buildSearchPairs } from './search/pairs';
import { profileTabsActions, userProfileActions } from './tabs/actions';
import { getProfileTabs, getTabContent } from './tabs/selectors';
import { getAnyUserRequested, getUserRequested } from './users/actions';
import { usersCache } from './users/reducers';
import { getCachedUser } from './users/selectors';

const MEMBERS = 'GET tessarine/v1/members';
const FOLLOW = 'POST tessarine/v1/members/action/:id';

const app = setUpApp();
/**
 * A function, because the store's state is replaced on change: a value read before a dispatch
 * would go on showing the old state.
 */
const state = () => app.store.getState();
const member = (id: number) => getCachedUser(state(), id);
/**
 * Query values arrive as text, which is why the expectations below compare with '1' and not 1.
 */
const queries = (route: string) => app.site.sent(route).map(({ query }) => query);
const dispatch = (action: Action) => app.store.dispatch(action);

/** Dispatches a request and waits until it has succeeded or failed. */
const send = async (action: Action, end: string) => {
  // Marks the place before dispatching, so that an earlier action of the same type can't end the
  // wait. Loading the friend requests twice in a row depends on this.
  const before = app.types.length;
  dispatch(action);
  // Only the named ending counts. If a request fails where success is awaited, `waitFor` runs out
  // of time and the test fails here.
  await waitFor(() => expect(app.types.slice(before)).toContain(end));
};
const loadMembers = (...request: Parameters<typeof membersRequested>) =>
  send(membersRequested(...request), ActionTypes.MEMBERS_FETCH_SUCCESS);

beforeEach(async () => {
  await app.launch();
  await app.start();
  await app.logIn();
});
// Puts back the navigation method that one test below replaces with a spy.
afterEach(() => jest.restoreAllMocks());

describe('the directory', () => {
  test('comes in pages of 15 until one is short, and is there again after a restart', async () => {
    // The 60 members fill four pages of 15 exactly. The fourth is full, so it can't be known as
    // the last, and it takes an empty fifth page to end the loop.
    while (!state().members.all.isLastPage) await loadMembers('all');
    expect(queries(MEMBERS).map(({ page }) => page)).toEqual(['1', '2', '3', '4', '5']);
    // Nothing is loaded after this launch, so the 60 members must come from what the app had
    // stored.
    await app.launch();
    expect(getMembers(state(), 'all')).toHaveLength(60);
  });

  test('is asked for as the person and the customer want it', async () => {
    // The customer's filter sees the query before it is sent; what it adds reaches the site with
    // the rest.
    getExternalCodeSetup().membersListHooksApi.setFetchParamsFilter((query) => ({ ...query, mine: 1 }));
    // Pairs and not an object, since a key may repeat: the two `field_7` entries must arrive as
    // one list of two values.
    await loadMembers('all', { type: 'alphabetical', member_type: 'mentor' }, true, 'a', [
      ['bp_ps_search[field_7][]', 'Fruit'],
      ['bp_ps_search[field_7][]', 'Flowers'],
      ['bp_ps_search[field_11][max]', '350'],
      ['bp_ps_search[bp_profile_search]', '1'],
    ]);
    expect(queries(MEMBERS)[0]).toMatchObject({
      scope: 'all',
      search: 'a',
      mine: '1',
      bp_ps_search: { field_7: ['Fruit', 'Flowers'] },
    });
    expect(getMembers(state(), 'all').map(({ name }) => name)).toEqual(['Jonas Weber', 'Omar Farouk']);
  });

  test('is narrowed by a range of days', async () => {
    // A date range is one field with two form values, keyed by its code with `[min]` and `[max]`.
    const since = formFieldToViewModel({ code: 'field_8', type: 'datebox', display: 'date_range' });
    const days = { 'field_8[min]': '15 March 2020', 'field_8[max]': '14 March 2022' };
    await loadMembers('all', {}, true, '', buildSearchPairs([since], days, 1));
    expect(getMembers(state(), 'all').map(({ id }) => id)).toEqual([3, 4]);
  });

  test('goes on loading one filter while another is asked for', async () => {
    // Holds only the `all` list. Waiting for its arrival makes sure that it is under way before
    // `following` is asked for; if a new request cancelled those of other filters, `all` would end
    // without its 15 members.
    const held = app.site.hold(({ query }) => query.scope === 'all');
    dispatch(membersRequested('all', {}, true));
    await held.arrived;
    await loadMembers('following', {}, true);
    await held.release();
    expect(state().members.all.loadingState).toBe('idle');
    expect(getMembers(state(), 'all')).toHaveLength(15);
  });

  test("offers the site's orders, and those kinds of members that it marks with the text 1", async () => {
    const offered = (key: string) => getMemberSubFilters(state())[key]?.map(({ value }) => value);
    // Before the site's details are loaded there are five orders, and the member types hold just
    // the entry with the empty value.
    expect([offered('type')?.length, offered('member_type')]).toEqual([5, ['']]);
    const kind = (name: string, enable_filter: unknown) => ({ name, labels: { singular_name: name }, enable_filter });
    // `fail` also serves to replace an answer: with a body and no error status the request still
    // succeeds. The mentor's numeric 1 doesn't count as the mark, so only the cook is offered.
    app.site.fail('GET tessarine/v1/xprofile/types', { body: [kind('cook', '1'), kind('mentor', 1)] });
    await send(membersActions.profileTypesRequested(), ActionTypes.PROFILE_TYPE_REQUEST_SUCCESS);
    await send(membersActions.membersDetailsRequest(), ActionTypes.MEMBERS_DETAILS_SUCCESS);
    expect([offered('type')?.length, offered('member_type')]).toEqual([4, ['', 'cook']]);
  });
});

describe('following', () => {
  // Following changes cached members, so they have to be loaded first.
  beforeEach(() => loadMembers('all'));

  test('two members at once changes both', async () => {
    // Only the first follow is held. The second one runs to its end meanwhile, and the first must
    // still take effect when it is released.
    const held = app.site.hold(FOLLOW, 1);
    dispatch(membersActions.memberFollowRequest(3, 'follow'));
    await held.arrived;
    await send(membersActions.memberFollowRequest(8, 'unfollow'), ActionTypes.MEMBER_FOLLOW_SUCCESS);
    await held.release();
    expect([member(3)?.is_following, member(8)?.is_following]).toEqual([true, false]);
  });

  test('that fails leaves the member alone, and is news again the second time', async () => {
    app.site.fail(FOLLOW, { status: 403, message: 'No.' });
    await send(membersActions.memberFollowRequest(3, 'follow'), ActionTypes.MEMBER_FOLLOW_FAIL);
    expect([member(3)?.is_following, state().userProfile.memberActionError]).toEqual([false, 'No.']);
    // The error is cleared as soon as the request is made, before any answer. A second refusal
    // with the same words then changes the state from null again, and whatever watches the error
    // notices it.
    dispatch(membersActions.memberFollowRequest(3, 'follow'));
    expect(state().userProfile.memberActionError).toBeNull();
  });
});

describe('connections', () => {
  // The `true` starts the list over; the paging test below passes `false` to go on from where it
  // is.
  const loadRequests = () => send(fetchFriendRequests('requests', 1, true), ActionTypes.FRIEND_REQUESTS_FETCH_SUCCESS);
  const modify = (...change: Parameters<typeof friendsActions.friendRequestModify>) =>
    send(friendsActions.friendRequestModify(...change), ActionTypes.FRIEND_REQUEST_MODIFY_SUCCESS);

  test('are asked for, withdrawn and removed', async () => {
    await loadMembers('all');
    await send(friendsActions.friendRequestCreate(3), ActionTypes.FRIEND_REQUEST_CREATE_SUCCESS);
    expect(member(3)?.friendship_status).toBe('pending');
    // The id of the friendship comes from the answer to the request just made. Withdrawing it
    // needs that id, and sets it back to 0.
    await modify(member(3)!.friendship_id!, 3, 'cancel');
    expect(member(3)).toMatchObject({ friendship_status: 'not_friends', friendship_id: 0 });

    await send(friendsRequested('friends', { scope: 'all' }, true, 'Kenji', 1), ActionTypes.FRIENDS_FETCH_SUCCESS);
    // The removal must reach two places: the loaded list of member 1's friends and the cached
    // record of member 4.
    await send(friendsActions.removeFriend(4), ActionTypes.FRIEND_REMOVE_SUCCESS);
    expect(getUsersFriends(state(), 'friends', 1).map(({ id }) => id)).toEqual([6, 12]);
    expect(member(4)?.friendship_status).toBe('not_friends');
  });

  test('that others ask for come with their senders, once, and leave when they are answered', async () => {
    await loadRequests();
    await loadRequests();
    // Two loads, but one request for members: the first brought both senders into the cache, so
    // the second finds nobody missing.
    expect(queries(MEMBERS)).toEqual([{ include: ['19', '37'] }]);
    // The id of the request comes first, then that of its sender: 1 is from member 19, and 2 is
    // from member 37.
    await modify(1, 19, 'accept');
    await modify(2, 37, 'reject');
    expect([member(19)?.friendship_status, member(37)?.friendship_status]).toEqual(['is_friend', 'not_friends']);
    expect(getFriendRequests(state())).toEqual([]);
    // A rejection is reported through the same flag as a withdrawal, `cancelSuccess`.
    expect(state().friendRequests.modify).toMatchObject({ acceptSuccess: true, cancelSuccess: true });
  });

  test('requests that are answered while their list is refreshed do not come back with it', async () => {
    await loadRequests();
    // The answer is held, not the request, so it was made while request 1 was still open and lists
    // it. The acceptance happens before it gets through.
    const late = app.site.holdAnswer('GET tessarine/v1/friends', 1);
    // Not awaited here: it can't finish until the answer is released, and the test would wait for
    // itself.
    const refreshed = loadRequests();
    await late.arrived;
    await modify(1, 19, 'accept');
    await late.release();
    await refreshed;
    expect(getFriendRequests(state()).map(({ id }) => id)).toEqual([2]);
  });

  test('leave none out of the next page after others were answered', async () => {
    // Adding 100 keeps the ids of requests apart from those of members, so that mixing up the two
    // would show.
    const asks = (from: number) => ({ id: 100 + from, from, to: 1, created: '2024-01-01T00:00:00' });
    app.site.db.friendRequests = Array.from({ length: 22 }, (_, at) => asks(20 + at));
    await loadRequests();
    // The list is read once, so the three are fixed before it shrinks. Each rejection moves the
    // remaining requests up one place on the site; going on by plain page number could then pass
    // over some. In the end 22 - 3 = 19 must be there.
    for (const { id, initiator_id } of getFriendRequests(state()).slice(0, 3)) await modify(id, initiator_id, 'reject');
    while (!state().friendRequests.requests.isLastPage)
      await send(fetchFriendRequests('requests', 1, false), ActionTypes.FRIEND_REQUESTS_FETCH_SUCCESS);
    expect(getFriendRequests(state())).toHaveLength(19);
  });

  test('fail to load when their senders do', async () => {
    // The friend requests themselves load. The whole fetch still fails, with the members' message,
    // because a request can't be shown without its sender.
    app.site.fail(MEMBERS, { status: 500, message: 'Down.' });
    await send(fetchFriendRequests('requests', 1, true), ActionTypes.FRIEND_REQUESTS_FETCH_FAILURE);
    expect(state().friendRequests.requests).toMatchObject({ loadingState: 'idle', errorMessage: 'Down.' });
  });
});

describe('the cache', () => {
  const amina = { id: 3, name: 'Amina' };
  const feedOf = (...users: unknown[]) => ({
    entities: { activities: users.map((user) => ({ _embedded: { user } })) },
  });

  // Each case gives a label, an action's type, its fields and the ids expected in the cache. In
  // the first, embedded users come as lists that may hold an error with a `code`, an object
  // without an id, or be absent; only Amina is a real user. In the third, the answer is a receipt,
  // known by `removed`, and its id of 9 must not be taken for a member's.
  test.each<[string, string, object, string[]]>([
    [
      'the authors of posts',
      ActionTypes.ACTIVITIES_FETCH_SUCCESS,
      { response: feedOf([amina], [{ id: 4, code: 'no' }], [{}], undefined) },
      ['3'],
    ],
    [
      'a member who left a group',
      ActionTypes.PROMOTING_SUCCESS,
      { action: 'remove', memberId: 3, member: amina },
      ['3'],
    ],
    [
      'no receipt for that',
      ActionTypes.PROMOTING_SUCCESS,
      { action: 'remove', memberId: 3, member: { id: 9, removed: true } },
      [],
    ],
    ['nobody of another site', ActionTypes.LOGIN_SUCCESS, { user: amina, siteIsGoingToChange: true }, []],
  ])('takes %s', (_what, type, fields, ids) => {
    // Runs the reducer alone, from its initial state, so nobody cached by the login gets in. The
    // keys are text: id 3 is found under '3'.
    expect([...usersCache(undefined, makeAction(type, fields)).byId.keys()]).toEqual(ids);
  });

  test('loads the authors of courses that it lacks', async () => {
    // Author 1 is the person logged in and known already, one course has no author, and author 6
    // appears twice. That leaves a single id to ask for.
    const allCoursesArray = [{ author: 1 }, { author: 6 }, {}, { author: 6 }];
    await send(makeAction('CATEGORIES_WITH_COURSES_SUCCESS', { allCoursesArray }), ActionTypes.USERS_LOADED);
    expect(queries(MEMBERS)).toEqual([{ include: ['6'], per_page: '100' }]);
    expect(member(6)?.name).toBe('Samuel Okafor');
  });

  test('loads them as users where there is no community', async () => {
    app.site.db.settings._embedded.tq_settings = [{ code: 'rest_no_route' }];
    // The settings were read before the test changed them, so the app has to start again to learn
    // that the community is missing.
    await app.start();
    await send(
      makeAction('CATEGORIES_WITH_COURSES_SUCCESS', { allCoursesArray: [{ author: 6 }] }),
      ActionTypes.USERS_LOADED,
    );
    expect(app.site.sent(MEMBERS)).toEqual([]);
    expect(member(6)?.name).toBe('Samuel Okafor');
  });

  test("joins the site's user and the member into one's own record", async () => {
    await send(getUserRequested(1), ActionTypes.GET_USER_SUCCESS);
    expect(state().user.userObject).toMatchObject({ first_name: 'Mara', mention_name: 'mara' });

    // Some sites take the first one away, to hide their members from strangers.
    app.site.fail('GET wp/v2/users/:id', { status: 404, code: 'rest_no_route' });
    await send(getUserRequested(1), ActionTypes.GET_USER_SUCCESS);
    expect(state().user.userObject).toMatchObject({ id: 1, mention_name: 'mara' });
    // The record is built anew from what the site gives now; a `first_name` left over from the
    // earlier load would show that it was merged into the old one.
    expect(state().user.userObject).not.toHaveProperty('first_name');
  });

  test('opens a profile at once, and asks the site for who is named by an id alone', async () => {
    // The spy does nothing in place of navigating, so only the calls are recorded.
    const navigate = jest.spyOn(getNavigationService(), 'navigate').mockImplementation(() => undefined as never);
    await send(navigateToProfile(undefined, undefined, { id: 3 }), ActionTypes.GET_ANY_USER_SUCCESS);
    // Holds the request for the member, to show that the second profile opens without waiting for
    // it.
    const held = app.site.hold(`${MEMBERS}/:id`, 1);
    dispatch(navigateToProfile(undefined, 'groups', { id: '3' }));
    await held.arrived;
    expect(navigate).toHaveBeenCalledTimes(2);
    // Changed while the request is held, so the answer differs from what the cache has. The new
    // friendship shows that a member who is already cached is refreshed too.
    app.site.db.members[0]!.friends = [3];
    await held.release();
    expect(member(3)?.friendship_status).toBe('is_friend');
    await send(navigateToProfile(undefined, undefined, { id: 3 }, {}, true), ActionTypes.GET_ANY_USER_SUCCESS);
    dispatch(navigateToProfile(undefined, undefined, { id: 70, name: 'Without a profile' }));
    // Four calls but three requests: the person with id 70 came with a name and is not asked for.
    // Nor is a screen opened for them, as the last check expects three navigations, all for member
    // 3.
    expect(app.site.sent(`${MEMBERS}/:id`)).toHaveLength(3);
    const opened = (name: string) => [
      expect.objectContaining({
        name,
        params: expect.objectContaining({ user: expect.objectContaining({ id: 3 }) }),
      }),
    ];
    expect(navigate.mock.calls).toEqual(['ProfileScreen', 'ProfileGroups', 'ProfileScreen'].map(opened));
  });
});

describe("a profile's tabs", () => {
  const { userProfileTabRequest: request, userProfileWillUnmount } = userProfileActions;
  const [mara, jonas] = [{ id: 1 }, { id: 2 }];
  const RANKS = 'GET tessarine-app/gamipress/v1/ranks';
  // A full page of a tab that loads 20 at a time, after which a paged list expects more.
  const twenty = Array.from({ length: 20 }, (_, at) => ({ id: at + 1 }));
  const loadTab = (...asked: Parameters<typeof request>) =>
    send(request(...asked), ActionTypes.USER_PROFILE_TAB_LOADING_SUCCESS);

  test('are listed for two members side by side', async () => {
    dispatch(profileTabsActions.requestProfileTabs('2'));
    dispatch(profileTabsActions.requestProfileTabs('3'));
    // `loading` holds an entry for each member whose tabs are under way, so an empty one means
    // that both are done.
    await waitFor(() => expect(state().profileTabs.loading.size).toBe(0));
    expect([getProfileTabs(state(), 2)?.[0]?.id, getProfileTabs(state(), 3)?.[0]?.id]).toEqual([
      'xprofile',
      'xprofile',
    ]);
  });

  test('count anew once a connection or a group has come or gone', async () => {
    // Pairs of friends and groups for Mara, who is 1, and for member 19, who asked her for a
    // connection.
    const counts = () =>
      [1, 19].map((id) => {
        const tabs = getProfileTabs(state(), id) ?? [];
        return ['friends', 'groups'].map((tab) => Number(tabs.find((one) => one.id === tab)?.count));
      });
    await loadMembers('all');
    for (const id of ['1', '19'])
      await send(profileTabsActions.requestProfileTabs(id), ActionTypes.PROFILE_TABS_FETCH_SUCCESS);
    const [[friends = 0, groups = 0] = [], [theirs = 0, theirGroups] = []] = counts();
    // Accepting adds a friend on both sides, so both profiles must count one more while their
    // groups stay as they were.
    dispatch(friendsActions.friendRequestModify(1, 19, 'accept'));
    await waitFor(() =>
      expect(counts()).toEqual([
        [friends + 1, groups],
        [theirs + 1, theirGroups],
      ]),
    );
    // A public group that Mara isn't in yet, so that joining takes effect without anyone's
    // approval.
    const open = app.site.db.groups.find(({ status, members }) => status === 'public' && !members[1])!;
    dispatch(groupsActions.groupJoinRequest(open.id, 'join_group'));
    await waitFor(() => expect(counts()[0]).toEqual([friends + 1, groups + 1]));
  });

  test.each([
    ['badgeos_ranks', 'tessarine-app/badgeos/v1/ranks', { user_id: '2', page: '1', per_page: '20' }],
    ['replies', 'tessarine/v1/reply', { author: '2', order: 'asc', _embed: 'true' }],
    ['favourites', 'tessarine/v1/topics', { filter_fav: '2', orderby: 'activity' }],
    ['courses', 'tessarine-app/learndash/v1/courses', { mycourses: '1', per_page: '20' }],
  ])('ask for %s', async (tab, route, query) => {
    await loadTab(jonas, tab);
    // The queries may hold more than is listed, but matching against a list of one also requires
    // that exactly one request was sent.
    expect(queries(`GET ${route}`)).toMatchObject([query]);
  });

  test('that have no pages are complete after one answer, however long', async () => {
    // Twenty entries would look like a full page elsewhere. Points have no pages, so the tab must
    // be complete all the same.
    app.site.fail('GET tessarine-app/gamipress/v1/points', { body: twenty });
    await loadTab(jonas, 'gamipress_points');
    expect(getTabContent(state(), 2, 'gamipress_points').isLastPage).toBe(true);
  });

  test('drop a pending page when they are refreshed', async () => {
    app.site.fail(RANKS, { body: twenty });
    await loadTab(jonas, 'gamipress_ranks');
    // Page 2 is asked for and held, then the tab is refreshed. Were the held page still accepted,
    // its entries would follow the refreshed 20.
    const held = app.site.hold(({ query }) => query.page === '2');
    dispatch(request(jonas, 'gamipress_ranks'));
    await held.arrived;
    await loadTab(jonas, 'gamipress_ranks', true);
    await held.release();
    expect(getTabContent(state(), 2, 'gamipress_ranks').items.size).toBe(20);
  });

  test('stop loading when their own profile closes, and only then', async () => {
    const held = app.site.hold(RANKS);
    dispatch(request(mara, 'gamipress_ranks'));
    dispatch(request(jonas, 'gamipress_ranks'));
    await held.arrived;
    dispatch(userProfileWillUnmount(jonas));
    await held.release();
    // Waiting for Mara's three ranks first proves that the released answers have come through;
    // only then does the emptiness of Jonas's tab mean that his request was dropped.
    await waitFor(() => expect(getTabContent(state(), 1, 'gamipress_ranks').items.size).toBe(3));
    expect(getTabContent(state(), 2, 'gamipress_ranks')).toMatchObject({ loadingState: 'idle', lastLoadedPage: 0 });
  });

  test('lose a block that is lifted, after which the conversations and the member are loaded anew', async () => {
    const blocks = () => getTabContent(state(), 1, 'blocked_users').items.toArray();
    await loadTab(mara, 'blocked_users');
    // The block and the blocked member have different ids: the block's is needed to lift it, the
    // member's to find them in the cache.
    const { id, _embedded } = blocks()[0];
    const blockedId = _embedded.user[0].id;
    await send(getAnyUserRequested(blockedId), ActionTypes.GET_ANY_USER_SUCCESS);
    expect(member(blockedId)?.reported).toBe(true);
    // Waits for the conversations to be requested and not for the unblocking itself, as that
    // request is what should follow.
    await send(blockingActions.unblockUser(id), ActionTypes.MESSAGES_FETCH_REQUESTED);
    expect(blocks()).toMatchObject([{ hide_sitewide: true }]);
    await waitFor(() => expect(member(blockedId)?.reported).toBe(false));
  });

  test('leave no blocked member out of the next page after others were unblocked', async () => {
    const blocks = () => getTabContent(state(), 1, 'blocked_users').items.toArray();
    // Members 1 to 25 of the list, counted from 0, make 25 blocks. Lifting three from the first
    // page moves the rest up on the site, and 22 must remain.
    app.site.db.members[0]!.blocked = app.site.db.members.slice(1, 26).map(({ id }) => id);
    await loadTab(mara, 'blocked_users', true);
    for (const { id } of blocks().slice(0, 3))
      await send(blockingActions.unblockUser(id), ActionTypes.UNBLOCK_USER_SUCCESS);
    while (!getTabContent(state(), 1, 'blocked_users').isLastPage) await loadTab(mara, 'blocked_users', false);
    // Counting the distinct ids finds blocks that were skipped; the plain length after it finds
    // those that were loaded twice.
    expect(new Set(blocks().map(({ id }) => id)).size).toBe(22);
    expect(blocks()).toHaveLength(22);
  });
});

describe('permissions', () => {
  test('are loaded anew after an enrolment, and forbid nothing when that fails', async () => {
    const PERMISSIONS = `${MEMBERS}/me/permissions`;
    const enrolled = makeAction('SINGLE_COURSE_ENROLL_SUCCESS', { course: { id: 3002 } });
    // The answers to what the start and the login asked would be taken for the enrolment's.
    const count = (type: string) => app.types.filter((one) => one === type).length;
    // Equal counts mean that no request is pending. The first check keeps 0 = 0 from passing
    // before anything was asked.
    await waitFor(() => {
      expect(count(ActionTypes.PERMISSIONS_REQUEST)).toBeGreaterThan(0);
      expect(count(ActionTypes.PERMISSIONS_REQUEST_SUCCESS)).toBe(count(ActionTypes.PERMISSIONS_REQUEST));
    });
    // `fail` returns the function that undoes it, which is called below before the next answer is
    // set.
    const mend = app.site.fail(PERMISSIONS, { body: { can_create_group: false } });
    await send(enrolled, ActionTypes.PERMISSIONS_REQUEST_SUCCESS);
    expect([Permissions.canCreateGroup, Permissions.canJoinGroup].map(memberHasPermission(state()))).toEqual([
      false,
      undefined,
    ]);
    mend();
    app.site.fail(PERMISSIONS, { status: 500 });
    await send(enrolled, ActionTypes.PERMISSIONS_REQUEST_FAILURE);
    // The failure also drops the `false` from before, so an outdated refusal doesn't outlive it.
    expect(memberHasPermission(state())(Permissions.canCreateGroup)).toBeUndefined();
  });

  test('for uploads are asked of the phone after a login, on Android only', async () => {
    // Has to precede the login, since the login is what makes the app ask.
    playPhone.setTraits({ permissions: 'ask' });
    await app.logIn();
    // Gives the question time to appear, without which its absence on other platforms would prove
    // nothing.
    await loadMembers('all');
    expect(shownAlert()?.title).toBe(isAndroid ? 'Allow this app to use the storage?' : undefined);
  });
});
