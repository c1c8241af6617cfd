/*
 * Shows the discussions of the tag in the route's `tagsParam`, with the filter fixed to 'recent'.
 */
import { getParam, type ScreenInputs } from '@/navigation';
import { capitalizeString } from '@/lib/text';
import { defaultTagTopicFilter } from '../reducers';
import { TagTopicsContainer } from '../../topic/components/TopicList';

/** The discussions that carry a tag. */
export default function TopicsTagScreen({ navigation, route }: ScreenInputs<'TopicsTagScreen'>) {
  // The raw value goes on as the list's parent id; only the title is capitalized.
  const tag = getParam('tagsParam', route);
  return (
    <TagTopicsContainer
      screenTitle={capitalizeString(tag)}
      showSearch
      navigation={navigation}
      filter={defaultTagTopicFilter}
      tagsParam={tag}
    />
  );
}
