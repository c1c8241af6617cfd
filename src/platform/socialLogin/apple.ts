/*
 * Signs a person in through the system's own Apple dialog and turns the outcome into the result
 * that all providers share. A closed dialog comes back as a cancellation, while other errors are
 * thrown on for `signInWith` to report as failed.
 */
import { AppleAuthenticationScope, signInAsync } from 'expo-apple-authentication';
import type { SocialKit } from './index';

const signIn: SocialKit['signIn'] = async () => {
  try {
    const { identityToken, fullName } = await signInAsync({
      requestedScopes: [AppleAuthenticationScope.FULL_NAME, AppleAuthenticationScope.EMAIL],
    });
    if (!identityToken) throw new Error('Apple gave no identity token');
    const { givenName, familyName } = fullName ?? {};
    // Names are handed over only as a pair: with "Ada" and a family name of null, the spread adds
    // neither.
    const names = givenName && familyName ? { first_name: givenName, last_name: familyName } : {};
    return { status: 'signedIn', token: identityToken, ...names };
  } catch (error) {
    const wasClosed = ['ERR_CANCELED', 'ERR_REQUEST_CANCELED'].includes((error as { code: string }).code);
    if (wasClosed) return { status: 'cancelled' };
    throw error;
  }
};

/** The phone itself is signed in with Apple: there is nothing to sign out of. */
export const apple: SocialKit = { signIn, signOut: async () => {} };
