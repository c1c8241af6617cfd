/*
 * Checks what deleting the account does beyond the site: the Google login is signed out of, and
 * the device no longer belongs to the member.
 */
import { waitFor } from '@testing-library/react-native';
import { setUpPush } from '@/notifications/testing';
import * as kits from '@/platform/socialLogin';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { deletionActions } from './actions';

const app = setUpPush();
afterEach(() => jest.restoreAllMocks());

test('a deleted account leaves neither its social login nor its push messages on the phone', async () => {
  const signOutOf = jest.spyOn(kits, 'signOutOf');
  await app.launch();
  await app.start();
  await app.logIn();
  // The social login reuses the tokens of the running session, so only the service is new.
  const { token: access_token, refreshToken: refresh_token, user } = app.store.getState().auth;
  const response = { data: { ...user!, access_token, refresh_token } };
  app.store.dispatch(makeAction(ActionTypes.SOCIALLOGIN_SUCCESS, { response, service: 'google' }));
  // The device must be registered to the member first, or its release at the end would prove
  // nothing.
  await waitFor(() => expect(app.site.db.devices).toMatchObject([{ user_id: 1 }]));

  app.store.dispatch(deletionActions.deleteAccount());
  await waitFor(() => expect(app.store.getState().auth.isLoggedIn).toBe(false));
  expect(signOutOf).toHaveBeenCalledWith('google', expect.anything());
  // The device stays in the site's list, but under user 0 instead of 1.
  await waitFor(() => expect(app.site.db.devices).toMatchObject([{ user_id: 0 }]));
});
