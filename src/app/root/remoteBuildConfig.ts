import { buildUrl, http } from '@/api';
import { logoutSuccess } from '@/auth/session/logout';
import { changeUrl, configChanged, insecureChangeUrl } from '@/store/config';
import type { AppStore } from '@/store/lifecycle/createStore';
import { AppStorage } from '@/store/persistence/storage';

const SERVER_URL = 'SERVER_URL';
const PATIENCE = 10_000;

/** Follows a site that has moved: its old address still says where it is now. */
export const followMovedSite = async (store: AppStore) => {
  const { server_url } = store.getState().config;
  const [{ data }, stored] = await Promise.all([
    http.get(buildUrl(server_url, 'wp-content/uploads/plexarn/build_config.json'), { timeout: PATIENCE }),
    AppStorage.getItem(SERVER_URL).catch(() => undefined),
  ]);
  const told: { server_url?: string } = typeof data === 'string' ? JSON.parse(data) : data;
  const url = told.server_url || server_url;
  store.dispatch(configChanged({ moved_site: { from: server_url, to: url } }));

  if (stored && stored !== url) {
    store.dispatch(logoutSuccess());
    store.dispatch(changeUrl(url));
  } else {
    store.dispatch(insecureChangeUrl(url));
  }
  await AppStorage.setItem(SERVER_URL, url).catch(() => undefined);
};
