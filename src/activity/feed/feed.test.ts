/*
 * Tests the feed's actions, epics, reducers and selectors together against a simulated site. A
 * test dispatches through `run`, which waits for the requests to end, and then looks at the
 * selectors, at what the site was sent or at its database. Before each test the first page of the
 * main feed is loaded, so one `loadFeed(false)` brings the second. Answers that are held back or
 * made to fail fix the order of events, which is how the tests bring about overlapping requests.
 */
import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { logoutSuccess } from '@/auth/session/logout';
import { getExternalCodeSetup } from '@/hooks';
import { blockingActions } from '@/members/blocking/actions';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { settingsLoadingSuccess, shouldSettingsResetState } from '@/store/config';
import { activityActions as actions } from '../actions';
import type { ActivityDraft } from '../draft';
import { getActivityById, getActivityByIdWithComments } from '../cache/selectors';
import { groupActivitiesActions, profileActivitiesActions, scheduleActivitiesActions } from '../lists/actions';
import { getGroupActivities, getProfileActivities, getScheduleActivities } from '../lists/selectors';
import { getActivities, getActivityFilters, getChangingListState, getPrivacyOptions } from './selectors';

const app = setUpApp();
/**
 * A function, because a state read once would be out of date after the next dispatch.
 */
const state = () => app.store.getState();
/**
 * The `!` only quiets the type checker: a post that was deleted still gives undefined here, and
 * some tests expect just that.
 */
const cached = (id: number) => getActivityById(state())(id)!;
/**
 * Searches the site's database, not the app's cache, and takes the first post that contains the
 * text, so a fragment such as '<p>Now' is enough.
 */
const stored = (text: string) => app.site.db.activity.find(({ content }) => content.includes(text))!;
const feedIds = (filter = 'all') => getActivities(state(), filter).map(({ id }) => id);
const lastSent = (route: string) => app.site.sent(route).at(-1)!;

/** Dispatches, and waits until that many requests of the family have ended. */
async function run(family: string, ...sent: Action[]) {
  // Only types logged from here on count, so the feed loaded in `beforeEach` cannot end the wait
  // early.
  const from = app.types.length;
  // The actions go out without a pause between them, so with several the later ones are dispatched
  // before the first is answered.
  for (const action of sent) app.store.dispatch(action);
  // The `^` keeps families apart: ACTIVITIES_FETCH does not match
  // PROFILE_ACTIVITIES_FETCH_SUCCESS.
  const ended = () => app.types.slice(from).filter((type) => new RegExp(`^${family}_(SUCCESS|FAIL)`).test(type));
  // A failure ends the wait as well as a success does, so each test has to check the outcome
  // itself.
  await waitFor(() => expect(ended()).toHaveLength(sent.length));
}

/**
 * With `refresh` the feed starts at its first page again; without it the next page is added.
 */
const loadFeed = (refresh = true, filter = 'all') =>
  run('ACTIVITIES_FETCH', actions.activitiesRequested(filter, {}, refresh, ''));
/**
 * Changes the role in the site's database only; nothing is dispatched to the app.
 */
const makeAdministrator = () => void (app.site.db.members[0]!.role = 'administrator');

/** Mara's own post. */
const OWN = 2001;

beforeEach(async () => {
  await app.launch();
  await app.start();
  await app.logIn();
  await loadFeed();
});

