/*
 * Reads the feed's posts, filters and labels from the `activities` state. The memoized selectors
 * give back the same array or object while their inputs stay the same, so changes elsewhere in the
 * state don't look like new data.
 */
import { createSelector } from 'reselect';
import { titleTrim } from '@/lib/text';
import type { RootState } from '@/store/state';
import { getActivitiesCache, getChildren } from '../cache/selectors';
import { filters, type FeedFilter } from '../constants';

const isFeedFilter = (name: string): name is FeedFilter => filters.some((filter) => filter === name);

/**
 * One shared array, since a new one for each unknown filter would make `getActivities` compute
 * again.
 */
const noIds: never[] = [];

export const getActivities = createSelector(
  [
    ({ activities }: RootState, filter: string) => (isFeedFilter(filter) ? activities[filter].ids : noIds),
    getActivitiesCache,
  ],
  getChildren,
);

export const getDetails = ({ activities }: RootState) => activities.details;

const getTabs = (state: RootState) => getDetails(state).filters;

/**
 * Tabs that `filters` doesn't list are dropped here, though `getFilterLabels` still has labels for
 * them.
 */
export const getActivityFilters = createSelector([getTabs], (tabs) => Object.keys(tabs).filter(isFeedFilter));

export const getFilterLabels = createSelector([getTabs], (tabs) =>
  Object.fromEntries(Object.entries(tabs).map(([filter, tab]) => [filter, titleTrim(tab?.title)])),
);

const noOptions: Record<string, string> = {};

/** The label of each audience that a post may have. */
export const getPrivacyOptions = (state: RootState) => getDetails(state).privacy ?? noOptions;

export const getChangingListState = ({ activities }: RootState) => activities.changingList;
