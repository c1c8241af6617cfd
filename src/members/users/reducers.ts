import type { Map } from 'immutable';
import type { MemberRecord } from '@/api/records';
import { withImage } from '@/auth/session/user';
import { isSameId, type Id } from '@/lib/id';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { changeRecord } from '@/store/lists';
import { createByIdCache } from '@/store/records/byIdCache';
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

const embeddedIn = ({ _embedded }: Embedding = {}) =>
  Array.isArray(_embedded?.user) ? _embedded.user.filter(({ code }) => !code) : [];

const pictureChanged = (type: string, isDeletion: boolean) =>
  on([type], (users: Users, { userId, action = '', media }: Carrier) =>
    changeRecord(users, userId, (user) => withImage(user, action, media, isDeletion)),
  );

/** Whether it is a member's record, and not just a way to name one. */
export const isWholeMember = (user: object | undefined): user is MemberRecord =>
  user !== undefined && 'id' in user && Object.keys(user).length > 1;

/** What ties a member to the one who is logged in, and their pictures. */
const ownFields = [
  'friendship_status',
  'friendship_id',
  'is_following',
  'avatar_urls',
  'cover_url',
  'cover_is_default',
] as const;

/** Every member that the app has seen. A newer copy replaces the older one whole. */
export const usersCache = createByIdCache<MemberRecord>('usersCache', ownFields, (answered) => ({
  ...answered([ActionTypes.USERS_LOADED], ({ response }) => response.entities.users),
  ...answered([ActionTypes.NAVIGATE_TO_PROFILE], ({ user }) => (isWholeMember(user) ? [user] : []), { mayBeOld: true }),
  ...answered(
    [ActionTypes.MEMBERS_FETCH_SUCCESS, ActionTypes.FRIENDS_FETCH_SUCCESS],
    ({ response }) => response.entities.members,
  ),
  ...answered(
    [
      ActionTypes.LOGIN_SUCCESS,
      ActionTypes.SOCIALLOGIN_SUCCESS,
      ActionTypes.GET_ANY_USER_SUCCESS,
      ActionTypes.GET_USER_SUCCESS,
    ],
    ({ user, siteIsGoingToChange }) => (siteIsGoingToChange ? [] : [user]),
  ),
  ...on(memberChangeTypes, (users: Users, action) =>
    changeRecord(users, changedMemberId(action), (member) => updateMemberFromAction(member, action)),
  ),

  ...answered<string>(
    [ActionTypes.BLOCK_CONTENT_DATA_SUCCESS, ActionTypes.GROUP_BLOCK_CONTENT_DATA_SUCCESS],
    ({ block, response }: Carrier) =>
      block?.type === BlockTypes.PLEXARN_MEMBERS ? response?.entities?.users : undefined,
  ),
  ...answered<string>([ActionTypes.ACTIVITIES_FETCH_SUCCESS], ({ response }: Carrier) =>
    Object.values(response?.entities?.activities ?? {}).flatMap((activity) => embeddedIn(activity)),
  ),
  ...answered<string>(
    [
      ActionTypes.FRIEND_REQUESTS_FETCH_SUCCESS,
      ActionTypes.GROUP_REQUESTS_FETCH_SUCCESS,
      ActionTypes.GROUP_INVITES_FETCH_SUCCESS,
    ],
    ({ members }: Carrier) => members,
  ),
  // Some sites answer a removal from a group with a receipt, not with the member.
  ...answered<string>([ActionTypes.PROMOTING_SUCCESS], ({ action, member, memberId }: Carrier) =>
    action === 'remove' && isSameId(member?.id, memberId) ? [member] : [],
  ),
  ...answered<string>([ActionTypes.BLOCK_USER_SUCCESS, ActionTypes.REPORT_USER_SUCCESS], ({ response }: Carrier) =>
    embeddedIn(response).slice(0, 1),
  ),
  ...pictureChanged(ActionTypes.PROFILE_IMAGE_UPLOAD_SUCCESS, false),
  ...pictureChanged(ActionTypes.DELETE_PROFILE_PHOTO_SUCCESS, true),
}));
