/*
 * Turns a stored activity into the object the client receives, shaped for the member who looks at
 * it. The record is first told as a story, which depends on its type and may draw on a group, a
 * forum topic or a journal post, and is then joined with reactions, attachments and flags for what
 * the viewer may do. Comments are rendered by the same function, which calls itself for their
 * answers. The small helpers for waiting posts and comment trees are shared with the feed's
 * handlers.
 */
import { emotions, type Activity } from '../data/activity.ts';
import { address, type Db } from '../data/index.ts';
import { now } from '../data/time.ts';
import { showTopic } from './forums.ts';
import { showAttachments } from './media.ts';
import { avatarOf, fullName, showMember } from './members.ts';
import { wideScene } from './pictures.ts';
import type { Eyes } from '../server/route.ts';
import { excerpt, plainText } from '../server/text.ts';
import { mayActFor, mayModerate } from './rights.ts';

/**
 * Everything but a comment is a post, including joined groups, forum entries and journal posts.
 */
export const isPost = ({ type }: Activity) => type !== 'activity_comment';

/** A scheduled post goes out by itself when its time has come. */
export const isWaiting = ({ isScheduled, created }: Activity) => isScheduled && created > now();

/** Oldest first. */
export const answersTo = (db: Db, activity: Activity) =>
  db.activity.filter(({ parent }) => parent === activity.id).toSorted((a, b) => a.created.localeCompare(b.created));

/**
 * Flattens the tree, each answer followed by its own: if A has the answer A1 and B has none, the
 * result is A, A1, B. It relies on parents forming no loop, or it would not end.
 */
export const allBelow = (db: Db, activity: Activity): Activity[] =>
  answersTo(db, activity).flatMap((one) => [one, ...allBelow(db, one)]);

function reactionsOf({ reactions }: Activity, { db, viewer }: Eyes) {
  // The viewer is left out by identity, so it must be the very object held in db.members. A copy
  // would be listed by name as well as by 'You'.
  const reacted = db.members.filter((member) => member !== viewer && member.id in reactions).map(fullName);
  const names = viewer && viewer.id in reactions ? ['You', ...reacted] : reacted;
  // Two names are spelled out and the rest counted: five give "You, Ada and 3 others", three end
  // in "and 1 other", two read "You and Ada".
  const [first, second, ...others] = names;
  return {
    favorited: Boolean(viewer && reactions[viewer.id]),
    favorite_count: String(names.length),
    reacted_id: (viewer && reactions[viewer.id]) ?? 0,
    reacted_names: others.length
      ? `${first}, ${second} and ${others.length} ${others.length > 1 ? 'others' : 'other'}`
      : [first, second].filter(Boolean).join(' and '),
    reacted_counts: emotions
      .map(({ id }) => ({ id, count: Object.values(reactions).filter((one) => one === id).length }))
      .filter(({ count }) => count > 0),
  };
}

const link = (path: string, text: string) => `<a href="${address}/${path}/">${text}</a>`;

/** What an activity tells: the end of its action line, its text, and the fields of its kind. */
interface Story {
  /**
   * HTML that follows the author's name in the title.
   */
  said: string;
  content: string;
  /**
   * Spread late in showActivity, so these replace general values of the same name, such as
   * component or can_comment.
   */
  fields?: object;
  embedded?: object;
}

function forumStory({ type, about }: Activity, eyes: Eyes): Story | undefined {
  const { db } = eyes;
  // For a reply, "about" holds the reply's id and the topic is reached through it; for a new topic
  // it holds the topic's id directly.
  const reply = type === 'bbp_reply_create' ? db.replies.find(({ id }) => id === about) : undefined;
  const topic = db.topics.find(({ id }) => id === (reply?.topic ?? about));
  const forum = db.forums.find(({ id }) => id === topic?.forum);
  // Without its topic or forum there is nothing to link to. The caller then falls back to the
  // activity's own content.
  if (!topic || !forum) return undefined;
  const label = reply ? '<span class="tq-reply-lable">Reply to</span> ' : '';
  const title = link(`forums/discussion/${topic.id}`, `${label}${topic.title}`);
  return {
    said: `${reply ? 'replied to' : 'started'} a discussion in the forum ${link(`forums/forum/${forum.key}`, forum.title)}`,
    content: `<p class="activity-discussion-title-wrap">${title}</p><div class="tq-content-inr-wrap">${(reply ?? topic).content}</div>`,
    fields: {
      component: 'bbpress',
      primary_item_id: about,
      secondary_item_id: reply ? topic.id : forum.id,
      can_comment: false,
      can_close_comment: false,
    },
    embedded: { topic: [showTopic(topic, eyes)] },
  };
}

