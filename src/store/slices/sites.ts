/*
 * Keeps the member's sub-sites, the selected one and the progress of a switch to another connected
 * site. Loading and switching each move through their own actions, and logout clears everything.
 * `persistorTransform` decides what outlives a restart, and the selectors at the end turn the
 * selection into a site id.
 */
import type { Site } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { makeAction } from '../action';
import { ActionTypes } from '../actionTypes';
import { Features, isFeatureEnabled } from '../config';
import type { PersistorTransform } from '../lists';
import { slice, type Reducer } from '../slice';
import type { RootState } from '../state';

export interface SitesState {
  sitesLoading: boolean;
  /**
   * Null unless the latest load failed: both a new start and a success clear it.
   */
  sitesLoadingErrorCode: string | null;
  /** The sub-sites that the member may enter; null until they were loaded. */
  sites: Site[] | null;
  /** The sub-site that the app works in; null for the root site. */
  selectedSite: Site | null;
  /** Restored from storage and not reloaded since. */
  restoredState: boolean;
  /** The progress of a switch to another connected site. */
  newSiteConfig?: { loading?: boolean; config?: object; error?: unknown };
}

const initialState: SitesState = {
  sitesLoading: false,
  sitesLoadingErrorCode: null,
  sites: null,
  selectedSite: null,
  restoredState: false,
  newSiteConfig: {},
};

export const sites: Reducer<SitesState> = slice(initialState, {
  // The earlier list stays in place while a new one loads.
  [ActionTypes.SITES_LOADING]: (state) => ({ ...state, sitesLoading: true, sitesLoadingErrorCode: null }),
  [ActionTypes.SITES_LOADING_SUCCESS]: (state, action) => ({
    ...state,
    sites: action.sites,
    sitesLoading: false,
    sitesLoadingErrorCode: null,
    restoredState: false,
  }),
  // A failure leaves `sites` and `restoredState` alone, so a list restored from storage stays
  // available and still counts as restored.
  [ActionTypes.SITES_LOADING_FAILURE]: (state, { errorMessage }) => ({
    ...state,
    sitesLoading: false,
    sitesLoadingErrorCode: errorMessage,
  }),
  // Replaces the whole object, so the config or error of an earlier attempt is gone once a new
  // switch starts.
  [ActionTypes.CHANGE_SITE_LOADING]: (state) => ({ ...state, newSiteConfig: { loading: true } }),
  [ActionTypes.CHANGE_SITE_SAVE_CONFIG]: (state, { newSiteConfig }) => ({
    ...state,
    newSiteConfig: { loading: false, config: newSiteConfig },
  }),
  [ActionTypes.CHANGE_SITE_FAILED]: (state, { error }) => ({ ...state, newSiteConfig: { loading: false, error } }),
  // Leaves undefined here, whereas the initial value is an empty object; readers have to cope with
  // both.
  [ActionTypes.CHANGE_SITE_RESET]: (state) => ({ ...state, newSiteConfig: undefined }),
  [ActionTypes.LOGOUT]: () => initialState,
});

declare module '@/store/state' {
  interface RootState {
    sites: SitesState;
  }
}

type Kept = Pick<SitesState, 'sites' | 'selectedSite' | 'newSiteConfig'>;

export const persistorTransform: PersistorTransform<SitesState, Kept> = {
  // The loading flag and error code are not written, so after a restart they come from
  // `initialState`. A stored `{ loading: true }` comes back as `{ loading: false }`, and an
  // undefined `newSiteConfig` stays undefined.
  beforeWrite: ({ sites: list, selectedSite, newSiteConfig }) => ({ sites: list, selectedSite, newSiteConfig }),
  // A switch that was in progress when the app was closed must not be restored as loading.
  afterRead: ({ newSiteConfig, ...kept }) => ({
    ...initialState,
    ...kept,
    newSiteConfig: newSiteConfig && { ...newSiteConfig, loading: false },
    restoredState: true,
  }),
};

export const fetchSites = () => makeAction(ActionTypes.FETCH_SITES);
export const sitesLoading = () => makeAction(ActionTypes.SITES_LOADING);
export const sitesLoadingSuccess = (list: Site[]) => makeAction(ActionTypes.SITES_LOADING_SUCCESS, { sites: list });
/**
 * The message ends up in `sitesLoadingErrorCode`, where null means no failure, so a call without
 * one still has to supply some text.
 */
export const sitesLoadingFailure = (errorMessage = 'default') =>
  makeAction(ActionTypes.SITES_LOADING_FAILURE, { errorMessage });
export const sitesWillChange = (nextSite?: Site) => makeAction(ActionTypes.SITES_WILL_CHANGE, { nextSite });
export const changeAppSite = (site: { serverUrl: string }) => makeAction(ActionTypes.CHANGE_SITE_REQUESTED, site);
export const saveSiteConfig = (newSiteConfig: object) =>
  makeAction(ActionTypes.CHANGE_SITE_SAVE_CONFIG, { newSiteConfig });
export const changeSiteFailed = (error: unknown) => makeAction(ActionTypes.CHANGE_SITE_FAILED, { error });

/** The id of a site that is in no network. */
export const defaultSiteId = '1';

/**
 * Looks at the selection alone, whether or not the multisite feature is on, and falls back to the
 * number 1, not the string in `defaultSiteId`.
 */
export const getSiteId = ({ sites: { selectedSite } }: RootState) => selectedSite?.blog_id || 1;

/** Whether pages offer a way to the network's other sites. */
export const showMultisiteMenu = (isEnabled: ReturnType<typeof isFeatureEnabled>) =>
  getExternalCodeSetup().configApi.multisiteDrawerEnabled && isEnabled(Features.MULTISITE);

/**
 * The selection counts only while the multisite feature is enabled. With `blog_id` 5 selected and
 * the feature off, this gives '1' while `getSiteId` gives 5.
 */
export const currentSiteId = (state: RootState) =>
  (isFeatureEnabled(state)(Features.MULTISITE) && state.sites.selectedSite?.blog_id) || defaultSiteId;

declare module '@/store/action' {
  // Lists the creators that pass fields along; `fetchSites` and `sitesLoading` send a type alone
  // and add nothing here.
  interface ActionFields extends FieldsOf<
    | typeof sitesLoadingSuccess
    | typeof sitesLoadingFailure
    | typeof sitesWillChange
    | typeof changeAppSite
    | typeof saveSiteConfig
    | typeof changeSiteFailed
  > {}
}
