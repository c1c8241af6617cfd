/*
 * Keeps one record per group, in step with the answers of many different requests. Answers that
 * carry groups are stored or merged by id, while smaller events, such as a subscription or a new
 * picture, change a few fields of a group that is already cached. Ids are turned into strings
 * before they serve as keys, so 12 and '12' reach the same entry. A payload without usable data
 * leaves the map as it was.
 */
import type { Group } from '@/api/records';
import type { Id } from '@/lib/id';
import type { ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { changeRecord, onReport } from '@/store/lists';
import { createByIdCache, type ByIdCache } from '@/store/records/byIdCache';
import { BlockTypes } from '@/store/records/contentBlocks';
import { on } from '@/store/slice';

type Groups = ByIdCache<Group>['byId'];

/** Changes a cached group. One that isn't cached stays out, since it would be half a record. */
const patch = (groups: Groups, id: Id | undefined, fields: Partial<Group> | undefined) =>
  fields ? changeRecord(groups, id, (group) => ({ ...group, ...fields })) : groups;

/** Stores a whole record, and keeps the cached fields that it lacks. */
const joined = (cached: Group | undefined, group: Group): Group => ({ ...cached, ...group });
/**
 * Unlike `patch`, this also adds a group that isn't cached yet: `joined` then spreads undefined,
 * which adds nothing. A missing group or one without an id is ignored.
 */
const merge = (groups: Groups, group: Group | undefined) =>
  group?.id ? groups.update(String(group.id), (cached) => joined(cached, group)) : groups;

/**
 * Reads only the first embedded group. A gap anywhere on the path gives undefined, which `merge`
 * and `patch` both accept.
 */
const groupIn = (record?: { _embedded?: { group?: Group[] } } | null) => record?._embedded?.group?.[0];

/**
 * The count may be text or a number, hence the detour through `String`: '12' becomes 13, and a
 * missing count becomes 1.
 */
const withOneMore = (groups: Groups, id: Id) =>
  changeRecord(groups, id, (group) => ({
    ...group,
    members_count: (Number.parseInt(String(group.members_count), 10) || 0) + 1,
  }));

/**
 * The group is deleted only when a leave is answered without one. A join answered without a group
 * goes to `merge`, which changes nothing.
 */
const joinedOrLeft = (groups: Groups, { groupId, action, response }: ActionOf<'SOCIAL_GROUP_JOIN_SUCCESS'>) => {
  const group = groupIn(response);
  // A hidden group is out of sight once it is left.
  return action === 'join_group' || group?.id ? merge(groups, group) : groups.delete(String(groupId));
};

/**
 * Threads that belong to no group yield undefined here and are filtered out.
 */
const groupsOfThreads = ({ response }: ActionOf<'MESSAGES_FETCH_SUCCESS'>) =>
  Object.values(response.entities.messages)
    .map(groupIn)
    .filter((group) => typeof group?.id === 'number');

/** These are saved without the group in the answer; it is loaded again afterwards. */
const settingsSections = ['group-settings', 'forum', 'courses'];

/** What a member is in a group, and what organisers change of it. */
const ownFields = [
  'is_member',
  'can_join',
  'role',
  'request_id',
  'invite_id',
  'is_subscribed',
  'subscribed_id',
  'name',
  'description',
  'avatar_urls',
  'cover_url',
  'cover_is_default',
] as const;

/** The cache of groups by id. Lists hold only ids. */
export const groupsCache = createByIdCache<Group>('groupsCache', ownFields, (answered) => ({
  ...answered(
    [ActionTypes.GROUPS_FETCH_SUCCESS, ActionTypes.SUBGROUP_REQUEST_SUCCESS, ActionTypes.PROFILE_GROUPS_FETCH_SUCCESS],
    ({ response }) => response.entities.groups,
  ),
  ...answered(
    [ActionTypes.BLOCK_CONTENT_DATA_SUCCESS, ActionTypes.GROUP_BLOCK_CONTENT_DATA_SUCCESS],
    ({ block, response }) => (block?.type === BlockTypes.PLEXARN_GROUPS ? response.entities.groups : undefined),
  ),
  ...answered([ActionTypes.MESSAGES_FETCH_SUCCESS], groupsOfThreads),
  ...answered([ActionTypes.SOCIAL_GROUP_REQUEST_SUCCESS], ({ group }) => [group], { join: joined }),
  ...on(
    [ActionTypes.GROUP_JOIN_SUCCESS, ActionTypes.GROUP_LEAVE_SUCCESS],
    (groups: Groups, { group, response }: { group?: Group; response?: Group }) => merge(groups, group ?? response),
  ),
  // `set` replaces the whole record, so cached fields that the answer lacks are lost, unlike with
  // `merge`. That is why an answer must have an `id` to be stored.
  [ActionTypes.GROUP_UPDATE_SUCCESS]: (groups, { tab, data, id }) =>
    'id' in data && !settingsSections.includes(tab) ? groups.set(String(id), data) : groups,
  [ActionTypes.GROUP_DELETE_SUCCESS]: (groups, { groupId }) => groups.delete(String(groupId)),

  // Membership
  [ActionTypes.SOCIAL_GROUP_JOIN_SUCCESS]: joinedOrLeft,
  [ActionTypes.GROUP_REQUEST_CREATE_SUCCESS]: (groups, { groupRequest }) => merge(groups, groupIn(groupRequest)),
  [ActionTypes.GROUP_REQUEST_MODIFY_SUCCESS]: (groups, { modifyAction, groupId, groupRequest }) => {
    // When the answer to a cancelled request embeds the group, its fields are taken over;
    // otherwise just `request_id` is cleared.
    if (modifyAction === 'cancel') return patch(groups, groupId, groupIn(groupRequest) ?? { request_id: 0 });
    // Accepting raises the count but leaves `is_member` alone, in contrast to accepting an
    // invitation below.
    return modifyAction === 'accept' ? withOneMore(groups, groupId) : groups;
  },
  [ActionTypes.GROUP_INVITE_MODIFY_SUCCESS]: (groups, { modifyAction, parentId }) => {
    if (modifyAction === 'cancel') return patch(groups, parentId, { invite_id: 0 });
    if (modifyAction !== 'accept') return groups;
    // `parentId` is the group's id. A cached group with 4 members that isn't joined ends up with
    // 5, `is_member` true and no open invitation.
    return patch(withOneMore(groups, parentId), parentId, { is_member: true, invite_id: 0 });
  },
  // `subscribed_id` keeps the id of the subscription, not of the group, whose id is in `item_id`.
  [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_ADD_SUCCESS]: (groups, { filter, subscription }) =>
    filter === 'group'
      ? patch(groups, subscription?.item_id, { is_subscribed: true, subscribed_id: subscription?.id })
      : groups,
  [ActionTypes.NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_SUCCESS]: (groups, { filter, item_id }) =>
    filter === 'group' ? patch(groups, item_id, { is_subscribed: false, subscribed_id: 0 }) : groups,
  ...onReport<Group>('groups', 'group'),

  // Pictures
  ...on(
    [ActionTypes.GROUP_IMAGE_UPLOAD_SUCCESS, ActionTypes.DELETE_PHOTO_SUCCESS],
    (groups: Groups, { groupId, media }) => patch(groups, groupId, { avatar_urls: media }),
  ),
  // The flag has to change along with the address, because `getGroupCoverImage` looks at it first
  // and would go on showing the site's default.
  [ActionTypes.GROUP_COVER_UPLOAD_SUCCESS]: (groups, { groupId, media }) =>
    patch(groups, groupId, { cover_url: media.image, cover_is_default: false }),
  [ActionTypes.DELETE_COVER_SUCCESS]: (groups, { groupId }) =>
    patch(groups, groupId, { cover_url: '', cover_is_default: true }),
}));
