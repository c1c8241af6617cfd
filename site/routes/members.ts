/*
 * Serves the member directory, single profiles, user records, following, presence and mention
 * suggestions, and supplies the member shapes that other routes embed. Requests filter or look up
 * records in db.members, and showMember turns each into a reply that depends on who is looking.
 * Connections and follows are read from id lists on the members themselves, so a change to
 * viewer.following shows up in the next record built. Following and deleting compare member
 * objects by identity, so they rely on signedIn returning the very record that db.members holds.
 */
import { bareAddress } from '../data/address.ts';
import { address, type Db, type Member } from '../data/index.ts';
import { memberTypes } from '../data/members.ts';
import { ago } from '../data/time.ts';
import { earnedBy } from './gamification.ts';
import { fitsSearch } from './memberSearch.ts';
import { wideScene } from './pictures.ts';
import {
  find,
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
import { isAdministrator } from './rights.ts';

export const fullName = ({ first, last }: Member) => `${first} ${last}`.trim();

/**
 * Null and undefined differ here: null gives the plain figure and sets is_default, while undefined
 * gives the face numbered by the member's id. A stored avatar is used unchanged for both sizes.
 */
export function avatarOf({ id, avatar }: Member) {
  // The face with the number 0 is a plain figure.
  const drawn = avatar === null ? `${bareAddress}/pictures/face-0.png` : `${address}/pictures/face-${id}.png`;
  return { full: avatar ?? drawn, thumb: avatar ?? `${drawn}?width=100`, is_default: avatar === null };
}

/**
 * Either side may have sent the request, so the order of the two ids doesn't matter.
 */
export const requestBetween = (db: Db, one: number, other: number) =>
  db.friendRequests.find(({ from, to }) => (from === one && to === other) || (from === other && to === one));

/**
 * An existing connection is checked before a request, so it wins if both are present. The
 * friendship_id is the id of the open request and 0 whenever there is none to answer or withdraw.
 */
function friendship(member: Member, { db, viewer }: Eyes) {
  if (!viewer) return { friendship_status: 'not_friends', friendship_id: 0 };
  if (viewer.friends.includes(member.id)) return { friendship_status: 'is_friend', friendship_id: 0 };
  const request = requestBetween(db, viewer.id, member.id);
  if (!request) return { friendship_status: 'not_friends', friendship_id: 0 };
  // The same request reads differently from each end: if 3 asked 8, then 3 sees pending and 8 sees
  // awaiting_response.
  return { friendship_status: request.from === viewer.id ? 'pending' : 'awaiting_response', friendship_id: request.id };
}

export const typeLabels = (name: Member['type']) => {
  // A type missing from memberTypes borrows the gardener labels and colours, but the reply keeps
  // the name it was given.
  const { singular, plural, background, color } = memberTypes[name] ?? memberTypes.gardener;
  return {
    name,
    labels: { name: plural, singular_name: singular },
    label_colors: { color_type: 'custom', background_color: background, 'background-color': background, color },
    enable_filter: '1',
  };
};

/** A member as the members endpoints show one, with what ties the viewer to them. */
export function showMember(member: Member, eyes: Eyes) {
  // For guests and for members looking at themselves isOther is false, which turns off following,
  // messaging, connecting and reporting together. Followers are counted by scanning all members,
  // because a follow is stored only with the one who follows.
  const { db, viewer } = eyes;
  const isOther = Boolean(viewer) && viewer!.id !== member.id;
  return {
    id: member.id,
    name: fullName(member),
    profile_name: fullName(member),
    mention_name: member.username,
    user_login: member.username,
    user_nicename: member.username,
    link: `${address}/members/${member.username}/`,
    member_types: { [member.type]: typeLabels(member.type) },
    avatar_urls: avatarOf(member),
    cover_url: member.cover ?? wideScene(member.id, 800),
    cover_is_default: member.cover === null,
    registered_date: member.joined,
    last_activity: member.lastActive,
    is_wp_admin: isAdministrator(member),
    followers: db.members.filter(({ following }) => following.includes(member.id)).length,
    following: member.following.length,
    is_following: viewer?.following.includes(member.id) ?? false,
    can_follow: isOther,
    can_send_message: isOther,
    create_friendship: isOther,
    ...friendship(member, eyes),
    can_report: isOther,
    can_user_report: isOther,
    reported: viewer?.blocked.includes(member.id) ?? false,
    user_reported: false,
    points: { point: member.points },
    ...earnedBy(member),
    loggedin_user_permissions: { can_moderate: isAdministrator(viewer), is_admin: isAdministrator(viewer) },
  };
}

/** A member as other records embed one: a list of one, or an empty one when the account is gone. */
export const embedMember = (id: number, eyes: Eyes) =>
  eyes.db.members.filter((member) => member.id === id).map((member) => showMember(member, eyes));

/** The site's own user record, with what the community knows about the user beside it. */
function showUser(member: Member, call: Call) {
  // The email is filled in only when members look at their own record; for others it is undefined.
  return {
    id: member.id,
    name: fullName(member),
    first_name: member.first,
    last_name: member.last,
    nickname: member.username,
    email: call.viewer?.id === member.id ? member.email : undefined,
    description: member.bio,
    slug: member.username,
    link: `${address}/members/${member.username}/`,
    roles: [member.role],
    registered_date: member.joined,
    platform_user: showMember(member, call),
  };
}

/**
 * Every signed-in member gets true for each of these names; role and groups play no part in the
 * answer.
 */
const permissions = [
  'can_create_activity',
  'can_create_group',
  'can_join_group',
  'can_create_media',
  'can_create_video',
  'can_create_document',
  'can_create_forum_media',
  'can_create_forum_document',
  'can_create_forum_video',
  'can_create_message_media',
  'can_create_message_document',
  'can_create_message_video',
];

/**
 * Dates are compared as text, which gives the right order only while they are stored in a format
 * that sorts chronologically. Except for the alphabetical and random orders, the larger value
 * comes first.
 */
const orders: Record<string, (a: Member, b: Member) => number> = {
  active: (a, b) => b.lastActive.localeCompare(a.lastActive),
  newest: (a, b) => b.joined.localeCompare(a.joined),
  alphabetical: (a, b) => fullName(a).localeCompare(fullName(b)),
  popular: (a, b) => b.friends.length - a.friends.length,
  // The shuffle is computed from the ids, so it is the same on each request and pages don't
  // overlap. Ids 1, 2 and 3 give 37, 13 and 50, which puts them in the order 2, 1, 3.
  random: (a, b) => ((a.id * 37) % 61) - ((b.id * 37) % 61),
};

/** Whose connections, followers or followed members a directory tab shows. */
function isInScope({ db, query, viewer }: Call) {
  // A missing, zero or unreadable user_id falls back to the viewer. A guest who names nobody
  // leaves this undefined, and the personal and following tabs come out empty.
  const whose = db.members.find(({ id }) => id === (Number(query.user_id) || viewer?.id));
  return ({ id, following }: Member) => {
    if (query.scope === 'personal') return whose?.friends.includes(id) ?? false;
    if (query.scope === 'following') return whose?.following.includes(id) ?? false;
    if (query.scope === 'followers') return following.includes(whose?.id ?? 0);
    return true;
  };
}

function listMembers(call: Call) {
  const { db, query, viewer } = call;
  const wanted = listOf(query.include);
  // Members whom the viewer has blocked are treated like excluded ones, so they stay out even when
  // include names them.
  const unwanted = [...listOf(query.exclude), ...(viewer?.blocked ?? []).map(String)];
  // When include is given, the comparator returns 0 throughout and the stable sort keeps the
  // stored order, not the order of the ids in the request. Otherwise an unknown type sorts by
  // recent activity.
  const found = db.members
    .filter(isInScope(call))
    .filter(
      (member) =>
        (!wanted.length || wanted.includes(String(member.id))) &&
        !unwanted.includes(String(member.id)) &&
        (!query.member_type || member.type === query.member_type) &&
        !member.activationCode &&
        !member.isSuspended &&
        fitsSearch(db, member, query.bp_ps_search) &&
        matches(query.search ?? query.search_terms, fullName(member), member.username, member.city),
    )
    .toSorted(wanted.length ? () => 0 : (orders[query.type] ?? orders.active));
  // Records are built after paging, since showMember scans the whole member list for each one.
  return paged(call, found).map((member) => showMember(member, call));
}

/** The directory, single members, and following them. */
export const members: Routes = {
  'GET wp/v2/users': (call) => {
    const wanted = listOf(call.query.include);
    const found = call.db.members.filter(({ id }) => !wanted.length || wanted.includes(String(id)));
    return paged(call, found).map((member) => showUser(member, call));
  },
  'GET wp/v2/users/me': (call) => showUser(signedIn(call), call),
  'GET wp/v2/users/:id': (call) => showUser(find(call.db.members, call.params.id, 'user'), call),
  'POST wp/v2/users/:id': (call) => showUser(signedIn(call), call),

  'GET tessarine/v1/members': listMembers,
  'GET tessarine/v1/members/details': ({ db, viewer }) => ({
    tabs: {
      all: { title: 'All members', count: db.members.length },
      ...(viewer && {
        personal: { title: 'My connections', count: viewer.friends.length },
        following: { title: 'Following', count: viewer.following.length },
        followers: { title: 'Followers', count: db.members.filter((one) => one.following.includes(viewer.id)).length },
      }),
    },
    order_options: {
      active: 'Recently active',
      newest: 'Newest members',
      alphabetical: 'Alphabetical',
      popular: 'Popular',
    },
  }),
  'GET tessarine/v1/xprofile/types': () =>
    (Object.keys(memberTypes) as Member['type'][]).map((name, at) => ({ id: at + 1, ...typeLabels(name) })),
  'GET tessarine/v1/members/me': (call) => showMember(signedIn(call), call),
  'GET tessarine/v1/members/me/permissions': (call) => {
    // The result isn't needed; the call is there to turn guests away.
    signedIn(call);
    return Object.fromEntries(permissions.map((name) => [name, true]));
  },
  'GET tessarine/v1/members/:id': (call) => showMember(find(call.db.members, call.params.id, 'member'), call),
  'DELETE tessarine/v1/members/:id': (call) => {
    const gone = signedIn(call);
    // Members can delete only their own account, and administrators get no exception.
    if (gone.id !== Number(call.params.id))
      throw new Refusal(403, 'rest_user_cannot_delete', 'Sorry, you are not allowed to delete this user.');
    // The variable gone still holds the record after it leaves the list, so the reply can show it.
    // Ids kept in other records aren't touched here; embedMember answers those with an empty list.
    call.db.members = call.db.members.filter((member) => member !== gone);
    return { deleted: true, previous: showMember(gone, call) };
  },
  'POST tessarine/v1/members/action/:id': (call) => {
    const viewer = signedIn(call);
    const member = find(call.db.members, call.params.id, 'member');
    if (member === viewer || !['follow', 'unfollow'].includes(call.body.action)) {
      throw new Refusal(400, 'bp_rest_member_action_failed', 'Sorry, this member can not be followed.');
    }
    // Only the viewer's list changes. The member's follower count in the reply already reflects
    // it, because it is counted from these lists.
    viewer.following = toggled(viewer.following, member.id, call.body.action === 'follow');
    return showMember(member, call);
  },
  'POST tessarine/v1/members/presence': (call) => {
    const { db, body, sessions } = call;
    signedIn(call);
    const recently = ago({ minutes: 5 });
    return listOf(body.ids).map((id) => {
      const member = db.members.find((one) => one.id === Number(id));
      // Someone never seen counts from 0 and so isn't here. Being seen 59 seconds ago is enough,
      // while at 60 seconds the status depends on lastActive falling within the last five minutes.
      const isHere = Date.now() - (sessions.lastSeen.get(Number(id)) ?? 0) < 60_000;
      return { id: Number(id), status: isHere || (member && member.lastActive > recently) ? 'online' : 'offline' };
    });
  },
  'GET tessarine/v1/mention': (call) => {
    const { db, query } = call;
    signedIn(call);
    // A missing or zero group_id searches all members, whereas an id that matches no group is
    // refused instead of widening the search.
    const group = Number(query.group_id) ? find(db.groups, query.group_id, 'group') : undefined;
    return db.members
      .filter((member) => !group || member.id in group.members)
      .filter((member) => matches(query.term, fullName(member), member.username))
      .slice(0, 10)
      .map((member) => ({
        id: member.id,
        display_id: member.username,
        name: fullName(member),
        image: avatarOf(member).thumb,
      }));
  },
};
