/*
 * Answers for groups as a whole: the directory, a single group with its tabs, creating, editing
 * and deleting it, and its two pictures. Handlers for one group start from groupOf, which checks
 * that the viewer may know of it, or from ledGroup, which also demands the right to manage it;
 * other route files use the same two. They change the records in db directly, and mostly answer
 * through showGroup, which combines the group with the viewer's own standing in it. The tables of
 * roles and group types are shared with the member and settings routes.
 */
import { address, type Member } from '../data/index.ts';
import type { Group, GroupRole } from '../data/groups.ts';
import { now } from '../data/time.ts';
import { showMember } from './members.ts';
import { wideScene } from './pictures.ts';
import {
  find,
  forbidden,
  isOn,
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
import { hasReported } from './reports.ts';
import { leads, mayEnter, mayModerate, roleOf } from './rights.ts';
import { keepFile } from './uploads.ts';

/**
 * The order of the keys matters: the member list ranks people by it, organizers first.
 */
export const roles: Record<GroupRole, [one: string, many: string]> = {
  admin: ['Organizer', 'Organizers'],
  mod: ['Moderator', 'Moderators'],
  member: ['Member', 'Members'],
};

/**
 * The keys are what group.type stores. The settings offer the singular label, and the types route
 * lists the plural.
 */
export const groupTypes: Record<string, [one: string, many: string]> = {
  topic: ['Interest group', 'Interest groups'],
  region: ['Regional group', 'Regional groups'],
};

/**
 * null and undefined differ here. null is a group without a picture and gives the common
 * placeholder; undefined gives the flower made for its id, so group 4 has flower-4.png at width
 * 100 as its thumb. An uploaded picture has one address, used for both sizes.
 */
const avatarOf = ({ id, avatar }: Group) => {
  const at = (width: number) =>
    avatar === null
      ? `${address}/pictures/mystery-group.png`
      : (avatar ?? `${address}/pictures/flower-${id}.png?width=${width}`);
  return { full: at(300), thumb: at(100), is_default: avatar === null };
};

/**
 * Can set is_admin without a check because showGroup passes in organizers only.
 */
const showOrganizer = (member: Member, eyes: Eyes) => {
  const { name, avatar_urls } = showMember(member, eyes);
  return { id: member.id, user_id: member.id, fullname: name, avatar: avatar_urls.full, is_admin: true };
};

/**
 * Much of the result depends on who is looking: the role, the invitation and request ids, the
 * subscription and the can_ flags. Without a viewer the role is empty and those ids are 0. Call it
 * after a change to show the new state, or before a deletion to keep the old one.
 */
export function showGroup(group: Group, eyes: Eyes) {
  const { db, viewer } = eyes;
  const role = roleOf(group, viewer);
  const ids = Object.keys(group.members).map(Number);
  // Organizers come in the order of db.members, not in the order in which they got the role.
  const organizers = db.members.filter(({ id }) => group.members[id] === 'admin');
  const forum = db.forums.find(({ id }) => id === group.forum);
  const subscription = db.subscriptions.find(
    ({ member, type, item }) => member === viewer?.id && type === 'group' && item === group.id,
  );
  const reported = hasReported(eyes, 'groups', group.id);
  return {
    id: group.id,
    parent_id: group.parent,
    name: group.name,
    slug: group.slug,
    description: { raw: group.description, rendered: `<p>${group.description}</p>` },
    status: group.status,
    link: `${address}/groups/${group.slug}/`,
    avatar_urls: avatarOf(group),
    cover_url: group.cover === null ? '' : (group.cover ?? wideScene(group.id + 3, 800)),
    cover_is_default: group.cover === null,
    is_member: role !== undefined,
    is_admin: role === 'admin',
    is_mod: role === 'mod',
    role: role ? roles[role][0] : '',
    plural_role: roles.admin[organizers.length === 1 ? 0 : 1],
    creator_id: group.creator,
    invite_id: db.groupInvites.find((one) => one.group === group.id && one.member === viewer?.id)?.id ?? 0,
    request_id: db.groupRequests.find((one) => one.group === group.id && one.member === viewer?.id)?.id ?? 0,
    can_join: !role && group.status !== 'hidden' && !group.banned?.includes(viewer?.id ?? 0),
    can_post: role !== undefined,
    can_schedule: mayModerate({ group: group.id }, eyes),
    create_media: role !== undefined,
    create_video: role !== undefined,
    create_album: role !== undefined,
    create_document: role !== undefined,
    can_report: Boolean(viewer) && group.creator !== viewer?.id,
    reported,
    report_button_text: reported ? 'Reported' : 'Report Group',
    report_type: 'groups',
    enable_forum: Boolean(forum),
    forum: group.forum,
    members_count: ids.length,
    group_type_label: groupTypes[group.type]?.[0] ?? '',
    types: group.type ? [group.type] : [],
    subgroups_id: db.groups.filter(({ parent }) => parent === group.id).map(({ id }) => id),
    is_subscribed: Boolean(subscription),
    subscribed_id: subscription?.id ?? 0,
    created_since: group.created,
    last_activity: group.lastActive,
    admins: organizers.map((member) => showOrganizer(member, eyes)),
    _embedded: {
      user: organizers.map((member) => showMember(member, eyes)),
      forum: forum ? [{ id: forum.id, title: rendered(forum.title) }] : [],
    },
  };
}

/** A hidden group exists only for its members and for those whom it has invited. */
const mayKnow = (group: Group, { db, viewer }: Eyes) =>
  group.status !== 'hidden' ||
  mayEnter(group, viewer) ||
  db.groupInvites.some((invite) => invite.group === group.id && invite.member === viewer?.id);

const orders: Record<string, (a: Group, b: Group) => number> = {
  // Compares the dates as text, larger first, so it relies on their all having one format that
  // sorts by time.
  active: (a, b) => b.lastActive.localeCompare(a.lastActive),
  newest: newestFirst,
  alphabetical: (a, b) => a.name.localeCompare(b.name),
  popular: (a, b) => Object.keys(b.members).length - Object.keys(a.members).length,
};

function listGroups(call: Call) {
  const { db, query, viewer } = call;
  const wanted = listOf(query.include);
  // 0 means groups of anyone. A user_id wins over the scope; a personal list for a visitor who
  // isn't signed in becomes -1, an id that no group has, and so comes out empty instead of showing
  // everything.
  const whose = Number(query.user_id) || (query.scope === 'personal' ? (viewer?.id ?? -1) : 0);
  // The conditions add up, and a filter that wasn't sent lets all groups through. A hidden group
  // needs both show_hidden and a viewer who may enter. Being invited is not enough here, although
  // groupOf would then open the group itself.
  const found = db.groups
    .filter(
      (group) =>
        (group.status !== 'hidden' || (isOn(query.show_hidden) && mayEnter(group, viewer))) &&
        (!whose || whose in group.members) &&
        (!wanted.length || wanted.includes(String(group.id))) &&
        (!Number(query.parent_id) || group.parent === Number(query.parent_id)) &&
        (!query.group_type || group.type === query.group_type) &&
        matches(query.search, group.name, group.description),
    )
    .toSorted(orders[query.type] ?? orders.active);
  return paged(call, found).map((group) => showGroup(group, call));
}

/**
 * Throws for a hidden group that the viewer is neither in nor invited to, so callers can use the
 * result without a further visibility check. It doesn't promise more: a private group passes for
 * everybody, and what is inside it needs mayEnter.
 */
export function groupOf(call: Call, id: unknown = call.params.id) {
  const group = find(call.db.groups, id, 'group');
  if (!mayKnow(group, call)) throw forbidden('see this group');
  return group;
}

/**
 * Checks visibility first and leadership second, so an outsider to a hidden group gets the same
 * refusal as from groupOf. signedIn comes in between, as managing needs a viewer.
 */
export function ledGroup(call: Call, id: unknown = call.params.id) {
  const group = groupOf(call, id);
  if (!leads(group, signedIn(call))) throw forbidden('manage this group');
  return group;
}

function tabsOf(group: Group, { db, viewer }: Call) {
  // Having a role is narrower than being let in by mayEnter: the tabs for invitations and messages
  // go by the role.
  const isIn = roleOf(group, viewer) !== undefined;
  // The extra fields are spread last so that they can replace the empty link, as the albums tab
  // does, or add children.
  const tab = (id: string, title: string, count = 0, more: Fields = {}) => ({ id, title, count, link: '', ...more });
  const inside = db.media.filter((media) => media.group === group.id);
  // The forum tab's id follows the site's own settings and falls back to 'forum' when any step of
  // the path is absent.
  const forumSlug: string = db.settings._embedded.tq_settings[0]?.platform?.forum_slugs?.forum ?? 'forum';
  const isPrivate = group.status === 'private';
  const requests = db.groupRequests.filter((request) => request.group === group.id);
  // The children of the Manage tab, which only those who lead the group receive. Requests are
  // listed for a private group alone, since no other kind takes them.
  const sections = [
    tab('edit-details', 'Details'),
    tab('group-settings', 'Settings'),
    tab(forumSlug, 'Discussions'),
    tab('courses', 'Courses'),
    tab('group-avatar', 'Photo'),
    tab('group-cover-image', 'Cover Photo'),
    tab('manage-members', 'Members'),
    ...(isPrivate ? [tab('membership-requests', 'Requests')] : []),
    tab('delete-group', 'Delete'),
  ];
  // Whoever may know of the group but not enter it, such as an outsider to a private one, gets no
  // tabs at all.
  if (!mayEnter(group, viewer)) return { tabs: [] };
  return {
    tabs: [
      tab('activity', 'Feed'),
      tab('members', 'Members', Object.keys(group.members).length),
      ...(group.forum ? [tab(forumSlug, 'Discussions')] : []),
      ...(group.hasCourses ? [tab('courses', 'Courses')] : []),
      tab('photos', 'Photos', inside.filter(({ type }) => type === 'photo').length),
      tab('albums', 'Albums', 0, { link: `${address}/groups/${group.slug}/albums/` }),
      tab('videos', 'Videos', inside.filter(({ type }) => type === 'video').length),
      tab('documents', 'Documents'),
      ...(db.groups.some(({ parent }) => parent === group.id) ? [tab('subgroups', 'Subgroups')] : []),
      ...(isIn ? [tab('invite', 'Send Invites'), tab('messages', 'Send Messages')] : []),
      ...(group.hasRules ? [tab('house-rules', 'House Rules', 0, { link: `${address}/terms/` })] : []),
      ...(isPrivate && leads(group, viewer) ? [tab('requests', 'Requests', requests.length)] : []),
      ...(leads(group, viewer) ? [tab('admin', 'Manage', 0, { children: sections })] : []),
    ],
  };
}

function createGroup(call: Call) {
  const { db, body } = call;
  const creator = signedIn(call);
  // Covers a missing name as well as one made of spaces.
  if (!body.name?.trim())
    throw new Refusal(400, 'bp_rest_create_group_empty_name', 'Please enter a name for the group.');
  // The creator starts as organizer, so the group has one from the beginning, as the member routes
  // demand later. In the slug, each run of characters other than letters, digits and underscores
  // becomes one hyphen: "Choir & Band" gives "choir-band". The null pictures stand for none
  // chosen: the avatar shows the placeholder and the cover an empty address.
  const group: Group = {
    id: nextId(db.groups),
    slug: body.name.toLowerCase().replaceAll(/\W+/g, '-'),
    name: body.name,
    description: body.description ?? '',
    status: body.status ?? 'public',
    type: '',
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

function deleteGroup(call: Call) {
  const { db, body } = call;
  const gone = ledGroup(call);
  // Taken before anything is removed, because showGroup reads the invitations, the requests and
  // the forum that are about to go.
  const previous = showGroup(gone, call);
  const isElsewhere = ({ group }: { group: number }) => group !== gone.id;
  db.groups = db.groups.filter((group) => group !== gone);
  db.groupInvites = db.groupInvites.filter(isElsewhere);
  db.groupRequests = db.groupRequests.filter(isElsewhere);
  db.activity = db.activity.filter(isElsewhere);
  // Subgroups move up one level instead of pointing to a group that is gone. If the deleted group
  // had parent 2, its children now have 2; if it had 0, they become top-level groups.
  for (const child of db.groups) if (child.parent === gone.id) child.parent = gone.parent;
  // The forum is only cut loose here and lives on by itself, unless the body asks for its removal
  // below.
  for (const forum of db.forums) if (forum.group === gone.id) forum.group = 0;
  if (isOn(body.delete_group_forum)) {
    db.forums = db.forums.filter(({ id }) => id !== gone.forum);
    db.topics = db.topics.filter(({ forum }) => forum !== gone.forum);
  }
  return { deleted: true, previous };
}

/**
 * One handler for both pictures: which names the field on the group and decides the shape of the
 * answer. ledGroup runs before keepFile, so a file from someone who may not manage the group is
 * not kept.
 */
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
      all: {
        title: 'All Groups',
        count: db.groups.filter((one) => one.status !== 'hidden' || mayEnter(one, viewer)).length,
      },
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
    Object.entries(groupTypes).map(([name, [, many]]) => ({
      name,
      labels: { name: many },
      enable_filter: '1',
      enable_remove: '0',
    })),
  'GET tessarine/v1/groups/:id': (call) => showGroup(groupOf(call), call),
  'POST tessarine/v1/groups/:id': (call) => {
    const group = ledGroup(call);
    // The defaults apply only to what the body leaves out, so a request that sends just a name
    // keeps the description and the status.
    const { name = group.name, description = group.description, status = group.status } = call.body;
    Object.assign(group, { name, description, status });
    return showGroup(group, call);
  },
  'DELETE tessarine/v1/groups/:id': deleteGroup,
  'GET tessarine/v1/groups/:id/detail': (call) => tabsOf(groupOf(call), call),
  'GET tessarine/v1/groups/:id/avatar': (call) => avatarOf(groupOf(call)),
  'POST tessarine/v1/groups/:id/avatar': takePicture('avatar'),
  'DELETE tessarine/v1/groups/:id/avatar': (call) => {
    // Has to be null, not undefined: avatarOf would take undefined as the flower picture and not
    // report a default.
    ledGroup(call).avatar = null;
    return { deleted: true };
  },
  'GET tessarine/v1/groups/:id/cover': (call) => ({ image: showGroup(groupOf(call), call).cover_url }),
  'POST tessarine/v1/groups/:id/cover': takePicture('cover'),
  'DELETE tessarine/v1/groups/:id/cover': (call) => {
    // showGroup turns null into an empty address, while undefined would bring up a drawn scene.
    ledGroup(call).cover = null;
    return { deleted: true };
  },
};
