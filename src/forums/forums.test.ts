/*
 * Drives the app's store against a simulated site and checks forums, subscriptions, topics and
 * replies from the dispatched action to the resulting state. Each test begins with the app
 * launched, started and logged in. The site's data can be edited and its requests failed, held or
 * looked up afterwards. Many tests hold one request, dispatch something that overtakes it, and
 * then release it to see that the late answer does no harm.
 */
import { waitFor } from '@testing-library/react-native';
import { forumsActions, singleForumActions, type NewTopicArgs } from './forum/actions';
import { getForums, getForumsMap } from './forum/selectors';
import { getReplies, getTopics, getTopicsMap } from './topic/selectors';
import { singleTopicActions, topicsActions } from './topic/actions';
import { moderationActions } from './moderation/actions';
import { getExternalCodeSetup } from '@/hooks';
import { subscriptionActions } from '@/notifications/subscriptions/actions';
import { getSubscriptions } from '@/notifications/subscriptions/selectors';
import { pressAlert, waitForAlert } from '@/platform/testing';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { ListState } from '@/store/lists';
import type { ForumTopic } from '@/api/records';
import { setUpApp } from '@/app/testing';

const app = setUpApp();
const state = () => app.store.getState();
const list = () => (state().forums as unknown as Record<string, ListState>)['all']!;
/**
 * Goes through the cache, so it shows what a screen would get and not just the ids in the list.
 */
const titles = () => getForums(state(), 'all').map(({ title }) => title?.rendered);
/**
 * Returns once the list is idle, which a failed load reaches too, so a test has to check the
 * outcome itself.
 */
const loadForums = async (refresh = false, searchTerm = '', subfilters = {}) => {
  app.store.dispatch(forumsActions.forumsLoadRequest('all', subfilters, refresh, searchTerm));
  await waitFor(() => expect(list().loadingState).toBe('idle'));
};
/**
 * Query values are text by the time the site sees them, hence '1' and '100' in the expectations.
 */
const queries = (route: string) => app.site.sent(route).map(({ query }) => query);

beforeEach(async () => {
  await app.launch();
  await app.start();
  await app.logIn();
});

// Both presses have to fetch the topic before they can open anything, so a refusal of that one
// route covers both.
test.each<[what: string, route: string, press: Action]>([
  ['a discussion', 'tessarine/v1/topics/:id', topicsActions.navigateToTopic(1001)],
  ['the editor of a discussion', 'tessarine/v1/topics/:id', topicsActions.navigateToAddTopic(1001, 1)],
])('a press that should open %s tells why it does not', async (_what, route, press) => {
  app.site.fail(`GET ${route}`, { status: 403, message: 'Members of the group only.' }, 1);
  app.store.dispatch(press);
  // The alert has to carry the site's own words and not a general message.
  expect(await waitForAlert()).toMatchObject({ message: 'Members of the group only.' });
  pressAlert('OK');
});

test('a forum no longer counts as loading once another one was pressed', async () => {
  const [first, second] = app.site.db.forums;
  const held = app.site.hold('GET tessarine/v1/forums/:id');
  app.store.dispatch(forumsActions.navigateToForum(first!.id));
  // Waiting for the arrival makes sure that the first request is under way when the second press
  // comes. Without it the two might not overlap.
  await held.arrived;
  app.store.dispatch(forumsActions.navigateToForum(second!.id));
  await held.release();
  await waitFor(() => expect(getForumsMap(state()).has(String(second!.id))).toBe(true));
  // Neither id may be left: the first forum lost its request to the second press, and the second
  // one has its answer.
  expect(state().singleForum.loadingForum.toArray()).toEqual([]);
});

