/*
 * Answers the site's user endpoints and the community's member endpoints from the same member
 * records. Each handler gets its records from the call's database or from the signed-in member,
 * then hands them to showUser or showMember to be given the answer's shape. showUser nests the
 * whole of showMember's result under platform_user, so a field changed in showMember changes in
 * both families of endpoints.
 */
import { address, type Member } from './data/index.ts';
import { memberTypes } from './data/members.ts';
import { wideScene } from './pictures.ts';
import { find, listOf, matches, paged, signedIn, type Call, type Routes } from './routes.ts';

export const fullName = ({ first, last }: Member) => `${first} ${last}`;
export const isAdministrator = (member: Member | undefined) => member?.role === 'administrator';

/**
 * A member's own picture serves as both sizes unchanged; only the drawn face gets a width for its
 * thumb. Member 7 with a null avatar gets face-7.png and face-7.png?width=100.
 */
export const avatarOf = ({ id, avatar }: Member) => ({
  full: avatar ?? `${address}/pictures/face-${id}.png`,
  thumb: avatar ?? `${address}/pictures/face-${id}.png?width=100`,
  is_default: avatar === null,
});

/** A member as the members endpoints show one, with what ties the viewer to them. */
export function showMember(member: Member, { db, viewer }: Pick<Call, 'db' | 'viewer'>) {
  // The member's type must be a key of memberTypes, because its labels and colours are read below
  // without a check.
  const type = memberTypes[member.type];
  // Without a viewer this is false for everyone, which is why the can_ flags below also ask
  // whether there is a viewer at all.
  const isOwn = viewer?.id === member.id;
  // Friendship is read from the viewer's list alone, and a guest has no friends.
  const isFriend = viewer?.friends.includes(member.id) ?? false;
  // The follower count is not stored: each call goes through all members to count those who follow
  // this one, so its cost grows with the membership.
  return {
    id: member.id,
    name: fullName(member),
    profile_name: fullName(member),
    mention_name: member.username,
    user_login: member.username,
    user_nicename: member.username,
    link: `${address}/members/${member.username}/`,
    member_types: {
      [member.type]: {
        name: member.type,
        labels: { name: type.plural, singular_name: type.singular },
        label_colors: { color_type: 'custom', background_color: type.background, color: type.color },
      },
    },
    avatar_urls: avatarOf(member),
    cover_url: member.cover ?? wideScene(member.id, 800),
    cover_is_default: member.cover === null,
    registered_date: member.joined,
    last_activity: member.lastActive,
    is_wp_admin: isAdministrator(member),
    followers: db.members.filter(({ following }) => following.includes(member.id)).length,
    following: member.following.length,
    is_following: viewer?.following.includes(member.id) ?? false,
    can_follow: Boolean(viewer) && !isOwn,
    can_send_message: Boolean(viewer) && !isOwn,
    create_friendship: Boolean(viewer) && !isOwn,
    friendship_status: isFriend ? 'is_friend' : 'not_friends',
    friendship_id: 0,
    can_report: Boolean(viewer) && !isOwn,
    can_user_report: Boolean(viewer) && !isOwn,
    reported: false,
    user_reported: false,
    points: { point: member.points },
    loggedin_user_permissions: { can_moderate: isAdministrator(viewer) },
  };
}

/** The site's own user record, with what the community knows about the user beside it. */
function showUser(member: Member, call: Call) {
  // The email is filled in just when members look at themselves; for others it is undefined.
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

export const members: Routes = {
  'GET wp/v2/users': (call) => paged(call, call.db.members).map((member) => showUser(member, call)),
  'GET wp/v2/users/:id': (call) => {
    const id = call.params.id === 'me' ? signedIn(call).id : call.params.id;
    return showUser(find(call.db.members, id, 'user'), call);
  },
  'POST wp/v2/users/:id': (call) => showUser(signedIn(call), call),
  'GET tessarine/v1/members': (call) => {
    // Ids are compared as text. An empty include lets everyone through, and exclude wins over
    // include: asking for 1 and 2 without 2 leaves member 1.
    const { include, exclude, search } = call.query;
    const wanted = listOf(include);
    const unwanted = listOf(exclude);
    const found = call.db.members.filter(
      (member) =>
        (!wanted.length || wanted.includes(String(member.id))) &&
        !unwanted.includes(String(member.id)) &&
        matches(search, fullName(member), member.username),
    );
    // Filtering comes first so that paging sees matches only, and the costly showMember runs just
    // for the members paged gives back.
    return paged(call, found).map((member) => showMember(member, call));
  },
  'GET tessarine/v1/members/me': (call) => showMember(signedIn(call), call),
  'GET tessarine/v1/members/me/permissions': (call) => {
    signedIn(call);
    return Object.fromEntries(permissions.map((name) => [name, true]));
  },
  'GET tessarine/v1/members/:id': (call) => showMember(find(call.db.members, call.params.id, 'member'), call),
};
