/*
 * Gets a Facebook access token in one of two ways. The usual way is the library's login; on iOS a
 * person who refuses tracking is sent to Facebook's website instead, and the token is read from
 * the address that leads back to the app.
 */
import { randomUUID } from 'expo-crypto';
import { openAuthSessionAsync } from 'expo-web-browser';
import { AccessToken, LoginManager, Settings } from 'react-native-fbsdk-next';
import { isIos } from '../os';
import { phoneModule } from '../phoneModule';
import type { SocialKit, SocialSignIn } from './index';

const MISSING = 'Facebook gave no access token';

async function signInOnWebsite(id: string): Promise<SocialSignIn> {
  const backToApp = `fb${id}://authorize`;
  const state = randomUUID();
  const asked = { client_id: id, redirect_uri: backToApp, response_type: 'token', scope: 'email', state };
  const visit = await openAuthSessionAsync(
    `https://www.facebook.com/dialog/oauth?${new URLSearchParams(asked)}`,
    backToApp,
  );
  if (visit.type !== 'success') return { status: 'cancelled' };

  // The token comes behind "#", a refusal behind "?".
  const answer = new URLSearchParams(visit.url.replace(/^[^?#]*[?#]/, '').replace('#', '&'));
  if (answer.get('error') === 'access_denied') return { status: 'cancelled' };
  // The random state sent with this visit must come back unchanged, or a token from some other
  // sign-in would be taken for this one.
  if (answer.get('state') !== state) throw new Error('The answer belongs to another sign-in');
  const token = answer.get('access_token');
  if (!token) throw new Error(MISSING);
  return { status: 'signedIn', token };
}

const signIn: SocialKit['signIn'] = async ({ facebook_id = '' }) => {
  Settings.setAppID(facebook_id);
  Settings.initializeSDK();
  if (isIos && phoneModule) {
    const mayTrack = await phoneModule.requestTracking();
    await Settings.setAdvertiserTrackingEnabled(mayTrack);
    // On iOS, the library gets an access token only for an app that may track.
    if (!mayTrack) return signInOnWebsite(facebook_id);
  }
  const { isCancelled } = await LoginManager.logInWithPermissions(['email']);
  if (isCancelled) return { status: 'cancelled' };
  // The login's own result is used only to tell whether it was closed; the token has to be fetched
  // separately and may be null.
  const current = await AccessToken.getCurrentAccessToken();
  if (!current) throw new Error(MISSING);
  return { status: 'signedIn', token: current.accessToken };
};

export const facebook: SocialKit = { signIn, signOut: async () => LoginManager.logOut() };
