/*
 * Serves the activity feed: listing, writing, editing and deleting posts and comments, and the
 * reactions, pins and mutes on them. Posts and comments are records of one list, db.activity,
 * where a comment names its post as root and the record it answers as parent. Handlers first fetch
 * a record through a check that the viewer may see it, then test the right to change it, then
 * alter it in place and reply with its rendered form. Writing also links the attached media back
 * to the record and notifies the members concerned.
 */
import { activityWith, type Activity } from '../data/activity.ts';
import { address } from '../data/address.ts';
import { now } from '../data/time.ts';
import { allBelow, answersTo, isPost, isWaiting, showActivity } from './activityRecord.ts';
import { takeAttachments } from './media.ts';
import { showMember } from './members.ts';
import { notify } from './notices.ts';
import {
  Content,
  find,
  forbidden,
  isOn,
  matches,
  newestFirst,
  nextId,
  paged,
  Refusal,
  signedIn,
  toggled,
  type Call,
  type Eyes,
  type Routes,
} from '../server/route.ts';
import { plainText } from '../server/text.ts';
import { mayActFor, mayAddTo, mayEnter, mayModerate } from './rights.ts';

/**
 * A comment is judged by its root post, so it is visible exactly when that post is. The order
 * matters: authors see their own posts even while these are scheduled or private, and in a group
 * the right to enter decides instead of the privacy setting. That is why onlyme can simply be
 * false in the table: its author has already returned.
 */
function maySee(activity: Activity, { db, viewer }: Eyes) {
  const post = db.activity.find(({ id }) => id === activity.root) ?? activity;
  if (post.author === viewer?.id) return true;
  if (isWaiting(post) || viewer?.blocked.includes(post.author)) return false;
  const group = db.groups.find(({ id }) => id === post.group);
  if (group) return mayEnter(group, viewer);
  return { public: true, loggedin: Boolean(viewer), friends: viewer?.friends.includes(post.author), onlyme: false }[
    post.privacy
  ];
}

const mentions = ({ content }: Activity, username: string) =>
  content.match(/(?<=@)[\w-]+/g)?.includes(username) ?? false;

/** The tabs of the feed, and whose posts each shows. */
function isInScope({ db, viewer }: Eyes, scope: string, memberId?: string) {
  // The member asked for, or the viewer when no usable id is given. For a guest without an id this
  // is undefined, and every scope in the table then matches nothing.
  const whose = db.members.find(({ id }) => id === (Number(memberId) || viewer?.id));
  const scopes: Record<string, (activity: Activity) => boolean> = {
    'just-me': ({ author }) => author === whose?.id,
    friends: ({ author }) => Boolean(whose?.friends.includes(author)),
    following: ({ author }) => Boolean(whose?.following.includes(author)),
    favorites: ({ reactions }) => Boolean(whose && reactions[whose.id]),
    // The members of a group are an object keyed by member id, hence the "in" test.
    groups: ({ group }) => Boolean(whose && db.groups.some(({ id, members }) => id === group && whose.id in members)),
    mentions: (one) => Boolean(whose && mentions(one, whose.username)),
  };
  // A missing or unknown scope, such as 'all', shows one member's own posts if a member is named
  // and otherwise everything.
  return scopes[scope] ?? (memberId ? scopes['just-me']! : () => true);
}

/**
 * Comments are left out, but the viewer's own scheduled posts are still included, so callers have
 * to sort those out themselves.
 */
const visiblePosts = (eyes: Eyes) => eyes.db.activity.filter((one) => isPost(one) && maySee(one, eyes));

