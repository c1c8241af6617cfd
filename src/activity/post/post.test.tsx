/*
 * Drives the post editor inside the running app against a played site, and checks what it sends,
 * when it closes and what it keeps. Each test starts the app, opens the editor and acts through
 * visible labels, then reads the route, the recorded actions, the site's records or the arguments
 * of `submit`. Where timing matters, a request is held until the test releases it, or made to
 * fail. A `submit` that dispatches lets the site's answer decide the outcome; a bare mock shows
 * only what the editor handed over.
 */
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { FlatList } from 'react-native';
import { map } from 'rxjs/operators';
import { getExternalCodeSetup } from '@/hooks';
import { getNavigationService } from '@/navigation';
import { playPhone, pressAlert, shownAlert, waitForAlert } from '@/platform/testing';
import { logoutSuccess } from '@/auth/session/logout';
import { viewAsSwitchSuccess } from '@/auth/viewAs/actions';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { ofType } from '@/store/effects';
import { activityActions } from '../actions';
import { getActivityById } from '../cache/selectors';
import type { SubmitPost } from '../draft';
import { press, pressButton, setUpScreens } from '../testing';
import { activityToViewModel } from '../viewModel';

const { app, start, open, postWith, routeName } = setUpScreens();
const EDITOR = 'ActivitiesCreatePostScreen';
/**
 * Waits for the editor and hands it the text as its whole new value, so a second call replaces the
 * first. The pattern fits the placeholder of a post, not that of a comment, which reads "Type
 * comment...".
 */
const type = async (text: string) => fireEvent.changeText(await screen.findByPlaceholderText(/^Write here/), text);

test("a post on another member's profile mentions them, and only its own success closes the editor", async () => {
  await start();
  const submit: SubmitPost = (content) => app.store.dispatch(activityActions.newActivityRequest({ content }));
  await open(EDITOR, { submit, parent: 'Profile', profileUser: { id: 3, mention_name: 'amina' } });
  await type('Hello');
  // Only the first attempt fails, so the second press of Post below gets through.
  app.site.fail('POST tessarine/v1/activity', { status: 500 }, 1);
  await press('Post');
  await waitFor(() => expect(app.types).toContain('ACTIVITY_NEW_FAIL'));
  // Another post is updated successfully while the editor is open. The editor must not take that
  // success for its own and close.
  await act(async () =>
    app.store.dispatch(activityActions.activityUpdateRequest(postWith('The heroic tomato'), { privacy: 'onlyme' })),
  );
  await waitFor(() => expect(app.types).toContain('ACTIVITY_UPDATE_SUCCESS'));
  await screen.findByText('Post');
  expect(routeName()).toBe(EDITOR);

  await press('Post');
  await waitFor(() => expect(shownAlert()).toMatchObject({ title: 'Update posted' }));
  // Index 1 is the second attempt, since the failed one was recorded too. The mention comes before
  // the HTML, set off by an empty line.
  expect(app.site.sent('POST tessarine/v1/activity')[1]?.body.content).toBe('@amina\n\n<p>Hello</p>');
  await waitFor(() => expect(routeName()).not.toBe(EDITOR));
});

test('the editor closes once the site has the post, whatever becomes of the links in it', async () => {
  await start();
  const submit: SubmitPost = (content) => app.store.dispatch(activityActions.newActivityRequest({ content }));
  await open(EDITOR, { submit });
  // Held before the link is typed, so the look-up cannot be answered early. The editor has to
  // close while it is still open.
  const lookUp = app.site.hold('POST tessarine-app/core/v1/bulk-url-details');
  await type(`See ${app.site.url}/groups/balcony-growers/`);
  await press('Post');
  await lookUp.arrived;
  await waitFor(() => expect(routeName()).not.toBe(EDITOR));
  // Released inside `act`, so that the late answer is handled before the test ends.
  await act(lookUp.release);
});