describe('the feeds', () => {
  test('the main feed pages by ten, starts with its pinned post and is there after a restart', async () => {
    // Ten rows from `beforeEach` and ten from this page make the 20 expected below.
    await loadFeed(false);
    await run('ACTIVITIES_DETAILS', actions.activitiesDetailsRequest());
    const ids = feedIds();
    expect(ids).toHaveLength(20);
    expect(lastSent('GET tessarine/v1/activity').query).toMatchObject({ page: '2', per_page: '10', context: 'edit' });
    expect(state().activities.pin.pinnedPosts.get('all')?.id).toBe(ids[0]);
    expect(getPrivacyOptions(state())).toMatchObject({ onlyme: 'Only Me' });

    // The second launch is the restart. The rows and the filters must come back from storage,
    // while the privacy options start empty until the details are requested again.
    await app.launch();
    expect(feedIds()).toEqual(ids);
    expect(getActivityFilters(state())).toEqual(['all', 'favorites', 'friends', 'groups', 'mentions', 'following']);
    expect(getPrivacyOptions(state())).toEqual({});
  });

  test("a member's and a group's feed ask for their own posts, and lose a deleted one", async () => {
    // The `mark` in the request below shows that custom code can change the query of this feed.
    getExternalCodeSetup().activitiesScreenApi.setFetchParamsFilter((query) => ({ ...query, mark: 'custom' }));
    await run(
      'PROFILE_ACTIVITIES_FETCH',
      profileActivitiesActions.profileActivitiesRequested('just-me', {}, true, '', 1),
    );
    expect(lastSent('GET tessarine/v1/activity').query).toMatchObject({
      scope: 'just-me',
      user_id: '1',
      mark: 'custom',
    });
    await run('GROUP_ACTIVITIES_FETCH', groupActivitiesActions.groupActivitiesRequested('groups', {}, true, '', '4'));
    expect(lastSent('GET tessarine/v1/activity').query).not.toHaveProperty('scope');
    // The request names the group as '4' and the selector as 4, and both must lead to the same
    // list. The set folds equal ids together, so [4, 4, 4] becomes {4}; an empty feed would fail.
    expect(new Set(getGroupActivities(state(), 'groups', 4).map((post) => post.primary_item_id))).toEqual(new Set([4]));

    const ownIds = () => getProfileActivities(state(), 'just-me', 1).map(({ id }) => id);
    expect(ownIds()).toContain(OWN);
    await run('ACTIVITY_DELETE', actions.deleteActivityRequest(OWN));
    // One deletion has to reach the lists of both feeds, since each keeps its own ids.
    expect([...ownIds(), ...state().activities.all.ids]).not.toContain(OWN);
  });

  test('a post that was deleted on another phone can be deleted here, too', async () => {
    await loadFeed();
    // The post goes from the site alone, so the app still lists it when it asks for the deletion.
    app.site.db.activity = app.site.db.activity.filter(({ id }) => id !== OWN);
    await run('ACTIVITY_DELETE', actions.deleteActivityRequest(OWN));
    expect(feedIds()).not.toContain(OWN);
  });

  test('a refresh for a reader further down keeps the later pages, and paging goes on after them', async () => {
    await loadFeed(false);
    const [pinned, ...others] = feedIds();
    await run('ACTIVITY_NEW', actions.newActivityRequest({ content: '<p>Now</p>' }));
    // The last field is the `keptPages` of the request: two pages were loaded and more are to
    // come. Without it the refresh would start the feed over, and the next page asked for would be
    // 2.
    await run('ACTIVITIES_FETCH', actions.activitiesRequested('all', {}, true, '', { page: 2, isLastPage: false }));
    // The new post stands right after the pinned one, and the other 19 rows follow in their old
    // order without repeats.
    expect(feedIds()).toEqual([pinned, stored('<p>Now').id, ...others]);
    await loadFeed(false);
    expect(lastSent('GET tessarine/v1/activity').query.page).toBe('3');
  });

  test('no post is left out of the next page after others were deleted, also with a refresh in between', async () => {
    makeAdministrator();
    const loadRest = async () => {
      // Pages on until the site says there is no more, so that whole feeds can be compared.
      while (!state().activities.all.isLastPage) await loadFeed(false);
      return feedIds();
    };
    await loadFeed(false);
    // With 20 rows loaded, three deletions move the site's rows 21 to 23 up to 18 to 20. Page 3
    // now begins at what was row 24, so simply asking for it would skip three posts. The slice
    // starts at 1 to spare the pinned post.
    for (const id of feedIds().slice(1, 4)) await run('ACTIVITY_DELETE', actions.deleteActivityRequest(id));
    await run('ACTIVITIES_FETCH', actions.activitiesRequested('all', {}, true, '', { page: 2, isLastPage: false }));
    const shown = await loadRest();
    await loadFeed();
    // The second `loadRest` follows a load from the first page, so it gives the site's full order
    // to compare with.
    expect(shown).toEqual(await loadRest());
    expect(shown.length).toBeGreaterThan(20);
  });

  test('a post that is edited or deleted while the feed loads stays so, and no other one is left out', async () => {
    makeAdministrator();
    // The answer stays back until the edit and the deletion are done, so it reaches the app after
    // them although it was asked for before.
    const late = app.site.holdAnswer('GET tessarine/v1/activity', 1);
    const loaded = loadFeed();
    await late.arrived;
    // Any post but the edited one will do, so that the two changes do not touch the same record.
    const gone = feedIds().find((id) => id !== OWN)!;
    await run('ACTIVITY_UPDATE', actions.activityUpdateRequest({ id: OWN }, { content: '<p>Corrected</p>' }));
    await run('ACTIVITY_DELETE', actions.deleteActivityRequest(gone));
    await late.release();
    await loaded;
    // The late page must neither bring back the old text nor the deleted post.
    expect([cached(OWN).content?.rendered, feedIds().includes(gone)]).toEqual(['<p>Corrected</p>', false]);
    await loadFeed(false);
    const shown = feedIds();
    await loadFeed();
    await loadFeed(false);
    expect(feedIds()).toEqual(expect.arrayContaining(shown));
    // The fresh load may hold more rows than were shown, so it is cut to the same length. A post
    // left out earlier would shift the rows and break the match.
    expect(shown).toEqual(feedIds().slice(0, shown.length));
  });

  test('a feed that loads while the site changes its features is not empty', async () => {
    const held = app.site.hold('GET tessarine/v1/activity', 1);
    const loaded = loadFeed();
    await held.arrived;
    const { settings } = state().settings;
    const changed = {
      ...settings,
      features: { ...settings.features, learndash: { is_enabled_ios: false, is_enabled_android: false } },
    };
    app.store.dispatch(settingsLoadingSuccess(changed, shouldSettingsResetState(settings, changed)));
    // The change of features empties the feed at once, while its request is still out. The page
    // that then arrives must be taken in, or the feed would stay empty.
    expect(feedIds()).toEqual([]);
    await held.release();
    await loaded;
    expect(feedIds()).toHaveLength(10);
  });

  test('the posts of a member go when they are blocked, and come back afterwards', async () => {
    const { members } = app.site.db;
    // Picks an author who is a subscriber and does not have id 1.
    const mayBlock = (id?: number) => id !== 1 && members.some((one) => one.id === id && one.role === 'subscriber');
    const authors = () => getActivities(state(), 'all').map(({ user_id }) => user_id);
    const author = authors().find(mayBlock)!;
    const isShown = () => authors().includes(author);
    await run('BLOCK_USER', blockingActions.blockUser({ item_id: author, type: 'user' }));
    expect(isShown()).toBe(false);
    // With 0 as the last loaded page, the next load begins at page 1.
    expect(state().activities.all.lastLoadedPage).toBe(0);
    await loadFeed();
    // The block is lifted directly in the site's database, and only the success action is
    // dispatched, so no request to unblock is sent.
    members[0]!.blocked = [];
    app.store.dispatch(blockingActions.unblockUserSuccess({}, undefined));
    // The load above had moved the page on, so 0 here shows that unblocking resets the feed as
    // well.
    expect(state().activities.all.lastLoadedPage).toBe(0);
    await loadFeed();
    expect(isShown()).toBe(true);
  });

  test("a feed that arrives while a post's comments load leaves them loading", async () => {
    // The comments stay on their way while the whole feed loads.
    const held = app.site.hold('GET tessarine/v1/activity/:id/comment');
    app.store.dispatch(actions.activityCommentRequest({ id: OWN }));
    await held.arrived;
    await loadFeed();
    // The feed brings a fresh record of the same post, which must not wipe the loading mark of the
    // earlier request.
    expect(cached(OWN).commentsLoading).toBe(true);
    await held.release();
  });

  test.each([ActionTypes.NEW_REPLY_FAILURE, ActionTypes.NEW_REPLY_LOADING_STOPPED])(
    '%s frees the feeds for new posts',
    (type) => {
      app.store.dispatch(makeAction(ActionTypes.NEW_REPLY_IN_PROGRESS));
      expect(getChangingListState(state())).toBe(true);
      app.store.dispatch(makeAction(type));
      // Each of the three feeds has a flag of its own, so all three are checked, not just what the
      // selector sees.
      const { activities, groupActivities, profileActivities } = state();
      expect([activities, groupActivities, profileActivities].map(({ changingList }) => changingList)).toEqual([
        false,
        false,
        false,
      ]);
    },
  );
});

