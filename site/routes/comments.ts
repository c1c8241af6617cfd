/*
 * Lists, adds and removes comments, for posts as well as for other items that use the same `post`
 * field. Comments are stored flat, each naming its `parent`, or 0 at the first level; `repliesTo`
 * finds the children and `showBranch` builds the tree from them. `showComment` works out for each
 * viewer what they may do with a comment. The functions are exported so that other routes can
 * first check access to their own item and then pass its id in.
 */
import type { Comment } from '../data/blog.ts';
import { address } from '../data/index.ts';
import { now } from '../data/time.ts';
import { find, isOn, listOf, nextId, ordered, paged, Refusal, signedIn } from '../server/route.ts';
import type { Call, Eyes, Routes } from '../server/route.ts';
import { plainText } from '../server/text.ts';
import { avatarOf, fullName, showMember } from './members.ts';
import { hasReported } from './reports.ts';
import { mayActFor } from './rights.ts';

/**
 * Gives a list of one member, or an empty list if the author is unknown, which is the form that
 * `_embedded` takes.
 */
export const authorOf = (id: number, eyes: Eyes) =>
  eyes.db.members
    .filter((member) => member.id === id)
    .map((member) => ({
      ...showMember(member, eyes),
      avatar: avatarOf(member),
      avatar_urls: { ...avatarOf(member), 48: avatarOf(member).thumb, 96: avatarOf(member).thumb },
    }));

const repliesTo = ({ id }: Comment, { db }: Eyes) => db.comments.filter(({ parent }) => parent === id);

const mayDelete = ({ author }: Comment, { viewer }: Eyes) => mayActFor(author, viewer);

export function showComment(comment: Comment, eyes: Eyes) {
  const { db, viewer } = eyes;
  // The author may be missing from the members; the comment is then shown as by 'Guest', without
  // link or picture.
  const author = db.members.find(({ id }) => id === comment.author);
  return {
    id: comment.id,
    post: comment.post,
    parent: comment.parent,
    author: comment.author,
    author_name: author ? fullName(author) : 'Guest',
    author_url: author ? `${address}/members/${author.username}/` : '',
    author_avatar_urls: author ? { 96: avatarOf(author).thumb } : {},
    date: comment.created,
    date_gmt: comment.created,
    content: { rendered: comment.content },
    status: 'approved',
    can_delete: mayDelete(comment, eyes),
    can_reply: Boolean(viewer),
    can_report: Boolean(viewer) && !mayDelete(comment, eyes),
    reported: hasReported(eyes, 'comment', comment.id),
    _embedded: { author: authorOf(comment.author, eyes) },
  };
}

/**
 * Calls itself for each reply, down to comments without replies. This ends because a parent must
 * exist before its reply is added.
 */
const showBranch = (comment: Comment, eyes: Eyes): object => ({
  ...showComment(comment, eyes),
  children: repliesTo(comment, eyes).map((reply) => showBranch(reply, eyes)),
});

/** With `show_child`, only first-level comments count towards a page, and each holds its replies. */
export function listComments(call: Call, posts: string[]) {
  const isNested = isOn(call.query.show_child);
  // An empty `posts` means comments on everything. When nested, replies are left out here and come
  // back through `showBranch`; otherwise they would appear twice.
  const found = call.db.comments.filter(
    ({ post, parent }) => (!posts.length || posts.includes(String(post))) && !(isNested && parent),
  );
  // Sorted before it is cut, so that the order holds across pages.
  const page = paged(call, ordered(call, found, { date: ({ created }) => created }));
  return page.map((comment) => (isNested ? showBranch : showComment)(comment, call));
}

/** Members write plain text: empty lines part its paragraphs. */
const asParagraphs = (text: string) =>
  text
    .replaceAll(/<[^>]*>/g, '')
    .trim()
    .split(/\n{2,}/)
    .map((paragraph) => `<p>${paragraph.replaceAll('<', '&lt;').replaceAll('\n', '<br />')}</p>`)
    .join('\n');

export function addComment(call: Call, post: number) {
  const { db, body, viewer } = call;
  if (!viewer) throw new Refusal(401, 'rest_comment_login_required', 'Sorry, you must be logged in to comment.');
  // Catches 0 and also NaN, which a missing or unreadable post number becomes.
  if (!post) throw new Refusal(403, 'rest_comment_invalid_post_id', 'Sorry, you are not allowed to comment on this.');
  // Only posts can be closed. An id that is not among them, such as an assignment's, goes on.
  if (db.posts.some(({ id, isOpen }) => id === post && !isOpen)) {
    throw new Refusal(403, 'rest_comment_closed', 'Sorry, comments are closed for this item.');
  }
  // Text that is empty once made plain is refused before anything is stored.
  if (!plainText(body.content ?? ''))
    throw new Refusal(400, 'rest_comment_content_invalid', 'Invalid comment content.');
  const parent = Number(body.parent) || 0;
  // A reply must stay on its parent's item, or the nested list of one item would show comments of
  // another.
  if (parent && find(db.comments, parent, 'comment').post !== post) {
    throw new Refusal(400, 'rest_comment_invalid_parent', 'That comment belongs to something else.');
  }
  // Tags are removed first and any '<' left over is escaped. 'Hi', an empty line and 'Bye' become
  // two paragraphs, while a single line end becomes a break within one.
  const content = asParagraphs(body.content);
  const comment = { id: nextId(db.comments), post, parent, author: viewer.id, content, created: now() };
  db.comments.push(comment);
  return showComment(comment, call);
}

/** A comment's replies go with it. */
export function removeComment(call: Call, id: unknown) {
  signedIn(call);
  const comment = find(call.db.comments, id, 'comment');
  if (!mayDelete(comment, call)) {
    throw new Refusal(403, 'rest_cannot_delete', 'Sorry, you are not allowed to delete this comment.');
  }
  // Must come before the removal, since the replies are looked up in the database.
  const shown = showBranch(comment, call);
  // Collects the comment and its replies at every depth, whoever wrote them. Leaving some behind
  // would give them a parent that no longer exists.
  const branchOf = (one: Comment): Comment[] => [one, ...repliesTo(one, call).flatMap(branchOf)];
  const gone = branchOf(comment);
  call.db.comments = call.db.comments.filter((one) => !gone.includes(one));
  return shown;
}

export const comments: Routes = {
  'GET wp/v2/comments': (call) => listComments(call, listOf(call.query.post)),
  'POST wp/v2/comments': (call) => addComment(call, Number(call.body.post)),
  'DELETE wp/v2/comments/:id': (call) => removeComment(call, call.params.id),
};