test('a post that its opener sends later closes the editor too', async () => {
  await start();
  const send = jest.fn();
  await open(EDITOR, { submit: send });
  await type('Hello');
  await press('Post');
  await waitFor(() => expect(send).toHaveBeenCalledTimes(1));
  // The mock sent nothing, so this is the first request for the post. It is dispatched outside
  // `submit`, and its success must still close the editor.
  await act(async () => app.store.dispatch(activityActions.newActivityRequest({ content: 'Hello' })));
  await waitFor(() => expect(routeName()).not.toBe(EDITOR));
});

test('a post that a handler of custom code sends closes the editor too', async () => {
  // Registered before the app starts. The epic answers a request for a new post with a success of
  // its own, carrying nothing but the id 900, and the editor must accept that as well.
  getExternalCodeSetup().storeApi.addEpic('newActivity', (action$) =>
    action$.pipe(
      ofType(ActionTypes.ACTIVITY_NEW_REQUESTED),
      map(() => activityActions.newActivitySuccess({ id: 900 })),
    ),
  );
  await start();
  const submit: SubmitPost = (content) => app.store.dispatch(activityActions.newActivityRequest({ content }));
  await open(EDITOR, { submit });
  await type('Hello');
  await press('Post');
  await waitFor(() => expect(routeName()).not.toBe(EDITOR));
});

test("a failed group search can be tried again, and the buttons follow the chosen group's rights", async () => {
  await start();
  const submit = jest.fn();
  await open(EDITOR, { submit });
  await type('Hello');
  // Without a group this member is not offered scheduling. The button that appears further down
  // therefore comes from the chosen group.
  expect(screen.queryByLabelText('Schedule Post')).toBeNull();

  app.site.fail('GET tessarine/v1/groups', { status: 500 }, 1);
  await press('Profile');
  await press('Group');
  await press('Select Group');
  const retry = await screen.findByText(/try again|retry/i);
  // Mixed rights, so that each button can be told apart: photos are refused, videos and scheduling
  // allowed, and nothing is said about documents. Of the three kinds, only video may remain.
  const group = { id: 77, name: 'Quiet corner', create_media: false, create_video: true, can_schedule: true };
  // `fail` also serves to play a given body: the retry receives a list with just this group.
  app.site.fail('GET tessarine/v1/groups', { body: [group] }, 1);
  await fireEvent.press(retry);
  await screen.findByText('Quiet corner');
  // A changed search must bring the list back to its top without animation. The spy sits on the
  // prototype because the test has no hold on the mounted list.
  const scroll = jest.spyOn(FlatList.prototype, 'scrollToOffset');
  await fireEvent.changeText(screen.getByPlaceholderText('Start typing the group name'), 'quiet');
  await waitFor(() => expect(scroll).toHaveBeenCalledWith({ offset: 0, animated: false }));
  scroll.mockRestore();
  await press('Quiet corner');

  await screen.findByLabelText('Schedule Post');
  expect(['photo', 'video', 'document'].filter((kind) => screen.queryByLabelText(`Add ${kind}`))).toEqual(['video']);
  await press('Post');
  // The eighth argument is the group's id, here 77. After it come the audience, undefined for a
  // group, and the time, null when nothing is scheduled.
  await waitFor(() =>
    expect(submit).toHaveBeenCalledWith('<p>Hello</p>', [], [], [], undefined, null, {}, 77, undefined, null),
  );
});

test('a post for a group is not sent to the own profile while no group is chosen', async () => {
  await start();
  const submit = jest.fn();
  const { id } = app.site.db.groups.find(({ name }) => name === 'Balcony Growers')!;
  await open(EDITOR, { submit });
  await type('Hello');
  await press('Profile');
  await press('Group');
  // Group is selected as the target but none is chosen yet, so this press must not send.
  await press('Post');
  // The list of groups opens in its place.
  await press('Balcony Growers');
  // Choosing the group does not send by itself either; it takes another press of Post.
  expect(submit).not.toHaveBeenCalled();
  await press('Post');
  await waitFor(() => expect(submit).toHaveBeenCalledTimes(1));
  // This asks only that the text and the group's id are among the arguments, not where they stand.
  expect(submit.mock.calls[0]).toEqual(expect.arrayContaining(['<p>Hello</p>', id]));
});

