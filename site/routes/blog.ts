/*
 * Serves the journal: posts as web pages and as data, their archive and categories, and the
 * members' bookmarks. `showPost` is the common way out for a post; it takes the text from
 * `textOf`, so a restricted post is shortened in lists, related posts and bookmarks alike. Lists
 * are filtered and sorted first, then cut by `paged`, and only the posts of that page are built.
 * Bookmarks live in `db.bookmarks` as pairs of member and item, and a post's own answer looks up
 * whether the viewer has marked it.
 */
import type { Post } from '../data/blog.ts';
import { address, type Db } from '../data/index.ts';
import { authorOf, showComment } from './comments.ts';
import { accessTo, webPage } from './pages.ts';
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
  type Routes,
} from '../server/route.ts';
import { excerpt, plainText } from '../server/text.ts';
import { renderedTitle } from '../server/wordpress.ts';

/**
 * Categories exist only as names on posts, in order of first appearance. A category disappears
 * with its last post.
 */
export const categoriesOf = (db: Db) => [...new Set(db.posts.map(({ category }) => category))];
/**
 * The id is 601 plus the position, so the third category is 603. It is not stored: reordering the
 * posts can change it, and a name without posts gives 600.
 */
export const categoryId = (db: Db, name: string) => 601 + categoriesOf(db).indexOf(name);

const bookmarkOf = (post: Post, { db, viewer }: Eyes) => {
  // For a guest the member id is undefined and matches no mark, so the answer is false with id 0.
  const mark = db.bookmarks.find((one) => one.member === viewer?.id && one.item === post.id);
  return { is_bookmarked: Boolean(mark), bookmark_id: mark?.id ?? 0 };
};

/** Of a restricted post, only the first paragraph is given out. */
function textOf(post: Post, eyes: Eyes) {
  // Text and blocks are shortened together, since `showPost` sends both. The excerpt is made from
  // the result, so it can't reveal more either.
  const { content, blocks } = post;
  return accessTo(post, eyes).can_access
    ? { content, blocks }
    : { content: content.split('\n')[0]!, blocks: blocks.slice(0, 1) };
}

export function showPost(post: Post, eyes: Eyes) {
  const { db } = eyes;
  const { content, blocks } = textOf(post, eyes);
  // All comments on the post count here, replies to other comments included.
  const replies = db.comments.filter((comment) => comment.post === post.id);
  return {
    id: post.id,
    slug: post.slug,
    date: post.created,
    date_gmt: post.created,
    link: `${address}/journal/${post.slug}/`,
    type: 'post',
    title: renderedTitle(post.title),
    content: { rendered: content },
    excerpt: { rendered: `<p>${excerpt(content)}</p>` },
    content_native: blocks,
    author: post.author,
    categories: [categoryId(db, post.category)],
    comment_status: post.isOpen ? 'open' : 'closed',
    comments_count: String(replies.length),
    featured_media: post.hasPicture ? post.id : 0,
    tq_bookmark: bookmarkOf(post, eyes),
    tq_access: accessTo(post, eyes),
    _embedded: {
      author: authorOf(post.author, eyes),
      replies: [replies.map((comment) => showComment(comment, eyes))],
      ...(post.hasPicture && { 'wp:featuredmedia': [{ id: post.id, source_url: wideScene(post.id, 800) }] }),
      'wp:term': [[{ id: categoryId(db, post.category), name: post.category }]],
    },
  };
}

function listPosts(call: Call) {
  const { db, query } = call;
  const categories = listOf(query.categories);
  const wanted = listOf(query.include);
  // A filter that the query leaves out lets every post through, and those given must all match.
  // `after` and `before` leave out a post made at exactly that time.
  const found = db.posts
    .filter(
      (post) =>
        (!wanted.length || wanted.includes(String(post.id))) &&
        (!categories.length || categories.includes(String(categoryId(db, post.category)))) &&
        (!query.author || post.author === Number(query.author)) &&
        (!query.after || post.created > query.after) &&
        (!query.before || post.created < query.before) &&
        matches(query.search, post.title, plainText(post.content)),
    )
    .toSorted(newestFirst);
  // Unlike the community's lists, this one refuses pages beyond its end.
  if (Number(query.page) > 1 && found.length <= (Number(query.page) - 1) * (Number(query.per_page) || 10)) {
    // With 25 posts and 10 a page, page 3 passes because 25 is more than 20, while page 4 is
    // refused because 25 is not more than 30. Page 1 is allowed even when nothing was found.
    throw new Refusal(
      400,
      'rest_post_invalid_page_number',
      'The page number requested is larger than the number of pages available.',
    );
  }
  return paged(call, found).map((post) => showPost(post, call));
}

/**
 * If the post no longer exists, the mark is still shown, with an empty title and no embedded post.
 */
