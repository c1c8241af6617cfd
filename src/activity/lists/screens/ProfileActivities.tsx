/*
 * Shows a member's posts under the tabs that the site offers. The screen reads the tabs and the
 * starting one from its route, the filtered list narrows them to those the app knows, and the
 * container renders the feed for the chosen filter. The stored list is picked by filter and member
 * together.
 */
import { useMemo } from 'react';
import { titleTrim } from '@/lib/text';
import { useProfileTab } from '@/members/tabs/useProfileTab';
import type { ScreenInputs } from '@/navigation';
import { FilteredListContainer } from '@/ui/filters';
import { useListSource } from '@/ui/lists';
import { BuddyPressScopes } from '../../constants';
import { ActivityFeedList, type FeedScreenProps } from '../../feed/components/ActivityFeedList';
import { profileActivitiesActions } from '../actions';
import { profileFilters } from '../filters';
import { getProfileActivities } from '../selectors';

const feed = {
  slice: 'profileActivities',
  data: getProfileActivities,
  request: profileActivitiesActions.profileActivitiesRequested,
} as const;

/**
 * Without a filter it shows the member's own posts, and without a member it uses the id 0. The
 * list source is spread last, so its values win over props of the same name.
 */
const ProfileActivitiesListContainer = ({ filter = BuddyPressScopes.justMe, ...props }: FeedScreenProps) => (
  <ActivityFeedList {...props} {...useListSource(feed, filter, props.profileUser?.id ?? 0)} />
);

interface FilteredProps extends ReturnType<typeof useProfileTab> {
  /** The tabs that the site offers, and the one to start on. */
  items?: { id: string; title?: string }[];
  /**
   * A starting tab that the app doesn't know is dropped, which leaves the choice to the container.
   */
  tab?: string;
}

function ProfileActivitiesFilteredList({ items, tab, ...profileTab }: FilteredProps) {
  // Ids and labels come from the same narrowed list, so a tab that is shown has its label. If the
  // site offers 'just-me' and one unknown tab, just the first remains, in the site's order; with
  // none left the filter bar is hidden.
  const { filters, filterLabels } = useMemo(() => {
    // The site may offer tabs that the app keeps no list for.
    const known = (items ?? []).filter(({ id }) => profileFilters.includes(id));
    return {
      filters: known.map(({ id }) => id),
      filterLabels: Object.fromEntries(known.map(({ id, title }) => [id, titleTrim(title)])),
    };
  }, [items]);
  return (
    <FilteredListContainer
      {...profileTab}
      filterType="activities"
      filters={filters}
      filterLabels={filterLabels}
      hideFilters={filters.length === 0}
      initialTab={tab && profileFilters.includes(tab) ? tab : undefined}
      defaultRenderer={ProfileActivitiesListContainer}
    />
  );
}

/** What a member has posted. */
export default function ProfileActivities(props: ScreenInputs<'ProfileActivities'>) {
  // The screen can be opened without params, in which case there are no tabs and no starting one.
  const { filters, tab } = props.route.params ?? {};
  const profileTab = useProfileTab(props, 'profile:filterActivities');
  return <ProfileActivitiesFilteredList {...profileTab} items={filters} tab={tab} />;
}