test('a post that was begun is there again after a step back, and gone once it was sent or cancelled', async () => {
  await start();
  const submit: SubmitPost = (content) => app.store.dispatch(activityActions.newActivityRequest({ content }));
  // The field may have no value yet, which counts as empty here.
  const text = async () => (await screen.findByPlaceholderText(/^Write here/)).props.value ?? '';
  const reopen = async () => {
    // The old editor has to be gone first, or the search for the field would find that one instead
    // of the new one.
    await waitFor(() => expect(screen.queryByPlaceholderText(/^Write here/)).toBeNull());
    await open(EDITOR, { submit });
  };
  const goBack = () => act(async () => getNavigationService().dispatch(CommonActions.goBack()));
  await open(EDITOR, { submit });
  await type('Leeks for all');
  await goBack();
  await reopen();
  expect(await text()).toContain('Leeks for all');

  // Closed while it is being sent, it comes back only if the site refuses it.
  app.site.fail('POST tessarine/v1/activity', { status: 500 }, 1);
  // Together with the failure above, this makes one request that stays open until it is released
  // and is then refused.
  const held = app.site.hold('POST tessarine/v1/activity', 1);
  await press('Post');
  await held.arrived;
  await goBack();
  await act(held.release);
  // The refusal must have been handled before the editor is opened again, as the text comes back
  // only because of it.
  await waitFor(() => expect(app.store.getState().activities.createPost.loading).toBe(false));
  await reopen();
  expect(await text()).toContain('Leeks for all');

  // Neither the failure nor the hold applies to a second request, so this one succeeds and the
  // draft goes with it.
  await press('Post');
  await reopen();
  expect(await text()).not.toMatch(/Leeks|Something/);
  // The other way to lose a draft: Cancel drops it, whereas the step back above kept it.
  await type('Something else');
  await press('Cancel');
  await reopen();
  expect(await text()).not.toMatch(/Leeks|Something/);
});

test('what was written waits for its own member, through a refusal and the end of a session', async () => {
  await start();
  const submit: SubmitPost = (content) => app.store.dispatch(activityActions.newActivityRequest({ content }));
  const text = async () => (await screen.findByPlaceholderText(/^Write here/)).props.value ?? '';
  const goBack = async () => {
    await act(async () => getNavigationService().dispatch(CommonActions.goBack()));
    await waitFor(() => expect(screen.queryByPlaceholderText(/^Write here/)).toBeNull());
  };
  // Ends the session, waits until the editor has gone, and logs in as the given account. The label
  // "Forums" serves as the sign that the app is ready for the editor to be opened.
  const comeAs = async (account: { username: string; password: string }) => {
    await act(async () => app.store.dispatch(logoutSuccess()));
    await waitFor(() => expect(screen.queryByPlaceholderText(/^Write here/)).toBeNull());
    await app.logIn(account);
    await waitFor(() => screen.getAllByLabelText('Forums'));
    await open(EDITOR, { submit });
  };

  await open(EDITOR, { submit });
  await type('Leeks for all');
  app.site.fail('POST tessarine/v1/activity', { status: 500 }, 1);
  const held = app.site.hold('POST tessarine/v1/activity', 1);
  await press('Post');
  await held.arrived;
  await goBack();
  // The editor was opened again before the refusal, and closes empty.
  await open(EDITOR, { submit });
  // The first text is still on its way, so it must not show in this second editor.
  expect(await text()).not.toContain('Leeks');
  await act(held.release);
  await waitFor(() => expect(app.types).toContain('ACTIVITY_NEW_FAIL'));
  // The refusal arrived while the second editor was open. Closing that empty editor must not
  // overwrite the text that the refusal gave back.
  await goBack();
  await open(EDITOR, { submit });
  expect(await text()).toContain('Leeks for all');

  await type('Leeks for most');
  // Two rounds with the same text: first it is only written, then it is being sent when the
  // session ends. In both, the administrator must not see it and the member must find it again.
  // The second round can press Post at once because the first ends with the member's editor open.
  for (const isOnItsWay of [false, true]) {
    const unanswered = app.site.hold('POST tessarine/v1/activity', 1);
    if (isOnItsWay) {
      await press('Post');
      await unanswered.arrived;
    }
    await comeAs(app.site.logins.administrator);
    expect(await text()).not.toContain('Leeks');
    // Let go only after the other member has looked, so the answer arrives in a session that did
    // not send the post.
    await act(unanswered.release);
    await comeAs(app.site.logins.member);
    expect(await text()).toContain('Leeks for most');
  }
});

