/*
 * Checks the group code from the outside: the first tests call helpers for rights, pictures and
 * form details directly, and the others drive the app's store against a simulated site. There, a
 * test starts from a launched app with a logged-in member, dispatches actions, waits for the
 * action type that ends the work and then reads the state, often through selectors. Some tests
 * first change the site's records in `app.site.db`, or hold or replace its answers, to bring about
 * a certain order of events or a refusal. The awaits matter, since a check that ran earlier would
 * see the state before the answer.
 */
import { waitFor } from '@testing-library/react-native';
import type { Group } from '@/api/records';
import { setUpApp } from '@/app/testing';
import { groupInviteSettingsActions } from '@/settings/groupInviteSettings';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { restLabel } from './about/restLabel';
import { getGroupAvatarImage, getGroupCoverImage, groupHasAvatar, groupHasCoverImage } from './cache/images';
import { getGroup } from './cache/selectors';
import { groupsActions } from './directory/actions';
import { getGroups, getGroupsSubFilters } from './directory/selectors';
import { groupActions } from './group/actions';
import { getAdminTabs, getGroupAlbumsWritePermission, getTabs } from './group/selectors';
import { inviteActions } from './invites/actions';
import { getGroupInvites, getUsersToInvite } from './invites/selectors';
import { legacyActions } from './legacy/actions';
import { manageActions } from './manage/actions';
import { readDetails, settingsOf } from './manage/details';
import { getSingleGroupDetails } from './manage/selectors';
import { groupMembersRequested } from './memberList/actions';
import { getMembers } from './memberList/selectors';
import { pictureActions } from './pictures/actions';
import { requestActions } from './requests/actions';
import { getGroupRequestListState } from './requests/selectors';
import { isUserAuthorisedForGroupActions, isUserAuthorizedForMediaActions } from './rights';

// The text lists exactly the levels that are reached, in the order of `levels`, because `filter`
// keeps it. Without a group none is left, and joining an empty array gives ''.
test.each<[Partial<Group> | undefined, string]>([
  [{ is_admin: true }, 'members mods admins unknown'],
  [{ is_mod: true }, 'members mods'],
  [{ is_member: true }, 'members'],
  [undefined, ''],
])('the role %j reaches "%s"', (group, expected) => {
  // 'unknown' stands for a level outside the other three. Only the administrator's row reaches it.
  const levels = ['members', 'mods', 'admins', 'unknown'];
  expect(levels.filter((level) => isUserAuthorisedForGroupActions(group, level)).join(' ')).toBe(expected);
  // The two ids match although one is a number and the other a string, and that is enough even
  // without a group.
  expect(isUserAuthorizedForMediaActions(5, '5', group)).toBe(true);
  // With different ids the role decides: 'mods' is in the texts of the administrator and the
  // moderator, so the plain member and the missing group are refused.
  expect(isUserAuthorizedForMediaActions(5, 6, group)).toBe(expected.includes('mods'));
});

test("a group without pictures of its own shows the site's choice", () => {
  const bare = { avatarIsDefault: true, coverIsDefault: true };
  expect(getGroupAvatarImage(bare, { defaultAvatarType: 'legacy' })).toMatchObject({ fontIconName: 'users' });
  // Neither a default flag nor a setting is given here, so the picture's address is all there is
  // to go by.
  expect(getGroupAvatarImage({ avatar: '/mystery-group.png' }, {})).toMatchObject({ fontIconName: 'user-friends' });
  expect(groupHasAvatar(bare, { defaultAvatarType: 'custom' })).toBe(false);
  expect(getGroupCoverImage(bare, { defaultCoverType: 'custom', defaultCustomCoverImage: '/a.png' })).toBe('/a.png');
  expect(groupHasCoverImage(bare, { defaultCoverType: 'none' })).toBe(false);
  // 1500 is rounded to '+2K', not cut to '+1K', and 100,000 gives a ceiling instead of its own
  // thousands.
  expect([999, 1500, 100_000].map(restLabel)).toEqual(['+999', '+2K', '+999k']);
});

