import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { useDispatch } from 'react-redux';
import type { ForumTopic } from '@/api/records';
import { isSameId } from '@/lib/id';
import { bulkRecourcesByUrlRequest } from '@/navigation/links/urls';
import { useAppSelector } from '@/store/react/useAppSelector';
import { concatNativeContent } from '@/store/records/contentBlocks';
import { singleTopicActions } from './actions';

/** Tells the store when a topic's screen comes and goes, and leaves it once the topic is in the trash. */
export function useTopicVisits(topic: ForumTopic, goBack: () => void) {
  const dispatch = useDispatch();
  const isFocused = useIsFocused();

  const start = useEffectEvent(() => {
    const blocks = Array.isArray(topic.content_native) ? topic.content_native : [];
    dispatch(singleTopicActions.singleTopicStarted({ topic }));
    dispatch(bulkRecourcesByUrlRequest(concatNativeContent(blocks).trim() || topic.content?.raw || ''));
  });
  const stop = useEffectEvent(() => void dispatch(singleTopicActions.singleTopicStopped({ topicId: topic.id, topic })));
  useEffect(() => {
    if (!isFocused) return undefined;
    start();
    return () => stop();
  }, [isFocused]);

  const isTrashed = useAppSelector(({ singleTopic }) => isSameId(singleTopic.trashTopicResult?.id, topic.id));
  const leave = useEffectEvent(goBack);
  useEffect(() => {
    if (isTrashed && isFocused) leave();
  }, [isTrashed, isFocused]);
}
