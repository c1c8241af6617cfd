import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { buildConfig } from '@/store/config';
import { playPhone } from '@/platform/testing';
import { sitesWillChange } from '@/store/slices/sites';

export const refused = { status: 500, code: 'broken', message: 'Not today' };

/** A started app with its member logged in. */
export const setUpMember = () => {
  const app = setUpApp();
  beforeEach(async () => {
    await app.launch();
    await app.start();
    await app.logIn();
  });
  return app;
};

/** An app whose build gets push messages on both kinds of phone, on a phone that has the service. */
export const setUpPush = () => {
  const app = setUpApp();
  beforeEach(() => {
    buildConfig.firebase.is_enabled_ios = buildConfig.push_notifications.is_enabled_ios = true;
    playPhone.setTraits({ pushService: 'on' });
  });
  // A store that stays would go on listening to the phone.
  afterEach(() => void app.store.dispatch(sitesWillChange()));
  return app;
};

export const until = (isSo: () => unknown) => waitFor(() => expect(isSo()).toBeTruthy());
