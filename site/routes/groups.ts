import { address, type Member } from '../data/index.ts';
import type { Group, GroupInvite, GroupRequest, GroupRole } from '../data/groups.ts';
import { now } from '../data/time.ts';
import { embedMember, isAdministrator, showMember } from './members.ts';
import { wideScene } from './pictures.ts';
import {
  find,
  listOf,
  matches,
  newestFirst,
  nextId,
  paged,
  Refusal,
  signedIn,
  type Call,
  type Eyes,
  type Fields,
  type Routes,
} from '../server/route.ts';
import { rendered } from '../server/text.ts';
import { keepFile } from './uploads.ts';

const roles: Record<GroupRole, [one: string, many: string]> = {
  admin: ['Organizer', 'Organizers'],
  mod: ['Moderator', 'Moderators'],
  member: ['Member', 'Members'],
};

const roleOf = (group: Group, member: Member | undefined) => (member ? group.members[member.id] : undefined);
const leads = (group: Group, member: Member | undefined) =>
  roleOf(group, member) === 'admin' || isAdministrator(member);

const avatarOf = ({ id, avatar }: Group) => ({
  full: avatar ?? `${address}/pictures/flower-${id}.png?width=300`,
  thumb: avatar ?? `${address}/pictures/flower-${id}.png?width=100`,
  is_default: avatar === null,
});

export function showGroup(group: Group, eyes: Eyes) {
  const { db, viewer } = eyes;
  const role = roleOf(group, viewer);
  const ids = Object.keys(group.members).map(Number);
  const organizers = db.members.filter(({ id }) => group.members[id] === 'admin');
  const forum = db.forums.find(({ id }) => id === group.forum);
  return {
    id: group.id,
    parent_id: group.parent,
    name: group.name,
    slug: group.slug,
    description: { raw: group.description, rendered: `<p>${group.description}</p>` },
    status: group.status,
    link: `${address}/groups/${group.slug}/`,
    avatar_urls: avatarOf(group),
    cover_url: group.cover ?? wideScene(group.id + 3, 800),
    cover_is_default: group.cover === null,
    is_member: role !== undefined,
    is_admin: role === 'admin',
    is_mod: role === 'mod',
    role: role ? roles[role][0] : '',
    plural_role: roles.admin[organizers.length === 1 ? 0 : 1],
    creator_id: group.creator,
    invite_id: db.groupInvites.find((one) => one.group === group.id && one.member === viewer?.id)?.id ?? 0,
    request_id: db.groupRequests.find((one) => one.group === group.id && one.member === viewer?.id)?.id ?? 0,
    can_join: Boolean(viewer) && !role,
    can_post: role !== undefined,
    can_schedule: role === 'admin' || role === 'mod' || isAdministrator(viewer),
    create_media: role !== undefined,
    create_video: role !== undefined,
    create_album: role !== undefined,
    create_document: role !== undefined,
    can_report: Boolean(viewer) && group.creator !== viewer?.id,
    reported: false,
    report_button_text: 'Report',
    report_type: 'groups',
    enable_forum: Boolean(forum),
    forum: group.forum,
    members_count: ids.length,
    group_type_label: group.type === 'region' ? 'Regional group' : 'Interest group',
    types: [group.type],
    subgroups_id: db.groups.filter(({ parent }) => parent === group.id).map(({ id }) => id),
    is_subscribed: false,
    subscribed_id: 0,
    created_since: group.created,
    last_activity: group.lastActive,
    admins: organizers.map((member) => showMember(member, eyes)),
    _embedded: {
      user: organizers.map((member) => showMember(member, eyes)),
      forum: forum ? [{ id: forum.id, title: rendered(forum.title) }] : [],
    },
  };
}

const mayKnow = (group: Group, viewer: Member | undefined) =>
  group.status !== 'hidden' || roleOf(group, viewer) !== undefined || isAdministrator(viewer);

const orders: Record<string, (a: Group, b: Group) => number> = {
  active: (a, b) => b.lastActive.localeCompare(a.lastActive),
  newest: newestFirst,
  alphabetical: (a, b) => a.name.localeCompare(b.name),
  popular: (a, b) => Object.keys(b.members).length - Object.keys(a.members).length,
};

