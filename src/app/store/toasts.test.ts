/*
 * Runs each failure of a write through the real reducers and checks that a toast with an error
 * message follows. Importing `./toasts` matters for its effect, as it installs the rows that the
 * selector reads. Writes without a toast have to be listed in `exceptions`, whose keys give the
 * reason.
 */
import { ActionTypes } from '@/store/actionTypes';
import { combine } from '@/store/slice';
import type { RootState } from '@/store/state';
import { selectToastsState } from '@/ui/toasts';
import { defaultReducers } from './reducers';
import './toasts';

/** What the types of writes are recognised by. */
const verbs =
  /NEW|CREATE|ADD_|EDIT|UPDATE|MODIFY|REPLACE|REORDER|DELETE|REMOVE|REVOKE|SEND|UPLOAD|COMMENT|REPLY|REPORT|COMPLETE|ENROLL|ACTION|MARK|PIN_|FAVOU?RITE|SUBSCRIBE|FOLLOW|BLOCK_USER|FRIEND|JOIN|LEAVE|PROMOTING|OPEN|CLOSE|STICK|SPAM|TRASH|MERGE|SPLIT|MOVE|FEEDBACK|PURCHASE/;

/** A write that fails without a toast has to be told by something else, and named here. */
const exceptions = {
  'tells it in its form, by an alert or beside what was sent': [
    'ADD_REPEATER_FAILURE',
    'ALBUM_EDIT_FAILURE',
    'ASSIGNMENT_UPLOAD_FAILURE',
    'DELETE_ACCOUNT_FAILURE',
    'DELETE_REPEATER_FAILURE',
    'EMAIL_INVITE_REVOKE_REQUEST_FAILURE',
    'EMAIL_INVITE_SEND_REQUEST_FAILURE',
    'EXPORT_DATA_UPDATE_FAILURE',
    'GROUP_INVITE_SETTINGS_UPDATE_FAILURE',
    'GROUP_PHOTOS_DELETE_FAILURE',
    'LESSON_COMPLETE_REQUEST_FAILURE',
    'LOGIN_INFO_UPDATE_FAILURE',
    'MEMBER_PROFILE_INFO_EDIT_REQUEST_FAILURE',
    'MESSAGE_NEW_FAIL',
    'NOTIFICATION_PREFERENCES_UPDATE_FAILURE',
    'PHOTO_NEW_FAIL',
    'PRIVACY_SETTINGS_UPDATE_FAILURE',
    'PROFILE_ALBUM_DELETE_PHOTO_FAILURE',
    'PROFILE_PHOTOS_DELETE_FAILURE',
    'PURCHASE_FAILED',
    'REORDER_REPEATERS_FAILURE',
    'REPORT_CONTENT_FAILURE',
    'REPORT_USER_FAILURE',
    'SINGLE_COURSE_ENROLL_FAILURE',
    'SINGLE_TOPIC_COMPLETE_FAILURE',
    'VIDEO_THUMB_DELETE_FAILURE',
    'VIDEO_THUMB_REPLACE_FAILURE',
  ],
  'is asked for by custom code alone': [
    'GROUP_JOIN_FAIL',
    'GROUP_LEAVE_FAILURE',
    'PHOTO_ACTIVITY_DELETE_FAILURE',
    'PHOTO_ACTIVITY_FAVORITE_FAILURE',
  ],
  'leaves everything as it was, which says enough': ['ASSIGNMENT_DELETE_FAILURE'],
  'is done by the app itself': ['BOOKMARKS_BATCH_UPDATE_FAILURE', 'UPDATE_VIEW_AS_SESSION_FAILURE'],
  'only reads, in spite of its name': [
    'ACTIVITY_COMMENT_FAILURE',
    'BOOKMARKED_ITEMS_FAILURE',
    'IN_APP_PURCHASES_PRODUCT_FAILED',
    'REPORT_CONTENT_CATEGORIES_FAILURE',
    'USER_REACTION_FAILURE',
  ],
};

// Works on reducers alone, without a site or effects, so it covers what a refusal leaves in the
// state and not who dispatches it.
test('whoever writes hears of a refusal', () => {
  const reduce = combine(defaultReducers) as (state: RootState | undefined, action: object) => RootState;
  const start = reduce(undefined, { type: 'none' });
  const why = 'Refused.';
  // The same reason under each name by which a failure may carry it, as one payload has to serve
  // all types.
  const reasons = { error: why, errorCode: why, errorMessage: why, message: why, e: why };
  const records = ['activity', 'forum', 'topic', 'reply', 'photo', 'user', 'origDocument'];
  const row = { removingItem: { id: 1 }, removingIndex: 0 };
  // Likewise for the records: each name holds `{ id: 1 }`, so that reducers which look into a
  // record find one.
  const what = { groupId: 1, filter: 'group', ...row, ...Object.fromEntries(records.map((name) => [name, { id: 1 }])) };
  // Each type begins from the same `start`, so the toast of one failure can't count for another.
  const isTold = (type: string) =>
    selectToastsState(reduce(start, { type, ...reasons, ...what })).some(({ errorMessage }) => errorMessage);

  // Slices may also answer to types of their own, so both sources are joined; the Set below drops
  // what is in both.
  const types = [
    ...Object.values(ActionTypes),
    ...Object.values(defaultReducers).flatMap((one) => [...(one.types ?? [])]),
  ];
  // The verbs match anywhere in a name: `BOOKMARKED_ITEMS_FAILURE` gets in by MARK although it
  // only reads, and hence is an exception.
  const refusals = [...new Set<string>(types)].filter(
    (type) => /_FAIL(URE|ED)?$/.test(type) && verbs.test(type) && !type.includes('_FETCH_'),
  );
  // Guards against a filter that finds next to nothing.
  expect(refusals.length).toBeGreaterThan(80);
  // Works both ways: a new write without a toast fails, and so does an exception that has got one.
  expect(refusals.filter((type) => !isTold(type)).sort()).toEqual(Object.values(exceptions).flat().sort());
});
