import { createSelector } from 'reselect';
import { getExternalCodeSetup } from '@/hooks';
import type { Translate } from '@/i18n';
import {
  getPlatform,
  isFeatureEnabled,
  shouldEnforceVersionControl,
  shouldLockApp,
  showTabBarOnAllScreens,
  type BuildConfig,
} from '@/store/config';
import type { Dispatch } from '@/store/effects';
import type { IoOptions, RootState } from '@/store/state';
import { selectToastsState } from '@/ui/toasts';

// One function for as long as the features stay as they are: else every action would look like news.
export const selectFeatureTest = createSelector([(state: RootState) => state.featureStatuses], (featureStatuses) =>
  isFeatureEnabled({ featureStatuses }),
);

/** What the navigation tree is built from. */
export const selectInputs = (state: RootState) => ({
  online: state.network.online,
  config: state.config,
  sites: state.sites,
  auth: state.auth,
  isLoggedIn: state.auth.isLoggedIn,
  isMaintenanceModeOn: state.maintenanceMode.isMaintenanceModeOn,
  user: state.user.userObject,
  settings: state.settings.settings,
  menuSettings: state.menuSettings,
  platform: getPlatform(state),
  isFeatureEnabled: selectFeatureTest(state),
  shouldLockApp: shouldLockApp(state),
  shouldEnforceVersionControl: shouldEnforceVersionControl(state),
  showTabBarOnAllScreens: showTabBarOnAllScreens(state),
  toastsState: selectToastsState(state),
  firebase: state.firebase,
  ...getExternalCodeSetup().navigationApi.mapStateToProps(state),
});

export type RootInputs = ReturnType<typeof selectInputs> & {
  ioOptions: IoOptions;
  buildConfig: Partial<BuildConfig>;
  dispatch: Dispatch;
  t: Translate;
};

/** Where the site keeps this member out of the app: what is to happen in its place. */
export const findRestriction = ({ access_controls }: RootState['settings']['settings']) =>
  access_controls?.app?.can_access === false ? access_controls.app : undefined;
