/*
 * Signs in and out through Google's library, which has to be configured from the keys before
 * either is done. The result carries the access token along with the profile and the library's
 * whole answer.
 */
import { GoogleSignin } from '@react-native-google-signin/google-signin';
import type { SocialKeys, SocialKit, SocialSettings } from './index';

const usualScopes = ['plus.login', 'plus.me', 'plus.profile.emails.read'].map(
  (scope) => `https://www.googleapis.com/auth/${scope}`,
);

/** iOS's codes for a closed sign-in and for one that ended without a reason. */
const silentCodes = ['-5', '-1'];

/**
 * Settings are spread last, so a caller's `scopes` replace the usual ones rather than adding to
 * them.
 */
const configure = ({ google_web_id, google_ios_id }: SocialKeys, settings?: SocialSettings) =>
  GoogleSignin.configure({
    scopes: usualScopes,
    webClientId: google_web_id,
    iosClientId: google_ios_id,
    offlineAccess: false,
    ...settings,
  });

const signIn: SocialKit['signIn'] = async (keys, settings) => {
  await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: true });
  configure(keys, settings);
  try {
    const answer = await GoogleSignin.signIn();
    if (answer.type === 'cancelled') return { status: 'cancelled' };
    const { accessToken } = await GoogleSignin.getTokens();
    return { status: 'signedIn', token: accessToken, profile: answer.data.user, result: answer.data };
  } catch (error) {
    // With "-5" or "-1" the sign-in ends as cancelled, without a throw. `signInWith` signs out
    // only after a throw, so it has to be done here.
    if (!silentCodes.includes((error as { code: string }).code)) throw error;
    await GoogleSignin.signOut();
    return { status: 'cancelled' };
  }
};

const signOut: SocialKit['signOut'] = async (keys) => {
  if (!GoogleSignin.hasPreviousSignIn()) return;
  // Android refuses otherwise, if the app was started anew since the sign-in.
  configure(keys);
  await GoogleSignin.signOut();
};

export const google: SocialKit = { signIn, signOut };
