/*
 * Gathers what a feed needs for its list. The props from `useReadingPlace` come first, then the
 * row renderer and the empty text are added to them. The caller also gets the request function,
 * the picker and a flag for a deep link that is loading. The id from the privacy hook flows into
 * the rows, so that each can tell whether its own post is being changed.
 */
import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { useDeeplinkClickHandler } from '@/navigation';
import type { AppListProps } from '@/ui/lists';
import { useLook } from '@/ui/theme/look';
import type { ActivityRecord } from '../cache/record';
import { usePrivacyChange } from '../item/components/ActivityPrivacyPicker';
import { clearReactions } from '../reactionSignals';
import { FeedRow, type FeedRowProps } from './components/FeedRow';
import { useReadingPlace, type Feed } from './useReadingPlace';

type Place = Pick<
  FeedRowProps,
  'activityPageType' | 'activitiesFilter' | 'isGroupScreen' | 'isProfileList' | 'errorMessage'
>;

/** What all feeds share: their rows, their empty text, their requests, and the privacy picker that the rows open. */
export function useFeedRows(feed: Feed, place: Place) {
  // Taken apart so that `renderItem` depends on the single values: a caller may pass a new `place`
  // object on each render without renewing the rows.
  const { activityPageType, activitiesFilter, isGroupScreen, isProfileList, errorMessage } = place;
  const { t, colors } = useLook();
  const { attemptDeepLink, onShouldStartLoadWithRequest, loadingDeepLink } = useDeeplinkClickHandler(useNavigation());
  const { onChangePrivacy, changingId, picker } = usePrivacyChange();
  const { fetchRequest, listProps: placeKeeping } = useReadingPlace(feed);

  // Also runs on mount, then each time `feed.data` is another array. Data that was rebuilt on
  // every render would clear the reactions every time.
  useEffect(() => clearReactions(), [feed.data]);

  // `changingId` has to be among the dependencies, or a row would keep an outdated
  // `privacyModalVisible`.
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
    ...placeKeeping,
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
  // Nothing here draws `picker`, so the caller has to place it in its own output.
  return { listProps, fetchRequest, picker, loadingDeepLink: Boolean(loadingDeepLink) };
}
