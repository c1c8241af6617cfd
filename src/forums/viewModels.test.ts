/*
 * Checks the view models of forums and topics with small literal records: how a reply count is
 * read, which methods a model has and what they call, and when a topic's hash changes.
 */
import type { ForumTopic } from '@/api/records';
import { t } from '@/i18n';
import { forumToViewModel } from './forum/viewModel';
import { topicToViewModel } from './topic/viewModel';

const id = 12;

// Counts arrive as text, so '1' has to pick the singular. A missing or unreadable count is taken
// as 0, which uses the plural.
test.each([
  ['1', '1 Reply'],
  ['2', '2 Replies'],
  [undefined, '0 Replies'],
  ['abc', '0 Replies'],
])('%p replies', (total_reply_count, replyCount) => {
  expect(forumToViewModel({ id, total_reply_count }, { t }).replyCount).toBe(replyCount);
  expect(topicToViewModel({ id, total_reply_count }, { t }).replyCount).toBe(replyCount);
});

test('a forum offers what is left to do', () => {
  const forumActions = { subscribeForum: jest.fn(), unsubscribeForum: jest.fn(), navigateToForum: jest.fn() };
  // The forum is subscribed already, so subscribe() must reach unsubscribeForum. The empty second
  // sub-forum tests the fallbacks for id and title.
  const forum = { id, action_states: { subscribed: true }, sub_forums: [{ id: 5, title: 'Bulbs' }, {}] };
  const model = forumToViewModel(forum, { t, forumActions });
  model.subscribe();
  expect(forumActions.unsubscribeForum).toHaveBeenCalledWith(forum);
  expect(model.subForums).toMatchObject([
    { id: 5, title: 'Bulbs', replyCount: '_', topicCount: '_' },
    { id: '0', title: '' },
  ]);
  model.subForums[0]?.onClick();
  expect(forumActions.navigateToForum).toHaveBeenCalledWith(5);
});

test('a topic has only the actions that its list gives', () => {
  expect(topicToViewModel({ id }, { t })).not.toHaveProperty('subscribe');
  expect(topicToViewModel({ id }, { t })).not.toHaveProperty('navigateToProfile');
  const toUserBasedOnSettings = jest.fn();
  const user = { id: 3, profile_name: 'Ada' };
  // An empty topicActions is enough for toSingle to exist, as the model tests for the object and
  // not for its members.
  const model = topicToViewModel({ id, _embedded: { user: [user] } }, { t, toUserBasedOnSettings, topicActions: {} });
  expect(model).toHaveProperty('toSingle');
  model.navigateToProfile?.();
  expect(toUserBasedOnSettings).toHaveBeenCalledWith(undefined, user);
});

test('any change of a topic changes its hash', () => {
  const topic: ForumTopic = { id, voice_count: 1 };
  const hashOf = (record: ForumTopic) => topicToViewModel(record, { t }).hash;
  // The copy is another object with equal fields, so the hash must follow the content and not the
  // identity.
  expect(hashOf(topic)).toBe(hashOf({ ...topic }));
  expect(hashOf(topic)).not.toBe(hashOf({ ...topic, voice_count: 2 }));
});
