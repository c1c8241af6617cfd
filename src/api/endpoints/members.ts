import { getExternalCodeSetup } from '@/hooks';
import type { Id } from '@/lib/id';
import { answer, del, get, post, upload, type Token } from '../call';
import { list, listResponse, object, objects, record, unchecked } from '../replies';
import type { Fields, Query } from '../types';
import { avatarParts, coverParts } from './photos';

const members = 'wp-json/tessarine/v1/members';
const xprofile = 'wp-json/tessarine/v1/xprofile';
const friends = 'wp-json/tessarine/v1/friends';
const moderation = 'wp-json/tessarine/v1/moderation';

const changedGroup = { ...object('ProfileFieldGroup'), returns: 'bodyData' } as const;

/** Which of the gamification plug-ins the site runs. */
type Gamification = 'gamipress' | 'badgeos';
const gamification = (plugin: Gamification) => `wp-json/tessarine-app/${plugin}/v1`;

export const memberEndpoints = {
  fetchMembersFull: (params?: Query) => get(members, params, listResponse('MemberRecord')),
  getMember: (memberId: Id, appId?: string, appVersion?: string, accessToken: Token = null) =>
    get(`${members}/${memberId}`, {}, { ...record('MemberRecord'), explicit: { accessToken, appId, appVersion } }),
  getProfileTabs: (memberId: Id) => get(`${members}/${memberId}/detail`, {}, object('ProfileTabs')),
  membersDetails: (params?: Query) => get(`${members}/details`, params, object('MembersDetails')),
  fetchMentions: (params?: Query) => get('wp-json/tessarine/v1/mention', params, objects('MentionedMember')),
  /** Tells the site who is online here, and asks who else is; some sites name a quicker path for it. */
  updateUserPresence: (body: Fields, path = `${members}/presence`) => post(path, body, unchecked('Presence[]')),

  getProfileTypes: () => get(`${xprofile}/types`, {}, objects('ProfileTypeRecord')),
  fetchMembersAdvancedSearchForm: () => get(`${xprofile}/search`, {}, record('SearchFormRecord')),
  xProfileFields: (params?: Query) => get(`${xprofile}/groups`, params, list('ProfileFieldGroup')),
  xProfileFieldsEdit: (body: Fields | FormData) => post(`${xprofile}/update`, body, object('ProfileSaveResult')),
  /** One more set of a repeatable group's fields. */
  addRepeater: (id: Id) => post(`${xprofile}/repeater/${id}`, {}, changedGroup),
  deleteRepeater: (id: Id, body: Fields) => del(`${xprofile}/repeater/${id}`, body, changedGroup),
  reorderRepeaters: (id: Id, body: Fields | FormData) =>
    post(`${xprofile}/repeater/order/${id}`, body, object('ReorderResult')),

  uploadProfileImage: (_accessToken: unknown, memberId: Id, imageUri: string) =>
    upload(`${members}/${memberId}/avatar`, avatarParts(imageUri)),
  uploadProfileCover: (_accessToken: unknown, memberId: Id, imageUri: string) =>
    upload(`${members}/${memberId}/cover`, coverParts(imageUri)),
  getProfilePhoto: (memberId: Id) => get(`${members}/${memberId}/avatar`, {}, object('AvatarUrls')),
  deleteProfilePhoto: (memberId: Id) => del(`${members}/${memberId}/avatar`, {}, object()),
  deleteProfileCover: (memberId: Id) => del(`${members}/${memberId}/cover`, {}, object()),

  followMember: (memberId: Id, body: Fields) => post(`${members}/action/${memberId}`, body, object('MemberRecord')),
  fetchFriendRequests: (params?: Query) => get(friends, params, listResponse('FriendshipRecord')),
  friendRequestCreate: (body: Fields) => post(friends, body, object('FriendshipRecord')),
  friendRequestModify: (friendshipId: Id, verb: 'put' | 'delete') => answer(verb, `${friends}/${friendshipId}`),
  removeFriend: (body: Fields) => del(friends, body, object()),

  getBlockedUsers: (params?: Query) => get(`${moderation}?_embed=true`, params, list('BlockRecord')),
  blockUser: (body: Fields) => post(`${moderation}?_embed=true`, body, object('BlockRecord')),
  /** Takes the id of the entry in the list of blocked users, not the member's. */
  unblockUser: (id: Id) => del(`${moderation}/${id}`, {}, object('EndedBlock')),

  getAchievements: (params: Query | undefined, plugin: Gamification) =>
    get(
      `${gamification(plugin)}/achievements`,
      { ...params, ...getExternalCodeSetup().requestApi.achievementsParams },
      objects('AchievementRecord'),
    ),
  fetchRanks: (
    accessToken: Token,
    params: Query | undefined,
    appId: string | undefined,
    appVersion: string | undefined,
    plugin: Gamification,
  ) =>
    get(`${gamification(plugin)}/ranks`, params, {
      ...objects('RankRecord'),
      explicit: { accessToken, appId, appVersion },
    }),
  fetchPoints: (params: Query | undefined, plugin: Gamification) =>
    get(`${gamification(plugin)}/points`, params, objects('PointsRecord')),
};
