/** A first-level comment has depth 0. Replies below this depth stand in one flat list. */
export const MAX_COMMENT_DEPTH = 2;

export const indentation = 20;
/** The width of the line that joins a reply to its parent. */
export const LINE_SIZE = indentation / 7;

export const avatarSize = (depth: number) => (depth < 1 ? 35 : 25);
export const commentsIndentation = (depth: number) => 10 + (depth <= MAX_COMMENT_DEPTH ? 35 : 25);

/** The comments of one level; on the last level each is followed by all its replies. */
export const getComments = <Comment extends { children: Comment[] }>(list: Comment[], depth: number): Comment[] =>
  depth < MAX_COMMENT_DEPTH ? list : list.flatMap((comment) => [comment, ...getComments(comment.children, depth)]);
