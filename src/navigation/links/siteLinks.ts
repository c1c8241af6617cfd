import type { Store } from 'redux';
import { getApi } from '@/api';
import type { DeepLinkRecord } from '@/api/records';
import type { Action } from '@/store/action';
import { errorToAction } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { getTQAccessFromDeepLink } from '../access/access';
import { bulkRecourcesByUrlFail, bulkRecourcesByUrlSuccess, bulkResourcesByUrlLoading } from './urls';

type AppStore = Pick<Store<RootState, Action>, 'getState' | 'dispatch' | 'subscribe'>;

const hostOf = (url: string) => (URL.canParse(url) ? new URL(url).host : undefined);

/** Whether an address is one of the site, whose port counts too. */
export const isOfSite = (url: string, siteUrl?: string | null): boolean => {
  const host = hostOf(url);
  return host !== undefined && host === hostOf(siteUrl ?? '');
};

/** A link to one's own profile, whoever that is. */
export const isAboutOneself = (url?: string) => Boolean(url?.includes('tqapp/profile'));

/** What a link leads to may be gone, or have come with the reason why it may not be seen. */
const isMissing = ({ action, _embedded }: DeepLinkRecord) => {
  const items = Object.values(_embedded ?? {})[0];
  return action === 'open_404' || (Array.isArray(items) && !items[0]?.id);
};

const isClosed = (link: DeepLinkRecord) =>
  link.tq_access?.can_access === false || getTQAccessFromDeepLink(link).can_access !== true;

/** Whether the app knows where a link leads. What was missing or closed may have been opened since, so that is asked again. */
export const isKnownLink = ({ urls }: Pick<RootState, 'urls'>, url: string): boolean => {
  const link = urls.byUrl.get(url);
  return link !== undefined && !isMissing(link) && !isClosed(link);
};

/** Asks the site what one link leads to, and keeps the answer. */
export const lookUpLink = async ({ getState, dispatch }: AppStore, url: string): Promise<boolean> => {
  dispatch(bulkResourcesByUrlLoading());
  try {
    dispatch(bulkRecourcesByUrlSuccess(await getApi(getState().config).bulkResources([url])));
    return true;
  } catch (error) {
    dispatch(errorToAction(error, bulkRecourcesByUrlFail));
    return false;
  }
};

/** Whether links are being looked up, or will be once an app page has arrived. */
export const isLookingUp = ({ urls, blockData }: RootState) => urls.loading || !blockData.loading.isEmpty();

const nextChange = ({ subscribe }: AppStore) =>
  new Promise<void>((resolve) => {
    const stop = subscribe(() => {
      stop();
      resolve();
    });
  });

export const untilLookedUp = async (store: AppStore) => {
  // Looked at once a change is over: the look-up of an arriving page's links begins with it.
  while (isLookingUp(store.getState())) await nextChange(store);
};
