import { render, waitFor } from '@testing-library/react-native';
import { playPhone } from '@/platform/testing';
import { buildConfig } from '@/store/config';
import type { AppStore } from '@/store/createStore';
import { globalStore } from '@/store/globalStore';
import type { Site } from '../../site/server';
import { MultiSiteRootWrapper } from './root/MultiSiteRootWrapper';

const startedStore = (): AppStore => {
  const { isLoaded, isLoading } = globalStore?.getState().appInitialisation ?? {};
  if (!isLoaded || isLoading) throw new Error('The app is still starting.');
  return globalStore as AppStore;
};

/** Opens the whole app on a site, as somebody who taps its icon. `close` ends it; what it keeps is there next time. */
export const openApp = async (site: Site) => {
  buildConfig.server_url = site.url;
  const { unmount } = await render(<MultiSiteRootWrapper />);
  return {
    store: await waitFor(startedStore),
    close: async () => {
      playPhone.setAppState('background');
      await unmount();
      playPhone.setAppState('active');
    },
  };
};
