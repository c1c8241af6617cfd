/*
 * Reads tabs and their items from the state and shapes them for screens and effects.
 * `getProfileTabs` renames ids by the site's permalinks, `getTabContent` fills in defaults for a
 * tab not yet requested, and the last two pick known tabs from the profile's details. All are
 * memoized, so a repeated call with unchanged inputs can give back the same object.
 */
import { List } from 'immutable';
import { createSelector } from 'reselect';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';
import { notOwnAccountProfileTabs, ownAccountProfileTabs } from './ids';
import { getCoursePermalinks } from '@/learn/labels';
import { getGamipressPermalinks, inverted, updateProfileTabsWithPermalinks } from './permalinks';
import { emptyTabs } from './userProfile';

/** A member's tabs under the ids that the app knows; nothing until they are loaded. */
export const getProfileTabs = createSelector(
  [
    ({ profileTabs }: RootState, userId: Id) => profileTabs.byUserId.get(String(userId)),
    getCoursePermalinks,
    getGamipressPermalinks,
  ],
  (tabs, courses, gamipress) => tabs && updateProfileTabsWithPermalinks(tabs, inverted({ ...courses, ...gamipress })),
);

/** What is known of one tab of one member. */
export const getTabContent = createSelector(
  [
    ({ userProfile }: RootState, userId: Id | undefined) => userProfile.tabCache.get(String(userId), emptyTabs),
    (_state: RootState, _userId: Id | undefined, tab: string) => tab,
  ],
  (tabs, tab) => ({
    items: tabs.cache.get(tab) ?? List(),
    loadingState: tabs.loading.get(tab, 'idle'),
    lastLoadedPage: tabs.lastLoadedPages.get(tab, 0),
    isLastPage: tabs.isLastPages.get(tab, false),
    failed: tabs.failed.get(tab, false),
  }),
);

/**
 * Each call makes a selector with a memory of its own. `details` starts as null, which gives
 * undefined here and so an empty list.
 */
const detailTabsAmong = (ids: string[]) =>
  createSelector([({ profileDetails }: RootState) => profileDetails.details?.tabs], (tabs = []) =>
    tabs.filter(({ id }) => ids.includes(id)),
  );

export const ownAccountTabsSelector = detailTabsAmong(ownAccountProfileTabs);
/**
 * Leaves out courses, certificates, results and blocked users.
 */
export const notOwnAccountTabsSelector = detailTabsAmong(notOwnAccountProfileTabs);
