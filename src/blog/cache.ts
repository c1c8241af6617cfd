/*
 * Keeps blog posts by id and patches them when a comment or a bookmark changes. Whole posts come
 * in from the answers of several requests. The later handlers change one field of one post, so
 * that a new count or mark shows without another request.
 */
import type { Map } from 'immutable';
import type { BlogComment, BlogPost } from '@/api/records';
import type { Id } from '@/lib/id';
import { ActionTypes as Types } from '@/store/actionTypes';
import { changeRecord } from '@/store/lists';
import { createByIdCache } from '@/store/records/byIdCache';
import { BlockTypes } from '@/store/records/contentBlocks';
import { integer } from '@/store/viewModels/shared';

type Posts = Map<string, BlogPost>;

/** The site sends the count as a string. */
const addComments = (posts: Posts, id: Id | undefined, added: number) =>
  changeRecord(posts, id, (post) => ({
    ...post,
    comments_count: String(Math.max(0, integer(post.comments_count) + added)),
  }));

/**
 * The initial 1 is the comment itself, and each reply adds its own total. A comment with two
 * replies, one of which has a reply, gives 1 + 1 + 2 = 4.
 */
const countWithReplies = ({ children }: BlogComment): number =>
  (children ?? []).reduce((count, reply) => count + countWithReplies(reply), 1);

/**
 * Replaces the whole tq_bookmark object, so the flag and the id are set together.
 */
const mark = (posts: Posts, id: Id, is_bookmarked: boolean, bookmark_id: number) =>
  changeRecord(posts, id, (post) => ({ ...post, tq_bookmark: { is_bookmarked, bookmark_id } }));

export const blogCache = createByIdCache<BlogPost>('blogCache', ['tq_bookmark', 'comments_count'], (answered) => ({
  ...answered([Types.BLOCK_CONTENT_DATA_SUCCESS, Types.GROUP_BLOCK_CONTENT_DATA_SUCCESS], ({ block, response }) =>
    block.type === BlockTypes.PLEXARN_POSTS ? response.entities.post : undefined,
  ),
  ...answered(
    [
      Types.BLOG_REQUEST_SUCCESS,
      Types.PROFILE_BLOG_REQUEST_SUCCESS,
      Types.BLOG_SINGLE_RELATED_POSTS_SUCCESS,
      Types.BOOKMARKED_ITEMS_SUCCESS,
    ],
    ({ response }) => response.entities.post,
  ),
  ...answered([Types.POST_FETCH_SUCCESS], ({ post }) => [post]),

  [Types.ACTIVITY_REPLY_SUCCESS]: (posts, { blogId }) => addComments(posts, blogId, 1),
  [Types.BLOG_COMMENT_SUCCESS]: (posts, { comment }) => addComments(posts, comment.post, 1),
  // The replies go with their comment: a count of "10" becomes "6" when a comment with three
  // replies is deleted.
  [Types.BLOG_COMMENT_DELETE_SUCCESS]: (posts, { comment }) =>
    addComments(posts, comment.post, -countWithReplies(comment)),

  // A guest's mark has no id, and is none that the site knows of.
  [Types.BOOKMARK_NEW_SUCCESS]: (posts, { id, bookmark_id }) => mark(posts, id, bookmark_id > 0, bookmark_id),
  [Types.BOOKMARK_DELETE_SUCCESS]: (posts, { id }) => mark(posts, id, false, 0),
}));