function listActivity(call: Call) {
  const { query } = call;
  const group = Number(query.primary_id ?? query.group_id) || 0;
  // Gives 1 or 0 so that the sort can subtract. A pin counts only in the feed it belongs to: a
  // post pinned in group 3 leads the list of group 3, but not the general feed, where group is 0,
  // nor a list narrowed by scope or member.
  const staysOnTop = (one: Activity) => Number(one.isPinned && one.group === group && !query.scope && !query.user_id);
  // Pins are compared before dates, so they stay on top in ascending order as well. Paging comes
  // last, since it must cut the filtered and sorted list.
  const found = visiblePosts(call)
    .filter(isInScope(call, query.scope, query.user_id))
    .filter(
      (one) =>
        isWaiting(one) === (query.activity_status === 'scheduled') &&
        (!group || one.group === group) &&
        matches(query.search, plainText(one.content)),
    )
    .toSorted((a, b) => staysOnTop(b) - staysOnTop(a) || (query.order === 'asc' ? -1 : 1) * newestFirst(a, b));
  return paged(call, found).map((one) => showActivity(one, call));
}

const memberTabs = {
  favorites: 'Likes',
  friends: 'Connections',
  groups: 'Groups',
  mentions: 'Mentions',
  following: 'Following',
};

function details(call: Call) {
  const published = visiblePosts(call).filter((one) => !isWaiting(one));
  // Spreading an undefined viewer adds nothing, so guests get the 'all' tab alone.
  const tabs = Object.entries({ all: 'All Updates', ...(call.viewer && memberTabs) });
  return {
    nav: Object.fromEntries(
      tabs.map(([scope, title]) => [scope, { title, count: String(published.filter(isInScope(call, scope)).length) }]),
    ),
    privacy: { public: 'Public', loggedin: 'All Members', friends: 'My Connections', onlyme: 'Only Me' },
  };
}

/**
 * Throws if the viewer may not see the record, so handlers that go through here can use the result
 * without another visibility check.
 */
function activityOf(call: Call, id: unknown = call.params.id) {
  const one = find(call.db.activity, id, 'activity');
  if (!maySee(one, call)) throw forbidden('see this activity');
  return one;
}

function own(call: Call, one = activityOf(call)) {
  const viewer = signedIn(call);
  if (!mayActFor(one.author, viewer)) throw forbidden('change this activity');
  return one;
}

/** The text and attachments that a request brings; one of them must be there. */
function writtenIn({ db, body }: Call, before?: Activity) {
  const content: string = body.content ?? '';
  // Renames the request's fields to the names that takeAttachments reads. An edit that does not
  // mention a GIF brings the earlier one along.
  const named = { ...body, bp_media: body.bp_media_ids, bp_media_gif: body.media_gif ?? before?.gif };
  const attachments = takeAttachments(db, named, 'bp', before);
  const { media, videos, documents, gif } = attachments;
  // Tested on the plain text, so markup without any words counts as empty.
  if (!plainText(content) && !media.length && !videos.length && !documents.length && !gif) {
    throw new Refusal(400, 'bp_rest_create_activity_empty_content', 'Please, enter some content.');
  }
  // The two undefined values come first so that, when an edit is assigned over the old record, a
  // GIF or link that the attachments no longer hold is cleared rather than kept.
  return { content, gif: undefined, link: undefined, ...attachments };
}

/** When a scheduled post goes out. */
function scheduleIn(call: Call, group: number) {
  // Gives undefined for a request that is not scheduled, which adds nothing when spread and lets
  // edit fall back to its own rule.
  const { activity_status: status, date } = call.body;
  if (status !== 'scheduled') return undefined;
  if (!mayModerate({ group }, call)) throw forbidden('schedule posts');
  if (!/^\d{4}-\d\d-\d\d \d\d:\d\d:\d\d$/.test(date)) {
    throw new Refusal(400, 'rest_invalid_param', 'Invalid parameter(s): date');
  }
  // "2030-05-01 09:30:00" becomes "2030-05-01T09:30:00". The form matters because isWaiting
  // compares this text with now(). A time already past is accepted, and the post then counts as
  // published.
  return { isScheduled: true, created: String(date).replace(' ', 'T') };
}

function linkMedia({ db }: Eyes, { id, media, videos }: Activity) {
  for (const one of db.media) if ([...media, ...videos].includes(one.id)) one.activity = id;
}

