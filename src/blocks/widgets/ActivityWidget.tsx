/*
 * Shows a block's activities as a list of touchable rows inside a titled frame. The items and
 * see-all handler that blockWidgetHOC passes to its render function go to the view, which makes
 * one row per activity and marks the last one. HookComponent is used at two levels, for the whole
 * view and for the content of a row, and is given both the default component and the one from the
 * external setup.
 */
import { StyleSheet, View } from 'react-native';
import type { ActivityRecord } from '@/activity/cache/record';
import { ActivityItemHeader } from '@/activity/item/components/ActivityItemHeader';
import { readMore } from '@/activity/item/useActivityHandlers';
import { useActivityViewModel } from '@/activity/useActivityViewModel';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useDeeplinkClickHandler } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { useTheme } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { blockWidgetHOC } from './frame/blockWidgetHOC';
import { WidgetFrame, type WidgetViewProps } from './frame/WidgetFrame';
import { createBlockActivitiesSelector } from './selectors';

/**
 * Each activity needs a component of its own because useActivityViewModel is a hook, and the list
 * that maps over the activities can change in length. The two hooks among the JSX props run on
 * every render, so no early return may be put before them.
 */
function ActivityWidgetItem({
  of: view,
  activity,
  isLast,
}: {
  of: WidgetViewProps;
  activity: ActivityRecord;
  isLast: boolean;
}) {
  const look = useLook(view);
  const { tagsStyles, baseFontStyle } = useTheme();
  const { attemptDeepLink } = useDeeplinkClickHandler(view.navigation);
  return (
    // The links within stay in reach of a screen reader.
    <DebouncedTouchable
      accessible={false}
      accessibilityRole="none"
      onPress={() => readMore(view.navigation)(activity.id)}
      style={!isLast && [styles.aboveNext, look.global.bottomBorder]}
    >
      <HookComponent
        Default={ActivityItemHeader}
        Custom={getExternalCodeSetup().appPagesHooksApi.ActivitiesItemWidgetComponent}
        {...look}
        {...{ tagsStyles, baseFontStyle, attemptDeepLink }}
        item={useActivityViewModel(activity)}
        user={useAppSelector(({ user }) => user.userObject)}
        textColor={view.parentStyle?.textColor}
        hidePrivacy
        lightStyle={false}
        showAvatar
        avatarSize={50}
      />
    </DebouncedTouchable>
  );
}

function ActivitiesWidgetView(
  props: WidgetViewProps & { activities?: ActivityRecord[]; onActivitySeeAllClick: () => unknown },
) {
  // Items that are still undefined become an empty list, giving a count of 0 and no rows.
  const { activities = [] } = props;
  return (
    <WidgetFrame of={props} name="activities" count={activities.length} onSeeAll={props.onActivitySeeAllClick}>
      <View style={useLook(props).global.widgetContent}>
        {activities.map((activity, at) => (
          <ActivityWidgetItem key={activity.id} of={props} activity={activity} isLast={at === activities.length - 1} />
        ))}
      </View>
    </WidgetFrame>
  );
}

export const ActivityWidget = blockWidgetHOC('activities', createBlockActivitiesSelector, ({ view, items, seeAll }) => (
  <HookComponent
    Default={ActivitiesWidgetView}
    Custom={getExternalCodeSetup().appPagesHooksApi.ActivitiesWidgetComponent}
    {...view}
    activities={items}
    onActivitySeeAllClick={seeAll}
  />
));

/**
 * The padding lies above the row's bottom border and the margin below it, so the line sits in the
 * middle of a gap of 24. The last row gets neither.
 */
const styles = StyleSheet.create({ aboveNext: { paddingBottom: 12, marginBottom: 12 } });