describe('the forum list', () => {
  test('comes page by page to its end, and anew on a refresh', async () => {
    // The setting changes after beforeEach has started the app, so the app is started once more to
    // pick it up.
    app.site.db.settings._embedded.tq_settings[0]!.platform!.bbp_forums_per_page = 6;
    await app.start();
    await loadForums();
    expect(titles()).toHaveLength(6);
    // Each call without a refresh asks for the page after the last one loaded.
    while (!list().isLastPage) await loadForums();
    const all = titles().length;
    expect(all).toBe(list().count);
    // A load beyond the end must send nothing. The pages checked below therefore run 1, 2, 3 and
    // then 1 for the refresh, with no 4 between them.
    await loadForums();
    expect(titles()).toHaveLength(all);
    await loadForums(true);
    expect(titles()).toHaveLength(6);
    expect(queries('GET tessarine/v1/forums').map(({ page }) => page)).toEqual(['1', '2', '3', '1']);
  });

  test('is asked for as the person and the customer want it', async () => {
    // The filter gets the finished query and adds to it, so the person's search and order must
    // survive beside the customer's own parameter.
    getExternalCodeSetup().forumsHooksApi.setFetchParamsFilter((query) => ({ ...query, mine: 1 }));
    await loadForums(true, 'soil', { orderby: 'title', order: 'asc' });
    expect(queries('GET tessarine/v1/forums')[0]).toMatchObject({
      search: 'soil',
      orderby: 'title',
      order: 'asc',
      mine: '1',
      _embed: 'true',
    });
  });

  test('gives way to a search, of which alone something shows', async () => {
    // Only the request without a search is held, which lets the search overtake it.
    const held = app.site.hold(({ path, query }) => path.endsWith('/forums') && !query.search);
    // Dispatched directly, because loadForums would wait for an idle state that can't come while
    // the request is held.
    app.store.dispatch(forumsActions.forumsLoadRequest('all', {}, true, ''));
    await held.arrived;
    await loadForums(true, 'zzzz');
    // The plain list now arrives last. No forum matches 'zzzz', so a single title would mean that
    // the late answer was taken.
    await held.release();
    expect(titles()).toEqual([]);
  });

  test.each([
    ['a search that was closed again', true, 'zzzz'],
    ['a page that was on its way before a refresh', false, ''],
  ])('shows nothing of %s', async (_, refresh, searchTerm) => {
    app.site.db.settings._embedded.tq_settings[0]!.platform!.bbp_forums_per_page = 6;
    await app.start();
    // Two loads bring pages 1 and 2, so the next one without a refresh asks for page '3', which
    // the hold below catches.
    await loadForums();
    await loadForums();
    const held = app.site.hold(({ path, query }) => path.endsWith('/forums') && (query.search || query.page === '3'));
    app.store.dispatch(forumsActions.forumsLoadRequest('all', {}, refresh, searchTerm));
    await held.arrived;
    // This refresh has no search and asks for page '1', so the hold lets it through and it ends
    // before the held request.
    await loadForums(true);
    await held.release();
    // Six titles are the refreshed first page alone. A late page 3 would have added titles and
    // moved lastLoadedPage.
    expect(titles()).toHaveLength(6);
    expect(list()).toMatchObject({ lastLoadedPage: 1, isLastPage: false, loadingState: 'idle' });
  });

  test('tells of a request that custom code broke, and loads again', async () => {
    const { forumsHooksApi } = getExternalCodeSetup();
    // The error is thrown while the request is being built, before the site is asked. It has to
    // end up in the list's state and leave later loads working.
    forumsHooksApi.setFetchParamsFilter(() => {
      throw new Error('No such filter');
    });
    await loadForums();
    expect(list().errorMessage).toBe('No such filter');
    // Puts back a filter that changes nothing, so the next load shows whether the list has
    // recovered.
    forumsHooksApi.setFetchParamsFilter((query) => query);
    await loadForums();
    expect(titles()).not.toHaveLength(0);
  });

  test('keeps what it has when the site refuses, with its words', async () => {
    await loadForums();
    const before = titles();
    app.site.fail('GET tessarine/v1/forums', { status: 500, message: 'Out of order.' });
    // A refresh empties the cache only together with a successful answer, so the forums must
    // outlast this failure.
    await loadForums(true);
    expect(list().errorMessage).toBe('Out of order.');
    expect(titles()).toEqual(before);
  });

  test('is there at the next start', async () => {
    await loadForums();
    const before = titles();
    // Launches without a start or a load after it, so the titles can only come from what was
    // stored.
    await app.launch();
    expect(titles()).toEqual(before);
    // The paging isn't restored with the titles: at 0, the next load begins with the first page.
    expect(list()).toMatchObject({ lastLoadedPage: 0, loadingState: 'idle' });
  });
});

