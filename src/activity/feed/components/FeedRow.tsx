/*
 * Draws one post of a feed, with a slot for custom code before and after it. The record from the
 * props first gets the pin fields the store keeps for this feed's filter, then becomes a view
 * model, and that is what `ActivityItem` shows. The row is memoised, so a parent's redraw reaches
 * it only with changed props.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useTheme } from '@/ui/theme';
import type { ActivityRecord } from '../../cache/record';
import { ActivityItem, type ActivityItemProps } from '../../item/components/ActivityItem';
import { tabletColumn } from '../../item/sizes';
import { useActivityViewModel } from '../../useActivityViewModel';

export interface FeedRowProps extends Omit<ActivityItemProps, 'item'> {
  record: ActivityRecord;
  index: number;
  isProfileList?: boolean;
}

/** The feed's pinned post is drawn pinned, whatever a later answer says of it. */
function usePinned(record: ActivityRecord, filter = '') {
  // Rows of other posts keep getting undefined here, so a new pin does not redraw them.
  const pinned = useAppSelector(({ activities }) => {
    const post = activities.pin.pinnedPosts.get(filter);
    return post?.id === record.id ? post : undefined;
  });
  // Only the two pin fields are laid over the record. The memo keeps the object the same between
  // renders, so the view model is not handed a new record each time.
  return useMemo(
    () => (pinned ? { ...record, is_pinned: pinned.is_pinned, can_pin: pinned.can_pin } : record),
    [record, pinned],
  );
}

/** A post in any feed. */
export const FeedRow = memo(({ record, index, isProfileList, onChangePrivacy, ...inputs }: FeedRowProps) => {
  const { colors } = useTheme();
  const currentUser = useAppSelector(({ user }) => user.userObject);
  const item = useActivityViewModel(usePinned(record, inputs.activitiesFilter), isProfileList);
  const { BeforeActivitySingleComponent, AfterActivitySingleComponent } = getExternalCodeSetup().activitiesScreenApi;
  // Custom code gets the view model in a group's feed, and the record in the others.
  const slot = { item: inputs.isGroupScreen ? item : record, index, currentUser };
  // A scheduled post gets no `onChangePrivacy`, even if the feed passes one.
  return (
    <View
      role="article"
      style={[
        styles.row,
        { backgroundColor: colors.bodyFrontBg, borderBottomColor: colors.contentLoaderColor || colors.bodyBg },
        tabletColumn(),
      ]}
    >
      <HookComponent Custom={BeforeActivitySingleComponent} {...slot} />
      <ActivityItem {...inputs} item={item} onChangePrivacy={item.isSchedulePost ? undefined : onChangePrivacy} />
      <HookComponent Custom={AfterActivitySingleComponent} {...slot} />
    </View>
  );
});

const styles = StyleSheet.create({
  row: { borderBottomWidth: 5 },
});