const box = (value: string) => ({ label: 'Tell members', value, is_default_option: '1' });
// The shape that is sent follows the number of options: without the field it is undefined, one
// option gives its bare value '1', and two give an object keyed by position, { 0: '0', 1: '1' }.
test.each([
  ['none', undefined, undefined],
  ['one', [box('1')], '1'],
  ['several', [box('0'), box('1')], { 0: '0', 1: '1' }],
])('details of a group with %s of the boxes are sent as the site has them', (_boxes, options, sent) => {
  // In the first case the field is left out altogether, which differs from a field with an empty
  // list of options.
  const settings = [
    { name: 'group-name', value: 'Beans &amp; peas' },
    ...(options ? [{ name: 'group-notify-members', options }] : []),
  ];
  // A round trip: `readDetails` makes the form's values and `settingsOf` turns them back with the
  // help of the same settings. The entity in the name is decoded on the way and not encoded again.
  const { 'group-name': name, 'group-notify-members': boxes } = settingsOf(readDetails(settings), settings);
  expect([name, boxes]).toEqual(['Beans & peas', sent]);
});

describe('with the site', () => {
  const app = setUpApp();
  // A function, because a state that was read before a dispatch would not show its effect.
  const state = () => app.store.getState();
  const group = (id: number) => getGroup(state(), id);
  /** Dispatches, and waits for an action of that type. */
  const run = async (action: Action, end: string) => {
    // Only types logged from here on count, or an equal one from an earlier `run` would end the
    // wait at once. The mark is set before the dispatch, so an end that follows immediately is
    // seen too. The wait goes by type alone, not by the group's id.
    const before = app.types.length;
    app.store.dispatch(action);
    await waitFor(() => expect(app.types.slice(before)).toContain(end));
  };
  const loadGroup = (id: number) => run(groupActions.socialGroupRequested(id), 'SOCIAL_GROUP_REQUEST_SUCCESS');
  // With `refresh` the list starts over at its first page; without it, the next page is added.
  const loadPage = (filter: string, refresh = true) =>
    run(groupsActions.groupsRequested(filter, {}, refresh, ''), 'GROUPS_FETCH_SUCCESS');

  // The steps must follow one another. A test that changes the site's settings repeats the first
  // two to have them read again.
  beforeEach(async () => {
    await app.launch();
    await app.start();
    await app.logIn();
  });

  test('the directory comes in pages of 7, and offers the group types', async () => {
    await loadPage('all');
    await loadPage('all', false);
    // Two pages of 7 make 14, and the second call went on to page 2 because it asked for no
    // refresh.
    expect(state().socialGroups.all).toMatchObject({ count: 14, lastLoadedPage: 2, isLastPage: false });
    expect(app.site.sent('GET tessarine/v1/groups')[0]?.query).toMatchObject({
      per_page: '7',
      scope: 'all',
      show_hidden: 'true',
    });
    // The colon belongs to the type, and `toContain` compares whole entries.
    await run(groupsActions.groupTypesRequest(), 'GROUP_TYPES_REQUEST_SUCCESS:');
    expect(getGroupsSubFilters(state()).group_type?.map(({ value }) => value)).toEqual(['', 'topic', 'region']);
  });

  test('a group that is left stays in "My Groups", unless it is hidden', async () => {
    await loadPage('personal');
    const { count } = state().socialGroups.personal;
    await run(groupsActions.groupJoinRequest(1, 'leave_group'), 'SOCIAL_GROUP_JOIN_SUCCESS');
    // The id is a string this time and a number the time before. Both forms have to find their
    // record.
    await run(groupsActions.groupJoinRequest('14', 'leave_group'), 'SOCIAL_GROUP_JOIN_SUCCESS');
    expect([group(1)?.is_member, group(14)]).toEqual([false, undefined]);
    expect(getGroups(state(), 'personal')).toHaveLength(count - 1);
    // Both leaves lower the count, but only the hidden group loses its row: of 5 groups, 4 rows
    // would remain with a count of 3.
    expect(state().socialGroups.personal.count).toBe(count - 2);
  });

  test('a logout ends the loads that would bring hidden groups into the cache', async () => {
    const list = app.site.hold('GET tessarine/v1/groups');
    const single = app.site.hold('GET tessarine/v1/groups/:id');
    app.store.dispatch(groupsActions.groupsRequested('personal', {}, true, ''));
    app.store.dispatch(groupActions.socialGroupRequested(14));
    // Both requests must have reached the site before the logout, or there would be no load to
    // end. Their answers are let go only afterwards, so a load that went on would still fill the
    // cache.
    await Promise.all([list.arrived, single.arrived]);
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    await Promise.all([list.release(), single.release()]);
    expect(state().groupsCache.byId.size).toBe(0);
  });

  test.each<[string, (id: number) => Action, (id: number) => unknown]>([
    ['record', groupActions.socialGroupRequested, group],
    ['tabs', groupActions.socialGroupTabRequest, (id) => getTabs(state(), id).length],
    ['settings', groupActions.groupSettingsRequest, (id) => getGroupAlbumsWritePermission(state().groupSettings, id)],
    [
      'members',
      (id) => groupMembersRequested('all', {}, false, '', id),
      (id) => getMembers(false)(state(), 'all', id).size,
    ],
  ])("asking for one group's %s doesn't drop another's", async (_what, request, loaded) => {
    // The second request follows without a wait. If it cancelled the first or replaced its result,
    // `loaded(2)` would stay empty and the wait below would fail.
    app.store.dispatch(request(2));
    app.store.dispatch(request(3));
    // Anything truthy counts as loaded, so a length or size of 0 keeps the wait going.
    await waitFor(() => expect(loaded(2) && loaded(3)).toBeTruthy());
  });

  test('a saved name shows everywhere, and the forum section is known under any slug', async () => {
    // This has to come before the second launch, as the selectors take the slug from the settings
    // that the app has loaded.
    app.site.db.settings._embedded.tq_settings[0]!.platform.forum_slugs.forum = 'boards';
    await app.launch();
    await app.start();
    await run(groupActions.socialGroupTabRequest(13), 'SOCIAL_GROUP_TAB_REQUEST_SUCCESS');
    // The selector turns the section's id 'boards' back into 'forum'. It finds the tabs by the
    // string '13' although they were requested with a number.
    expect(getAdminTabs(state(), '13')).toContain('forum');

    // The details are loaded before the change, so that the last check can tell whether this
    // second copy of the name follows too.
    await run(groupActions.groupSingleDetailsRequest(13), 'GROUP_SINGLE_DETAILS_SUCCESS');
    await run(
      manageActions.groupUpdateRequested('edit-details', { 'group-name': 'Red' }, 13, null),
      'SOCIAL_GROUP_REQUEST_SUCCESS',
    );
    expect([group(13)?.name, getSingleGroupDetails('13', state())?.name?.value]).toEqual(['Red', 'Red']);
  });

  test('a change to a group that is not cached leaves no half record', async () => {
    // Nothing has loaded group 13, so there is no record to change. `useGroup` prefers a cached
    // record to the one it was given, so a partial one would end up on the screen.
    await run(pictureActions.deleteGroupCoverRequested(13), 'DELETE_COVER_SUCCESS');
    expect(state().groupsCache.byId.size).toBe(0);
  });

  test('after joining, the group is loaded if the answer lacks it', async () => {
    // This replaces the answer to the join with one whose `_embedded` holds no group. The record
    // can then only come from a request of its own, and `run` waits for that one's success.
    app.site.fail('POST tessarine/v1/groups/:id/members', { body: { id: 1, _embedded: [] } });
    await run(groupsActions.groupJoinRequest(2, 'join_group'), 'SOCIAL_GROUP_REQUEST_SUCCESS');
    expect(group(2)).toHaveProperty('name');
  });

  test("removing the photo brings the site's default back", async () => {
    // The change needs a cached record to act on; for a group that isn't cached, none is made.
    await loadGroup(13);
    await run(pictureActions.deleteGroupPhotoRequested(13), 'DELETE_PHOTO_SUCCESS');
    expect(group(13)?.avatar_urls?.is_default).toBe(true);
  });

  test('members stand under their roles; a ban shows after a refresh, a removal at once', async () => {
    const load = (refresh: boolean) =>
      run(groupMembersRequested('all', {}, refresh, '', 13), 'GROUP_MEMBERS_FETCH_SUCCESS');
    // With `true` the members come in sections by role, with `false` as one flat list.
    const sections = () => getMembers(true)(state(), 'all', '13').map(({ title, data }) => `${title} ${data.length}`);
    await load(false);
    await run(manageActions.groupPromote(13, 8, 'ban'), 'PROMOTING_SUCCESS');
    await run(manageActions.groupPromote(13, 10, 'remove'), 'PROMOTING_SUCCESS');
    // These are 14 rows: 10 has left the list, while 8 still stands among the moderators despite
    // the ban.
    expect(sections()).toEqual(['Organizer 1', 'Moderator 2', 'Member 11']);
    // The refresh brings the first page again and the second call adds the next one, hence 18
    // rows. Now 8 has moved from the moderators to the banned.
    await load(true);
    await load(false);
    expect(sections()).toEqual(['Organizer 1', 'Moderator 1', 'Member 15', 'Banned 1']);
  });

  test('invitations are sent, listed with their members, and accepted', async () => {
    await run(groupMembersRequested('inviteFriends', {}, true, '', 13, true), 'GROUP_MEMBERS_FETCH_SUCCESS');
    const friends = () =>
      getMembers(false)(state(), 'inviteFriends', 13)
        .map(({ id }) => id)
        .toArray();
    expect(friends()).toEqual([4, 6]);
    // Selected first, so that the size of 0 below shows that sending empties the selection.
    app.store.dispatch(inviteActions.groupSelectUser(13, { id: 4 }));
    await run(inviteActions.groupInviteCreate(13, 'Hello', [4]), 'GROUP_INVITE_CREATE_SUCCESS');
    expect([friends(), getUsersToInvite(state(), 13).size]).toEqual([[6], 0]);

    // One list belongs to a group and the other to a member, so each call gives one of the two ids
    // and null for the other.
    app.store.dispatch(inviteActions.fetchGroupInvites('pendingUsers', 13, null, true));
    app.store.dispatch(inviteActions.fetchGroupInvites('pendingGroups', null, 1, true));
    await waitFor(() => expect(getGroupInvites(state(), 'pendingUsers', 13)).toHaveLength(3));
    await waitFor(() => expect(getGroupInvites(state(), 'pendingGroups', 1)).toHaveLength(2));
    // The list of invitations also brings the members' records into the users' cache, which is
    // keyed by strings.
    expect(state().usersCache.byId.get('30')?.name).toBe('Leila Mansour');

    // Loaded first, so that there is a cached record on which the acceptance can show.
    await loadGroup(11);
    await run(inviteActions.groupInviteModify('accept', 11, 1), 'GROUP_INVITE_MODIFY_SUCCESS');
    expect(group(11)).toMatchObject({ is_member: true, invite_id: 0, members_count: 17 });
    expect(getGroupInvites(state(), 'pendingGroups', 1)).toHaveLength(1);
  });

  test("a request's row goes when it is answered or has vanished, and stays after any other failure", async () => {
    const ids = () =>
      getGroupRequestListState(state(), { groupId: '13' })
        .data.map(({ id }) => id)
        .toArray();
    await run(requestActions.fetchGroupRequests(13, true), 'GROUP_REQUESTS_FETCH_SUCCESS');
    await run(requestActions.groupRequestModifyRequest('accept', 13, 2), 'GROUP_REQUEST_MODIFY_SUCCESS');
    // The request vanishes on the site without the app's knowledge. Rejecting it ends in a
    // failure, but its row has to go all the same.
    app.site.db.groupRequests = app.site.db.groupRequests.filter(({ id }) => id !== 3);
    await run(requestActions.groupRequestModifyRequest('reject', 13, 3), 'GROUP_REQUEST_MODIFY_FAILURE');
    // A page of HTML doesn't tell what became of the request, so row 4 has to stay.
    app.site.fail('DELETE tessarine/v1/groups/membership-requests/:id', 'HTML page');
    await run(requestActions.groupRequestModifyRequest('reject', 13, 4), 'GROUP_REQUEST_MODIFY_FAILURE');
    // The size of 0 shows that no request is still marked as being answered, neither after the
    // success nor after the two failures.
    expect([ids(), state().groupRequests.modifyLoading.size]).toEqual([[4], 0]);
  });

  test('the tabs count anew after a request was answered and a member was removed', async () => {
    const counts = () => ['members', 'requests'].map((tab) => getTabs(state(), 13).find(({ id }) => id === tab)?.count);
    const [load, loaded] = [groupActions.socialGroupTabRequest(13), 'SOCIAL_GROUP_TAB_REQUEST_SUCCESS'];
    await run(load, loaded);
    const [members, requests] = counts().map(Number) as [number, number];
    // The wait is for the tabs, not for the answer: the app loads them again by itself. From 20
    // members and 3 requests, accepting gives 21 and 2, and the removal below 20 and 2.
    await run(requestActions.groupRequestModifyRequest('accept', 13, 2), loaded);
    expect(counts()).toEqual([members + 1, requests - 1]);
    await run(manageActions.groupPromote(13, 10, 'remove'), loaded);
    expect(counts()).toEqual([members, requests - 1]);
  });

  test('no request is left out of the next page after others were answered', async () => {
    const asks = (member: number) => ({ ...app.site.db.groupRequests[0]!, id: 100 + member, group: 13, member });
    // The members are 20 to 41 and the requests' ids 120 to 141, so no id occurs twice.
    app.site.db.groupRequests = Array.from({ length: 22 }, (_, at) => asks(20 + at));
    const listed = () => getGroupRequestListState(state(), { groupId: 13 }).data;
    await run(requestActions.fetchGroupRequests(13, true), 'GROUP_REQUESTS_FETCH_SUCCESS');
    // `listed()` is read once, and its list is immutable, so the loop keeps its three rows while
    // they leave the state.
    for (const { id } of listed().take(3))
      await run(requestActions.groupRequestModifyRequest('reject', 13, id), 'GROUP_REQUEST_MODIFY_SUCCESS');
    // On the site, the rejections moved the later requests up by three places. A next page that
    // was counted by the pages loaded so far would skip three of them; all of 22 - 3 = 19 must
    // arrive.
    while (!getGroupRequestListState(state(), { groupId: 13 }).isLastPage)
      await run(requestActions.fetchGroupRequests(13, false), 'GROUP_REQUESTS_FETCH_SUCCESS');
    expect(listed().size).toBe(19);
  });

  test('an invitation that is answered while its list is refreshed does not come back with it', async () => {
    const load = () =>
      run(inviteActions.fetchGroupInvites('pendingGroups', null, 1, true), 'GROUP_INVITES_FETCH_SUCCESS');
    const listed = () => getGroupInvites(state(), 'pendingGroups', 1).map(({ id }) => id);
    await load();
    const [answered, ...others] = listed();
    const late = app.site.holdAnswer('GET tessarine/v1/groups/invites', 1);
    // Not awaited here, because it can't end before the held answer is released.
    const refreshed = load();
    await late.arrived;
    // The withdrawal is finished while the refresh still waits for its answer, so the list arrives
    // after the row was removed.
    await run(inviteActions.groupInviteModify('cancel', 1, answered!), 'GROUP_INVITE_MODIFY_SUCCESS');
    await late.release();
    await refreshed;
    expect(listed()).toEqual(others);
  });

  test('no invitation is left out of the next page after others were withdrawn', async () => {
    const sent = (member: number) => ({ ...app.site.db.groupInvites[0]!, id: 100 + member, group: 13, member });
    app.site.db.groupInvites = Array.from({ length: 22 }, (_, at) => sent(20 + at));
    const listed = () => getGroupInvites(state(), 'pendingUsers', 13);
    const load = (refresh: boolean) =>
      run(inviteActions.fetchGroupInvites('pendingUsers', 13, null, refresh), 'GROUP_INVITES_FETCH_SUCCESS');
    await load(true);
    for (const { id } of listed().slice(0, 3))
      await run(inviteActions.groupInviteModify('cancel', 13, id), 'GROUP_INVITE_MODIFY_SUCCESS');
    // The flag is kept per group here, under the id as a string.
    while (!state().groupInvites.pendingUsers.isLastPage.get('13')) await load(false);
    expect(listed()).toHaveLength(19);
  });

  test.each<[string, Action, string]>([
    ['reading a hidden group', groupActions.socialGroupRequested(15), 'SOCIAL_GROUP_REQUEST_FAILURE'],
    ["accepting another's invitation", inviteActions.groupInviteModify('accept', 13, 3), 'GROUP_INVITE_MODIFY_FAILURE'],
    [
      "answering another group's request",
      requestActions.groupRequestModifyRequest('accept', 5, 1),
      'GROUP_REQUEST_MODIFY_FAILURE',
    ],
  ])('the site refuses %s', async (_what, action, failure) => {
    // Awaited before the snapshot is taken, so that the comparison covers nothing but the refused
    // action.
    await run(inviteActions.groupInviteModify('cancel', 15, 2), 'GROUP_INVITE_MODIFY_SUCCESS');
    // Kept as text, since a reference to records that change in place would still equal itself.
    const before = JSON.stringify(app.site.db.groups);
    await run(action, failure);
    expect(JSON.stringify(app.site.db.groups)).toBe(before);
  });

  test('the older list stores the group of a join, and is idle again after a dropped one', async () => {
    await run(legacyActions.groupsRequested(1, true), 'GROUPS_LOADING_SUCCESS');
    // 1 is a position in the list, not an id: the second row is group 2. The join puts that group
    // into the common cache, while group 1, which was merely listed, stays out of it.
    const listed = () => state().groups.cache.get(1)!;
    await run(legacyActions.joinGroup(listed()), 'GROUP_JOIN_SUCCESS');
    expect([listed().is_member, group(2)?.name, group(1)]).toEqual([true, 'Seed Savers', undefined]);

    // The exit follows the join without a wait, so no answer can have reset the flag before it.
    app.store.dispatch(legacyActions.joinGroup({ id: 3 }));
    app.store.dispatch(legacyActions.groupsExit());
    expect(state().groups.joinLoading).toBe(false);
  });

  test('who may invite the member is saved, and refusals in a successful reply count as a failure', async () => {
    const save = groupInviteSettingsActions.updateGroupInviteSettings({ fields: { nav_group_invites: true } });
    await run(groupInviteSettingsActions.requestGroupInviteSettings(), 'GROUP_INVITE_SETTINGS_FETCH_SUCCESS');
    await run(save, 'GROUP_INVITE_SETTINGS_UPDATE_SUCCESS');
    app.site.fail('POST tessarine-app/v1/account-settings/:tab', { body: { error: { a: 'No.', b: 'Never.' } } });
    await run(save, 'GROUP_INVITE_SETTINGS_UPDATE_FAILURE');
    // The refused save leaves the stored value as it was, and the two messages are joined by a
    // line break.
    expect(state().accountSettings.groupInviteSettings).toMatchObject({
      data: [{ value: true }],
      updateError: 'No.\nNever.',
    });
  });
});
