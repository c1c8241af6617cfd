import type { Site } from '@/api/records';
import type { RootState } from '../state';

/** A switch to an unrelated site. The other fields style the splash screen. */
export interface SiteRestart {
  appId?: string;
  serverUrl?: string;
  /** Whether the next start opens this site again. */
  saveSelection?: boolean;
  /** A complete config for the new site. */
  config?: object;
  animated?: boolean;
  splashScreenUrl?: string;
  spinnerColor?: string;
  toastText?: string;
}

/** A move inside a network: back to its root, or to a sub-site with the session carried along. */
export type MultiSiteSwitch =
  | { resetSubsite: true; selectedSite?: undefined }
  | {
      resetSubsite?: false;
      authState: RootState['auth'];
      sitesState: RootState['sites'];
      selectedSite: Site;
      /** Without it the phone is registered for push messages anew. */
      firebase?: RootState['firebase'];
    };

interface Restarts {
  restartWithSite: (restart: SiteRestart) => void;
  changeMultiSiteSite: (change: MultiSiteSwitch) => void;
}

let installed: Restarts | undefined;

/** The root component owns the store's life: it registers how to drop a store and build the next. */
export const installRestarts = (restarts: Restarts | undefined) => {
  installed = restarts;
};

/** Nothing happens before the root component exists. */
export const restartWithSite = (restart: SiteRestart) => {
  if (restart.appId || restart.serverUrl) installed?.restartWithSite(restart);
};

export const changeMultiSiteSite = (change: MultiSiteSwitch = { resetSubsite: true }) =>
  installed?.changeMultiSiteSite(change);

/** After the app's data were cleared. */
export const resetStore = changeMultiSiteSite;
