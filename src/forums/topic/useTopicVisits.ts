import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { useDispatch, useStore } from 'react-redux';
import type { ForumTopic } from '@/api/records';
import { isSameId } from '@/lib/id';
import { bulkRecourcesByUrlRequest } from '@/navigation/links/urls';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import { isOutdated } from '@/store/records/byIdCache';
import { concatNativeContent } from '@/store/records/contentBlocks';
import type { RootState } from '@/store/state';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { singleTopicActions } from './actions';
import { loadTopic } from './loadTopic';
import { getTopicsMap } from './selectors';

/** Tells the store when a topic's screen comes and goes, and leaves it once the topic is in the trash. */
export function useTopicVisits(topic: ForumTopic, goBack: () => void) {
  const store = useStore<RootState>();
  const dispatch: Dispatch = useDispatch();
  const isFocused = useIsFocused();

  const start = useEffectEvent(() => {
    const blocks = Array.isArray(topic.content_native) ? topic.content_native : [];
    // A topic that came with a link or a post isn't cached. The site answers each change of it without its author and
    // group, which the cache keeps. The link may have been looked up long ago.
    const isBrought = topic._embedded && !getTopicsMap(store.getState()).has(String(topic.id));
    if (isBrought) store.dispatch(singleTopicActions.topicRequestSuccess(topic));
    store.dispatch(singleTopicActions.singleTopicStarted({ topic }));
    if (isBrought) void dispatch(loadTopic(topic.id));
    store.dispatch(bulkRecourcesByUrlRequest(concatNativeContent(blocks).trim() || topic.content?.raw || ''));
  });
  const stop = useEffectEvent(
    () => void store.dispatch(singleTopicActions.singleTopicStopped({ topicId: topic.id, topic })),
  );
  useEffect(() => {
    if (!isFocused) return undefined;
    start();
    return () => stop();
  }, [isFocused]);

  useWhenSet(
    useAppSelector(({ topicCache }) => isOutdated(topicCache, topic.id)),
    () => void dispatch(loadTopic(topic.id)),
  );

  const isTrashed = useAppSelector(({ singleTopic }) => isSameId(singleTopic.trashTopicResult?.id, topic.id));
  const leave = useEffectEvent(goBack);
  useEffect(() => {
    if (isTrashed && isFocused) leave();
  }, [isTrashed, isFocused]);
}
