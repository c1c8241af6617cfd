/*
 * Drives the moderation forms through the rendered app against a simulated site, then checks the
 * screens, the dispatched action types and the requests sent. Tests that depend on timing hold
 * back an answer: they wait for `arrived`, act while the request is pending, and let the answer
 * through with `release`. Failures are set up per route, just before the step that should meet
 * them.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { getNavigationService } from '@/navigation';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { pressLast, routeName, setUpForums } from '../testing';
import { moderationActions } from './actions';
import { findBuyId } from './components/formParts';

const DESTINATIONS = 'GET tessarine/v1/topics/dropdown/:id';

const { app, start, open, openTopic, seedReplies } = setUpForums();

test('a reply moves to a picked topic, which then shows with its own replies', async () => {
  seedReplies(1001, ['Stays', 'Goes']);
  seedReplies(1003, ['Was there']);
  // The apostrophe and the ampersand show that a title reaches the picker as it is, without stray
  // entities.
  app.site.db.topics.find(({ id }) => id === 1003)!.title = 'Gran’s beans & peas';
  await start('administrator');
  await openTopic(1001);
  await pressLast(/^More: /);
  await pressLast('Move');
  await fireEvent.press(await screen.findByText('Create a new discussion?'));
  await pressLast(/Use an existing discussion/);
  await fireEvent.press(await screen.findByText('Gran’s beans & peas'));
  await pressLast('Done');
  // The form must be in front again before the next press, which is meant for its own Move button.
  await waitFor(() => expect(routeName()).toBe('MoveReplyScreen'));
  await pressLast('Move');

  await screen.findByText('Was there');
  screen.getByText('Goes');
  expect(screen.queryByText('Stays')).toBeNull();
  // Two replies less the moved one leave 1. The count comes from the reload of the source topic,
  // which may end after the destination shows, hence the wait.
  await waitFor(() => expect(Number(app.store.getState().topicCache.byId.get('1001')?.total_reply_count)).toBe(1));
});

test('a move that the site never answers does not block the next form', async () => {
  seedReplies(1001, ['Stays', 'Goes']);
  await start('administrator');
  await openTopic(1001);
  const submitMove = async () => {
    await pressLast(/^More: /);
    await pressLast('Move');
    await screen.findByText('Create a new discussion?');
    await pressLast('Move');
  };
  const held = app.site.hold('POST tessarine/v1/reply/move/:id');
  await submitMove();
  await held.arrived;
  // Leaving the form dispatches its exit action, which is what clears the loading flag of the
  // unanswered move.
  await pressLast('Cancel');
  await waitFor(() => expect(screen.queryByText('Create a new discussion?')).toBeNull());
  await submitMove();
  // The first move accounts for one loading action. The second appears only if the new form's
  // request got past the busy check.
  await waitFor(() => expect(app.types.filter((type) => type === 'TOPIC_MOVE_IN_PROGRESS')).toHaveLength(2));
});

test('a form takes only the result of its own request', async () => {
  seedReplies(1001, ['First', 'Second']);
  await start('administrator');
  const onActionComplete = jest.fn();
  const [first, second] = app.site.db.replies.filter(({ topic }) => topic === 1001);
  const move = async (reply = first) => {
    await open('MoveReplyScreen', { topic: { id: 1001 }, reply, prefix: 'Moved:', onActionComplete });
    // Limited to one request, so that each form's move has a handle of its own and the two can be
    // released in a chosen order.
    const held = app.site.hold('POST tessarine/v1/reply/move/:id', 1);
    await pressLast('Move');
    await held.arrived;
    return held;
  };
  const earlier = await move();
  await pressLast('Cancel');
  await waitFor(() => expect(screen.queryByText('Create a new discussion?')).toBeNull());
  const own = await move(second);
  // The first form's answer comes in while the second form is waiting for its own.
  await act(earlier.release);
  // Without this wait the next check could pass merely because the answer hadn't been handled yet.
  await waitFor(() => expect(app.types).toContain('TOPIC_MOVE_SUCCESS'));
  expect(onActionComplete).not.toHaveBeenCalled();
  await act(own.release);
  // Two moves have succeeded by now, but just the second belongs to a form that is still open.
  await waitFor(() => expect(onActionComplete).toHaveBeenCalledTimes(1));
});

test('a split whose destination cannot be fetched has still succeeded', async () => {
  seedReplies(1001, ['Stays', 'Goes']);
  await start('administrator');
  await openTopic(1001);
  await pressLast(/^More: /);
  await pressLast('Split');
  await screen.findByText('Create a new discussion?');
  // Set only after the topic is open, so that the single failure is left for the fetch that
  // follows the split.
  app.site.fail('GET tessarine/v1/topics/:id', { status: 500 }, 1);
  await pressLast('Split');
  await screen.findByRole('heading', { name: /^Split: / });
  await screen.findByText('Goes');
  expect(screen.queryByText('Stays')).toBeNull();
  expect(app.types).not.toContain('TOPIC_SPLIT_FAILURE');
});

test('destinations that fail to load are no lack of discussions', async () => {
  await start('administrator');
  app.site.fail(DESTINATIONS, { status: 500 }, 1);
  await open('MergeTopicScreen', { topic: { id: 1001 } });
  await pressLast('Retry');
  // One request from opening the form, which fails, and one from Retry.
  await waitFor(() => expect(app.site.sent(DESTINATIONS)).toHaveLength(2));
  await waitFor(() => expect(screen.queryByText('Retry')).toBeNull());
});

test('the list of discussions opens above the form that asks for one, also where another form has it open', async () => {
  await start('administrator');
  for (const id of [1001, 1003]) {
    await open('MergeTopicScreen', { topic: { id } });
    await pressLast(/Merge with this discussion/);
    await waitFor(() => expect(routeName()).toBe('SelectScreen'));
  }
  // Both merge forms are still in the stack, each opened before its picker. Going back once has to
  // uncover the form of 1003, not the earlier one of 1001.
  await act(async () => getNavigationService().getNavigator()!.goBack());
  expect(getNavigationService().getCurrentRoute()).toMatchObject({
    name: 'MergeTopicScreen',
    params: { topic: { id: 1003 } },
  });
});

test('a merge is sent once, and its success after a logout is dropped', async () => {
  await start('administrator');
  const held = app.site.hold('POST tessarine/v1/topics/merge/:id');
  const merge = moderationActions.mergeTopic({
    topicId: 1001,
    destinationTopicId: 1002,
    subscribersValue: true,
    favoritesValue: true,
    tagsValue: false,
  });
  // Dispatched back to back, so the second merge meets the mergeLoading that the first has just
  // set.
  await act(async () => [merge, merge].forEach((action) => app.store.dispatch(action)));
  await held.arrived;
  await act(async () => app.store.dispatch(makeAction(ActionTypes.LOGOUT)));
  await act(held.release);
  expect(app.site.sent('POST tessarine/v1/topics/merge/:id')).toHaveLength(1);
  // The destination isn't fetched either: after the logout nothing follows up on the answer.
  expect(app.site.sent('GET tessarine/v1/topics/:id')).toEqual([]);
  expect(app.store.getState().merge).toMatchObject({ mergeLoading: false, mergeResult: null });
});

// The first row finds the title by its ID and decodes the entity in it. The second has no
// candidates, so the fallback text comes back.
test.each([
  [findBuyId([{ ID: 3, post_title: 'Soil &amp; water' }], 3), 'Soil & water'],
  [findBuyId([], 3, 'none'), 'none'],
])('a destination is called %j', (made, expected) => expect(made).toBe(expected));