test('the forums of a group and of its parent load side by side', async () => {
  // Both requests go out without a wait between them, so the test fails if the second one cancels
  // the first.
  for (const id of [201, 205]) app.store.dispatch(singleForumActions.singleForumRequest(id));
  // The order in which the answers arrive doesn't matter, so the keys are sorted first.
  await waitFor(() => expect([...getForumsMap(state()).keys()].toSorted()).toEqual(['201', '205']));
});

describe('a subscription', () => {
  // Undefined for a forum that isn't in the cache, which fails a check for true as well as one for
  // false.
  const subscribed = (id: number) => getForumsMap(state()).get(String(id))?.action_states?.subscribed;

  test('shows at once, and is taken back when the site refuses', async () => {
    await loadForums();
    const forum = getForums(state(), 'all').find(({ action_states }) => !action_states?.subscribed)!;
    app.store.dispatch(forumsActions.subscribeForum(forum));
    // The same press again while the first is under way. It must not send a second request, as the
    // count of sent requests below confirms.
    app.store.dispatch(forumsActions.subscribeForum(forum));
    // Nothing is awaited before this check, so the flag has to change within the dispatch itself.
    expect(subscribed(forum.id)).toBe(true);
    await waitFor(() => expect(state().forums.subscribe).toMatchObject({ loading: false, success: true }));
    expect(subscribed(forum.id)).toBe(true);
    expect(app.site.sent('POST tessarine/v1/forums/subscribe/:id')).toHaveLength(1);

    // Unsubscribing goes over the same route, so this refusal meets the press below.
    app.site.fail('POST tessarine/v1/forums/subscribe/:id', { status: 403, message: 'Closed.' });
    // The record is read from the cache again, since forum still has the flag from before the
    // subscription.
    app.store.dispatch(forumsActions.unsubscribeForum(getForumsMap(state()).get(String(forum.id))!));
    expect(subscribed(forum.id)).toBe(false);
    await waitFor(() => expect(state().forums.unsubscribe).toMatchObject({ loading: false, error: 'Closed.' }));
    // The refused press is undone, which brings back true, the last state that the site confirmed.
    expect(subscribed(forum.id)).toBe(true);
  });

  test('ends as the member wants it, whatever was done elsewhere', async () => {
    await loadForums();
    const forum = getForums(state(), 'all').find(({ action_states }) => !action_states?.subscribed)!;
    const { subscribers } = app.site.db.forums.find(({ id }) => id === forum.id)!;
    // The member is now subscribed at the site, while the app's record still says otherwise.
    subscribers.push(1);
    const { subscribeForum, unsubscribeForum } = forumsActions;
    // Four presses lead to three successes: the second repeats what is already wanted and is
    // dropped, which leaves subscribe, unsubscribe and subscribe.
    for (const press of [subscribeForum, subscribeForum, unsubscribeForum, subscribeForum])
      app.store.dispatch(press(forum));
    const successes = () => app.types.filter((type) => /^FORUM_(UN)?SUBSCRIBE_SUCCESS/.test(type));
    await waitFor(() => expect(successes()).toHaveLength(3));
    expect(subscribed(forum.id)).toBe(true);
    // The site's data is checked as well, because the app's flag alone could be right while the
    // last request was not.
    expect(app.site.db.forums.find(({ id }) => id === forum.id)!.subscribers).toContain(1);
  });

  test('that is ended in the settings no longer shows at its forum', async () => {
    const { id, subscribers } = app.site.db.forums[0]!;
    // Changed before the first load, so the forum arrives with the flag already set.
    subscribers.push(1);
    await loadForums();
    expect(subscribed(id)).toBe(true);
    app.store.dispatch(subscriptionActions.requestNotificationSubscriptionsByType(true, 'forum'));
    // Subscriptions have ids of their own, and item_id is what ties one to its forum.
    const found = () => getSubscriptions('forum')(state()).data.find(({ item_id }) => item_id === id);
    await waitFor(() => expect(found()).toBeTruthy());
    app.store.dispatch(subscriptionActions.requestNotificationSubscriptionRemove(found()!.id, '', 'forum'));
    await waitFor(() => expect(found()).toBeUndefined());
    // The forum isn't loaded again in between, so the flag must have been cleared by the removal
    // itself.
    expect(subscribed(id)).toBe(false);
  });

  // The press is a function because its record is in the cache only after the first load. The
  // other functions read the state or the site's data anew at each check.
  test.each<[what: string, press: () => Action, load: Action, shown: () => unknown, subscribers: () => number[]]>([
    [
      'a forum',
      () => forumsActions.subscribeForum(getForumsMap(state()).get('201')!),
      singleForumActions.singleForumRequest(201),
      () => subscribed(201),
      () => app.site.db.forums.find(({ id }) => id === 201)!.subscribers,
    ],
    [
      'a discussion',
      () => topicsActions.subscribeTopic(getTopicsMap(state()).get('1001')!),
      singleTopicActions.singleTopicStarted({ topic: { id: 1001 } as ForumTopic }),
      () => getTopicsMap(state()).get('1001')?.action_states?.subscribed,
      () => app.site.db.topics.find(({ id }) => id === 1001)!.subscribers,
    ],
  ])('to %s that is refused is as the site last said, however often it was loaded meanwhile', async (...row) => {
    const [, press, load, shown, subscribers] = row;
    // Emptied in place, since the function returns the very array that the site's data holds.
    subscribers().length = 0;
    const loadAgain = async (now: boolean) => {
      // Only types added after this point count, so a success from an earlier round can't end the
      // wait too soon.
      const before = app.types.length;
      const isLoaded = (type: string) => /^SINGLE_(FORUM_LOADING|TOPIC_REQUEST)_SUCCESS$/.test(type);
      app.store.dispatch(load);
      await waitFor(() => expect(app.types.slice(before).some(isLoaded)).toBe(true));
      expect(shown()).toBe(now);
    };
    await loadAgain(false);
    // In the first round the site still has no subscription after the refusal, so the flag must
    // fall back to false. In the second the member was subscribed elsewhere meanwhile, so it must
    // stay true.
    for (const isSubscribedElsewhere of [false, true]) {
      // Matches writing requests for forums and topics alike, and leaves the loads alone, which
      // have to get through while the press is held.
      const toggles = ({ method, path }: { method: string; path: string }) =>
        method !== 'GET' && /(forums|topics)\/(subscribe|action)/.test(path);
      const held = app.site.hold(toggles, 1);
      app.site.fail(toggles, { status: 500 }, 1);
      app.store.dispatch(press());
      await held.arrived;
      expect(shown()).toBe(true);
      if (isSubscribedElsewhere) subscribers().push(1);
      // The load brings the site's view, false in the first round, but the waiting press must
      // still show as true.
      await loadAgain(true);
      await held.release();
      // The failure has to be the last action before the flag is read, or the check would see the
      // state from before it was undone.
      await waitFor(() => expect(app.types.at(-1)).toMatch(/SUBSCRIBE_FAILURE$/));
      expect(shown()).toBe(isSubscribedElsewhere);
    }
  });

  test('that custom code gives up stays shown until the next list, and holds up no later one', async () => {
    await loadForums();
    const [first, second] = getForums(state(), 'all').filter(({ action_states }) => !action_states?.subscribed);
    const held = app.site.hold('POST tessarine/v1/forums/subscribe/:id', 1);
    app.store.dispatch(forumsActions.subscribeForum(first!));
    await held.arrived;
    // Ends the work on the subscription while its request is held, so the answer that is released
    // next finds nobody waiting.
    app.store.dispatch(makeAction(ActionTypes.FORUMS_EXIT));
    await held.release();
    expect(app.types).not.toContain(ActionTypes.FORUM_SUBSCRIBE_SUCCESS);

    // A press that never got its answer must not keep later ones queued behind it.
    app.store.dispatch(forumsActions.subscribeForum(second!));
    await waitFor(() => expect(state().forums.subscribe.success).toBe(true));
    // The first forum still shows what was pressed, since no answer has said otherwise.
    expect([subscribed(first!.id), subscribed(second!.id)]).toEqual([true, true]);

    // The site is made to disagree with the flag on screen, so the refresh shows that the list has
    // the last word.
    app.site.db.forums.find(({ id }) => id === first!.id)!.subscribers = [];
    await loadForums(true);
    expect(subscribed(first!.id)).toBe(false);
  });
});

