/*
 * Turns comments and posts from the API into flat records for the screens. Each model spreads the
 * raw record first and lays its own fields over it, so content, for one, is no longer an object
 * but its rendered text. The order matters: spread last, the raw fields would win.
 */
import { formatDate } from '@/lib/dates';
import type { BlogComment, BlogPost } from '@/api/records';
import { titleTrim } from '@/lib/text';
import { articleIcon, authorAvatarOf, authorNameOf, pictureOf } from '@/store/viewModels/shared';

type Config = { language: string };

/**
 * The user's id falls from the embedded author to the plain author field and then to 0, and ||
 * passes over a 0 on the way. The name goes the other way: the comment's own comes before that of
 * the author's record.
 */
export function commentToViewModel<Comment extends BlogComment>(comment: Comment, config: Config) {
  return {
    ...comment,
    canDelete: comment.can_delete ?? false,
    canReport: comment.can_report ?? false,
    canReply: comment.can_reply ?? false,
    content: comment.content?.rendered ?? '',
    authorUrl: comment.author_url ?? '',
    date: formatDate(config.language)(comment.date_gmt),
    userId: comment._embedded?.author?.[0]?.id || comment.author || 0,
    authorName: titleTrim(comment.author_name) || authorNameOf(comment),
  };
}

export function blogToViewModel<Post extends BlogPost>(post: Post, config: Config) {
  const { _embedded } = post;
  const picture = pictureOf(post);
  // The site embeds one list per taxonomy, and only the first is read here.
  const terms = _embedded?.['wp:term']?.[0];
  return {
    ...post,
    id: post.id ?? 0,
    title: post.title?.rendered ?? '',
    contentNative: post.content_native ?? '',
    content: post.content?.rendered ?? '',
    hasPassword: post.content?.protected ?? false,
    authorName: authorNameOf(post),
    avatar: authorAvatarOf(post) || _embedded?.author?.[0]?.avatar_urls?.['96'] || '',
    date: formatDate(config.language, false, 'll')(post.date_gmt),
    commentCount: post.comments_count ?? 0,
    allowComments: post.comment_status === 'open',
    replies: _embedded?.replies?.[0] ?? [],
    tq_bookmark: post.tq_bookmark ?? { is_bookmarked: false, bookmark_id: 0 },
    featuredImage: picture ?? articleIcon,
    coverImage: picture ?? '',
    // In the place of those that a reader may not see, the site sends an error.
    categoriesList: Array.isArray(terms) ? terms.map(({ name }) => name) : [],
  };
}