describe('posting', () => {
  test('a new post stands first; a scheduled one waits in its own list until it is published', async () => {
    makeAdministrator();
    // Neither `privacy: null` nor this gif may turn up in the body, which is why its keys are
    // compared in full.
    await run('ACTIVITY_NEW', actions.newActivityRequest({ content: '<p>Now</p>', privacy: null, gif: { url: '' } }));
    expect(feedIds()[0]).toBe(stored('<p>Now').id);
    expect(Object.keys(lastSent('POST tessarine/v1/activity').body)).toEqual([
      'content',
      'bp_documents',
      'bp_videos',
      'bp_media_ids',
    ]);

    // The offset is worked into the time that is sent: 20:07 at +05:00 is 15:07 in UTC.
    const date = '2099-03-05T20:07:00+05:00';
    await run('ACTIVITY_NEW', actions.newActivityRequest({ content: '<p>Later</p>', date }));
    const { id } = stored('<p>Later');
    expect(lastSent('POST tessarine/v1/activity').body).toMatchObject({
      date: '2099-03-05 15:07:00',
      activity_status: 'scheduled',
    });
    expect(feedIds()).not.toContain(id);

    await run('SCHEDULE_ACTIVITIES_FETCH', scheduleActivitiesActions.scheduleActivitiesRequested('scheduled', true));
    expect(getScheduleActivities(state())).toMatchObject([{ id }]);
    // An edit with `date: null` publishes the scheduled post, which then has to leave the
    // scheduled list.
    await run(
      'ACTIVITY_UPDATE',
      actions.activityUpdateRequest({ id }, { content: '<p>Now after all</p>', date: null }),
    );
    expect(getScheduleActivities(state())).toEqual([]);
  });

  test('a schedule that cannot be read is refused, not posted at once', async () => {
    // 'soon' is no date, so the request has to fail before anything goes to the site; the list of
    // sent requests stays empty.
    await run('ACTIVITY_NEW', actions.newActivityRequest({ content: 'Later', date: 'soon' }));
    expect(state().activities.createPost.error).toBeTruthy();
    expect(app.site.sent('POST tessarine/v1/activity')).toEqual([]);
  });
});

