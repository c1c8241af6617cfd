import type * as Phone from './index';
import { choose } from '../standIns/ask';

export type * from './index';

const names = { apple: 'Apple', facebook: 'Facebook', google: 'Google', twitter: 'Twitter' };

const tokens: Record<Phone.SocialProvider, Phone.SocialToken & { profile?: Phone.SocialProfile }> = {
  apple: { token: 'apple-token', first_name: 'Robin', last_name: 'Example' },
  facebook: { token: 'facebook-token' },
  google: {
    token: 'google-token',
    profile: {
      id: 'google-1',
      name: 'Robin Example',
      email: 'robin@example.com',
      givenName: 'Robin',
      familyName: 'Example',
      photo: null,
    },
  },
  twitter: { token: 'twitter-token', token_secret: 'twitter-secret' },
};

export const signInWith: typeof Phone.signInWith = (provider) =>
  choose<Phone.SocialSignIn>({ look: 'sheet', title: `Sign in with ${names[provider]}` }, [
    { text: 'Continue as Robin Example', value: { status: 'signedIn', ...tokens[provider] } },
    { text: 'Refuse', value: { status: 'failed', message: 'The provider refused' }, style: 'destructive' },
    { text: 'Cancel', value: { status: 'cancelled' }, style: 'cancel' },
  ]);

export const signOutOf: typeof Phone.signOutOf = async () => {};
