/*
 * Builds the same selectors for either site-wide list from its state key, so the videos too are
 * read with `getGlobalPhotos`.
 */
import { createSelector } from 'reselect';
import { titleTrim } from '@/lib/text';
import { idsIn } from '@/store/lists';
import type { RootState } from '@/store/state';
import { mediaOf } from '../records/selectors';
import type { SiteWideKey } from './actions';

/**
 * One shared object, so missing privacy options give the same reference each time and cause no
 * render.
 */
const noOptions: Record<string, string> = {};

const selectorsOf = (key: SiteWideKey) => {
  const getDetails = (state: RootState) => state[key].details;
  const getTabs = (state: RootState) => getDetails(state).filters;
  return {
    getDetails,
    getTabs,
    getChangingListState: (state: RootState) => state[key].changingList,
    getPrivacyOptions: (state: RootState) => getDetails(state).privacy ?? noOptions,
    getGlobalPhotos: mediaOf(idsIn(key)),
    getGlobalPhotosFilters: createSelector([getTabs], (tabs = {}) => {
      // The tab's key becomes the option's value: `groups` stays `groups`, with its trimmed title
      // as label. Without tabs the result has no `scope`.
      const scope = Object.entries(tabs).map(([value, { title }]) => ({ label: titleTrim(title), value }));
      return scope.length ? { scope } : {};
    }),
  };
};

export const siteWideSelectors = {
  globalPhotos: selectorsOf('globalPhotos'),
  globalVideos: selectorsOf('globalVideos'),
};
