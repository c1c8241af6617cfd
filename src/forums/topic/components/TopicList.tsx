/*
 * Builds the lists of discussions for forums and for tags. `TopicListConnected` adds the common
 * row and empty text to a source, which says where the ids are kept, how the topics are selected
 * and which action requests them. `TopicRow` then turns each stored topic into a view model and
 * hands it to `TopicItem` or to a custom row.
 */
import { useNavigation } from '@react-navigation/native';
import { memo, useMemo } from 'react';
import type { Id } from '@/lib/id';
import { useReport } from '@/activity/reporting';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTranslation } from '@/i18n';
import { useToUserBasedOnSettings } from '@/navigation';
import { getPlatformSettings } from '@/store/config';
import type { ForumTopic } from '@/api/records';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { listScreen, type ListDefinition } from '@/ui/lists/listScreen';
import { useLook } from '@/ui/theme/look';
import { useFormatDate } from '@/ui/react/useFormatDate';
import { forumsActions } from '../../forum/actions';
import { tagTopicsRequested } from '../../tag/actions';
import { getTagTopics } from '../../tag/selectors';
import { topicActionButtons } from '../actionButtons';
import { topicsActions } from '../actions';
import { getTopics } from '../selectors';
import { topicToViewModel } from '../viewModel';
import { TopicItem } from './TopicItem';

interface RowProps {
  item: ForumTopic;
  index: number;
  showForum?: boolean;
}

/**
 * Takes handlers, settings and theme from hooks, so a list needs to pass only the topic, its index
 * and `showForum`.
 */
export const TopicRow = memo(({ item: topic, index, showForum }: RowProps) => {
  const { global, colors } = useLook();
  const { t } = useTranslation('topics');
  const formatDateFunc = useFormatDate();
  const settings = useAppSelector(getPlatformSettings);
  const onReport = useReport('forum_topic');
  const topicActions = useActions(topicsActions);
  const { navigateToForum } = useActions(forumsActions);
  const toUserBasedOnSettings = useToUserBasedOnSettings(useNavigation());
  // Rebuilt only when the topic or one of these handlers changes. A handler created inline would
  // defeat this, so anything added here needs a stable identity.
  const model = useMemo(
    () => topicToViewModel(topic, { t, topicActions, toUserBasedOnSettings, navigateToForum }),
    [topic, t, topicActions, toUserBasedOnSettings, navigateToForum],
  );
  // The buttons are built from the stored topic, not the model, because their conditions read
  // `action_states`.
  return (
    <HookComponent
      Default={TopicItem}
      Custom={getExternalCodeSetup().topicsApi.TopicItemComponent}
      topic={model}
      actionButtons={topicActionButtons({ topic, settings, onReport })}
      firstItem={index === 0}
      formatDateFunc={formatDateFunc}
      styles={{ global, colors }}
      showForum={showForum}
      t={t}
    />
  );
});

/**
 * `Row` and `empty` are left out since `TopicListConnected` sets them, after spreading the source.
 */
type TopicSource<Props> = Omit<ListDefinition<ForumTopic, Props>, 'Row' | 'empty'>;

/** Makes a list of discussions from where they are kept and how they are asked for. */
export const TopicListConnected = <Props extends object>(source: TopicSource<Props>) =>
  listScreen<ForumTopic, Props>({
    ...source,
    Row: TopicRow,
    empty: {
      title: 'empty:topicsTitle',
      text: 'empty:topicsText',
      icon: { fontIconName: 'comments-slash', weight: 400 },
    },
  });

/** The discussions of one forum, or of all. */
export const ForumTopicsContainer = TopicListConnected<{ forumId?: Id }>({
  slice: 'topics',
  // Zero stands for all forums and has to match the default in `topicsLoadRequest`, so that the
  // list is read under the same parent it was requested for.
  parentId: ({ forumId = 0 }) => forumId,
  data: getTopics,
  request: topicsActions.topicsLoadRequest,
});

/** The discussions that carry a tag, from all forums. */
export const TagTopicsContainer = TopicListConnected<{ tagsParam: string }>({
  slice: 'tagTopics',
  // The tag takes the place that the forum id has above, which keeps the lists of different tags
  // apart.
  parentId: ({ tagsParam }) => tagsParam,
  data: getTagTopics,
  request: tagTopicsRequested,
});