function blogStory({ about }: Activity, { db }: Eyes): Story | undefined {
  const post = db.posts.find(({ id }) => id === about);
  if (!post) return undefined;
  return {
    said: 'wrote a new post',
    content: `<span class="tq-post-title">${post.title}</span><p>${excerpt(post.content)}</p>`,
    fields: {
      component: 'blogs',
      primary_item_id: 1,
      secondary_item_id: post.id,
      link: `${address}/journal/${post.slug}/`,
      // Every second post of the journal has a picture.
      feature_media: post.id % 2 ? wideScene(post.id, 900) : '',
    },
  };
}

function storyOf(activity: Activity, eyes: Eyes): Story {
  const { type, content } = activity;
  const group = eyes.db.groups.find(({ id }) => id === activity.group);
  // Stays undefined outside groups, which also drops the "in the group" part from the sentence
  // below.
  const where = group && `the group ${link(`groups/${group.slug}`, group.name)}`;
  if (type === 'joined_group') return { said: `joined ${where}`, content };
  const said = `${isPost(activity) ? 'posted an update' : 'commented'}${where ? ` in ${where}` : ''}`;
  if (!activity.about) return { said, content };
  // Journal posts have a type of their own; any other activity with an "about" is treated as a
  // forum entry.
  return (type === 'new_blog_post' ? blogStory : forumStory)(activity, eyes) ?? { said, content };
}

export function showActivity(activity: Activity, eyes: Eyes): object {
  const { db, viewer } = eyes;
  // The author must still be in db.members, since name, avatar and links are read from the record
  // without a check.
  const author = db.members.find(({ id }) => id === activity.author)!;
  const root = db.activity.find(({ id }) => id === activity.root) ?? activity;
  const group = db.groups.find(({ id }) => id === root.group);
  // Stricter than mayManage: editing and changing the privacy are offered to the author alone,
  // while deleting and closing comments follow mayActFor.
  const isOwn = viewer?.id === author.id;
  const mayManage = mayActFor(author.id, viewer);
  const name = fullName(author);
  // Holds answers at every depth, so comment_count is larger than the number of direct answers
  // once somebody answers a comment.
  const below = allBelow(db, activity);
  const { said, content, fields, embedded } = storyOf(activity, eyes);
  // Two of the attachment fields are taken out because they go under other names, bp_media_ids and
  // media_gif; the rest are spread as they are.
  const { bp_media, bp_media_gif, ...attachments } = showAttachments(activity, eyes, 'bp');
  // A post reports an empty comments list, as its comments have a route of their own, whereas a
  // comment carries its answers nested. For guests the id 0 stands in when the muted and reported
  // lists are searched, so no member may have that id.
  return {
    id: activity.id,
    user_id: author.id,
    name,
    component: activity.group ? 'groups' : 'activity',
    type: activity.type,
    title: `${link(`members/${author.username}`, name)} ${said}`,
    content: { raw: content, rendered: content },
    content_stripped: plainText(content),
    link: `${address}/activity/${activity.id}/`,
    date: activity.created,
    primary_item_id: isPost(activity) ? activity.group : activity.root,
    secondary_item_id: activity.parent,
    user_avatar: avatarOf(author),
    privacy: activity.privacy,
    activity_status: isWaiting(activity) ? 'scheduled' : 'published',
    ...reactionsOf(activity, eyes),
    comment_count: String(below.length),
    comments: isPost(activity) ? [] : answersTo(db, activity).map((one) => showActivity(one, eyes)),
    // Also for guests, whom the buttons lead to the login. Their requests are refused.
    can_comment: true,
    can_favorite: true,
    can_delete: mayManage,
    can_edit: isOwn && ['activity_update', 'activity_comment'].includes(activity.type),
    is_edited: activity.isEdited,
    can_pin: isPost(activity) && mayModerate(activity, eyes),
    is_pinned: activity.isPinned,
    can_toggle_notification: isPost(activity) && (isOwn || below.some((one) => one.author === viewer?.id)),
    is_receive_notification: !activity.mutedBy.includes(viewer?.id ?? 0),
    can_close_comment: isPost(activity) && mayManage,
    is_comment_closed: activity.isClosed,
    comment_closed_notice: activity.isClosed ? `${isOwn ? 'You' : name} turned off commenting for this post` : '',
    can_report: Boolean(viewer) && !isOwn,
    reported: activity.reportedBy.includes(viewer?.id ?? 0),
    report_button_text: isPost(activity) ? 'Report Post' : 'Report Comment',
    report_type: isPost(activity) ? 'Post' : 'Comment',
    bp_media_ids: bp_media,
    ...attachments,
    media_gif: bp_media_gif,
    activity_data: { group_id: root.group, group_name: group?.name ?? '', can_edit_privacy: isOwn && !group },
    comment_upload_media: true,
    comment_upload_video: true,
    comment_upload_document: true,
    comment_upload_gif: true,
    comment_upload_emoji: true,
    ...fields,
    _embedded: { user: [showMember(author, eyes)], ...embedded },
  };
}