describe('what shows before the site has answered', () => {
  test('an edit shows its text and audience, and a failure takes them back', async () => {
    const before = cached(OWN);
    app.site.fail('PATCH tessarine/v1/activity/:id', { status: 500 });
    // Not awaited yet: the check below must see the record right after the dispatch, before the
    // site has answered.
    const ended = run(
      'ACTIVITY_UPDATE',
      actions.activityUpdateRequest({ id: OWN }, { content: '<p>New</p>', privacy: 'onlyme', date: null }),
    );
    // The null date is not shown as the post's date; the record keeps the one it had.
    expect(cached(OWN)).toMatchObject({ content: { rendered: '<p>New</p>' }, privacy: 'onlyme', date: before.date });
    await ended;
    expect(cached(OWN)).toEqual(before);
  });

  test('a changed reaction moves its count, and a failure brings the earlier one back', async () => {
    // This one succeeds and is the state that the failure below has to return to.
    await run('ACTIVITY_FAVORITE', actions.activityFavoriteRequest(OWN, 'reaction', true, 2, 'activity'));
    const before = cached(OWN);
    expect(before).toMatchObject({ reacted_id: 2, reacted_names: 'You', favorite_count: '1' });

    app.site.fail('POST tessarine/v1/activity/:id/favorite', 'dropped connection');
    // The second one shows before the first one is answered.
    const react = (reaction: number) => actions.activityFavoriteRequest(OWN, 'reaction', true, reaction, 'activity');
    // Reactions 1 and 3 are both dispatched before the check, which then sees only the later one.
    const ended = run('ACTIVITY_FAVORITE', react(1), react(3));
    // The count moves from one reaction to the next instead of adding up, so it is 1 for reaction
    // 3.
    expect(cached(OWN)).toMatchObject({ reacted_id: 3, reacted_counts: [{ id: 3, count: 1 }] });
    await ended;
    // The record returns to reaction 2, the last one the site accepted, and not to reaction 1,
    // which was merely shown.
    expect(cached(OWN)).toEqual(before);
  });

  test('a like that is given while its post loads stays given', async () => {
    // Two answers are held, the feed's and the single post's, because either of them could
    // overwrite the like.
    const held = [
      app.site.holdAnswer('GET tessarine/v1/activity', 1),
      app.site.holdAnswer('GET tessarine/v1/activity/:id', 1),
    ];
    const loaded = [
      run('ACTIVITIES_FETCH', actions.activitiesRequested('all', {}, true, '')),
      run('ACTIVITY_FETCH', actions.activityFetchRequest({ id: OWN })),
    ];
    // Both requests must have reached the site before the like is sent; otherwise their answers
    // might already include it.
    for (const { arrived } of held) await arrived;
    await run('ACTIVITY_FAVORITE', actions.activityFavoriteRequest(OWN, 'reaction', true, 2, 'activity'));
    for (const { release } of held) await release();
    await Promise.all(loaded);
    expect(cached(OWN)).toMatchObject({ reacted_id: 2, favorite_count: '1', favorited: true });
  });

  test('likes of one post go one after the other, and end as the member wants it, whatever was done elsewhere', async () => {
    // Sets a reaction on the site that the app has not heard of, so the app's idea of the post is
    // out of date when the like goes out.
    app.site.db.activity.find(({ id }) => id === OWN)!.reactions[1] = 1;
    const like = (action: 'favorite' | 'unfavorite') => actions.activityFavoriteRequest(OWN, action, false);
    await run('ACTIVITY_FAVORITE', like('favorite'));
    expect(cached(OWN)).toMatchObject({ favorited: true, favorite_count: '1' });
    // Three changes at once: the last one wins, so the post ends without a like and the count at
    // 0.
    await run('ACTIVITY_FAVORITE', like('unfavorite'), like('favorite'), like('unfavorite'));
    expect(cached(OWN)).toMatchObject({ favorited: false, favorite_count: '0' });
  });
});