test('what an administrator begins while viewing as a member is not there for that member', async () => {
  await start();
  // Read while the member is still logged in, because the store's user changes with the session.
  const member = app.store.getState().user.userObject!;
  const comeAs = async (account: { username: string; password: string }) => {
    await act(async () => app.store.dispatch(logoutSuccess()));
    await app.logIn(account);
    await waitFor(() => screen.getAllByLabelText('Forums'));
  };
  await comeAs(app.site.logins.administrator);
  // Counts the actions so far. The wait below looks only at those after the switch, so an earlier
  // initialisation cannot satisfy it.
  const before = app.types.length;
  await act(async () => app.store.dispatch(viewAsSwitchSuccess(member)));
  await waitFor(() => expect(app.types.slice(before)).toContain('APP_INITIALISATION_FINISHED'));
  await open(EDITOR, {});
  await type('Only a test');
  // Now the member logs in directly. The draft belongs to the administrator who wrote it, not to
  // the member who was being viewed as.
  await comeAs(app.site.logins.member);
  await open(EDITOR, {});
  expect((await screen.findByPlaceholderText(/^Write here/)).props.value).not.toContain('Only a test');
});

test('a post that was begun comes back with its link, its audience, its group and its time to come', async () => {
  // Set before the app starts, so the member is loaded with this role.
  app.site.db.members[0]!.role = 'administrator';
  const { id } = app.site.db.groups.find(({ name }) => name === 'Balcony Growers')!;
  await start();
  const submit = jest.fn();
  const reopen = async () => {
    await act(async () => getNavigationService().dispatch(CommonActions.goBack()));
    await waitFor(() => expect(screen.queryByPlaceholderText(/^Write here/)).toBeNull());
    await open(EDITOR, { submit });
  };
  await open(EDITOR, { submit });
  await press('Profile');
  await press('Group');
  await press('Select Group');
  await press('Balcony Growers');
  await pressButton('Schedule Post');
  await press('Schedule Post');
  await press('Next');
  // Left before the link was looked for.
  await type('See https://a.org/x');
  await reopen();
  // The preview can only come from a look-up made after reopening, since the editor was left
  // before the first one.
  await screen.findByText('A.ORG');
  await screen.findByText('Balcony Growers');
  // The send button carries this label only while a time is set, so pressing it also shows that
  // the schedule came back.
  await press('Schedule');
  await waitFor(() => expect(submit).toHaveBeenCalledTimes(1));
  const time = expect.stringMatching(/\d:\d\d/);
  // `slice(7)` leaves the last three arguments: group, audience and time. With a group chosen, the
  // audience is undefined.
  expect(submit.mock.lastCall!.slice(7)).toEqual([id, undefined, time]);

  // Back from the group to the profile: the group must disappear from the arguments, while the new
  // audience and the time set earlier stay.
  await press('Group');
  await press('Profile');
  await press('Public');
  await press('Only Me');
  await reopen();
  await screen.findByText('Only Me');
  await press('Schedule');
  await waitFor(() => expect(submit).toHaveBeenCalledTimes(2));
  expect(submit.mock.lastCall!.slice(7)).toEqual([undefined, 'onlyme', time]);

  // The real function is kept first, because the mock calls it and would otherwise call itself.
  // Adding 24 × 3,600,000 ms moves the clock on by one day, past the chosen time. The draft then
  // returns without its schedule: the button reads Post again and the last argument is null.
  const now = Date.now;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + 24 * 3_600_000);
  await reopen();
  await screen.findByText('A.ORG');
  await press('Post');
  await waitFor(() => expect(submit).toHaveBeenCalledTimes(3));
  expect(submit.mock.lastCall!.slice(7)).toEqual([undefined, 'onlyme', null]);
});

