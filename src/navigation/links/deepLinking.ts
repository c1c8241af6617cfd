/*
 * Finds the action for a link's record and runs it, with custom code asked before and, if need be,
 * after. The actions come from the modules by subject, gathered in one map, and get the record
 * together with the means to open it.
 */
import type { DeepLinkRecord } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { communityActions } from './actions/community';
import { openCoreScreen } from './actions/coreScreens';
import { learningActions } from './actions/learning';
import { ofCore, type Link, type NavigationTarget, type Open, type OpenProfile } from './actions/link';
import { memberActions } from './actions/members';
import { pageActions } from './actions/pages';

export type { NavigationTarget, OpenProfile };

/**
 * A map finds no inherited names such as `constructor`. If two modules used the same action, the
 * later one would win.
 */
export const linkActions = new Map<string | undefined, Open>(
  Object.entries({
    open_screen: ofCore(openCoreScreen),
    ...communityActions,
    ...memberActions,
    ...learningActions,
    ...pageActions,
  }),
);

/** Opens what the site says a link leads to. False leaves the link to the caller. */
export const deepLinking = (
  record: DeepLinkRecord,
  openProfile: OpenProfile,
  navigation: NavigationTarget,
  isFeatureEnabled: Link['isFeatureEnabled'],
  forceRefresh?: boolean,
  screenTitle?: string,
  onRestricted?: Link['onRestricted'],
  isLoggedIn?: boolean,
): boolean => {
  const { deeplinksApi } = getExternalCodeSetup();
  const taken = deeplinksApi.deeplinksWithoutEmbeddedReturnValueFilter(false, record, navigation);
  // Any answer but false ends it here, before the app's own action runs.
  if (taken !== false) return taken;

  const options = { forceRefresh, screenTitle, onRestricted, isLoggedIn };
  const answer = linkActions.get(record.action)?.({ record, openProfile, navigation, isFeatureEnabled, ...options });
  // An action's false goes straight to the caller; custom code is asked again just for undefined.
  return answer ?? deeplinksApi.deeplinksReturnValueFilter(false, record, navigation);
};