describe('changing several posts', () => {
  // Each row gives the family to wait for, the request, and what the post looks like afterwards;
  // undefined means it is gone. The two pins go to different filters, so that neither takes the
  // other's place.
  test.each([
    [
      'ACTIVITY_NOTIFICATION_STATUS',
      (id: number) => actions.activityNotificationStatusRequest(id, 'mute'),
      { is_receive_notification: false },
    ],
    [
      'ACTIVITY_COMMENT_CLOSE',
      (id: number) => actions.activityCloseCommentRequest(id, 'close'),
      { is_comment_closed: true },
    ],
    ['ACTIVITY_UPDATE', (id: number) => actions.activityUpdateRequest({ id }, { content: 'New' }), { is_edited: true }],
    ['ACTIVITY_REPLY', (id: number) => actions.activityReplyRequest(id, id, 'Hi'), { hideLoadMore: true }],
    [
      'ACTIVITY_PIN',
      (id: number) => actions.activityPinRequest(id, 'pin', id === OWN ? 'all' : 'groups'),
      { is_pinned: true },
    ],
    ['ACTIVITY_DELETE', (id: number) => actions.deleteActivityRequest(id), undefined],
  ])('two of %s finish side by side', async (family, request, result) => {
    makeAdministrator();
    // If the second request cancelled the first, only one would end, and `run` would time out
    // waiting for two.
    await run(family, request(OWN), request(2002));
    expect([cached(OWN), cached(2002)]).toMatchObject([result, result]);
  });

  test('changes of one post go one after the other, and those that wait end with the session', async () => {
    const change = 'PATCH tessarine/v1/activity/:id';
    const held = app.site.hold(change, 1);
    const update = (updates: ActivityDraft) => actions.activityUpdateRequest({ id: OWN }, updates);
    const both = run('ACTIVITY_UPDATE', update({ content: 'Slugs!' }), update({ privacy: 'onlyme' }));
    await held.arrived;
    // The second change must not be sent while the first is unanswered.
    expect(app.site.sent(change)).toHaveLength(1);
    await held.release();
    await both;
    // Both changes are in the record, so the answer to one did not undo the other.
    expect(cached(OWN)).toMatchObject({ privacy: 'onlyme', content: { rendered: expect.stringContaining('Slugs!') } });

    const last = app.site.hold(change, 1);
    app.store.dispatch(update({ content: 'Snails!' }));
    app.store.dispatch(update({ privacy: 'public' }));
    await last.arrived;
    // The change to 'public' is still waiting at this point, and it must not be sent after the
    // next login.
    app.store.dispatch(logoutSuccess());
    await last.release();
    await app.logIn();
    await run('ACTIVITY_UPDATE', update({ content: 'Frogs!' }));
    // Each request is named by its text, or by its audience if it has no text. 'public' is missing
    // from the list because the logout dropped it.
    expect(app.site.sent(change).map(({ body }) => body.content ?? body.privacy)).toEqual([
      'Slugs!',
      'onlyme',
      'Snails!',
      'Frogs!',
    ]);
    expect(state().activities.editPost.loading).toBe(false);
  });

  test("a pin takes the place of its own group's only", async () => {
    makeAdministrator();
    // More pages are loaded so that the group posts looked up below are in the cache.
    await loadFeed(false);
    await loadFeed(false);
    const [bees, moreBees, kyoto] = ['First warm day', 'when the honey is ready', '屋上の温室'].map(
      (text) => stored(text).id,
    );
    // The order matters: the pin in one group comes first and has to survive the two that follow
    // in the other.
    for (const id of [kyoto!, bees!, moreBees!])
      await run('ACTIVITY_PIN', actions.activityPinRequest(id, 'pin', 'groups'));
    // Of the two posts in the same group only the later stays pinned. The other group's pin and
    // the main feed's first post keep theirs.
    expect([bees!, moreBees!, kyoto!, feedIds()[0]!].map((id) => cached(id).is_pinned)).toEqual([
      false,
      true,
      true,
      true,
    ]);
  });

  test('ids of groups, replies and photos are not taken for those of activities', () => {
    const before = cached(OWN);
    // The same number is used on purpose as the id of a group, a reply and a photo, so that a
    // mix-up would change the post OWN.
    const groupPost = { id: 9, type: 'activity_update', component: 'groups', primary_item_id: OWN };
    app.store.dispatch(actions.activityFetchRequestSuccess({ id: 8, type: 'bbp_reply_create', primary_item_id: OWN }));
    app.store.dispatch(actions.deleteActivitySuccess(9, 0, { deleted: true, previous: groupPost }));
    for (const item_type of ['forum_reply', 'media', 'video']) {
      const response = { item_type, item_id: OWN, hide_sitewide: true };
      app.store.dispatch(makeAction(ActionTypes.REPORT_CONTENT_SUCCESS, { response }));
    }
    // `toBe` asks for the very same object, so even a rewrite with equal values would fail.
    expect(cached(OWN)).toBe(before);
    // Activity 8 tells of the reply whose id is OWN, so the report of that reply marks 8.
    expect(cached(8).reported).toBe(true);
  });

  test('a post loses its deleted photos, and goes with the last one', () => {
    // Photos 1, 2 and 3 belong to the activities 11, 12 and 13.
    const bp_media_ids = [1, 2, 3].map((id) => ({ id, activity_id: 10 + id }));
    const remove = (...activityIds: number[]) =>
      app.store.dispatch(
        makeAction(ActionTypes.PHOTOS_DELETE_SUCCESS, {
          photoIds: activityIds.map((id) => id - 10),
          activityIds,
          parentActivityId: 9,
        }),
      );
    app.store.dispatch(actions.activityFetchRequestSuccess({ id: 9, bp_media_ids }));
    // Takes away photos 1 and 2, which leaves the third.
    remove(11, 12);
    expect(cached(9).bp_media_ids).toEqual([bp_media_ids[2]]);
    remove(13);
    expect(cached(9)).toBeUndefined();
  });
});