test('a comment has neither an audience nor a schedule, and only the attachments that its post allows', async () => {
  // The same role as in the test before, where scheduling was offered. Its absence here is due to
  // writing a comment.
  app.site.db.members[0]!.role = 'administrator';
  await start();
  await open(EDITOR, { isComment: true, commentAttachmentPermissions: { uploadGif: false } });
  await screen.findByPlaceholderText('Type comment...');
  expect(screen.queryByText('Public')).toBeNull();
  // Collects the labels that are found, so one comparison covers all three. Only GIFs were
  // refused; photos are not mentioned in the permissions and stay available.
  expect(['Schedule Post', 'Add GIF', 'Add photo'].filter((label) => screen.queryByLabelText(label))).toEqual([
    'Add photo',
  ]);
});

test('editing one of the scheduled posts leaves the new post alone from which they were opened', async () => {
  const { members, activity } = app.site.db;
  members[0]!.role = 'administrator';
  // A copy of an existing record with its own id. The date in 2099 keeps it in the future whenever
  // the tests run.
  activity.push({
    ...activity[0]!,
    id: 9001,
    author: 1,
    content: '<p>Next spring</p>',
    isScheduled: true,
    created: '2099-03-05T12:07:00',
  });
  await start();
  await open(EDITOR, {});
  await type('A long draft');
  await open('ScheduleActivitiesScreen');
  await screen.findByText('Next spring');
  await pressButton('More');
  await press('Edit');
  await screen.findByText('Edit Post');
  // Two steps back, with the route expected after each: from the edit to the scheduled list, and
  // from there to the first editor, which was open underneath all along.
  for (const name of ['ScheduleActivitiesScreen', EDITOR]) {
    await act(async () => getNavigationService().dispatch(CommonActions.goBack()));
    await waitFor(() => expect(routeName()).toBe(name));
  }
  expect(screen.getByPlaceholderText(/^Write here/).props.value).toContain('A long draft');
});

test('an edit starts with the whole text of its post, also where only a short record came with a photo', async () => {
  await start();
  const { id } = postWith('The heroic tomato');
  // Plays the arrival of a photo that embeds its activity with rendered text only, without the
  // `raw` text an edit needs.
  const comeWithPhoto = (rendered: string) => {
    const photo = { id: 1, activity_id: id, _embedded: { activity: [{ id, content: { rendered } }] } };
    const response = { result: [1], entities: { photos: { 1: photo } } };
    return act(async () => app.store.dispatch(makeAction(ActionTypes.GLOBAL_PHOTOS_FETCH_SUCCESS, { response })));
  };
  const post = () => getActivityById(app.store.getState())(id)!;
  // The rendered text is the same as before, so the raw text already in the cache must survive.
  await comeWithPhoto(post().content!.rendered!);
  expect(post().content?.raw).toContain('The heroic tomato');

  // Now the rendered text differs, and the record alone can no longer open the editor. The load
  // fails once, which brings up the retry; the second load fetches the whole text.
  await comeWithPhoto('<p>Tomato</p>');
  app.site.fail('GET tessarine/v1/activity/:id', { status: 500 }, 1);
  const toViewModel = activityToViewModel({ config: app.store.getState().config, actions: activityActions });
  await open(EDITOR, { editingActivity: toViewModel(post()) });
  await press(/try again|retry/i);
  expect((await screen.findByPlaceholderText(/^Write here/)).props.value).toContain('The heroic tomato');
});

