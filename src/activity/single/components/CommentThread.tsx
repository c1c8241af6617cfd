/*
 * Shows a post's comments and, depending on the item's state, placeholders while they load, a
 * failure with a retry, or word that there are none. What the comments need at every depth travels
 * through CommentTreeContext rather than through props. A retry dispatches the request for the
 * whole post, after which the item's own flags decide what shows next.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { useOnline } from '@/store/react/useOnline';
import { EmptyListView } from '@/ui/lists';
import { FailedPage } from '@/ui/lists/failures';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { activityActions } from '../../actions';
import { renderComments } from '../../comments/components/ActivityCommentList';
import { FadingActivityComments } from '../../comments/components/FadingActivityComments';
import { CommentTreeContext, type CommentTree } from '../../comments/context';
import type { ActivityViewModel } from '../../viewModel';

/**
 * Apart from these two, the props are the context's own fields, which are passed on to the
 * comments.
 */
interface Props extends CommentTree {
  item: ActivityViewModel;
  placeholderCount: number;
}

/** A post's comments, or what stands in their place. */
export function CommentThread({ item, placeholderCount, ...props }: Props) {
  const {
    attemptDeepLink,
    onShouldStartLoadWithRequest,
    commentDisabled,
    replyingItemId,
    setReplyTo,
    onCommentExitCommentPress,
  } = props;
  const { t } = useLook();
  const online = useOnline();
  const dispatch = useDispatch();
  // A new object on every render would make all readers of the context render again. A field that
  // is added here has to be added to the list of dependencies too, or the comments would keep its
  // old value.
  const tree = useMemo(
    () => ({
      actionsList: [],
      attemptDeepLink,
      onShouldStartLoadWithRequest,
      commentDisabled,
      replyingItemId,
      setReplyTo,
      onCommentExitCommentPress,
    }),
    [
      attemptDeepLink,
      onShouldStartLoadWithRequest,
      commentDisabled,
      replyingItemId,
      setReplyTo,
      onCommentExitCommentPress,
    ],
  );
  // Of a post that didn't load either, nobody knows how many there are.
  const hasFailed = item.commentsFailed && !item.children.length && (item.commentCount > 0 || !item.activityData);
  // If 10 comments are there and a later page fails, hasFailed is false and they stay without a
  // failure page. A loaded post with a count of 0 gets the empty view even if the request for its
  // comments failed.
  return (
    <CommentTreeContext value={tree}>
      <View style={styles.comments}>{item.can_comment === true && renderComments({ item, depth: 0 })}</View>
      {item.commentsLoading && <FadingActivityComments count={placeholderCount} />}
      {hasFailed && <FailedPage onRetry={() => dispatch(activityActions.activityFetchRequest({ id: item.id }))} />}
      {!hasFailed && !item.commentsLoading && item.commentCount === 0 && (
        <EmptyListView
          online={online}
          emptyText={{ title: t('photos:noComments'), text: '', icon: { fontIconName: 'comment-slash', weight: 400 } }}
        />
      )}
    </CommentTreeContext>
  );
}

const styles = StyleSheet.create({ comments: { paddingHorizontal: GUTTER } });
