import { act, render, screen, waitFor } from '@testing-library/react-native';
import { forgetSingletons } from '@/learn/offline/singleton';
import * as phoneScreen from '@/platform/screen';
import { playPhone } from '@/platform/testing';
import { buildConfig } from '@/store/config';
import type { AppStore } from '@/store/lifecycle/createStore';
import { globalStore } from '@/store/lifecycle/globalStore';
import type { Site } from '../../../site/server';
import { initBagsnag } from '../failures/crashReports';
import { MultiSiteRootWrapper } from '../root/MultiSiteRootWrapper';
import type { setUpApp } from '.';

const startedStore = (): AppStore => {
  const { isLoaded, isLoading } = globalStore?.getState().appInitialisation ?? {};
  if (!isLoaded || isLoading) throw new Error('The app is still starting.');
  return globalStore as AppStore;
};

/** Opens the whole app on a site, as somebody who taps its icon. `close` ends it; what it keeps is there next time. */
export const openApp = async (site: Site) => {
  buildConfig.server_url = site.url;
  forgetSingletons();
  // The site answers when it likes, not within the steps of a test.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  // A tab's own screen goes by the tab's name, which the navigators remark upon.
  jest.spyOn(console, 'warn').mockImplementation(() => {});
  // The fake phone is never turned.
  jest.spyOn(phoneScreen, 'onOrientationChange').mockReturnValue(() => {});
  await initBagsnag(buildConfig);
  const { unmount } = await render(<MultiSiteRootWrapper />);
  return {
    store: await waitFor(startedStore),
    close: async () => {
      await act(async () => playPhone.setAppState('background'));
      await unmount();
      playPhone.setAppState('active');
    },
  };
};

/** Returns what opens the whole app for a member, up to its tabs, or for a guest (null). It is closed after each test. */
export function setUpOpening(app: ReturnType<typeof setUpApp>) {
  let close: () => Promise<void>;
  afterEach(() => close());
  return async (account?: Site['logins']['member'] | null) => {
    ({ store: app.store, close } = await openApp(app.site));
    if (account === null) return;
    await app.logIn(account);
    await waitFor(() => screen.getAllByLabelText('Forums'));
  };
}
