import type { DeepLinkRecord } from '@/api/records';
import type { RootState } from '@/store/state';
import { findRestriction } from '../root/inputs';
import type { NavigationService } from '../service';
import { linkActions } from './deepLinking';
import { shouldOpenInExternalBrowser } from './outside';

/** Whether the app's own screens are there, in contrast to the login and to what has to be bought or chosen first. */
export const isAppOpen = ({ getRootName }: NavigationService, { settings }: Pick<RootState, 'settings'>) =>
  getRootName() === 'noAuth' && !findRestriction(settings.settings);

/** Whether the browser or another app opens a link, which needs no screen and so no login. */
const leavesApp = (url: string, { action, namespace }: DeepLinkRecord): boolean => {
  if (action === 'outapp') return true;
  if (action === 'inapp') return shouldOpenInExternalBrowser(url);
  return !linkActions.has(action) && (namespace === 'external_url' || shouldOpenInExternalBrowser(url));
};

/**
 * What becomes of a link from outside or a tapped notification, by what the site says that it leads to. It opens above
 * whatever is under way, and guests log in first where it is for members. It waits while the login, a purchase or another
 * gate stands before the app. Or a plain word says that it leads nowhere.
 */
export const outcomeOf = (url: string, record: DeepLinkRecord | undefined, isOpen: boolean) => {
  if (record && (record.action === 'open_reset_password' || leavesApp(url, record))) return 'opens';
  if (!isOpen) return 'waits';
  return record ? 'opens' : 'leads nowhere';
};