const showBookmark = ({ id, item }: Db['bookmarks'][number], eyes: Eyes) => ({
  id,
  item_id: item,
  type: 'post',
  title: eyes.db.posts.find((post) => post.id === item)?.title ?? '',
  _embedded: { post: eyes.db.posts.filter((post) => post.id === item).map((post) => showPost(post, eyes)) },
});

const bookmark = (call: Call, item: unknown) => {
  const { db } = call;
  const member = signedIn(call).id;
  // Marking an item twice gives back the first mark, so a member has at most one for each item.
  const known = db.bookmarks.find((one) => one.member === member && one.item === Number(item));
  const one = known ?? { id: nextId(db.bookmarks), member, item: Number(item) };
  if (!known) db.bookmarks.push(one);
  return showBookmark(one, call);
};

const forget = (call: Call, ids: number[]) => {
  const { id } = signedIn(call);
  // Only the member's own marks are taken; other ids are skipped without an error.
  const gone = call.db.bookmarks.filter((one) => one.member === id && ids.includes(one.id));
  call.db.bookmarks = call.db.bookmarks.filter((one) => !gone.includes(one));
  // The marks are out of the database by now, so the embedded posts already show `is_bookmarked`
  // as false.
  return gone.map((one) => ({ deleted: true, previous: showBookmark(one, call) }));
};

export const blog: Routes = {
  'GET /journal/:slug/': (call) => {
    const post = call.db.posts.find(({ slug }) => slug === call.params.slug);
    if (!post) throw new Refusal(404, 'not_found', 'Page not found');
    // The page uses the shortened text as well, so following the link of a restricted post shows
    // no more than the app does.
    return webPage(call, post.title, textOf(post, call).content);
  },
  'GET wp/v2/posts': listPosts,
  'GET wp/v2/posts/archive': ({ db }) =>
    Object.entries(Object.groupBy(db.posts, ({ created }) => created.slice(0, 7))).map(([month, inside]) => ({
      year: month.slice(0, 4),
      month: month.slice(5),
      count: inside!.length,
    })),
  'GET wp/v2/posts/:id': (call) => showPost(find(call.db.posts, call.params.id, 'post'), call),
  'GET wp/v2/posts/:id/related-posts': (call) => {
    const { category, id } = find(call.db.posts, call.params.id, 'post');
    const others = call.db.posts.filter((post) => post.id !== id);
    // Posts of the same category give 1 and the rest 0, so they come first. The sort is stable,
    // which keeps the stored order within both groups.
    const related = others.toSorted((a, b) => Number(b.category === category) - Number(a.category === category));
    return paged(call, related, 3).map((post) => showPost(post, call));
  },
  'GET wp/v2/categories': (call) =>
    paged(call, categoriesOf(call.db)).map((name) => ({
      id: categoryId(call.db, name),
      name,
      slug: name.toLowerCase(),
      count: call.db.posts.filter(({ category }) => category === name).length,
    })),

  'GET tessarine/v1/bookmark-types': () => ({ post: { title: 'Posts', singular: 'Post' } }),
  'GET tessarine/v1/bookmark-types/:type': () => ({ title: 'Posts', singular: 'Post' }),
  // One path serves a type's list and the mark of one item.
  'GET tessarine/v1/bookmarks/:which': (call) => {
    const { id } = signedIn(call);
    const mine = call.db.bookmarks.filter(({ member }) => member === id);
    // A type such as 'post' becomes NaN and leads to the list, while '12' asks for the mark on
    // item 12. An item without a mark gives an empty object.
    const item = Number(call.params.which);
    if (item) return mine.filter((one) => one.item === item).map((one) => showBookmark(one, call))[0] ?? {};
    // New marks are added at the end, so reversing puts the latest first.
    return { type: call.params.which, bookmarks: mine.toReversed().map((one) => showBookmark(one, call)) };
  },
  'POST tessarine/v1/bookmarks': (call) => bookmark(call, find(call.db.posts, call.body.item_id, 'post').id),
  'POST tessarine/v1/bookmarks/batch': (call) =>
    Object.values<{ item_id: number }>(call.body.bookmarks ?? {}).map(({ item_id: item }) => bookmark(call, item)),
  'DELETE tessarine/v1/bookmarks/:id': (call) => {
    // `forget` returns an empty list if the id is unknown or belongs to another member, and both
    // end in the same 404.
    const [gone] = forget(call, [Number(call.params.id)]);
    if (!gone) throw new Refusal(404, 'rest_bookmark_invalid_id', 'Invalid bookmark ID.');
    return gone;
  },
  'DELETE tessarine/v1/bookmarks': (call) => forget(call, listOf(call.body.bookmark_ids ?? call.body.ids).map(Number)),
};