function listGroups(call: Call) {
  const { db, query, viewer } = call;
  const wanted = listOf(query.include);
  const whose = Number(query.user_id) || (query.scope === 'personal' ? (viewer?.id ?? -1) : 0);
  const found = db.groups
    .filter(
      (group) =>
        mayKnow(group, viewer) &&
        (!whose || whose in group.members) &&
        (!wanted.length || wanted.includes(String(group.id))) &&
        (!Number(query.parent_id) || group.parent === Number(query.parent_id)) &&
        (!query.group_type || group.type === query.group_type) &&
        matches(query.search, group.name, group.description),
    )
    .toSorted(orders[query.type] ?? orders.active);
  return paged(call, found).map((group) => showGroup(group, call));
}

const groupOf = ({ db, params }: Call) => find(db.groups, params.id, 'group');

const ledGroup = (call: Call) => {
  const group = groupOf(call);
  if (!leads(group, signedIn(call))) {
    throw new Refusal(403, 'bp_rest_authorization_required', 'Sorry, you are not allowed to manage this group.');
  }
  return group;
};

const showGroupMember = (group: Group, member: Member, eyes: Eyes) => {
  const role = group.members[member.id] ?? 'member';
  return {
    ...showMember(member, eyes),
    role: roles[role][0],
    plural_role: roles[role][1],
    is_admin: role === 'admin',
    is_mod: role === 'mod',
    is_banned: false,
    date_modified: group.created,
    send_group_message: true,
  };
};

function listGroupMembers(call: Call) {
  const { db, query, viewer } = call;
  const group = groupOf(call);
  const isIn = ({ id }: Member) => id in group.members;
  const scopes: Record<string, (member: Member) => boolean> = {
    invite: (member) => !isIn(member),
    'invite-friends': (member) => !isIn(member) && Boolean(viewer?.friends.includes(member.id)),
  };
  const rank = ({ id }: Member) => Object.keys(roles).indexOf(group.members[id] ?? 'member');
  const found = db.members
    .filter(scopes[query.scope] ?? isIn)
    .filter(
      (member) =>
        !listOf(query.exclude).includes(String(member.id)) && matches(query.search, member.first, member.last),
    )
    .toSorted((a, b) => rank(a) - rank(b));
  return paged(call, found).map((member) => showGroupMember(group, member, call));
}

function tabsOf(group: Group, { db, viewer }: Call) {
  const isIn = roleOf(group, viewer) !== undefined;
  const tab = (id: string, title: string, count = 0, more: Fields = {}) => ({ id, title, count, link: '', ...more });
  const inside = db.media.filter((media) => media.group === group.id);
  return {
    tabs: [
      tab('activity', 'Feed'),
      tab('members', 'Members', Object.keys(group.members).length),
      ...(group.forum ? [tab('forum', 'Discussions')] : []),
      tab('photos', 'Photos', inside.filter(({ type }) => type === 'photo').length),
      tab('videos', 'Videos', inside.filter(({ type }) => type === 'video').length),
      tab('documents', 'Documents'),
      ...(db.groups.some(({ parent }) => parent === group.id) ? [tab('subgroups', 'Subgroups')] : []),
      ...(isIn ? [tab('invite', 'Send Invites'), tab('messages', 'Send Messages')] : []),
      ...(leads(group, viewer)
        ? [
            tab('admin', 'Manage', 0, {
              children: [
                tab('edit-details', 'Details'),
                tab('group-settings', 'Settings'),
                tab('group-avatar', 'Photo'),
                tab('group-cover-image', 'Cover Photo'),
                tab('manage-members', 'Members'),
                ...(group.status === 'private' ? [tab('membership-requests', 'Requests')] : []),
                tab('delete-group', 'Delete'),
              ],
            }),
          ]
        : []),
    ],
  };
}

const choice = (label: string, value: string, chosen: string) => ({
  label,
  value,
  description: '',
  disabled: false,
  is_default_option: value === chosen,
});

function settingsOf(group: Group, section: string) {
  const field = (name: string, type: string, label: string, value: string, options: [string, string][] = []) => ({
    name,
    type,
    label,
    value,
    description: '',
    options: options.map(([text, key]) => choice(text, key, value)),
  });
  const who: [string, string][] = [
    ['All members', 'members'],
    ['Organizers and moderators', 'mods'],
    ['Organizers only', 'admins'],
  ];
  if (section === 'edit-details') {
    return [
      field('group-name', 'text', 'Group Name', group.name),
      field('group-desc', 'textarea', 'Group Description', group.description),
      field('group-notify-members', 'checkbox', 'Notify members', '0', [['Tell members about these changes', '1']]),
    ];
  }
  return [
    field('group-status', 'radio', 'Privacy', group.status, [
      ['Public', 'public'],
      ['Private', 'private'],
      ['Hidden', 'hidden'],
    ]),
    field('group-media-status', 'radio', 'Who may add photos?', group.settings['group-media-status'] ?? 'members', who),
    field(
      'group-album-status',
      'radio',
      'Who may create albums?',
      group.settings['group-album-status'] ?? 'members',
      who,
    ),
  ];
}

