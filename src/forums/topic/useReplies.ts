import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'react-redux';
import type { ForumReply, ForumTopic } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import type { RootState } from '@/store/state';
import { useRetryOnline } from '@/ui/react/useRetryOnline';
import { useWhen } from '@/ui/react/useWhen';
import { singleTopicActions } from './actions';
import { getReplies } from './selectors';
import { isLoadingAllowed } from './singleTopic';

const none: readonly ForumReply[] = [];

/** The store holds one topic's replies at a time; undefined while they are another's. */
const windowOf = ({ singleTopic }: RootState, topicId: Id) =>
  isSameId(singleTopic.windowTopicId, topicId) ? singleTopic : undefined;

/** Loads a topic's replies while its screen is in view, and gives the props of their list. */
export function useReplies(topic: ForumTopic, replyId?: Id, replyPageNumber?: string) {
  const store = useStore<RootState>();
  const actions = useActions(singleTopicActions);
  const online = useOnline();
  const isFocused = useIsFocused();
  const own = useAppSelector((state) => windowOf(state, topic.id));
  const isLoaded = Boolean(own?.replies);
  const isIdle = !own || own.bottomLoadingState === 'idle';
  const isBottomLoadingMore = own?.bottomLoadingState === 'loading';
  const isRefreshing = own?.bottomLoadingState === 'refreshing' || own?.topLoadingState === 'refreshing';
  const failed = Boolean(own?.repliesLoadingErrorCode) && isIdle;
  const loadMoreBottomAllowed = Boolean(own && isLoaded && isLoadingAllowed(own, 'bottom'));

  // The last rows stay until new ones come, so that the list is not blank after a reply or under another topic.
  const loaded = useAppSelector((state) => (windowOf(state, topic.id)?.replies ? getReplies(state) : undefined));
  const [replies, setReplies] = useState<typeof loaded>();
  if (loaded && loaded !== replies) setReplies(loaded);

  const readWindow = useEffectEvent(() => windowOf(store.getState(), topic.id));
  useEffect(() => {
    const release = () => {
      if (readWindow()) actions.repliesExit();
    };
    // A reply from the feed leaves its page behind.
    release();
    return release;
  }, [actions]);

  // A link may lead to another reply of the topic that is open.
  useEffect(() => {
    if (replyId && readWindow()?.replies) actions.repliesExit();
  }, [replyId, actions]);

  const loadInitialReplies = () =>
    replyId
      ? actions.repliesRequestedWithPendingReply(topic, replyId, Number(replyPageNumber) || undefined)
      : actions.repliesRequested(topic);
  const needsFirst = isFocused && online && !isLoaded && isIdle && !failed;
  useWhen(needsFirst, loadInitialReplies);

  const refresh = () => actions.replyRefresh(topic);
  const loadMore = () => actions.repliesRequested(topic);
  const retry = () => {
    if (!isLoaded) return loadInitialReplies();
    return loadMoreBottomAllowed ? loadMore() : refresh();
  };
  useRetryOnline(failed ? retry : undefined);
  return {
    hasPendingPage: isLoaded && Boolean(replyId) && isSameId(own?.resultForPendingId, replyId),
    list: {
      data: replies ?? none,
      loaded: isLoaded,
      loading: isBottomLoadingMore,
      refreshing: isRefreshing,
      failed,
      onRetry: retry,
      onRefresh: () => online && refresh(),
      onEndReached: () => loadMoreBottomAllowed && !failed && loadMore(),
    },
  };
}