/** Those who are mentioned hear of it, and so does the author of the post that gets a comment. */
function announce(call: Call, one: Activity) {
  const { db } = call;
  // For a comment this is its post, for a post the post itself. The links in the notices lead
  // there in both cases.
  const root = db.activity.find(({ id }) => id === one.root) ?? one;
  const tell = (members: number[], action: string, text: string) =>
    notify(db, signedIn(call), members, {
      component: 'activity',
      action,
      text,
      link: `${address}/activity/${root.id}/`,
    });
  // Each mentioned member is tried as the viewer, so nobody is told of a post they may not open.
  const mentioned = db.members
    .filter((viewer) => mentions(one, viewer.username) && maySee(one, { db, viewer }))
    .map(({ id }) => id);
  tell(mentioned, 'new_at_mention', `mentioned you in a ${one === root ? 'post' : 'comment'}`);
  // An author who was mentioned has already heard of it, and muting a post stops this notice but
  // not the mentions.
  if (![...mentioned, ...root.mutedBy].includes(root.author))
    tell([root.author], 'update_reply', 'commented on your post');
}

function write(call: Call, type: Activity['type'], more: Partial<Activity>) {
  const { db } = call;
  const author = signedIn(call).id;
  // The fields in "more" come last so that the date of a scheduled post replaces now(). If
  // writtenIn refuses the text, the throw happens before the push and no record is added.
  const one = activityWith(nextId(db.activity), { type, author, created: now(), ...writtenIn(call), ...more });
  db.activity.push(one);
  linkMedia(call, one);
  announce(call, one);
  return one;
}

function post(call: Call) {
  const { db, body } = call;
  const viewer = signedIn(call);
  const group = body.component === 'groups' ? find(db.groups, body.primary_item_id, 'group') : undefined;
  if (group && !mayAddTo(group, viewer)) throw forbidden('post in this group');
  // Group posts are stored as public whatever the request says, since maySee asks the group and
  // not the privacy.
  const place = { group: group?.id ?? 0, privacy: (!group && body.privacy) || 'public' };
  return showActivity(write(call, 'activity_update', { ...place, ...scheduleIn(call, place.group) }), call);
}

function edit(call: Call, one: Activity) {
  const { content, privacy } = call.body;
  own(call, one);
  // A request without content changes the privacy alone and leaves text, attachments and schedule
  // untouched.
  if (content !== undefined) {
    // A scheduled post that is saved without a time goes out at once.
    const schedule = scheduleIn(call, one.group) ?? (isWaiting(one) && { isScheduled: false, created: now() });
    // The arguments are worked out before anything is assigned, so isWaiting still sees the old
    // state: changing a post that has not gone out does not mark it as edited. For a published
    // post the schedule is false, which Object.assign ignores, and the date stays.
    Object.assign(one, { isEdited: !isWaiting(one) }, writtenIn(call, one), schedule);
    linkMedia(call, one);
  }
  if (privacy) one.privacy = privacy;
  return showActivity(one, call);
}

function commentPage(call: Call) {
  const level = answersTo(call.db, activityOf(call));
  const { last_comment_id: lastId, last_comment_timestamp: lastTime } = call.query;
  // Continues after the last comment the client has. Equal times are settled by id: after comment
  // 7, comment 8 of the same second is included and comment 6 is not.
  const later = lastId
    ? level.filter(({ id, created }) => created > lastTime || (created === lastTime && id > Number(lastId)))
    : level;
  return { comments: later.slice(0, 10).map((one) => showActivity(one, call)), level_comment_count: level.length };
}

const done = (feedback: string, one: Activity, call: Call) => ({
  success: true,
  feedback,
  activity: showActivity(one, call),
});

const frostWatch = `<!doctype html><meta name="viewport" content="width=device-width">
<body style="margin:0;height:100vh;display:grid;place-content:center;text-align:center;font:16px sans-serif;background:#dce8fb;color:#1d4f91">
<b style="font-size:40px">−2 °C</b>Thursday night: cover the beans`;