test('an edit opens at once with the text that the feed has, also without a network', async () => {
  await start();
  const { id } = postWith('The heroic tomato');
  const toViewModel = activityToViewModel({ config: app.store.getState().config, actions: activityActions });
  // From here on nothing can be loaded, so the text has to come from the record that the feed
  // already put into the cache.
  await app.site.goAway();
  const editingActivity = toViewModel(getActivityById(app.store.getState())(id)!);
  await open(EDITOR, { editingActivity });
  expect((await screen.findByPlaceholderText(/^Write here/)).props.value).toContain('The heroic tomato');

  await type('The modest tomato');
  await act(async () => getNavigationService().dispatch(CommonActions.goBack()));
  await waitFor(() => expect(routeName()).not.toBe(EDITOR));
  // Opened with the same view model, which still holds the old text. The newer one can only come
  // from the draft.
  await open(EDITOR, { editingActivity });
  expect((await screen.findByPlaceholderText(/^Write here/)).props.value).toContain('The modest tomato');
});

test('an edit is sent only once the site’s present text is known, or can’t be had', async () => {
  await start();
  const stored = postWith('The heroic tomato');
  const toViewModel = activityToViewModel({ config: app.store.getState().config, actions: activityActions });
  const post = toViewModel(getActivityById(app.store.getState())(stored.id)!);
  const submit: SubmitPost = (...values) => app.store.dispatch(post.actions.edit(post)(...values) as Action);
  const postButton = () => screen.findByRole('button', { name: 'Post' });
  // Changed on the site after the view model was made, so the editor opens with the older text
  // until the load is answered.
  stored.content = '<p>The newest tomato</p>';
  const held = app.site.hold('GET tessarine/v1/activity/:id', 1);
  await open(EDITOR, { editingActivity: post, submit });
  expect((await screen.findByPlaceholderText(/^Write here/)).props.value).toContain('The heroic tomato');
  // Sending now would overwrite the newer text with the older one, so Post stays disabled while
  // the load is open.
  expect(await postButton()).toBeDisabled();
  await act(held.release);
  await waitFor(async () => expect(await postButton()).toBeEnabled());
  await press('Post');
  await waitFor(() => expect(app.types).toContain('ACTIVITY_UPDATE_SUCCESS'));
  // Nothing was typed, so this shows that the editor had taken over the site's text before sending
  // it.
  expect(stored.content).toContain('The newest tomato');

  // The other half of the rule: a load that fails must not leave the button disabled for good.
  app.site.fail('GET tessarine/v1/activity/:id', { status: 500 });
  // The first editor closes after its success. Without this wait, the checks below could meet that
  // one.
  await waitFor(() => expect(routeName()).not.toBe(EDITOR));
  await open(EDITOR, { editingActivity: post, submit });
  await waitFor(async () => expect(await postButton()).toBeEnabled());
});

test('the audience that the site has by now shows where the member takes its version', async () => {
  await start();
  const stored = Object.assign(postWith('The heroic tomato'), { privacy: 'public' });
  const toViewModel = activityToViewModel({ config: app.store.getState().config, actions: activityActions });
  await open(EDITOR, { editingActivity: toViewModel(getActivityById(app.store.getState())(stored.id)!) });
  await pressButton('Visibility, Public');
  await press('Only Me');
  await screen.findByLabelText('Visibility, Only Me');
  stored.privacy = 'loggedin';
  // Coming back from the background makes the editor look at the site's version again. By then the
  // audience differs there, and the alert lets the member choose.
  playPhone.setAppState('background');
  await act(async () => playPhone.setAppState('active'));
  await waitForAlert();
  await act(async () => pressAlert('New version'));
  // The stored value `loggedin` is shown as "All Members", and it replaces the member's own choice
  // of "Only Me".
  expect(await screen.findByLabelText('Visibility, All Members')).toBeTruthy();
});

