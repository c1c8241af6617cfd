/*
 * Opens the app lazily, once per test: the first `open` starts it and logs in, and further calls
 * only navigate. The `afterEach` hook closes it and forgets `close`, which is what makes the next
 * test start afresh.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { openApp } from '@/app/testing/openApp';
import { go } from '@/app/testing/person';
import type { RouteName } from '@/navigation';

/** The whole app, in which each test opens a screen as Mara. */
export function setUpScreens() {
  const app = setUpApp();
  let close: (() => Promise<void>) | undefined;
  afterEach(async () => {
    await close?.();
    close = undefined;
  });

  async function open(name: RouteName, params?: object) {
    if (!close) {
      // `app.store` is replaced too, so tests should read it after opening a screen.
      ({ store: app.store, close } = await openApp(app.site));
      await app.logIn();
      await waitFor(() => screen.getAllByLabelText('Forums'));
    }
    await go(name, params);
  }
  return { app, open };
}
