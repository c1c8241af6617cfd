import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useState } from 'react';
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

const viewabilityConfig = { minimumViewTime: 0 };

/**
 * The list holds on to the first row in view by its key. For a reader at the top that would hide new posts above the
 * screen, so there all rows get new keys when another post becomes the first.
 */
function useRowKeys(posts: readonly ActivityRecord[]) {
  const firstId = posts[0]?.id;
  const [isAtTop, setAtTop] = useState(true);
  const [top, setTop] = useState({ firstId, edition: 0 });
  if (top.firstId !== firstId) setTop({ firstId, edition: top.edition + Number(isAtTop) });

  const keys = useMemo(() => keysOf(posts), [posts]);
  const onViewableItemsChanged = useCallback(
    ({ viewableItems }: { viewableItems: { index: number | null }[] }) => setAtTop(!viewableItems[0]?.index),
    [],
  );
  const keyExtractor = (_: ActivityRecord, index: number) => `${top.edition}-${keys[index]}`;
  return { keyExtractor, onViewableItemsChanged, viewabilityConfig };
}

/** What all feeds share: their rows, their empty text, and the privacy picker that the rows open. */
export function useFeedRows(posts: readonly ActivityRecord[], place: Place) {
  const { activityPageType, activitiesFilter, isGroupScreen, isProfileList, errorMessage } = place;
  const { t, colors } = useLook();
  const { attemptDeepLink, onShouldStartLoadWithRequest, loadingDeepLink } = useDeeplinkClickHandler(useNavigation());
  const { onChangePrivacy, changingId, picker } = usePrivacyChange();
  const rowKeys = useRowKeys(posts);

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
    ...rowKeys,
    renderItem,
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
