import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useMemo } from 'react';
import { useDeeplinkClickHandler } from '@/navigation';
import type { AppListProps } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import type { ActivityRecord } from '../cache/record';
import { usePrivacyChange } from '../item/components/ActivityPrivacyPicker';
import { clearReactions } from '../reactionSignals';
import { FeedRow, type FeedRowProps } from './components/FeedRow';

type Place = Pick<
  FeedRowProps,
  'activityPageType' | 'activitiesFilter' | 'isGroupScreen' | 'isProfileList' | 'errorMessage'
>;

/**
 * A post keeps its key when others arrive above it, so that the list keeps the reader's place. A page may repeat a
 * post of the page before: the repetition gets a key of its own.
 */
function keysOf(posts: readonly ActivityRecord[]) {
  const seen = new Map<number, number>();
  return posts.map(({ id }) => {
    const times = seen.get(id) ?? 0;
    seen.set(id, times + 1);
    return `${id}-${times}`;
  });
}

/** What all feeds share: their rows, their empty text, and the privacy picker that the rows open. */
export function useFeedRows(posts: readonly ActivityRecord[], place: Place) {
  const { activityPageType, activitiesFilter, isGroupScreen, isProfileList, errorMessage } = place;
  const { t, colors } = useLook();
  const { attemptDeepLink, onShouldStartLoadWithRequest, loadingDeepLink } = useDeeplinkClickHandler(useNavigation());
  const { onChangePrivacy, changingId, picker } = usePrivacyChange();
  const keys = useMemo(() => keysOf(posts), [posts]);

  useEffect(() => clearReactions(), [posts]);

  const renderItem = useCallback(
    ({ item, index }: { item: ActivityRecord; index: number }) => (
      <FeedRow
        record={item}
        index={index}
        privacyModalVisible={changingId === item.id}
        {...{ activityPageType, activitiesFilter, isGroupScreen, isProfileList, errorMessage }}
        {...{ attemptDeepLink, onShouldStartLoadWithRequest, onChangePrivacy }}
      />
    ),
    [
      changingId,
      activityPageType,
      activitiesFilter,
      isGroupScreen,
      isProfileList,
      errorMessage,
      attemptDeepLink,
      onShouldStartLoadWithRequest,
      onChangePrivacy,
    ],
  );

  const listProps = {
    renderItem,
    keyExtractor: ({ id }, index) => keys[index] ?? String(id),
    hideRefreshControlOnLiveEvents: true,
    emptyText: {
      title: t('empty:activitiesTitle'),
      text: t('empty:activitiesText'),
      icon: { fontIconName: 'activity-slash', weight: 400 },
      webIcon: 'IconEmptyactivities',
      color: colors.borderColor,
    },
  } satisfies AppListProps<ActivityRecord>;
  return { listProps, picker, loadingDeepLink: Boolean(loadingDeepLink) };
}
