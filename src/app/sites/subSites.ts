import type { Site } from '@/api/records';
import { preloadImages } from '@/platform/images';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { Features, isFeatureEnabled } from '@/store/config';
import { createRequestEpic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { sitesLoading, sitesLoadingFailure, sitesLoadingSuccess } from '@/store/slices/sites';
import type { RootState } from '@/store/state';
import { findUrisToPrefetch } from '../startup/prefetch';

const tokenActions: string[] = [
  ActionTypes.VALIDATE_TOKEN,
  ActionTypes.VALIDATE_TOKEN_LOADING,
  ActionTypes.VALIDATE_TOKEN_SUCCESS,
];

/** A member's list is loaded once after each login and each start; after a failure the next action asks again. */
const isListWanted = ({ type }: Action, state: RootState) => {
  const { sites, sitesLoading: isLoading, sitesLoadingErrorCode, restoredState } = state.sites;
  if (type === ActionTypes.SITES_LOADING_FAILURE) return false;
  // The refusal itself may have renewed the session: asking at once would go round in a circle.
  if (sitesLoadingErrorCode && tokenActions.includes(type)) return false;
  return (
    state.auth.isLoggedIn && !isLoading && (!sites || restoredState) && isFeatureEnabled(state)(Features.MULTISITE)
  );
};

/** The sub-sites of a network that the member may enter. */
export const loadSites = createRequestEpic<Site[]>({
  trigger: (action, state) => action.type === ActionTypes.FETCH_SITES || isListWanted(action, state),
  loadingActionBuilder: sitesLoading,
  requestPromiseBuilder: (_action, { user }, api, token = '', appId, appVersion) =>
    api.getTessarineAppSites(token, appId, appVersion, user.userObject?.id).then((sites) => {
      const pictures = sites.flatMap(({ app_home_screen_logo, app_splash }) => [app_home_screen_logo, app_splash]);
      preloadImages(findUrisToPrefetch(pictures));
      return sites;
    }),
  successActionBuilder: (_action, sites) => sitesLoadingSuccess(sites),
  errorActionBuilder: (error) => errorToAction(error, sitesLoadingFailure),
});
