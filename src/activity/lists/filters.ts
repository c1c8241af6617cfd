import { getExternalCodeSetup } from '@/hooks';
import { BuddyPressScopes } from '../constants';

/** The tabs that a member's activity may have. */
export const profileFilters = getExternalCodeSetup().profileScreenHooksApi.profileActivityFiltersFilter(
  Object.values(BuddyPressScopes),
);
