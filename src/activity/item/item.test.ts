/*
 * Checks the buttons that a post or comment offers, the actions its view model creates, how
 * incomplete records are read, and the size of a large photo. Nothing is rendered and no store is
 * needed: the tests call the functions directly and compare what they return. Records first pass
 * through one shared `toViewModel`, so the button rules are tested together with the conversion
 * they depend on.
 */
import type { Activity } from '@/api/records';
import { activityActions } from '../actions';
import { activityToViewModel } from '../viewModel';
import { activityActionButtons, activityCommentActionButton } from './actionButtons';
import { bigTileSize } from './components/ActivityMediaGrid';

/**
 * The current user is 1, the same as `user_id` in `allowed`, so a post counts as the member's own
 * unless a case changes that.
 */
const toViewModel = activityToViewModel({
  config: { language: 'en' },
  actions: activityActions,
  currentUser: { id: 1 },
});
const onReport = () => {};

/**
 * Grants every permission it lists, so a case names just the fields that take a button away or
 * change it.
 */
const allowed: Activity = {
  id: 5,
  user_id: 1,
  privacy: 'public',
  can_favorite: true,
  can_toggle_notification: true,
  can_pin: true,
  can_comment: true,
  can_edit: true,
  can_delete: true,
  can_close_comment: true,
};

// A row holds the title, the fields laid over `allowed`, the reaction mode and the expected
// buttons in order.
test.each<[string, Partial<Activity>, string, string]>([
  ['an own post', {}, 'likes', 'like mute pinFeed comment changePrivacy edit delete disableComment'],
  ['a scheduled post', { activity_status: 'scheduled' }, 'likes', 'edit delete'],
  [
    'a pinned, muted and closed group post',
    { component: 'groups', is_pinned: true, is_receive_notification: false, is_comment_closed: true },
    'emotions',
    'unmute unpinGroup edit delete enableComment',
  ],
  [
    "somebody else's discussion",
    { type: 'bbp_topic_create', user_id: 2, favorited: true, can_report: true, can_edit: false, can_delete: false },
    'likes',
    'unlike mute pinFeed comment joinDiscussion quickReply filterReport disableComment',
  ],
])('the buttons of %s', (_, fields, mode, expected) => {
  const settings = { bp_enable_activity_like: true, tq_reaction_mode: mode };
  const buttons = activityActionButtons({ activity: toViewModel({ ...allowed, ...fields }), settings, onReport });
  // A label such as 'activities:delete' is cut down to 'delete'. Comparing the joined string also
  // catches a wrong order and a button too many.
  expect(buttons.map(({ label }) => label.split(':')[1]).join(' ')).toBe(expected);
});

test('a comment under a closed post can be deleted, but not edited', () => {
  // `allowed` has `can_edit` set, so it is `commentDisabled` that takes the edit button away here.
  const buttons = activityCommentActionButton({ activity: toViewModel(allowed), onReport, commentDisabled: true });
  expect(buttons.map(({ label }) => label)).toEqual(['activities:delete']);
});

test('a reply to a comment joins the thread of its post, and an edit without a GIF removes it', () => {
  // `primary_item_id` has two meanings: for comment 7 it is post 5, which becomes the parent,
  // while for a post in a group it is group 3, so that post's own id has to serve as the parent.
  const comment = toViewModel({ id: 7, type: 'activity_comment', primary_item_id: 5 });
  expect(comment.actions.reply(comment, 'Hi')()).toMatchObject({ id: 7, parentId: 5, blogId: 0 });
  const groupPost = toViewModel({ id: 5, primary_item_id: 3 });
  expect(groupPost.actions.reply(groupPost, 'Hi')()).toMatchObject({ id: 5, parentId: 5 });
  // The nulls stand where a GIF could be given. They must come out as empty addresses rather than
  // be left out, or the update would not say that the GIF is to go.
  expect(groupPost.actions.edit(groupPost)('New', [], [], [], null, null, null, 3)).toMatchObject({
    updates: { content: 'New', component: 'groups', primary_item_id: 3, media_gif: { url: '', mp4: '' } },
  });
});

test('a record with fields missing or of another kind still has a view model', () => {
  // `JSON.parse` returns `any`, which lets a record with wrong kinds of values past the type
  // checker.
  const broken = JSON.parse(
    '{"id":1,"bp_media_ids":null,"bp_videos":false,"comments":false,"favorite_count":"abc","content":null}',
  );
  expect(toViewModel(broken)).toMatchObject({
    user: { id: 0, name: '' },
    media: [],
    videos: [],
    children: [],
    favoriteCount: 0,
    content: '',
  });
});

// The photo must fit a box 340 wide and 300 high and keep its proportions. 680 by 340 is halved to
// fit the width and 300 by 600 is halved to fit the height; 100 by 80 is not enlarged, and an
// unknown size takes the full box.
test.each([
  [undefined, { width: 340, height: 300 }],
  [
    { width: 680, height: 340 },
    { width: 340, height: 170 },
  ],
  [
    { width: 300, height: 600 },
    { width: 150, height: 300 },
  ],
  [
    { width: 100, height: 80 },
    { width: 100, height: 80 },
  ],
])('a first photo of %j shows whole', (size, shown) => expect(bigTileSize(size, 340)).toEqual(shown));
