import { getExternalCodeSetup } from '@/hooks';
import { isEqual } from '@/lib/equality';
import { globalStyle } from '@/ui/theme';
import type { RootInputs } from './inputs';

type Comparison = (before: RootInputs, after: RootInputs) => boolean;

const differsIn =
  (...fields: (keyof RootInputs)[]): Comparison =>
  (before, after) =>
    fields.some((field) => before[field] !== after[field]);

const hasOtherMenu: Comparison = ({ menuSettings: before }, { menuSettings: after }) =>
  Boolean(after.menu) && after.menu !== before.menu;

const hasOtherAccess: Comparison = ({ settings: before }, { settings: after }) =>
  !isEqual(before.access_controls, after.access_controls);

const isLeavingSite: Comparison = (before, after) =>
  Boolean(after.auth.siteIsGoingToChange) && !before.auth.siteIsGoingToChange;

const wentOff =
  (field: 'shouldLockApp' | 'isLoggedIn' | 'isMaintenanceModeOn' | 'shouldEnforceVersionControl'): Comparison =>
  (before, after) =>
    before[field] && !after[field];

/** A kept app opens by the settings of its last start: newer ones may accept this build again. */
const isAccepted = wentOff('shouldEnforceVersionControl');

const isOtherApp = differsIn('platform', 'isLoggedIn', 'isMaintenanceModeOn', 'shouldLockApp');

/** Whether other screens can be opened now, or another gate applies. What was open is closed then. */
export const shouldRebuild: Comparison = (before, after) =>
  !isLeavingSite(before, after) &&
  [isOtherApp, isAccepted, hasOtherMenu, hasOtherAccess].some((isReason) => isReason(before, after));

const isOtherwiseNew: Comparison = (before, after) =>
  before.config.hash !== after.config.hash ||
  wentOff('shouldLockApp')(before, after) ||
  wentOff('isLoggedIn')(before, after) ||
  wentOff('isMaintenanceModeOn')(before, after) ||
  hasOtherMenu(before, after) ||
  Boolean(before.sites.sites && after.sites.sites && before.sites.sites.length !== after.sites.sites.length);

const stateOf = ({ config, menuSettings }: RootInputs) => ({
  globalStyles: globalStyle(config.styles),
  menu: menuSettings.menu,
});

/** Custom code has the first word on whether the root is drawn again, except where the screens are other ones. */
export const shouldDrawAgain: Comparison = (before, after) => {
  if (shouldRebuild(before, after)) return true;
  const { shouldComponentUpdate } = getExternalCodeSetup().navigationApi;
  const answer = shouldComponentUpdate(before, after, stateOf(before), stateOf(after));
  return typeof answer === 'boolean' ? answer : isOtherwiseNew(before, after);
};
