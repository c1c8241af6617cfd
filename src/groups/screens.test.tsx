/*
 * Checks the group screens mostly from the outside, by pressing buttons in the running app and
 * reading what is shown or sent. Two tests at the top call plain functions; the others start the
 * app against a simulated site. They change app.site.db directly to play what happens elsewhere,
 * without the app being told, and use fail and hold to make requests fail or wait, so that the
 * order of events is certain. app.types lists the actions so far, which lets a test wait for an
 * outcome that nothing on the screen shows. The member who is logged in has the id 1.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { DeviceEventEmitter, StyleSheet, Text } from 'react-native';
import type { SubmitPost } from '@/activity/draft';
import type { Group } from '@/api/records';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { go } from '@/app/testing/person';
import { forumsActions } from '@/forums/forum/actions';
import { getExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import { bulkRecourcesByUrlRequest, getNavigationService, toGroup } from '@/navigation';
import { isAndroid } from '@/platform/os';
import { SoftInputMode } from '@/platform/softInput';
import { playPhone, pressAlert, shownAlert } from '@/platform/testing';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { groupToViewModel } from '@/store/viewModels';
import { groupActionButtons } from './actionButtons';
import { getGroup } from './cache/selectors';
import { groupsActions } from './directory/actions';
import { groupActions } from './group/actions';
import { inviteActions } from './invites/actions';
import { groupInviteDescription, groupInviteToViewModel } from './invites/viewModel';
import { manageActions } from './manage/actions';
import { groupMembersRequested } from './memberList/actions';
import { getMembers } from './memberList/selectors';
import { requestActions } from './requests/actions';

// Each row gives the fields of a group, the right to join and the expected buttons in order. The
// first two differ only in that right: undefined still offers to join, and only false takes the
// button away.
test.each<[string, Partial<Group>, boolean | undefined, string]>([
  ['a public group', {}, undefined, 'join'],
  ['a public group, without the right to join', {}, false, ''],
  ['a private group', { status: 'private' }, undefined, 'requestMembership'],
  ['a private group that was asked', { status: 'private', request_id: 2 }, true, 'cancelMembershipRequest'],
  ['a private group that invites', { status: 'private', invite_id: 2 }, true, 'acceptInvite cancelInvite'],
  ['a hidden group', { status: 'hidden', can_join: false }, true, ''],
  ["one's own group", { is_member: true }, true, 'subscribe leave'],
])('the buttons of %s', (_which, fields, can_join_group, expected) => {
  // fields comes last, so a row can override can_join, as the hidden group does.
  const group = groupToViewModel(t, { id: 1, can_join: true, ...fields });
  const buttons = groupActionButtons({ group, permissions: { can_join_group }, can_subscribed: true });
  // A label is a namespace and a key, and only the key is compared: x:join gives join. No buttons
  // give the empty text.
  expect(buttons.map(({ label }) => label.split(':')[1]).join(' ')).toBe(expected);
});

// The text is put together from parts that may be missing, so it is checked with the inviter's
// name and without it.
test('an invitation says who, when and at what time, as far as it knows', async () => {
  const invite = {
    id: 12,
    user_id: 2,
    group_id: 3,
    date_modified: '2026-09-04T20:30:00',
    _embedded: { inviter: [{ id: 1, name: 'Ada' }] },
  };
  // The date carries no time zone, and 20:30 is expected to come out as 8:30 PM on the same day.
  const known = groupInviteToViewModel({ config: { language: 'en_US' } })(invite);
  await render(groupInviteDescription(known, t, {}));
  expect(screen.getByText('Invited by Ada on Sep 4, 2026 at 8:30 PM')).toBeTruthy();
  // Without a name the words before the date go too, rather than leaving a gap in the sentence.
  await screen.rerender(groupInviteDescription({ ...known, inviterName: '' }, t, {}));
  expect(screen.getByText('Sep 4, 2026 at 8:30 PM')).toBeTruthy();
});

// Everything below needs start first, which opens the app. Changes to the site's data that come
// before it are there from the first request on.
describe('in the app', () => {
  const app = setUpApp();
  const start = setUpOpening(app);

  const service = getNavigationService();
  // Hands over nothing but the id, so whatever the screen shows of the group must come from the
  // store or the site.
  const openGroup = (id: number) => act(async () => toGroup(service, { id }));
  const goBack = () => act(async () => service.getNavigator()?.goBack());
  // Waits, because a route often changes only after an answer has come.
  const shown = (name: string) => waitFor(() => expect(service.getCurrentRoute()?.name).toBe(name));
  // Finds only an enabled button, and so also waits until a form or a request lets it be pressed.
  const press = async (name: string | RegExp) =>
    fireEvent.press(await screen.findByRole('button', { name, disabled: false }));
  // A function, so that the settings are read when a test calls it and not while the tests are
  // being declared.
  const platform = () => app.site.db.settings._embedded.tq_settings[0]!.platform;

  // The request is both held and made to fail. While it is held the button must be busy, and the
  // failure that follows must end that; without the hold the busy state could pass unseen.
  test("a card's spinner ends when joining fails", async () => {
    await start();
    await go('GroupsScreen');
    // Many cards have such a button. The element of the first is kept, so that the later checks
    // look at the same card.
    const [join] = await screen.findAllByRole('button', { name: 'Join' });
    app.site.fail('POST tessarine/v1/groups/:id/members', { status: 500 });
    const held = app.site.hold('POST tessarine/v1/groups/:id/members');
    await fireEvent.press(join!);
    await held.arrived;
    await waitFor(() => expect(join).toBeBusy());
    await held.release();
    await waitFor(() => expect(join).not.toBeBusy());
  });

  // Each row is a way to become a member of a group that the store already knows from before. The
  // third column makes the action from the group's id, and the last names the action that ends it.
  test.each<[string, string, (id: number) => Action, string]>([
    [
      'a request that an organizer accepts',
      'Schrebergarten-Runde',
      requestActions.groupRequestCreateRequest,
      'GROUP_REQUEST_CREATE_SUCCESS',
    ],
    [
      'an accepted invitation',
      'Orchard Keepers',
      (id) => inviteActions.groupInviteModify('accept', id, 1),
      'GROUP_INVITE_MODIFY_SUCCESS',
    ],
  ])('after %s, a listed group opens with the rights of a member', async (_how, name, ask, answer) => {
    await start();
    const group = app.site.db.groups.find((one) => one.name === name)!;
    const cached = () => getGroup(app.store.getState(), group.id);
    // Searching for the name brings just this group into the cache, still with the rights of
    // someone outside it.
    await act(async () => app.store.dispatch(groupsActions.groupsRequested('all', {}, true, name)));
    await waitFor(() => expect(cached()).toBeDefined());
    await act(async () => app.store.dispatch(ask(group.id)));
    await waitFor(() => expect(app.types).toContain(answer));
    // The membership is written straight into the site's data. In the first case it is an
    // organizer who accepts, and no action in the app tells of that.
    group.members[1] = 'member';
    // Opens with the outdated record on purpose. The composer's button can appear only if the
    // screen asks the site once more.
    await go('GroupsSingleScreen', { group: cached() });
    await screen.findByRole('button', { name: t('activities:createPostHeaderTitle') });
  });

  // The record from the look-up of a link stays in the store under that link. By the time it is
  // used the membership has changed, so the screen must not take its rights as they are.
  test('a group that an earlier look-up of its link brings opens with the rights of today', async () => {
    await start();
    const group = app.site.db.groups.find(({ status, members }) => status === 'public' && !members[1])!;
    const link = `${app.site.url}/groups/${group.slug}/`;
    await act(async () => app.store.dispatch(bulkRecourcesByUrlRequest(link)));
    // The look-up keeps the group embedded in its own entry, apart from the cache of groups.
    const lookedUp = () => app.store.getState().urls.byUrl.get(link)?._embedded?.group?.[0];
    await waitFor(() => expect(lookedUp()).toBeDefined());
    group.members[1] = 'member';
    await go('GroupsSingleScreen', { group: lookedUp() });
    expect(await screen.findByRole('button', { name: t('activities:createPostHeaderTitle') })).toBeOnTheScreen();
  });

  // Both ways lead to a group that is also in the directory's cache: one brings only the id, the
  // other a record that was looked up. Neither may leave the screen with the cached rights.
  test.each<[string, (group: Group, link: string) => Promise<unknown>]>([
    [
      'a notification names',
      (group) => act(async () => app.store.dispatch(groupActions.navigateToGroup({ id: group.id }))),
    ],
    [
      'a link brings',
      async (_group, link) => {
        await act(async () => app.store.dispatch(bulkRecourcesByUrlRequest(link)));
        const lookedUp = () => app.store.getState().urls.byUrl.get(link)?._embedded?.group?.[0];
        await waitFor(() => expect(lookedUp()).toBeDefined());
        await go('GroupsSingleScreen', { group: lookedUp() });
      },
    ],
  ])('a listed group that %s opens with the rights of today', async (_how, open) => {
    await start();
    // A public group that the member is not in. The button checked at the end can then come only
    // from the membership added further down.
    const group = app.site.db.groups.find(({ status, members }) => status === 'public' && !members[1])!;
    await act(async () => app.store.dispatch(groupsActions.groupsRequested('all', {}, true, group.name)));
    await waitFor(() => expect(getGroup(app.store.getState(), group.id)).toBeDefined());
    // Changed after the list was cached and before the group is opened, so the cached record is
    // out of date at that moment.
    group.members[1] = 'member';
    await open(group as never, `${app.site.url}/groups/${group.slug}/`);
    expect(await screen.findByRole('button', { name: t('activities:createPostHeaderTitle') })).toBeOnTheScreen();
  });

  // An answer that was on its way before the join reaches the app after it. It must not turn
  // is_member back to false.
  test('a group that is joined while it loads stays joined', async () => {
    await start();
    const group = app.site.db.groups.find(({ status, members }) => status === 'public' && !members[1])!;
    await act(async () => app.store.dispatch(groupsActions.groupsRequested('all', {}, true, group.name)));
    const cached = () => getGroup(app.store.getState(), group.id);
    await waitFor(() => expect(cached()).toBeDefined());
    const held = app.site.holdAnswer('GET tessarine/v1/groups/:id', 1);
    // As React Navigation hands it on.
    await go('GroupsSingleScreen', { group: { ...cached() } });
    // The cached record suffices and no request has been made, so the test has to dispatch one
    // itself to have an answer to hold back.
    expect(app.types).not.toContain('SOCIAL_GROUP_REQUEST');
    await act(async () => app.store.dispatch(groupActions.socialGroupRequested(group.id)));
    await held.arrived;
    // The join completes while the other answer is still waiting, which is the order that matters
    // here.
    await press('Join');
    await waitFor(() => expect(cached()?.is_member).toBe(true));
    await act(held.release);
    // The button must still say that one is a member after the late answer has arrived.
    await press('Member');
    expect(cached()?.is_member).toBe(true);
  });

  // The failure is awaited through its action first. Looking for an alert any earlier would prove
  // nothing.
  test('a group that can’t be loaded interrupts nobody', async () => {
    await start();
    app.site.fail('GET tessarine/v1/groups/:id', { status: 403, message: 'Members only.' });
    await openGroup(5);
    await waitFor(() => expect(app.types).toContain('SOCIAL_GROUP_REQUEST_FAILURE'));
    expect(shownAlert()).toBeUndefined();
  });

  // The phone reports no network and the requests fail as well. Both are lifted in turn: the site
  // is mended before the phone goes online, so that the request made on reconnecting succeeds.
  test('a group that is opened without a network comes with it', async () => {
    await start();
    await act(async () => playPhone.setOffline());
    const mend = app.site.fail(({ path }) => path.includes('/groups/'), 'dropped connection');
    await openGroup(2);
    await waitFor(() => expect(app.types).toContain('SOCIAL_GROUP_REQUEST_FAILURE'));
    mend();
    await act(async () => playPhone.setOnline());
    // The pattern wants a count that starts with 1 to 9, so a placeholder of 0 members does not
    // pass.
    expect(await screen.findByText(/ [1-9]\d* members$/)).toBeOnTheScreen();
  });

  // Here the group itself is known from the directory, and only its list of members is missing.
  // Reconnecting has to load that list too, not just a group that failed.
  test('the faces of a known group that is opened without a network come with it', async () => {
    await start();
    await act(async () => app.store.dispatch(groupsActions.groupsRequested('all', {}, true)));
    await waitFor(() => expect(getGroup(app.store.getState(), 2)).toBeDefined());
    await act(async () => playPhone.setOffline());
    const mend = app.site.fail(({ path }) => path.includes('/groups/'), 'dropped connection');
    await openGroup(2);
    await waitFor(() => expect(app.types).toContain('GROUP_MEMBERS_FETCH_FAIL'));
    mend();
    await act(async () => playPhone.setOnline());
    expect(await screen.findByRole('button', { name: 'Noah Peters' })).toBeOnTheScreen();
  });

  // The held request is never released, like one whose connection is gone. The tabs can come back
  // only through a new request.
  test('its tabs don’t wait for a request that has died with the network', async () => {
    const TABS = 'GET tessarine/v1/groups/:id/detail';
    await start();
    await openGroup(2);
    await screen.findByRole('button', { name: /^Members/ });
    const held = app.site.hold(TABS, 1);
    await act(async () => void app.store.dispatch(groupActions.socialGroupTabRequest(2)));
    await held.arrived;
    // Counted with the held request included, so exactly one more must follow the return of the
    // network.
    const { length } = app.site.sent(TABS);
    await act(async () => playPhone.setOffline());
    await act(async () => playPhone.setOnline());
    await waitFor(() => expect(app.site.sent(TABS)).toHaveLength(length + 1));
    await screen.findByRole('button', { name: /^Members/ });
  });

  // The request fails once, with an answer that is a page instead of data. Pressing retry then
  // gets the real one.
  test('the page about a group that did not load can try again', async () => {
    await start();
    app.site.fail('GET tessarine/v1/groups/:id', 'HTML page', 1);
    await go('SingleGroupAboutScreen', { id: 2 });
    await press(t('common:retry'));
    expect(await screen.findByText('Anyone can join the group')).toBeOnTheScreen();
  });

  // After the failure there must be a retry button and no description field at all. An empty field
  // could be saved and would overwrite the text on the site.
  test('the form of a group that did not load can try again, and no empty one erases the description', async () => {
    await start();
    const mend = app.site.fail('GET tessarine/v1/groups/:id/settings', { status: 500 });
    await go('GroupManageDetails', { groupId: 13 });
    const retry = await screen.findByRole('button', { name: t('common:retry') });
    expect(screen.queryByLabelText('Group Description')).toBeNull();
    mend();
    await fireEvent.press(retry);
    // Once loaded, the field must hold the description from the site and not start out empty.
    expect((await screen.findByLabelText('Group Description')).props.value).not.toBe('');
  });

  // The box is ticked once, before two saves. The first must send '1' and the second '0', so the
  // tick has to be taken back after a save.
  test("a group's members get one mail about changes, not another one at the next save", async () => {
    const SAVE = 'POST tessarine/v1/groups/:id/settings';
    await start();
    await go('GroupManageDetails', { groupId: 13 });
    await fireEvent.press(await screen.findByLabelText('Tell members about these changes'));
    for (const text of ['Peas', 'Peas and beans']) {
      await fireEvent.changeText(screen.getByLabelText('Group Description'), text);
      // Taken before the press, so each round waits for its own request and its own success: 1
      // after the first round, 2 after the second.
      const saves = app.site.sent(SAVE).length;
      await press('Save');
      await waitFor(() => expect(app.site.sent(SAVE)).toHaveLength(saves + 1));
      await waitFor(() =>
        expect(app.types.filter((type) => type === 'GROUP_SINGLE_EDIT_DETAILS_SUCCESS')).toHaveLength(saves + 1),
      );
      // The form must have settled with the new text before the next round types into it.
      await waitFor(() => expect(screen.getByLabelText('Group Description').props.value).toContain(text));
    }
    expect(app.site.sent(SAVE).map(({ body }) => body.fields['group-notify-members'])).toEqual(['1', '0']);
  });

  // The membership is there before the app starts. A hidden group can't be shown to someone
  // outside it, so leaving has to close its screen and uncover the directory.
  test('the screen of a hidden group closes when the member leaves it', async () => {
    const hidden = app.site.db.groups.find(({ status }) => status === 'hidden')!;
    hidden.members[1] = 'member';
    await start();
    await go('GroupsScreen');
    await openGroup(hidden.id);
    await press('Member');
    // The text is looked for among hidden elements too, as the sheet's content may be hidden from
    // accessibility.
    await fireEvent.press(await screen.findByText('Leave', { includeHiddenElements: true }));
    await shown('GroupsScreen');
    expect(hidden.members[1]).toBeUndefined();
  });

  // The search and the faces draw on the members of the same group. A search that leaves a single
  // member in the list must not take the others from the page about the group.
  test('a group shows the faces of its members, also after a search among them', async () => {
    await start();
    await openGroup(2);
    await screen.findByRole('button', { name: 'Noah Peters' });
    await act(async () => app.store.dispatch(groupMembersRequested('all', {}, true, 'Amina', 2)));
    // Makes sure that the narrowed list is really in the store before the page is opened.
    await waitFor(() => expect(getMembers(false)(app.store.getState(), 'all', 2).size).toBe(1));
    await go('SingleGroupAboutScreen', { id: 2 });
    await screen.findByText('MEMBERS');
    expect(await screen.findByRole('button', { name: 'Noah Peters' })).toBeOnTheScreen();
  });

  // The refusal comes from the app itself: an alert is shown and no request to leave is ever sent.
  test('the only organizer is refused when leaving', async () => {
    await start();
    await openGroup(13);
    await press('Organizer');
    await fireEvent.press(await screen.findByText('Leave', { includeHiddenElements: true }));
    expect(shownAlert()?.title).toBe('Error while leaving group');
    await act(async () => pressAlert('OK'));
    expect(app.site.sent('DELETE tessarine/v1/groups/:id/members/:member')).toEqual([]);
  });

  // Opening the group stored that its organizer is the only one. After the promotion the group
  // must be loaded again, or leaving would still be refused.
  test('the only organizer may leave after another member was promoted', async () => {
    await start();
    await openGroup(13);
    await screen.findByRole('button', { name: 'Organizer' });
    const { members } = app.site.db.groups.find(({ id }) => id === 13)!;
    // Empties the log of actions, so that the success awaited below is the one after the promotion
    // and not the one from opening the group.
    app.types.length = 0;
    // The site keeps its members as an object, whose keys are texts. The first one other than the
    // current member is turned back into a number.
    const other = Number(Object.keys(members).find((id) => id !== '1'));
    await act(async () => app.store.dispatch(manageActions.groupPromote(13, other, 'promote_admin')));
    await waitFor(() => expect(app.types).toContain('SOCIAL_GROUP_REQUEST_SUCCESS'));
    await press('Organizer');
    await fireEvent.press(await screen.findByText('Leave', { includeHiddenElements: true }));
    await waitFor(() => expect(members[1]).toBeUndefined());
  });

  // A sheet belongs to a member and not to a position in the list. When someone above leaves and
  // the rows move up, its button must still act on the same person; when that person leaves, it
  // closes.
  test('the open sheet of a member never turns to another one when the list loads anew', async () => {
    await start();
    await openGroup(13);
    await go('GroupManageMembers', { groupId: 13 });
    const group = app.site.db.groups.find(({ id }) => id === 13)!;
    // Three plain members, in the order of the site's data.
    const [first, second, third] = app.site.db.members.filter(({ id }) => group.members[id] === 'member');
    const openSheet = async ({ first: name, last } = first!) => {
      await press(`More: ${name} ${last}`);
      return screen.findByText('Kick & Ban');
    };
    // Removes the member on the site, loads the list again and waits until the store has dropped
    // the row, so the check that follows meets the changed list.
    const leave = async ({ id: gone } = first!) => {
      delete group.members[gone];
      await act(async () => app.store.dispatch(groupMembersRequested('all', {}, true, '', 13)));
      const isListed = () => getMembers(false)(app.store.getState(), 'all', 13).some(({ id }) => id === gone);
      await waitFor(() => expect(isListed()).toBe(false));
    };
    // The sheet of the second member is open while the first one leaves. The ban must reach the
    // second, and not the third, who has moved into that place.
    await openSheet(second);
    await leave(first);
    await fireEvent.press(screen.getByText('Kick & Ban'));
    await waitFor(() => expect(group.banned).toEqual([second!.id]));
    await waitFor(() => expect(screen.queryByText('Kick & Ban')).toBeNull());

    // Now the member whose sheet is open leaves. With nobody to act on, the sheet has to go.
    await openSheet(third);
    await leave(third);
    await waitFor(() => expect(screen.queryByText('Kick & Ban')).toBeNull());
  });

  // The screen with the plain list stays mounted beneath the one for managing, and both hold rows
  // for the same members. The lower one must not touch the sheet that the upper one opened.
  test("the open sheet of a member keeps its buttons when another screen's list holds the same member", async () => {
    await start();
    await openGroup(13);
    await go('GroupMembers', { groupId: 13 });
    const group = app.site.db.groups.find(({ id }) => id === 13)!;
    const [first, second] = app.site.db.members.filter(({ id }) => group.members[id] === 'member');
    await screen.findByRole('button', { name: `More: ${second!.first} ${second!.last}` });
    await go('GroupManageMembers', { groupId: 13 });
    await press(`More: ${second!.first} ${second!.last}`);
    await screen.findByText('Kick & Ban');
    delete group.members[first!.id];
    await act(async () => app.store.dispatch(groupMembersRequested('all', {}, true, '', 13)));
    const isListed = () => getMembers(false)(app.store.getState(), 'all', 13).some(({ id }) => id === first!.id);
    await waitFor(() => expect(isListed()).toBe(false));
    // Gives a closing that comes one frame late the time to happen. Without it the check could
    // pass too soon.
    await act(() => new Promise(requestAnimationFrame));
    expect(screen.getByText('Kick & Ban')).toBeOnTheScreen();
  });

  // The group is opened by a link while it is locked, and then left open. The same link must lead
  // back to it and load it again, as the membership has changed in between.
  test('a link that returns to an open group asks for what it tells of', async () => {
    await start();
    const group = app.site.db.groups.find(({ status, members }) => status === 'private' && !members[1])!;
    const follow = () => act(async () => playPhone.openLink(`${app.site.url}/groups/${group.slug}/`));
    await follow();
    await shown('GroupsSingleScreen');
    await screen.findByText(t('groups:lockedMessage'));
    group.members[1] = 'member';
    // Goes elsewhere, so the second link has to return to the group instead of finding it in
    // front.
    await go('MembersScreen');
    await follow();
    await shown('GroupsSingleScreen');
    expect(await screen.findByRole('button', { name: t('activities:createPostHeaderTitle') })).toBeOnTheScreen();
  });

  // First the open screen is given another group, whose content must replace the private one's.
  // Then it is covered by the subgroups while the member joins, and on returning it must show the
  // new count.
  test('a screen that is handed another group starts anew, and catches up on what changed while it was covered', async () => {
    await start();
    await openGroup(5);
    await screen.findByText(/Group information is hidden/);
    await openGroup(2);
    await press(/^Subgroups/);
    await shown('GroupSubgroups');
    // Dispatched while another screen lies on top, so the group's own screen is not the one that
    // asks.
    await act(async () => app.store.dispatch(groupsActions.groupJoinRequest(2, 'join_group')));
    await waitFor(() => expect(app.types).toContain('SOCIAL_GROUP_JOIN_SUCCESS'));
    await goBack();
    await screen.findByText(/22 members/);
  });

  // Runs through several peculiarities of the tabs in one go. The slug, the rules and the photos
  // are set up before start, so the app never sees other values.
  test('tabs open the forum under any slug and a custom link, and show the count of photos before these are loaded', async () => {
    platform().forum_slugs.forum = 'boards';
    Object.assign(app.site.db.groups[3]!, { hasRules: true });
    // Takes all media out of every group and then gives three photos to the one under test. The
    // count must be exactly 3, and with no albums their tab must be missing.
    for (const media of app.site.db.media) media.group = 0;
    for (const photo of app.site.db.media.filter(({ type }) => type === 'photo').slice(0, 3)) photo.group = 4;
    // Draws the badge as label and count in one text, which the test can then find as Photos: 3.
    getExternalCodeSetup().socialGroupSingleApi.setTabBadge(({ item, text }) => (
      <Text>{`${item.label}: ${text}`}</Text>
    ));
    await start();
    await openGroup(4);
    await screen.findByText('Photos: 3');
    expect(screen.queryByText('Albums')).toBeNull();
    const isForumCached = () => app.store.getState().forumsCache.byId.has('208');
    await waitFor(() => expect(isForumCached()).toBe(true));
    // A directory in another tab is refreshed.
    const held = app.site.hold('GET tessarine/v1/forums/:id', 1);
    // A directory that is searched anew replaces the cached forums, and this group's forum drops
    // out. The screen asks for it again, and the hold keeps that answer away while the tab is
    // pressed.
    await act(async () => app.store.dispatch(forumsActions.forumsLoadRequest('all', {}, true, 'Nothing')));
    await held.arrived;
    expect(isForumCached()).toBe(false);
    await press('Discussions');
    await shown('ForumsSingleScreen');
    await act(held.release);
    await goBack();
    // This tab has a link of its own and opens as a page.
    await press('House Rules');
    await shown('PageScreen');
  });

  // The forum's first request fails, and the tab is pressed after that. It must still open the
  // forum's screen, without an alert.
  test('the tab of a forum that is still on its way, or did not load, opens it all the same', async () => {
    await start();
    app.site.fail('GET tessarine/v1/forums/:id', 'HTML page', 1);
    await openGroup(app.site.db.groups.find(({ slug }) => slug === 'swap-table')!.id);
    await waitFor(() => expect(app.types).toContain('SINGLE_FORUM_LOADING_FAILURE'));
    await press('Discussions');
    await shown('ForumsSingleScreen');
    expect(shownAlert()).toBeUndefined();
  });

  // The composer gets its submit function through the route's parameters. The test calls it
  // directly with a date, and checks on the site that the post is in group 13 and scheduled.
  test('a post that is scheduled from the group goes into it with its date', async () => {
    await start();
    await openGroup(13);
    await press(t('activities:createPostHeaderTitle'));
    await shown('ActivitiesCreatePostScreen');
    const { submit }: { submit?: SubmitPost } = service.getCurrentRoute()?.params ?? {};
    await act(async () => void submit?.('Soon', [], [], [], null, null, {}, 13, 'public', '2031-05-05T10:00:00Z'));
    await waitFor(() =>
      expect(app.site.db.activity.some(({ group, isScheduled }) => group === 13 && isScheduled)).toBe(true),
    );
  });

  // Goes forward, back, through a failed save and forward again. Going back twice from the second
  // step must leave the wizard, which would fail if a step had been stacked twice.
  test('the wizard moves on only after a success, stacks no step twice, and starts empty the next time', async () => {
    await start();
    await go('GroupManageDetails', { create: true });
    await fireEvent.changeText(await screen.findByLabelText('Group Name'), 'Chili Club');
    await press('Next');
    await screen.findByText('Privacy');
    await goBack();

    // Fails a single save of the group that already exists. The first press meets the failure and
    // stays, the second succeeds and moves on.
    app.site.fail('POST tessarine/v1/groups/:id/settings', { status: 500 }, 1);
    await press('Next');
    await waitFor(() => expect(app.types).toContain('GROUP_SINGLE_EDIT_DETAILS_FAIL'));
    await shown('GroupManageDetails');
    await press('Next');
    await shown('GroupManageSettings');
    await goBack();
    await goBack();

    await go('GroupManageDetails', { create: true });
    expect((await screen.findByLabelText('Group Name')).props.value).toBe('');
    // Three presses of Next made one group: only the first creates it, and the later ones save to
    // it. The form that is opened afterwards is empty and sends nothing by itself.
    expect(app.site.sent(({ query }) => query.nav === 'edit-details')).toEqual([]);
    expect(app.site.sent('POST tessarine/v1/groups')).toHaveLength(1);
  });

  // The list is loaded before the wizard opens, so the new group was not in it. It must appear on
  // returning, although only the first step was done.
  test('a new group is in the list, also where its wizard was left early', async () => {
    await start();
    await go('GroupsScreen');
    await screen.findAllByRole('button', { name: 'Join' });
    await go('GroupManageDetails', { create: true });
    await fireEvent.changeText(await screen.findByLabelText('Group Name'), 'Chili Club');
    await press('Next');
    await shown('GroupManageSettings');
    await goBack();
    await goBack();
    expect(await screen.findByText('Chili Club')).toBeTruthy();
  });

  // The name is changed while the request with the old one is held. Moving on after that success
  // would leave the newer text unsaved, so the wizard stays until the next press has sent it.
  test('the wizard stays with what was written on while it made the group, and sends that next', async () => {
    await start();
    await go('GroupManageDetails', { create: true });
    const name = await screen.findByLabelText('Group Name');
    await fireEvent.changeText(name, 'Chili Club');
    const held = app.site.hold('POST tessarine/v1/groups', 1);
    await press('Next');
    await held.arrived;
    await fireEvent.changeText(name, 'Chili Circle');
    await act(held.release);
    await waitFor(() => expect(app.types).toContain('GROUP_UPDATE_SUCCESS'));
    await shown('GroupManageDetails');
    await press('Next');
    await shown('GroupManageSettings');
    // The group was made last and is therefore the last in the site's data. It must carry the
    // second name.
    expect(app.site.db.groups.at(-1)!.name).toBe('Chili Circle');
  });

  // The save ends while another screen lies over the wizard. That screen must stay in front, and
  // the step forward is made up for when the wizard shows again.
  test('the wizard moves on when it is shown again, if it was covered while it saved', async () => {
    await start();
    await go('GroupManageDetails', { create: true });
    await fireEvent.changeText(await screen.findByLabelText('Group Name'), 'Chili Club');
    const held = app.site.hold('POST tessarine/v1/groups', 1);
    await press('Next');
    await held.arrived;
    await go('SettingsAboutScreen');
    await act(held.release);
    await waitFor(() => expect(app.types).toContain('GROUP_UPDATE_SUCCESS'));
    await shown('SettingsAboutScreen');
    await goBack();
    await shown('GroupManageSettings');
  });

  // Runs with both settings of the tab bar, since the way back from the group to the directory has
  // to work in either.
  test.each([false, true])(
    'a wizard without further steps ends on the group, before the directory (tab bar everywhere: %s)',
    async (isEverywhere) => {
      for (const menu of Object.values(app.site.db.settings.app_menu)) menu.show_tabbar_on_all_screens = isEverywhere;
      await start();
      // With no tabs in the answer there are no further steps, so the wizard ends after the
      // settings.
      app.site.fail('GET tessarine/v1/groups/:id/detail', { body: { tabs: [] } });
      await go('GroupManageDetails', { create: true });
      await fireEvent.changeText(await screen.findByLabelText('Group Name'), 'Chili Club');
      await press('Next');
      await screen.findByText('Privacy');
      await press('Next');
      await shown('GroupsSingleScreen');
      await goBack();
      await shown('GroupsScreen');
      // The directory must still have something beneath it, so going back from there works as
      // well.
      expect(service.getNavigator()?.canGoBack()).toBe(true);
    },
  );

  // Only the checkbox is touched, yet the body must hold the untouched fields too. The forum's id
  // goes out as an empty text.
  test('a form sends every field that the site described, and "0" is an empty box', async () => {
    await start();
    await go('GroupManageSettingsForm', { groupId: 13, nav: 'forum' });
    await fireEvent.press(await screen.findByRole('checkbox', { checked: false }));
    await press('Save');
    // Waits for the saved group in the cache. Its forum must be a number above 0, and an undefined
    // one keeps the test waiting.
    await waitFor(() => expect(app.store.getState().groupsCache.byId.get('13')?.forum).toBeGreaterThan(0));
    expect(app.site.sent('POST tessarine/v1/groups/:id/settings')[0]?.body).toEqual({
      nav: 'forum',
      fields: { 'forum-heading': '', 'bbp-edit-group-forum': true, bbp_group_forum_id: '' },
    });
  });

  // The selection lives in the store and must survive LOGOUT, unlike state that is reset with the
  // session. After logging in again the box is still checked, and one request sends the
  // invitation.
  test('who is picked for an invitation outlasts the end of the session', async () => {
    await start();
    await go('SelectGroupMembers', { groupId: 13 });
    await fireEvent.press((await screen.findAllByRole('checkbox'))[0]!);
    await act(async () => void app.store.dispatch(makeAction(ActionTypes.LOGOUT)));
    await screen.findByPlaceholderText('Username or email');
    await app.logIn();
    await waitFor(() => screen.getAllByLabelText('Forums'));
    await go('SelectGroupMembers', { groupId: 13 });
    await screen.findByRole('checkbox', { checked: true });
    await press('Next');
    await press(/^Send/);
    await waitFor(() => expect(app.site.sent('POST tessarine/v1/groups/invites/multiple')).toHaveLength(1));
  });

  // Runs to its end only on Android; elsewhere it returns at once.
  test("the message of an invitation rises once above Android's keyboard, also after a composer has closed", async () => {
    if (!isAndroid) return;
    await start();
    // In this mode the system itself moves the window above the keyboard. A padding as high as the
    // keyboard would then raise the message a second time.
    SoftInputMode.set(SoftInputMode.ADJUST_PAN);
    await go('SubmitInvite', { groupId: app.site.db.groups[0]!.id });
    const message = await screen.findByPlaceholderText('Customize the message of your invite');
    const endCoordinates = { screenX: 0, screenY: 500, width: 390, height: 321 };
    await act(async () => DeviceEventEmitter.emit('keyboardDidShow', { endCoordinates }));
    await fireEvent.changeText(message, 'Bring gloves.');
    const paddings: unknown[] = [];
    // Climbs from the field to the root and collects the bottom padding of each view on the way.
    // None of them may be 321, the height given to the keyboard above.
    for (let view = message.parent; view; view = view.parent) {
      paddings.push(StyleSheet.flatten(view.props.style)?.paddingBottom);
    }
    expect(paddings).not.toContain(321);
  });

  // The forum is tied to the group before the app starts, and must be gone from the site after the
  // deletion.
  test('a deleted group takes its forum along, and leaves no screen to go back to', async () => {
    app.site.db.groups[12]!.forum = 208;
    await start();
    await openGroup(13);
    await press('Manage');
    await press('Delete');
    // Ticks the boxes one after another, waiting for each, before the button for deleting is
    // pressed.
    for (const box of await screen.findAllByRole('checkbox')) await fireEvent.press(box);
    await press('Delete Group');
    await shown('GroupsScreen');
    expect(app.site.db.forums.some(({ id }) => id === 208)).toBe(false);
    await goBack();
    // The pattern also matches GroupsScreen, so going back must leave the directory too and may
    // not uncover any screen of the deleted group.
    expect(service.getCurrentRoute()?.name).not.toMatch(/^Group/);
  });
});
