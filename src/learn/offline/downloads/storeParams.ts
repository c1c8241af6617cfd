import type { RootState } from '@/store/state';
import { getOwner } from '../owner';

/** What downloads need to know of the store. */
export const extractStoreDownloadParams = (state: RootState) => ({
  ...getOwner(state),
  ...state.network,
  server_url: state.config.server_url,
  token: state.auth.token ?? undefined,
  config: state.config,
  /** The site's settings have come, which say how its films are to be had. */
  isStarted: state.appInitialisation.isLoaded,
});

export type StoreDownloadParams = ReturnType<typeof extractStoreDownloadParams>;

export const storeParamsComplete = ({ siteId, userId, server_url }: StoreDownloadParams) =>
  Boolean(siteId && userId && server_url);