export const activity: Routes = {
  'GET tessarine/v1/activity': listActivity,
  'GET tessarine/v1/activity/details': details,
  'POST tessarine/v1/activity': post,
  'GET tessarine/v1/activity/:id': (call) => showActivity(activityOf(call), call),
  'PATCH tessarine/v1/activity/:id': (call) => edit(call, activityOf(call)),
  'DELETE tessarine/v1/activity/:id': (call) => {
    const one = own(call);
    // Rendered before the removal, because showActivity looks up the comments below in
    // db.activity.
    const previous = showActivity(one, call);
    const gone = [one, ...allBelow(call.db, one)];
    call.db.activity = call.db.activity.filter((other) => !gone.includes(other));
    return { deleted: true, previous };
  },
  'POST tessarine/v1/activity/:id/favorite': (call) => {
    const one = activityOf(call);
    const { id } = signedIn(call);
    // Without a reaction_id the request works as a switch: it removes an existing reaction or sets
    // reaction 1. With an id it sets or replaces the reaction.
    if (one.reactions[id] && !call.body.reaction_id) delete one.reactions[id];
    else one.reactions[id] = Number(call.body.reaction_id) || 1;
    return showActivity(one, call);
  },
  'POST tessarine/v1/activity/:id/pin': (call) => {
    const one = activityOf(call);
    signedIn(call);
    if (!mayModerate(one, call)) throw forbidden('pin this post');
    const pins = !isOn(call.body.remove_pin);
    // Keeps one pin per place. If a post of group 3 is pinned, others of group 3 lose their pin
    // and those elsewhere keep theirs; posts outside groups share group 0. The post itself is set
    // on the next line, so it may be cleared here too.
    if (pins) for (const other of call.db.activity) other.isPinned &&= other.group !== one.group;
    one.isPinned = pins;
    return done(pins ? 'Your post has been pinned' : 'Your post has been unpinned', one, call);
  },
  'POST tessarine/v1/activity/:id/close-comments': (call) => {
    const one = own(call);
    one.isClosed = call.body.action === 'close';
    return done(`You turned ${one.isClosed ? 'off' : 'on'} commenting for this post`, one, call);
  },
  'POST tessarine/v1/activity/:id/notification': (call) => {
    const one = activityOf(call);
    const isMuted = call.body.action === 'mute';
    one.mutedBy = toggled(one.mutedBy, signedIn(call).id, isMuted);
    return done(`Notifications for this activity have been ${isMuted ? 'muted' : 'unmuted'}.`, one, call);
  },
  'GET tessarine/v1/activity/:id/comment': commentPage,
  'POST tessarine/v1/activity/:id/comment': (call) => {
    const root = activityOf(call);
    if (root.isClosed) throw new Refusal(403, 'bp_rest_comments_closed', 'Commenting is turned off for this post.');
    // The parent defaults to the post. It is fetched before write runs, so a parent the member may
    // not see stops the request with nothing stored.
    write(call, 'activity_comment', { root: root.id, parent: activityOf(call, call.body.parent_id || root.id).id });
    return { created: true, comments: answersTo(call.db, root).map((one) => showActivity(one, call)) };
  },
  'PATCH tessarine/v1/activity/:id/comment/:comment': (call) => edit(call, activityOf(call, call.params.comment)),

  'GET tessarine/v1/user-reactions': (call) => {
    const { db, query } = call;
    const one = activityOf(call, Number(query.item_id));
    const wanted = Number(query.reaction_id);
    const rows = Object.entries(one.reactions).filter(([, reaction]) => !wanted || reaction === wanted);
    // The row id joins both numbers: activity 12 and member 5 give 12005. It stays unique as long
    // as member ids are below 1000.
    return paged(call, rows, 20).map(([member, reaction]) => ({
      id: one.id * 1000 + Number(member),
      reaction_id: reaction,
      user_id: Number(member),
      _embedded: { user: [showMember(find(db.members, member, 'member'), call)] },
    }));
  },

  'GET /embeds/frost-watch/': () => new Content('text/html; charset=utf-8', frostWatch),
};