function changeSettings(group: Group, fields: Fields) {
  if (fields['group-name']) group.name = fields['group-name'];
  if (fields['group-desc'] !== undefined) group.description = fields['group-desc'];
  if (fields['group-status']) group.status = fields['group-status'];
  Object.assign(group.settings, fields);
}

function createGroup(call: Call) {
  const { db, body } = call;
  const creator = signedIn(call);
  if (!body.name?.trim())
    throw new Refusal(400, 'bp_rest_create_group_empty_name', 'Please enter a name for the group.');
  const group: Group = {
    id: nextId(db.groups),
    slug: body.name.toLowerCase().replaceAll(/\W+/g, '-'),
    name: body.name,
    description: body.description ?? '',
    status: body.status ?? 'public',
    type: 'topic',
    parent: Number(body.parent_id) || 0,
    forum: 0,
    creator: creator.id,
    members: { [creator.id]: 'admin' },
    created: now(),
    lastActive: now(),
    settings: {},
    avatar: null,
    cover: null,
  };
  db.groups.push(group);
  return showGroup(group, call);
}

const showInvite = (invite: GroupInvite, eyes: Eyes) => ({
  id: invite.id,
  user_id: invite.member,
  group_id: invite.group,
  inviter_id: invite.inviter,
  message: rendered(invite.message),
  date_modified: invite.created,
  _embedded: {
    inviter: embedMember(invite.inviter, eyes),
    user: embedMember(invite.member, eyes),
    group: eyes.db.groups.filter(({ id }) => id === invite.group).map((group) => showGroup(group, eyes)),
  },
});

const showRequest = (request: GroupRequest, eyes: Eyes) => ({
  id: request.id,
  user_id: request.member,
  group_id: request.group,
  date_modified: request.created,
  _embedded: {
    user: embedMember(request.member, eyes),
    group: eyes.db.groups.filter(({ id }) => id === request.group).map((group) => showGroup(group, eyes)),
  },
});

/** Accepting lets the member in; either answer ends the invitation or the request. */
const answer = (what: 'groupInvites' | 'groupRequests', isAccepted: boolean) => (call: Call) => {
  const { db, params } = call;
  signedIn(call);
  const one = find<GroupInvite | GroupRequest>(db[what], params.id, 'invite');
  const group = find(db.groups, one.group, 'group');
  if (isAccepted) group.members[one.member] ??= 'member';
  db.groupInvites = db.groupInvites.filter((other) => other !== one);
  db.groupRequests = db.groupRequests.filter((other) => other !== one);
  return 'inviter' in one ? showInvite(one, call) : showRequest(one, call);
};

const takePicture = (which: 'avatar' | 'cover') => (call: Call) => {
  const group = ledGroup(call);
  group[which] = keepFile(call.db, call.body.file).url;
  return which === 'avatar' ? avatarOf(group) : { image: group.cover };
};

