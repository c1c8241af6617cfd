import { Features } from '@/store/config';
import { findRestriction, type RootInputs } from './inputs';

/** Where somebody lands who is kept out of the app. */
const instead = new Map([
  ['login_screen', 'Auth'],
  ['app_page', 'noAuth'],
  ['iap_products', 'AppLockScreen'],
]);

/** What the app opens on: the first gate that applies, else the app itself or the login. */
export const _getInitialSwitchRoute = (inputs: RootInputs): string => {
  const { isLoggedIn, settings, sites } = inputs;
  if (inputs.isMaintenanceModeOn) return 'MaintenanceModeScreen';
  if (inputs.shouldEnforceVersionControl) return 'VersionControlScreen';
  if (!isLoggedIn) return 'Auth';

  const restricted = instead.get(findRestriction(settings)?.restrict_action ?? '');
  if (restricted) return restricted;
  if (inputs.isFeatureEnabled(Features.MULTISITE) && !sites.selectedSite) return 'AuthSiteSelectionScreen';
  return inputs.shouldLockApp ? 'AppLockScreen' : 'noAuth';
};
