import { buildUrl, http } from '@/api';
import { logoutSuccess } from '@/auth/session/logout';
import { changeUrl, configChanged, insecureChangeUrl } from '@/store/config';
import type { AppStore } from '@/store/lifecycle/createStore';
import { AppStorage } from '@/store/persistence/storage';

const SERVER_URL = 'SERVER_URL';
/** The address under which the phone keeps the site's courses and unsent progress, wherever the site moves. */
const HOME = 'DATA_ADDRESS';
/** In its place: the build's own address, which a later build may change. */
const BUILDS_OWN = 'own';
const PATIENCE = 10_000;

/** Follows a site that has moved: its old address still says where it is now. */
export const followMovedSite = async (store: AppStore) => {
  const { server_url } = store.getState().config;
  const [{ data }, stored, home] = await Promise.all([
    http.get(buildUrl(server_url, 'wp-content/uploads/plexarn/build_config.json'), { timeout: PATIENCE }),
    AppStorage.getItem(SERVER_URL).catch(() => undefined),
    AppStorage.getItem(HOME).catch(() => undefined),
  ]);
  const told: { server_url?: string } = typeof data === 'string' ? JSON.parse(data) : data;
  const url = told.server_url || server_url;
  // Earlier versions of the app kept them under the address that they had followed the site to.
  const known = home ?? (stored === url ? stored : BUILDS_OWN);
  const from = known === BUILDS_OWN ? server_url : known;
  store.dispatch(configChanged({ moved_site: { from, to: url } }));

  if (stored && stored !== url) {
    store.dispatch(logoutSuccess());
    store.dispatch(changeUrl(url));
  } else {
    store.dispatch(insecureChangeUrl(url));
  }
  await Promise.allSettled([
    AppStorage.setItem(SERVER_URL, url),
    AppStorage.setItem(HOME, from === server_url ? BUILDS_OWN : from),
  ]);
};
