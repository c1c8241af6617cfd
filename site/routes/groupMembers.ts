/*
 * Lists the members of a group and changes who belongs to it and in which role. The handlers get
 * their group from groupOf, or from ledGroup where the viewer has to manage it, and check their
 * own rule before they write. They share the group's own records: members maps an id to a role and
 * decides who belongs, banned lists those shut out, and joined holds the dates. Changes are passed
 * to followMembership, and the answer is built from the group as it stands afterwards. Accepted
 * invitations and requests come in through admit as well.
 */
import type { Member } from '../data/index.ts';
import type { Group } from '../data/groups.ts';
import { now } from '../data/time.ts';
import {
  find,
  forbidden,
  listOf,
  matches,
  paged,
  Refusal,
  signedIn,
  toggled,
  type Call,
  type Eyes,
  type Routes,
} from '../server/route.ts';
import { groupOf, ledGroup, roles, showGroup } from './groups.ts';
import { followMembership } from './liveEvents.ts';
import { showMember } from './members.ts';
import { leads, mayEnter, roleOf } from './rights.ts';

const isBanned = (group: Group, { id }: Member) => group.banned?.includes(id) ?? false;

const showGroupMember = (group: Group, member: Member, eyes: Eyes) => {
  const role = roleOf(group, member);
  // A ban outranks a role, and someone with neither gets empty labels, as happens in the list of
  // those who may be invited.
  const [one, many] = isBanned(group, member) ? ['Banned', 'Banned'] : role ? roles[role] : ['', ''];
  return {
    ...showMember(member, eyes),
    role: one,
    plural_role: many,
    is_admin: role === 'admin',
    is_mod: role === 'mod',
    is_banned: isBanned(group, member),
    date_modified: group.joined?.[member.id] ?? group.created,
    send_group_message: role !== undefined && !eyes.viewer?.blocked.includes(member.id),
  };
};

const showMembership = (group: Group, member: Member, eyes: Eyes) => ({
  ...showGroupMember(group, member, eyes),
  _embedded: { group: [showGroup(group, eyes)] },
});

export function admit(group: Group, memberId: number) {
  // Keeps an existing role: an organizer who accepts an old invitation stays an organizer, with
  // the first joining date.
  if (memberId in group.members) return;
  group.members[memberId] = 'member';
  group.joined = { ...group.joined, [memberId]: now() };
}

function listMembers(call: Call) {
  const { db, query, viewer } = call;
  const group = groupOf(call);
  // groupOf lets anyone find a private group, so the member list needs this stricter check.
  if (!mayEnter(group, viewer)) throw forbidden('see the members of this group');
  const isIn = ({ id }: Member) => id in group.members;
  const mayBeInvited = (member: Member) =>
    !isIn(member) &&
    !isBanned(group, member) &&
    !viewer?.blocked.includes(member.id) &&
    !db.groupInvites.some((invite) => invite.group === group.id && invite.member === member.id);
  const scopes: Record<string, (member: Member) => boolean> = {
    invite: mayBeInvited,
    'invite-friends': (member) => mayBeInvited(member) && Boolean(viewer?.friends.includes(member.id)),
  };
  // Organizers also see the banned, so that they can let them back in.
  const isListed = (member: Member) => isIn(member) || (isBanned(group, member) && leads(group, viewer));
  // Gives admin 0, mod 1, member 2 and no role 3. Without the added undefined, a banned person
  // would get -1 and come before the organizers.
  const rank = (member: Member) => [...Object.keys(roles), undefined].indexOf(roleOf(group, member));
  const excluded = listOf(query.exclude);
  const found = db.members
    .filter(scopes[query.scope] ?? isListed)
    .filter(({ id, first, last }) => !excluded.includes(String(id)) && matches(query.search, `${first} ${last}`))
    .toSorted((a, b) => (query.type === 'alphabetical' ? a.first.localeCompare(b.first) : rank(a) - rank(b)));
  return paged(call, found).map((member) => showGroupMember(group, member, call));
}

function join(call: Call) {
  const group = groupOf(call);
  const member = signedIn(call);
  if (group.status !== 'public' || isBanned(group, member)) {
    throw new Refusal(403, 'bp_rest_group_member_failed_to_join', 'Could not join the group.');
  }
  admit(group, member.id);
  followMembership(call, group, member.id, 'group_message_group_joined');
  return showMembership(group, member, call);
}

/**
 * Has to run before the role is changed or deleted, since it counts the organizers as they are.
 * With a single organizer it throws for that one and lets the others pass; with two it lets either
 * go.
 */
function keepAnOrganizer(group: Group, member: Member) {
  const organizers = Object.values(group.members).filter((role) => role === 'admin');
  if (roleOf(group, member) === 'admin' && organizers.length === 1) {
    throw new Refusal(400, 'bp_rest_group_member_failed_to_remove', 'A group needs at least one organizer.');
  }
}

function changeRole(call: Call) {
  const group = ledGroup(call);
  const member = find(call.db.members, call.params.member, 'member');
  const { action, role = 'member' } = call.body;
  const isKnown = ['promote', 'demote', 'ban', 'unban'].includes(action) && role in roles;
  // Lifting a ban needs a ban, and the other actions need a present role, so nobody can be
  // promoted into a group from outside.
  if (!isKnown || (action === 'unban' ? !isBanned(group, member) : !roleOf(group, member))) {
    throw new Refusal(400, 'bp_rest_group_member_failed_to_update', 'Could not change this membership.');
  }
  if (role !== 'admin') keepAnOrganizer(group, member);
  group.banned = toggled(group.banned ?? [], member.id, action === 'ban');
  // A ban takes the role away, so the person no longer counts as a member. Lifting it writes a
  // role again, plain member unless the body names another.
  if (action === 'ban') delete group.members[member.id];
  else group.members[member.id] = role;
  // Promote and demote just gain a "d", as in group_message_group_promoted; ban and unban don't
  // fit that pattern and are looked up.
  followMembership(
    call,
    group,
    member.id,
    `group_message_group_${{ ban: 'ban', unban: 'un_ban' }[action as string] ?? `${action}d`}`,
  );
  return showGroupMember(group, member, call);
}

function remove(call: Call) {
  const member = find(call.db.members, call.params.member, 'member');
  // Leaving needs only sight of the group, removing someone else needs the right to manage it. The
  // test compares objects, so it relies on both lookups giving the same record.
  const group = signedIn(call) === member ? groupOf(call) : ledGroup(call);
  keepAnOrganizer(group, member);
  delete group.members[member.id];
  followMembership(
    call,
    group,
    member.id,
    call.viewer === member ? 'group_message_group_left' : 'groups_remove_member',
  );
  // Removing someone also lifts a ban, but leaving doesn't, or the banned could free themselves
  // this way.
  if (call.viewer !== member) group.banned = toggled(group.banned ?? [], member.id, false);
  call.db.subscriptions = call.db.subscriptions.filter(
    (one) => !(one.member === member.id && one.type === 'group' && one.item === group.id),
  );
  // Whoever leaves a hidden group can't see it any more.
  const isLost = group.status === 'hidden' && !mayEnter(group, call.viewer);
  return isLost ? showGroupMember(group, member, call) : showMembership(group, member, call);
}

export const groupMembers: Routes = {
  'GET tessarine/v1/groups/:id/members': listMembers,
  'POST tessarine/v1/groups/:id/members': join,
  'POST tessarine/v1/groups/:id/members/:member': changeRole,
  'DELETE tessarine/v1/groups/:id/members/:member': remove,
};
