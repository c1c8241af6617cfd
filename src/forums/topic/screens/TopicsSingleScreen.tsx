import { useEffect } from 'react';
import type { ForumTopic } from '@/api/records';
import type { ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { TopicPage } from '../components/TopicPage';
import { getTopicsMap } from '../selectors';

/** One discussion with its replies. */
export default function TopicsSingleScreen({
  navigation,
  route,
  topic,
}: ScreenInputs<'TopicsSingleScreen'> & { topic?: ForumTopic }) {
  const params = route.params ?? {};
  const given = params.topic ?? topic;
  const record = useAppSelector((state) => given && (getTopicsMap(state).get(String(given.id)) ?? given));

  useEffect(() => {
    if (!given && navigation.isFocused()) navigation.goBack();
  }, [given, navigation]);

  // After a merge, split or move the same screen starts anew with the destination.
  return record ? <TopicPage key={record.id} record={record} params={params} /> : null;
}