test('an edit leaves attached what the site left out of its answer', async () => {
  await start();
  const stored = Object.assign(postWith('The heroic tomato'), { gif: { url: 'still', mp4: 'film' } });
  const { media } = stored;
  // Makes sure there is something to lose; with no media the last check would prove little.
  expect(media).toHaveLength(1);
  const toViewModel = activityToViewModel({ config: app.store.getState().config, actions: activityActions });
  const content = { raw: stored.content, rendered: stored.content };
  // The answer holds the id and the text alone, and the view model below is just as bare. Saving
  // must not read the missing photo and GIF as removed.
  app.site.fail('GET tessarine/v1/activity/:id', { body: { id: stored.id, content } });
  const post = toViewModel({ id: stored.id, content });
  const submit: SubmitPost = (...values) => app.store.dispatch(post.actions.edit(post)(...values) as Action);
  await open(EDITOR, { editingActivity: post, submit });
  await type('The modest tomato');
  await press('Post');
  await waitFor(() => expect(stored.content).toContain('modest'));
  expect(stored).toMatchObject({ media, gif: { url: 'still' } });
});

test('a post that the site gives in lists alone, as it may a scheduled one, can be edited', async () => {
  await start();
  const { id } = postWith('The heroic tomato');
  // The site refuses the single post, so `loadPost` falls back on the cached record, provided that
  // its text is whole.
  app.site.fail('GET tessarine/v1/activity/:id', { status: 404, code: 'bp_rest_invalid_id' });
  const toViewModel = activityToViewModel({ config: app.store.getState().config, actions: activityActions });
  await open(EDITOR, { editingActivity: toViewModel(getActivityById(app.store.getState())(id)!) });
  expect((await screen.findByPlaceholderText(/^Write here/)).props.value).toContain('The heroic tomato');
});

test('an edit comes back after a step back, a refusal and the end of the session, until it is cancelled', async () => {
  await start();
  const stored = postWith('The heroic tomato');
  const { id } = stored;
  const toViewModel = activityToViewModel({ config: app.store.getState().config, actions: activityActions });
  const post = toViewModel(getActivityById(app.store.getState())(id)!);
  // Opens the editor and returns the text it shows first. The view model is the same each time and
  // keeps the original text, so anything else comes from a draft or from the site.
  const edit = async () => {
    const submit: SubmitPost = (...values) => app.store.dispatch(post.actions.edit(post)(...values) as Action);
    await open(EDITOR, { editingActivity: post, submit });
    return (await screen.findByPlaceholderText(/^Write here/)).props.value;
  };
  const goBack = async () => {
    await act(async () => getNavigationService().dispatch(CommonActions.goBack()));
    await waitFor(() => expect(screen.queryByPlaceholderText(/^Write here/)).toBeNull());
  };
  await edit();
  await type('Only a thought');
  await goBack();
  expect(await edit()).toContain('Only a thought');
  // Cancel drops the draft, so the next opening starts from the original text again.
  await press('Cancel');
  expect(await edit()).toContain('The heroic tomato');
  await type('The modest tomato');
  app.site.fail('PATCH tessarine/v1/activity/:id', { status: 500 }, 1);
  // Keeps the change on its way while the editor is left; once released, it is refused and the
  // text has to come back.
  const held = app.site.hold('PATCH tessarine/v1/activity/:id', 1);
  await press('Post');
  await held.arrived;
  await goBack();
  await act(held.release);
  await waitFor(() => expect(app.types).toContain('ACTIVITY_UPDATE_FAILURE'));
  expect(await edit()).toContain('The modest tomato');

  const comeBack = async () => {
    await act(async () => app.store.dispatch(logoutSuccess()));
    await waitFor(() => expect(screen.queryByPlaceholderText(/^Write here/)).toBeNull());
    await app.logIn();
    await waitFor(() => screen.getAllByLabelText('Forums'));
  };
  await press('Cancel');
  // Opened but not typed in, so no draft may be kept from it when the session ends.
  await edit();
  await comeBack();
  // It was changed elsewhere meanwhile.
  stored.content = '<p>The newest tomato</p>';
  await edit();
  // The editor may open with the older text and change when the load is answered, hence the wait
  // instead of a direct check.
  await waitFor(() => expect(screen.getByPlaceholderText(/^Write here/).props.value).toContain('The newest tomato'));
  await type('My own tomato');
  await comeBack();
  expect(await edit()).toContain('My own tomato');
  // No choice between versions is offered: the draft was begun on the newest text, and the site
  // has not changed since.
  expect(shownAlert()).toBeUndefined();
});
