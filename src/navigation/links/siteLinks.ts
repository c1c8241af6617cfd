import type { Store } from 'redux';
import { getApi } from '@/api';
import type { Action } from '@/store/action';
import { errorToAction } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { bulkRecourcesByUrlFail, bulkRecourcesByUrlSuccess, bulkResourcesByUrlLoading } from './urls';

type AppStore = Pick<Store<RootState, Action>, 'getState' | 'dispatch' | 'subscribe'>;

const hostOf = (url: string) => (URL.canParse(url) ? new URL(url).host : undefined);

/** Whether an address is one of the site, whose port counts too. */
export const isOfSite = (url: string, siteUrl?: string | null): boolean => {
  const host = hostOf(url);
  return host !== undefined && host === hostOf(siteUrl ?? '');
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
