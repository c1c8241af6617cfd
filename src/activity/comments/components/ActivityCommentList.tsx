import { memo, useRef, type ComponentRef } from 'react';
import { View } from 'react-native';
import { getPlatformSettings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { getActivityById } from '../../cache/selectors';
import type { ActivityViewModel } from '../../viewModel';
import { useCommentTree } from '../context';
import { getComments, MAX_COMMENT_DEPTH } from '../layout';
import { ActivityCommentItem } from './ActivityCommentItem';
import { Branch } from './lines';
import { ViewRepliesButton } from './ViewRepliesButton';
import { WriteReplyBox } from './WriteReplyBox';

interface Props {
  item: ActivityViewModel;
  depth: number;
}

function hasUnloadedReplies(
  state: RootState,
  { id, commentCount, levelCommentCount, children, parentId }: ActivityViewModel,
) {
  if (commentCount <= children.length) return false;
  // After an empty page there are none to load, whatever the count says.
  if (getActivityById(state)(id)?.isThereAnyMoreComments === false) return false;
  // A comment counts the replies to its replies too; the level's count, known after the first page, doesn't.
  if (!levelCommentCount) {
    const accountedFor = children.reduce((sum, reply) => sum + 1 + reply.commentCount, 0);
    const parentActivity = getActivityById(state)(parentId);
    return commentCount > accountedFor && !parentActivity?.hideLoadMore;
  }
  const commentsPerPage = Number(getPlatformSettings(state).tq_activity_comment_loading) || 0;
  return levelCommentCount > Math.max(commentsPerPage, children.length);
}

/** A comment with its replies, and the row that loads more of them. */
const ActivityComment = memo(function ActivityComment({ item, depth }: Props) {
  const hasMore = useAppSelector((state) => hasUnloadedReplies(state, item));
  const replies = renderComments({ item, depth: depth + 1, isFollowed: hasMore });
  return (
    <>
      <ActivityCommentItem item={item} depth={depth} hasStem={Boolean(replies) || hasMore} />
      {replies}
      {hasMore && (
        <Branch depth={depth + 1} isLast>
          <ViewRepliesButton item={item} depth={depth + 1} />
        </Branch>
      )}
    </>
  );
});

interface ListProps extends Props {
  /** Another row comes after the list, so its line goes on. */
  isFollowed?: boolean;
}

function ActivityCommentList({ item, depth, isFollowed }: ListProps) {
  const { commentDisabled, setReplyTo } = useCommentTree();
  const view = useRef<ComponentRef<typeof View>>(null);
  const comments = getComments(item.children, depth);
  const hasReplyBox = depth === 1 && !commentDisabled;
  return (
    <View ref={view} collapsable={false}>
      {comments.map((comment, at) => (
        <Branch key={comment.id} depth={depth} isLast={at === comments.length - 1 && !hasReplyBox && !isFollowed}>
          <ActivityComment item={comment} depth={depth} />
        </Branch>
      ))}
      {hasReplyBox && (
        <Branch depth={depth} isLast={!isFollowed} fadesIn>
          <WriteReplyBox depth={depth} onCommentReplyButtonPress={() => setReplyTo({ item, view: view.current })} />
        </Branch>
      )}
    </View>
  );
}

/** The comments of a post, or the replies to a comment. Deeper replies stand in the last level's list already. */
export const renderComments = (props: ListProps) =>
  props.depth > MAX_COMMENT_DEPTH || !props.item.children.length ? null : <ActivityCommentList {...props} />;
