/*
 * Shows a group's posts and decides when to load them. The list source supplies the stored rows
 * and their state, `useFeedRows` turns them into list props and a `fetchRequest`, and
 * `getListUtils` builds the scroll, refresh and retry handlers around that request. An effect
 * starts loading on focus, on a change of connection and on a new `fetchRequest`. The caller's
 * remaining props are spread last, so they override those set here.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { useOnline } from '@/store/react/useOnline';
import { AppList, getListUtils, useListSource, useRestart, type AppListProps } from '@/ui/lists';
import { useReactonsVisible } from '@/ui/react/useReactonsVisible';
import type { ActivityRecord } from '../../cache/record';
import { BuddyPressScopes } from '../../constants';
import { ActivityListPlaceholder } from '../../feed/components/ActivityListPlaceholder';
import { useFeedRows } from '../../feed/useFeedRows';
import { groupActivitiesActions } from '../actions';
import { getGroupActivities } from '../selectors';

/**
 * The three belong together: the request fills the slice that the selector reads. Kept outside the
 * component, the object stays the same between renders.
 */
const feed = {
  slice: 'groupActivities',
  data: getGroupActivities,
  request: groupActivitiesActions.groupActivitiesRequested,
} as const;

const filter = BuddyPressScopes.groups;
/**
 * How many placeholder rows stand below the list in either state; 'idle' has none and is ruled out
 * before the lookup.
 */
const outlines = { loading: 2, refreshing: 3 };

interface Props extends AppListProps<ActivityRecord> {
  group: { id: Id };
  isProfileList?: boolean;
}

/** A group's feed. The group's screen passes its header as `ListHeaderComponent`. */
export function Activities({ group, isProfileList, onRefresh, ...list }: Props) {
  const online = useOnline();
  const { t } = useTranslation();
  const { reactonsState } = useReactonsVisible();
  // The group's id is the key its lists are stored under, and is passed as a string.
  const source = useListSource(feed, filter, String(group.id));
  const state = source.getLoadingState(filter);
  const errorMessage = source.getErrorMessage(filter);
  // Some sites have groups and no activity: then there is nothing below the group's header, and nothing has failed.
  const isMissing = errorMessage === t('toasts:rest_no_route');
  const { listProps, fetchRequest, picker } = useFeedRows(source, {
    activityPageType: 'Group',
    activitiesFilter: filter,
    isGroupScreen: true,
    isProfileList,
    errorMessage,
  });
  const { listOnMount, listLoadMore, listRefresh, listRetry } = getListUtils({ ...source, fetchRequest, online });

  const isFocused = useIsFocused();
  // Holds the `fetchRequest` that the last full load was made with. Losing focus clears it, so
  // that coming back loads the feed anew.
  const askedWith = useRef<unknown>(undefined);
  // An effect event sees the latest values without making them reasons to run again. Opened
  // online, the ref is empty and a full load starts. If the line then drops and returns, the ref
  // still matches and `listOnMount` is called instead. Opened offline, nothing is asked for until
  // `online` turns true.
  const follow = useEffectEvent(() => {
    if (!isFocused) askedWith.current = undefined;
    // Whoever reads further down while the line drops for a second keeps the rows.
    else if (askedWith.current === fetchRequest) listOnMount(true, true, true);
    else if (online) {
      // Noted before the request, so that a run of the effect with the same `fetchRequest` doesn't
      // start a second full load.
      askedWith.current = fetchRequest;
      fetchRequest(filter, {}, true, '');
    }
  });
  useEffect(() => follow(), [isFocused, online, fetchRequest]);
  useRestart(source, () => listOnMount(isFocused));

  return (
    <>
      <AppList
        {...listProps}
        data={source.data}
        loaded={source.getLastLoadedPage(filter) > 0}
        refreshing={state === 'refreshing'}
        failed={Boolean(errorMessage) && !isMissing}
        scrollEnabled={!reactonsState}
        onRetry={listRetry}
        onEndReached={listLoadMore}
        onRefresh={() => {
          // The list reloads its own rows first; the caller's `onRefresh` then lets the screen
          // around it reload as well.
          listRefresh();
          onRefresh?.();
        }}
        ListFooterComponent={state === 'idle' ? undefined : <ActivityListPlaceholder count={outlines[state]} />}
        {...list}
      />
      {picker}
    </>
  );
}