describe('topics', () => {
  // Loads a forum's topics afresh and waits for a success that came after the dispatch, so it can
  // be called several times in one test.
  const loadTopics = async (forumId: number) => {
    const before = app.types.length;
    app.store.dispatch(topicsActions.topicsLoadRequest('all', {}, true, '', forumId));
    await waitFor(() => expect(app.types.slice(before)).toContain(ActionTypes.TOPICS_LOADING_SUCCESS));
    return getTopics(state(), 'all', forumId);
  };

  test('belong to their forum, and one that is trashed leaves at once', async () => {
    await loadForums();
    const forum = getForums(state(), 'all').find(({ total_topic_count }) => Number(total_topic_count) > 2)!;
    const [first, second] = await loadTopics(forum.id);
    expect(first!.forum_id).toBe(forum.id);
    // The success is dispatched without a request, so this tests only what the state makes of it.
    app.store.dispatch(singleTopicActions.trashTopicSuccess(first!));
    // Compares by identity: the second topic moves to the front, and its record must not have been
    // rebuilt.
    expect(getTopics(state(), 'all', forum.id)[0]).toBe(second);
    expect(getTopicsMap(state()).has(String(first!.id))).toBe(false);
  });

  test('that are edited or trashed while their list loads stay so', async () => {
    app.site.db.members[0]!.role = 'administrator';
    const [edited, trashed] = await loadTopics(0);
    // Keeps back an answer from before the changes, in which the topic has its old title and the
    // other one isn't trashed yet.
    const late = app.site.holdAnswer('GET tessarine/v1/topics', 1);
    // Not awaited here, as it can't finish until the answer is released further down.
    const loaded = loadTopics(0);
    await late.arrived;
    const changes = { title: 'Renamed', content: 'New', forumId: edited!.forum_id };
    app.store.dispatch(singleForumActions.newTopic({ action: 'edit', id: edited!.id, ...changes } as NewTopicArgs));
    app.store.dispatch(singleTopicActions.trashTopic(trashed!));
    const ended = [ActionTypes.NEW_TOPIC_SUCCESS, ActionTypes.TOPIC_TRASH_SUCCESS];
    // Both changes must have succeeded before the old list arrives, because that order is what the
    // test is about.
    await waitFor(() => expect(app.types).toEqual(expect.arrayContaining(ended)));
    await late.release();
    const topics = await loaded;
    expect(topics.find(({ id }) => id === edited!.id)?.title?.rendered).toBe('Renamed');
    expect(topics.map(({ id }) => id)).not.toContain(trashed!.id);
  });

  test('that the app had stored are asked for again when they are first opened', async () => {
    const [topic] = await loadTopics(0);
    // A new launch leaves only what was stored, so the topic below comes from storage and may be
    // out of date.
    await app.launch();
    await app.start();
    await app.logIn();
    const open = () => app.store.dispatch(singleTopicActions.singleTopicStarted({ topic: cached() }));
    const cached = () => getTopicsMap(state()).get(String(topic!.id))!;
    expect(cached()).toMatchObject({ title: topic!.title });
    // Changed at the site alone, so the new title can reach the app only through a request.
    app.site.db.topics.find(({ id }) => id === topic!.id)!.title = 'Renamed';
    open();
    await waitFor(() => expect(cached().title?.rendered).toBe('Renamed'));
    // By now the topic has been loaded since the launch, so opening it again must not send a
    // second request.
    open();
    expect(app.site.sent('GET tessarine/v1/topics/:id')).toHaveLength(1);
  });

  test('are no longer counted once they were merged away, trashed or marked as spam', async () => {
    await loadForums();
    // Four topics are needed below, hence a count above 3.
    const forum = getForums(state(), 'all').find(({ total_topic_count }) => Number(total_topic_count) > 3)!;
    const [trashed, spam, merged, destination] = await loadTopics(forum.id);
    const left = () => Number(getForumsMap(state()).get(String(forum.id))!.total_topic_count);
    const count = left();
    app.store.dispatch(singleTopicActions.trashTopicSuccess(trashed!));
    app.store.dispatch(singleTopicActions.spamTopicSuccess(spam!));
    app.store.dispatch(moderationActions.mergeTopicSuccess(merged!.id, destination!));
    // With a count of 10, the trashed, the spam and the merged topic leave 7. The destination of
    // the merge still counts.
    expect(left()).toBe(count - 3);
    // Taking the spam mark away brings that topic back, so 7 becomes 8.
    app.store.dispatch(singleTopicActions.unspamTopicSuccess(spam!));
    expect(left()).toBe(count - 2);

    // Unlike the steps above, this goes through the site and waits for its success. The topic is
    // read from the cache each time, so the second call sees the spam mark of the first.
    const moderate = async (request: 'spamTopic' | 'trashTopic', type: string) => {
      const before = app.types.length;
      app.store.dispatch(singleTopicActions[request](getTopicsMap(state()).get(String(destination!.id))!));
      await waitFor(() => expect(app.types.slice(before)).toContain(type));
    };
    app.site.db.members.find(({ id }) => id === 1)!.role = 'administrator';
    await moderate('spamTopic', ActionTypes.TOPIC_SPAM_SUCCESS);
    await moderate('trashTopic', ActionTypes.TOPIC_TRASH_SUCCESS);
    // Marking the destination as spam lowers 8 to 7, and trashing it afterwards must not lower it
    // again, as it was already left out.
    expect(left()).toBe(count - 3);
  });

  test('are written, counted, answered and found on the page of the answer', async () => {
    await loadForums();
    const forum = getForums(state(), 'all')[0]!;
    const count = Number(forum.total_topic_count);
    app.store.dispatch(
      singleForumActions.newTopic({ forumId: forum.id, title: 'Late frost', content: '<p>Cover the beans.</p>' }),
    );
    await waitFor(() => expect(state().singleForum.newTopicResult).toMatchObject({ forum_id: forum.id }));
    // The forum isn't loaded again, so the cache itself has to add the new topic.
    expect(getForumsMap(state()).get(String(forum.id))!.total_topic_count).toBe(count + 1);

    const topic = state().singleForum.newTopicResult!;
    // Taken before the reply is sent, as a lower bound for the topic's last activity.
    const before = Date.now();
    app.store.dispatch(singleTopicActions.newReply({ topicId: topic.id, content: '<p>Done.</p>', tags: 'frost' }));
    await waitFor(() => expect(state().singleTopic.replies?.size).toBe(1));
    expect(state().singleTopic.resultForPendingId).toBe((state().singleTopic.newReplyResult as { id: number }).id);
    const answered = getTopicsMap(state()).get(String(topic.id))!;
    // The count of replies is text here, while the forum's count above is a number.
    expect(answered).toMatchObject({ total_reply_count: '1', topic_tags: 'frost' });
    expect(Date.parse(answered.last_active_time!)).toBeGreaterThanOrEqual(before);
  });

  test('come, like forums and replies, in no larger pages than WordPress gives', async () => {
    // One size is given as text, so the limit has to hold for both forms.
    const settings = { bbp_forums_per_page: 500, bbp_topics_per_page: '500', bbp_replies_per_page: 500 };
    Object.assign(app.site.db.settings._embedded.tq_settings[0]!.platform!, settings);
    await app.start();
    await loadForums();
    const [topic] = await loadTopics(0);
    app.store.dispatch(singleTopicActions.repliesRequested(topic!));
    await waitFor(() => expect(app.site.sent('GET tessarine/v1/reply')).toHaveLength(1));
    // WordPress accepts at most 100 for per_page. Each route must have been asked just once, with
    // 500 cut down to that.
    for (const list of ['forums', 'topics', 'reply'])
      expect(queries(`GET tessarine/v1/${list}`).map(({ per_page }) => per_page)).toEqual(['100']);
  });

  test('leave no reply out of the next page after others were trashed', async () => {
    const { db } = app.site;
    // The replies are a minute apart, so their order is certain. The slice cuts off milliseconds
    // and zone, which leaves a form such as 2020-01-01T00:05:00.
    const replies = Array.from({ length: 33 }, (_, at) => ({
      ...db.replies[0]!,
      id: 9000 + at,
      topic: 1001,
      author: 1,
      replyTo: 0,
      created: new Date(Date.UTC(2020, 0, 1, 0, at)).toISOString().slice(0, 19),
    }));
    db.replies = replies;
    const ids = () => [...(state().singleTopic.replies ?? [])].map(Number);
    const loadPage = async () => {
      const before = app.types.length;
      app.store.dispatch(singleTopicActions.repliesRequested({ id: 1001 }));
      await waitFor(() => expect(app.types.slice(before)).toContain(ActionTypes.REPLIES_LOADING_SUCCESS));
    };
    await loadPage();
    // Trashing two replies of the first page moves the later ones up by two at the site. Simply
    // asking for the next page would skip two of them.
    for (const reply of getReplies(state()).slice(0, 2)) app.store.dispatch(singleTopicActions.trashReply(reply));
    // The site's data holds these same objects, so their status shows when it has carried out both
    // requests.
    await waitFor(() => expect(replies.filter(({ status }) => status === 'trash')).toHaveLength(2));
    await waitFor(() => expect(state().singleTopic.trashReplyLoading).toBe(false));
    while (!state().singleTopic.isLastPage) await loadPage();
    // All 33 ids are expected in order, the two trashed ones included, so neither a gap nor a
    // duplicate gets by.
    expect(ids()).toEqual(replies.map(({ id }) => id));
  });

  test.each([
    ['a refresh', (topic: ForumTopic) => singleTopicActions.replyRefresh(topic)],
    [
      'an answer of their own',
      ({ id }: ForumTopic) => singleTopicActions.newReply({ topicId: id, content: 'Same here.' }),
    ],
  ])('show no page of replies that was on its way before %s', async (_, replace) => {
    // With three replies to a page, a topic with more than nine has at least four pages, so page 2
    // is not the last.
    app.site.db.settings._embedded.tq_settings[0]!.platform!.bbp_replies_per_page = 3;
    await app.start();
    const topic = (await loadTopics(0)).find(({ total_reply_count }) => Number(total_reply_count) > 9)!;
    const open = () => state().singleTopic;
    app.store.dispatch(singleTopicActions.repliesRequested(topic));
    await waitFor(() => expect(open().lastLoadedReplyPage).toBe(1));

    // Only the second page is held, so the first page that follows the refresh or the answer can
    // overtake it.
    const held = app.site.hold(({ path, query }) => path.endsWith('/reply') && query.page === '2', 1);
    app.store.dispatch(singleTopicActions.repliesRequested(topic));
    await held.arrived;
    app.store.dispatch(replace(topic));
    // The three requests are the first page, the held second one, and the one that the refresh or
    // the new reply causes.
    await waitFor(() => expect(app.site.sent('GET tessarine/v1/reply')).toHaveLength(3));
    await waitFor(() => expect(open()).toMatchObject({ topLoadingState: 'idle', bottomLoadingState: 'idle' }));
    await held.release();
    // Equal first and last pages mean that a single page is loaded. Had the late one been added,
    // they would differ and more than three replies could show.
    expect(open().lastLoadedReplyPage).toBe(open().topLastLoadedReplyPage);
    expect(open().replies!.size).toBeLessThanOrEqual(3);
  });
});