export const groups: Routes = {
  'GET tessarine/v1/groups': listGroups,
  'POST tessarine/v1/groups': createGroup,
  'GET tessarine/v1/groups/details': ({ db, viewer }) => ({
    tabs: {
      all: { title: 'All Groups', count: db.groups.length },
      ...(viewer && {
        personal: { title: 'My Groups', count: db.groups.filter(({ members }) => viewer.id in members).length },
      }),
    },
    order_options: {
      active: 'Recently Active',
      popular: 'Most Members',
      newest: 'Newly Created',
      alphabetical: 'Alphabetical',
    },
  }),
  'GET tessarine/v1/groups/types': () =>
    ['topic', 'region'].map((name) => ({
      name,
      labels: { name: name === 'topic' ? 'Interest groups' : 'Regional groups' },
      enable_filter: '1',
      enable_remove: '0',
    })),
  'GET tessarine/v1/groups/:id': (call) => showGroup(groupOf(call), call),
  'POST tessarine/v1/groups/:id': (call) => {
    const group = ledGroup(call);
    const { name = group.name, description = group.description, status = group.status } = call.body;
    Object.assign(group, { name, description, status });
    return showGroup(group, call);
  },
  'DELETE tessarine/v1/groups/:id': (call) => {
    const gone = ledGroup(call);
    const previous = showGroup(gone, call);
    call.db.groups = call.db.groups.filter((group) => group !== gone);
    return { deleted: true, previous };
  },
  'GET tessarine/v1/groups/:id/detail': (call) => tabsOf(groupOf(call), call),
  'GET tessarine/v1/groups/:id/settings': (call) => settingsOf(ledGroup(call), call.query.nav),
  'POST tessarine/v1/groups/:id/settings': (call) => {
    const group = ledGroup(call);
    changeSettings(group, call.body.fields ?? {});
    return { success: true, data: settingsOf(group, call.body.nav) };
  },
  'GET tessarine/v1/groups/:id/avatar': (call) => avatarOf(groupOf(call)),
  'POST tessarine/v1/groups/:id/avatar': takePicture('avatar'),
  'DELETE tessarine/v1/groups/:id/avatar': (call) => {
    ledGroup(call).avatar = null;
    return { deleted: true };
  },
  'GET tessarine/v1/groups/:id/cover': (call) => ({ image: showGroup(groupOf(call), call).cover_url }),
  'POST tessarine/v1/groups/:id/cover': takePicture('cover'),
  'DELETE tessarine/v1/groups/:id/cover': (call) => {
    ledGroup(call).cover = null;
    return { deleted: true };
  },

  'GET tessarine/v1/groups/:id/members': listGroupMembers,
  'POST tessarine/v1/groups/:id/members': (call) => {
    const group = groupOf(call);
    const member = signedIn(call);
    if (group.status !== 'public') {
      throw new Refusal(403, 'bp_rest_group_member_failed_to_join', 'This group asks for a membership request.');
    }
    group.members[member.id] ??= 'member';
    return showGroup(group, call);
  },
  'POST tessarine/v1/groups/:id/members/:member': (call) => {
    const group = ledGroup(call);
    const member = find(call.db.members, call.params.member, 'member');
    group.members[member.id] = call.body.role ?? 'member';
    return showGroupMember(group, member, call);
  },
  'DELETE tessarine/v1/groups/:id/members/:member': (call) => {
    const member = find(call.db.members, call.params.member, 'member');
    const group = signedIn(call) === member ? groupOf(call) : ledGroup(call);
    delete group.members[member.id];
    return { deleted: true, ...showGroup(group, call) };
  },

  'GET tessarine/v1/groups/invites': (call) => {
    const { db, query } = call;
    signedIn(call);
    const { user_id: member, group_id: group } = query;
    const found = db.groupInvites.filter(
      (invite) => (!member || invite.member === Number(member)) && (!group || invite.group === Number(group)),
    );
    return paged(call, found).map((invite) => showInvite(invite, call));
  },
  'POST tessarine/v1/groups/invites/multiple': (call) => {
    const { db, body } = call;
    const inviter = signedIn(call).id;
    return listOf(body.user_id).map((id) => {
      const invite = {
        id: nextId(db.groupInvites),
        group: Number(body.group_id),
        member: Number(id),
        inviter,
        message: body.message ?? '',
        created: now(),
      };
      db.groupInvites.push(invite);
      return showInvite(invite, call);
    });
  },
  'PUT tessarine/v1/groups/invites/:id': answer('groupInvites', true),
  'DELETE tessarine/v1/groups/invites/:id': answer('groupInvites', false),

  'GET tessarine/v1/groups/membership-requests': (call) => {
    signedIn(call);
    const { group_id: group } = call.query;
    const found = call.db.groupRequests.filter((request) => !group || request.group === Number(group));
    return paged(call, found).map((request) => showRequest(request, call));
  },
  'POST tessarine/v1/groups/membership-requests': (call) => {
    const { db, body } = call;
    const member = signedIn(call).id;
    const request = {
      id: nextId(db.groupRequests),
      group: find(db.groups, body.group_id, 'group').id,
      member,
      created: now(),
    };
    db.groupRequests.push(request);
    return showRequest(request, call);
  },
  'PUT tessarine/v1/groups/membership-requests/:id': answer('groupRequests', true),
  'DELETE tessarine/v1/groups/membership-requests/:id': answer('groupRequests', false),
};
