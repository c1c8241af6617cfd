import { emotions, type Activity } from '../data/activity.ts';
import { address, type Db } from '../data/index.ts';
import { now } from '../data/time.ts';
import { showAttachments, takeAttachments } from './media.ts';
import { avatarOf, fullName, isAdministrator, showMember } from './members.ts';
import {
  find,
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

const isPost = ({ type }: Activity) => type !== 'activity_comment';

const answersTo = (db: Db, activity: Activity) => db.activity.filter(({ parent }) => parent === activity.id);
const countBelow = (db: Db, activity: Activity): number =>
  answersTo(db, activity).reduce((sum, one) => sum + 1 + countBelow(db, one), 0);

function reactionsOf({ reactions }: Activity, { db, viewer }: Eyes) {
  const names = Object.keys(reactions)
    .map((id) => db.members.find((member) => member.id === Number(id)))
    .map((member) => (member === viewer ? 'You' : member && fullName(member)))
    .filter(Boolean);
  const [first, second, ...others] = names;
  return {
    favorited: Boolean(viewer && reactions[viewer.id]),
    favorite_count: String(names.length),
    reacted_id: (viewer && reactions[viewer.id]) ?? 0,
    reacted_names: others.length
      ? `${first}, ${second} and ${others.length} others`
      : [first, second].filter(Boolean).join(' and '),
    reacted_counts: emotions
      .map(({ id }) => ({ id, count: Object.values(reactions).filter((one) => one === id).length }))
      .filter(({ count }) => count > 0),
  };
}

export function showActivity(activity: Activity, eyes: Eyes): object {
  const { db, viewer } = eyes;
  const author = db.members.find(({ id }) => id === activity.author)!;
  const group = db.groups.find(({ id }) => id === activity.group);
  const isOwn = viewer?.id === author.id;
  const mayManage = isOwn || isAdministrator(viewer);
  const name = fullName(author);
  const by = `<a href="${address}/members/${author.username}/">${name}</a>`;
  const said = isPost(activity) ? 'posted an update' : 'commented';
  const { bp_media, ...attachments } = showAttachments(activity, eyes, 'bp');
  return {
    id: activity.id,
    user_id: author.id,
    name,
    component: isPost(activity) ? (group ? 'groups' : 'activity') : 'activity',
    type: activity.type,
    title: group
      ? `${by} ${said} in the group <a href="${address}/groups/${group.slug}/">${group.name}</a>`
      : `${by} ${said}`,
    content: { raw: plainText(activity.content), rendered: activity.content },
    content_stripped: plainText(activity.content),
    link: `${address}/activity/${activity.id}/`,
    date: activity.created,
    primary_item_id: isPost(activity) ? activity.group : activity.root,
    secondary_item_id: activity.parent,
    user_avatar: avatarOf(author),
    privacy: activity.privacy,
    activity_status: activity.isScheduled ? 'scheduled' : 'published',
    ...reactionsOf(activity, eyes),
    comment_count: String(countBelow(db, activity)),
    level_comment_count: answersTo(db, activity).length,
    comments: isPost(activity) ? [] : answersTo(db, activity).map((one) => showActivity(one, eyes)),
    can_comment: Boolean(viewer) && !activity.isClosed,
    can_favorite: Boolean(viewer),
    can_delete: mayManage,
    can_edit: isOwn,
    is_edited: activity.isEdited,
    can_pin: isAdministrator(viewer),
    is_pinned: activity.isPinned,
    can_toggle_notification: isOwn,
    is_receive_notification: !activity.mutedBy.includes(viewer?.id ?? 0),
    can_close_comment: mayManage,
    is_comment_closed: activity.isClosed,
    comment_closed_notice: activity.isClosed ? `${name} turned off commenting for this post` : '',
    can_report: Boolean(viewer) && !isOwn,
    reported: activity.reportedBy.includes(viewer?.id ?? 0),
    report_button_text: 'Report',
    report_type: isPost(activity) ? 'activity' : 'activity_comment',
    bp_media_ids: bp_media,
    ...attachments,
    media_gif: attachments.bp_media_gif,
    activity_data: { group_id: activity.group, group_name: group?.name ?? '', can_edit_privacy: isOwn },
    comment_upload_media: true,
    comment_upload_video: true,
    comment_upload_document: true,
    comment_upload_gif: true,
    comment_upload_emoji: true,
    _embedded: { user: [showMember(author, eyes)] },
  };
}

/** The tabs of the feed, and whose posts each shows. */
function isInScope({ db, query, viewer }: Call) {
  const whose = db.members.find(({ id }) => id === (Number(query.user_id) || viewer?.id));
  const scopes: Record<string, (activity: Activity) => boolean> = {
    'just-me': ({ author }) => author === whose?.id,
    friends: ({ author }) => Boolean(whose?.friends.includes(author)),
    following: ({ author }) => Boolean(whose?.following.includes(author)),
    favorites: ({ reactions }) => Boolean(whose && reactions[whose.id]),
    groups: ({ group }) => Boolean(whose && db.groups.some(({ id, members }) => id === group && whose.id in members)),
    mentions: ({ content }) => Boolean(whose && content.includes(`@${whose.username}`)),
  };
  return scopes[query.scope] ?? (query.user_id ? scopes['just-me']! : () => true);
}

function listActivity(call: Call) {
  const { db, query, viewer } = call;
  const found = db.activity
    .filter(isPost)
    .filter(isInScope(call))
    .filter(
      (activity) =>
        activity.isScheduled === (query.activity_status === 'scheduled') &&
        (!activity.isScheduled || activity.author === viewer?.id) &&
        (activity.privacy === 'public' ||
          activity.author === viewer?.id ||
          (activity.privacy === 'loggedin' && viewer)) &&
        !viewer?.blocked.includes(activity.author) &&
        (!query.primary_id || activity.group === Number(query.primary_id)) &&
        matches(query.search, plainText(activity.content)),
    )
    .toSorted((a, b) => Number(b.isPinned) - Number(a.isPinned) || newestFirst(a, b));
  return paged(call, found).map((activity) => showActivity(activity, call));
}

const activityOf = ({ db, params }: Call) => find(db.activity, params.id, 'activity');

const write = (call: Call, type: Activity['type'], more: Partial<Activity>) => {
  const { db, body } = call;
  const attachments = takeAttachments(db, { ...body, bp_media: body.bp_media_ids, bp_media_gif: body.media_gif }, 'bp');
  if (!plainText(body.content ?? '') && !attachments.media.length && !attachments.videos.length && !attachments.gif) {
    throw new Refusal(400, 'bp_rest_create_activity_empty_content', 'Please, enter some content.');
  }
  const activity: Activity = {
    ...attachments,
    id: nextId(db.activity),
    type,
    author: signedIn(call).id,
    group: body.component === 'groups' ? Number(body.primary_item_id) : 0,
    content: body.content ?? '',
    created: body.date ? body.date.replace(' ', 'T') : now(),
    root: 0,
    parent: 0,
    reactions: {},
    privacy: body.privacy ?? 'public',
    isPinned: false,
    isClosed: false,
    isEdited: false,
    mutedBy: [],
    reportedBy: [],
    isScheduled: body.activity_status === 'scheduled',
    ...more,
  };
  db.activity.push(activity);
  return activity;
};

const own = (call: Call, activity = activityOf(call)) => {
  const viewer = signedIn(call);
  if (activity.author !== viewer.id && !isAdministrator(viewer)) {
    throw new Refusal(403, 'bp_rest_authorization_required', 'Sorry, you are not allowed to change this activity.');
  }
  return activity;
};

const edit = (call: Call, activity: Activity) => {
  const { content, privacy } = call.body;
  Object.assign(own(call, activity), {
    isEdited: true,
    ...(content !== undefined && { content }),
    ...(privacy && { privacy }),
  });
  return showActivity(activity, call);
};

const comments = (call: Call) => {
  const first = answersTo(call.db, activityOf(call)).toSorted(newestFirst);
  const before = call.query.last_comment_id;
  const from = before ? first.findIndex(({ id }) => id === Number(before)) + 1 : 0;
  return { comments: first.slice(from, from + 10).map((one) => showActivity(one, call)) };
};

const done = (feedback: string, activity: Activity, call: Call) => ({
  success: true,
  feedback,
  activity: showActivity(activity, call),
});

const reportReasons = ['Spam', 'Unkind', 'Misleading', 'Something else'];

export const activity: Routes = {
  'GET tessarine/v1/activity': listActivity,
  'GET tessarine/v1/activity/details': ({ viewer }) => ({
    tabs: {
      all: { title: 'All Updates' },
      ...(viewer && {
        following: { title: 'Following' },
        friends: { title: 'Connections' },
        groups: { title: 'Groups' },
        favorites: { title: 'Liked' },
        mentions: { title: 'Mentions' },
      }),
    },
    privacy: [
      { value: 'public', label: 'Public' },
      { value: 'loggedin', label: 'All Members' },
      { value: 'friends', label: 'My Connections' },
      { value: 'onlyme', label: 'Only Me' },
    ],
  }),
  'POST tessarine/v1/activity': (call) => showActivity(write(call, 'activity_update', {}), call),
  'GET tessarine/v1/activity/:id': (call) => showActivity(activityOf(call), call),
  'PATCH tessarine/v1/activity/:id': (call) => edit(call, activityOf(call)),
  'DELETE tessarine/v1/activity/:id': (call) => {
    const gone = own(call);
    const previous = showActivity(gone, call);
    call.db.activity = call.db.activity.filter((one) => one !== gone && one.root !== gone.id);
    return { deleted: true, previous };
  },
  'POST tessarine/v1/activity/:id/favorite': (call) => {
    const one = activityOf(call);
    const { id } = signedIn(call);
    const reaction = Number(call.body.reaction_id) || 1;
    if (one.reactions[id] && !call.body.reaction_id) delete one.reactions[id];
    else one.reactions[id] = reaction;
    return showActivity(one, call);
  },
  'POST tessarine/v1/activity/:id/pin': (call) => {
    const one = activityOf(call);
    signedIn(call);
    if (!isOn(call.body.remove_pin)) for (const other of call.db.activity) other.isPinned &&= other.group !== one.group;
    one.isPinned = !isOn(call.body.remove_pin);
    return done(one.isPinned ? 'Your post has been pinned' : 'Your post has been unpinned', one, call);
  },
  'POST tessarine/v1/activity/:id/close-comments': (call) => {
    const one = own(call);
    one.isClosed = call.body.action === 'close';
    return done(
      one.isClosed ? 'You turned off commenting for this post' : 'You turned on commenting for this post',
      one,
      call,
    );
  },
  'POST tessarine/v1/activity/:id/notification': (call) => {
    const one = activityOf(call);
    const isMuted = call.body.action === 'mute';
    one.mutedBy = toggled(one.mutedBy, signedIn(call).id, isMuted);
    return done(
      isMuted ? 'Notifications for this activity have been muted.' : 'Notifications are on again.',
      one,
      call,
    );
  },
  'GET tessarine/v1/activity/:id/comment': comments,
  'POST tessarine/v1/activity/:id/comment': (call) => {
    const root = activityOf(call);
    if (root.isClosed) throw new Refusal(403, 'bp_rest_comments_closed', 'Commenting is turned off for this post.');
    write(call, 'activity_comment', { root: root.id, parent: Number(call.body.parent_id) || root.id, group: 0 });
    return { created: true, comments: answersTo(call.db, root).map((one) => showActivity(one, call)) };
  },
  'PATCH tessarine/v1/activity/:id/comment/:comment': (call) =>
    edit(call, find(call.db.activity, call.params.comment, 'activity')),

  'GET tessarine/v1/user-reactions': (call) => {
    const { db, query } = call;
    const one = find(db.activity, query.item_id, 'activity');
    const wanted = Number(query.reaction_id);
    const rows = Object.entries(one.reactions).filter(([, reaction]) => !wanted || reaction === wanted);
    return paged(call, rows, 20).map(([member, reaction]) => ({
      id: one.id * 1000 + Number(member),
      reaction_id: reaction,
      _embedded: { user: [showMember(find(db.members, member, 'member'), call)] },
    }));
  },

  'GET tessarine/v1/moderation/report': () => [
    {
      name: 'report_category',
      label: 'Why are you reporting this?',
      options: reportReasons.map((name, at) => ({
        name,
        description: `Report it as: ${name.toLowerCase()}.`,
        value: at + 1,
        is_default_option: at === 0,
        show_when: 'content_members',
      })),
    },
  ],
  'POST tessarine/v1/moderation/report': (call) => {
    const { db, body } = call;
    const { id } = signedIn(call);
    const item = Number(body.item_id);
    const reported = [...db.activity, ...db.topics, ...db.replies].find((one) => one.id === item);
    if (reported && !reported.reportedBy.includes(id)) reported.reportedBy.push(id);
    const whose = db.members.filter((member) => member.id === item);
    return {
      id: item,
      item_id: item,
      item_type: body.item_type,
      hide_sitewide: false,
      _embedded: {
        user:
          body.item_type === 'user_report'
            ? whose.map((member) => ({ ...showMember(member, call), user_reported: true }))
            : [],
        [{ forum_topic: 'topic' }[body.item_type as string] ?? body.item_type]: [
          { id: item, can_report: true, reported: true },
        ],
      },
    };
  },
};
