import type { Map } from 'immutable';
import type { MemberRecord } from '@/api/records';
import { withImage } from '@/auth/session/user';
import { isSameId, type Id } from '@/lib/id';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { changeRecord } from '@/store/lists';
import { createByIdCache } from '@/store/persistence';
import { BlockTypes } from '@/store/records/contentBlocks';
import { on } from '@/store/slice';
import type { PictureChange } from '../photo/actions';
import { changedMemberId, memberChangeTypes, updateMemberFromAction } from './updateMember';

type Users = Map<string, MemberRecord>;

/** In the place of a member whom the viewer may not see, the site embeds an error with a `code`. */
type Embedding = { _embedded?: { user?: (MemberRecord & { code?: string })[] } };

/** Where the actions of other features carry members. */
interface Carrier extends Action {
  response?: Embedding & {
    entities?: { users?: Record<string, MemberRecord>; activities?: Record<string, Embedding> };
  };
  block?: { type: string };
  members?: MemberRecord[];
  member?: MemberRecord;
  memberId?: Id;
  userId?: Id;
  action?: string;
  media?: PictureChange['media'];
}

const store = (users: Users, members: readonly (MemberRecord | undefined)[]): Users =>
  users.withMutations((next) => {
    for (const member of members) if (member?.id) next.set(String(member.id), member);
  });

const embeddedIn = ({ _embedded }: Embedding = {}) =>
  Array.isArray(_embedded?.user) ? _embedded.user.filter(({ code }) => !code) : [];

/** Rows for the types whose members `pick` finds. */
const storing = (types: string[], pick: (action: Carrier) => readonly (MemberRecord | undefined)[]) =>
  on(types, (users: Users, action) => store(users, pick(action)));

const pictureChanged = (type: string, isDeletion: boolean) =>
  on([type], (users: Users, { userId, action = '', media }: Carrier) =>
    changeRecord(users, userId, (user) => withImage(user, action, media, isDeletion)),
  );

/** Whether it is a member's record, and not just a way to name one. */
export const isWholeMember = (user: object | undefined): user is MemberRecord =>
  user !== undefined && 'id' in user && Object.keys(user).length > 1;

/** Every member that the app has seen. A newer copy replaces the older one whole. */
export const usersCache = createByIdCache<MemberRecord>({
  [ActionTypes.USERS_LOADED]: (users, { response }) => users.merge(response.entities.users),
  [ActionTypes.NAVIGATE_TO_PROFILE]: (users, { user }) => (isWholeMember(user) ? store(users, [user]) : users),
  ...on([ActionTypes.MEMBERS_FETCH_SUCCESS, ActionTypes.FRIENDS_FETCH_SUCCESS], (users: Users, { response }) =>
    users.merge(response.entities.members),
  ),
  ...on(
    [
      ActionTypes.LOGIN_SUCCESS,
      ActionTypes.SOCIALLOGIN_SUCCESS,
      ActionTypes.GET_ANY_USER_SUCCESS,
      ActionTypes.GET_USER_SUCCESS,
    ],
    (users: Users, { user, siteIsGoingToChange }) => (siteIsGoingToChange ? users : store(users, [user])),
  ),
  ...on(memberChangeTypes, (users: Users, action) =>
    changeRecord(users, changedMemberId(action), (member) => updateMemberFromAction(member, action)),
  ),

  ...storing(
    [ActionTypes.BLOCK_CONTENT_DATA_SUCCESS, ActionTypes.GROUP_BLOCK_CONTENT_DATA_SUCCESS],
    ({ block, response }) =>
      block?.type === BlockTypes.PLEXARN_MEMBERS ? Object.values(response?.entities?.users ?? {}) : [],
  ),
  ...storing([ActionTypes.ACTIVITIES_FETCH_SUCCESS], ({ response }) =>
    Object.values(response?.entities?.activities ?? {}).flatMap((activity) => embeddedIn(activity)),
  ),
  ...storing(
    [
      ActionTypes.FRIEND_REQUESTS_FETCH_SUCCESS,
      ActionTypes.GROUP_REQUESTS_FETCH_SUCCESS,
      ActionTypes.GROUP_INVITES_FETCH_SUCCESS,
    ],
    ({ members = [] }) => members,
  ),
  // Some sites answer a removal from a group with a receipt, not with the member.
  ...storing([ActionTypes.PROMOTING_SUCCESS], ({ action, member, memberId }) =>
    action === 'remove' && isSameId(member?.id, memberId) ? [member] : [],
  ),
  ...storing([ActionTypes.BLOCK_USER_SUCCESS, ActionTypes.REPORT_USER_SUCCESS], ({ response }) =>
    embeddedIn(response).slice(0, 1),
  ),
  ...pictureChanged(ActionTypes.PROFILE_IMAGE_UPLOAD_SUCCESS, false),
  ...pictureChanged(ActionTypes.DELETE_PROFILE_PHOTO_SUCCESS, true),
});
