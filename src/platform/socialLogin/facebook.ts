import { AccessToken, LoginManager, Settings } from 'react-native-fbsdk-next';
import { isIos } from '../os';
import { phoneModule } from '../phoneModule';
import type { SocialKit } from './index';

const signIn: SocialKit['signIn'] = async ({ facebook_id = '' }) => {
  Settings.setAppID(facebook_id);
  Settings.initializeSDK();
  // On iOS, Facebook gives its access token only to an app that may track.
  if (isIos && phoneModule) await Settings.setAdvertiserTrackingEnabled(await phoneModule.requestTracking());
  const { isCancelled } = await LoginManager.logInWithPermissions(['email']);
  if (isCancelled) return { status: 'cancelled' };
  const current = await AccessToken.getCurrentAccessToken();
  if (!current) throw new Error('Facebook gave no access token');
  return { status: 'signedIn', token: current.accessToken };
};

export const facebook: SocialKit = { signIn, signOut: async () => LoginManager.logOut() };