describe('comments', () => {
  const tree = (id: number) => getActivityByIdWithComments(state())(id)!;
  const open = async () => {
    const { id } = stored('Open garden day');
    // The wait is for the comments, not for the post, because they arrive in a request family of
    // their own.
    await run('ACTIVITY_COMMENT', actions.activityFetchRequest({ id }));
    return id;
  };

  test('come in pages, each once, and outlast an edit of their post', async () => {
    makeAdministrator();
    const id = await open();
    const last = tree(id).comments!.at(-1)!;
    expect(tree(id)).toMatchObject({ comments: { length: 10 }, level_comment_count: 14 });
    // One request repeats the first page and the other starts after its last comment. The 10 known
    // ones and 4 new ones give 14, where counting repeats would give 24.
    await run(
      'ACTIVITY_COMMENT',
      actions.activityCommentRequest({ id }),
      actions.activityCommentRequest({ id }, last.date, last.id),
    );
    await run('ACTIVITY_UPDATE', actions.activityUpdateRequest({ id }, { privacy: 'loggedin' }));
    expect(tree(id).comments).toHaveLength(14);
  });

  test('a deleted one is counted off with its replies, on every level above it', async () => {
    makeAdministrator();
    const id = await open();
    await run('ACTIVITY_REPLY', actions.activityReplyRequest(id, id, 'Lovely'));
    const [first, untouched] = tree(id).comments!;
    await run('ACTIVITY_DELETE', actions.deleteActivityRequest(stored('Does it split').id));
    // The deleted comment takes two replies with it, so the count falls by 3, from 22 to 19.
    expect(tree(id)).toMatchObject({ comment_count: 22 - 3 });
    // The deleted one stood two levels below `first`, so both levels are checked: `first` keeps
    // one comment, which itself has none left.
    expect(tree(first!.id)).toMatchObject({ comment_count: 1, comments: [{ comment_count: 0, comments: [] }] });
    // A comment outside the changed branch must stay the same object, so that it need not be drawn
    // again.
    expect(tree(id).comments![1]).toBe(untouched);
  });

  test('an answer that holds no comment is a failure', async () => {
    // The request itself is answered, but its body holds no comment, and that alone must count as
    // a failure.
    app.site.fail('POST tessarine/v1/activity/:id/comment', { body: { created: false } });
    await run('ACTIVITY_REPLY', actions.activityReplyRequest(OWN, OWN, 'Hi'));
    expect(state().activities.reply.error).toBe('error');
  });
});
