import type { Id } from '@/lib/id';
import { answer, del, get, post, upload, type Token } from '../call';
import { flatForm } from '../forms';
import { list, listResponse, object, objects, record, unchecked } from '../replies';
import type { Fields, Query } from '../types';
import { avatarParts, coverParts } from './photos';

const groups = 'wp-json/tessarine/v1/groups';
const requests = `${groups}/membership-requests`;

export const groupEndpoints = {
  fetchSocialGroupsFull: (params?: Query) => get(groups, params, listResponse('Group')),
  fetchGroup: (accessToken: Token, params: Query | undefined, groupId: Id, appId?: string, appVersion?: string) =>
    get(`${groups}/${groupId}`, params, { ...record('Group'), explicit: { accessToken, appId, appVersion } }),
  groupsDetails: () => get(`${groups}/details`, {}, object('GroupsDetails')),
  getGroupTypes: () => get(`${groups}/types`, {}, objects('GroupType')),
  socialGroupTabRequest: (groupId: Id) => get(`${groups}/${groupId}/detail`, {}, unchecked('GroupTabs')),

  createGroup: (body: Fields) => post(groups, { ...body }, record('Group')),
  editGroupGeneral: ({ id, ...fields }: { id: Id } & Fields) => post(`${groups}/${id}`, fields, record('Group')),
  deleteGroup: (groupId: Id, deleteGroupForum: boolean) =>
    del(`${groups}/${groupId}`, { delete_group_forum: deleteGroupForum }, object()),
  groupsSettings: (groupId: Id, nav: string) =>
    get(`${groups}/${groupId}/settings?nav=${nav}`, {}, objects('GroupSetting')),
  updateGroupsSettings: (groupId: Id, fields: unknown, nav: string) =>
    post(`${groups}/${groupId}/settings`, { fields, nav }, object('SavedGroupSettings')),

  getGroupPhoto: (groupId: Id) => get(`${groups}/${groupId}/avatar`, {}, object('AvatarUrls')),
  deleteGroupPhoto: (groupId: Id) => del(`${groups}/${groupId}/avatar`, {}, object()),
  getGroupCover: (groupId: Id) => get(`${groups}/${groupId}/cover`, {}, object()),
  deleteGroupCover: (groupId: Id) => del(`${groups}/${groupId}/cover`, {}, object()),
  uploadGroupImage: (_accessToken: unknown, groupId: Id, imageUri: string) =>
    upload(`${groups}/${groupId}/avatar`, avatarParts(imageUri)),
  uploadGroupCover: (_accessToken: unknown, groupId: Id, imageUri: string) =>
    upload(`${groups}/${groupId}/cover`, coverParts(imageUri)),

  joinGroup: (_accessToken: unknown, groupId: Id, userId: Id) =>
    post(
      `${groups}/${groupId}/members?_embed=true`,
      flatForm({ user_id: userId, group_id: groupId }),
      object('Membership'),
    ),
  leaveGroup: (_accessToken: unknown, groupId: Id, userId: Id) =>
    del(`${groups}/${groupId}/members/${userId}?_embed=true`, {}, object('Membership')),
  fetchGroupMembersFull: (groupId: Id, params?: Query) =>
    get(`${groups}/${groupId}/members`, params, listResponse('GroupMember')),
  updateGroupMember: ({ groupId, memberId, act, role }: { groupId: Id; memberId: Id; act: string; role?: string }) =>
    post(`${groups}/${groupId}/members/${memberId}`, { action: act, role }, unchecked('GroupMember')),

  fetchGroupInvitesFull: (params?: Query) => get(`${groups}/invites`, params, listResponse('GroupInvite')),
  groupInviteCreate: (body: Fields) => post(`${groups}/invites/multiple`, body, list('GroupInvite')),
  groupInviteModify: (inviteId: Id, verb: 'put' | 'delete') => answer(verb, `${groups}/invites/${inviteId}`),
  fetchGroupRequestsFull: (params?: Query) => get(requests, params, listResponse('MembershipRequest')),
  groupRequestCreate: (body: Fields) => post(`${requests}?_embed=1`, body, record('MembershipRequest')),
  groupRequestModify: (requestId: Id, verb: 'put' | 'delete') =>
    answer(verb, `${requests}/${requestId}?_embed=1`, unchecked('MembershipRequest')),
};
