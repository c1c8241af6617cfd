/*
 * Derives what the directory shows from the store: the members of a list, the choices of order and
 * type, and the state of the advanced search. The subfilters pass through a hook inside a memoized
 * selector, so custom code is asked again when the types, the details or the settings change, not
 * at each draw.
 */
import { createSelector } from 'reselect';
import { getExternalCodeSetup } from '@/hooks';
import { getPlatformSettings, Settings } from '@/store/config';
import {
  entitiesFromCache,
  idsIn,
  mapDefaultSubFilters,
  profileTypesToSubFilters,
  removeEmptySubFilters,
  subFiltersFromDetailSubFilters,
  type SubFilters,
} from '@/store/lists';
import type { RootState } from '@/store/state';
import { getUsersMap } from '../users/selectors';

export const getDetails = ({ members }: RootState) => members.details;

export const getMembers = createSelector([idsIn('members'), getUsersMap], entitiesFromCache);

/**
 * Offered as orders as long as the details have brought no subfilters of their own.
 */
export const defaultTypeFilters = mapDefaultSubFilters(
  ['active', 'alphabetical', 'newest', 'random', 'popular'],
  'members',
);

/** The orders, and the kinds of members where the site has such. */
export const getMemberSubFilters = createSelector(
  [
    ({ members }: RootState) => members.profileTypes.data,
    (state: RootState) => getDetails(state).subfilters,
    getPlatformSettings,
  ],
  (types, subfilters, settings): SubFilters =>
    getExternalCodeSetup().membersListHooksApi.subFiltersFilter(
      removeEmptySubFilters({
        type: subfilters ? subFiltersFromDetailSubFilters({ subfilters }) : defaultTypeFilters,
        member_type: settings[Settings.ENABLE_MEMBER_TYPE] ? profileTypesToSubFilters(types ?? []) : [],
      }),
    ),
);

/**
 * A search counts as being submitted while the 'all' list is in a loading state other than 'idle',
 * whichever filter is on show.
 */
export const getAdvancedSearchState = createSelector(
  [
    (state: RootState, key: 'members') => state[key].advancedSearchForm,
    (state: RootState, key: 'members') => state[key].all.loadingState !== 'idle',
  ],
  ({ data, loading }, submitInProgress) => ({ form: data, loading, submitInProgress }),
);
