export type SocialProvider = 'apple' | 'twitter' | 'facebook' | 'google';

/** The keys of the build configuration's `social_login` record that the sign-ins need. */
export type SocialKeys = {
  facebook_id?: string;
  google_ios_id?: string;
  google_web_id?: string;
  twitter_key?: string;
  twitter_secret?: string;
};

/** What the site asks for, in its own names. */
export type SocialToken = { token: string; token_secret?: string; first_name?: string; last_name?: string };

export type SocialSignIn =
  | ({ status: 'signedIn' } & SocialToken)
  | { status: 'cancelled' }
  | { status: 'failed'; code?: string; message: string };

/** Runs the provider's own sign-in. Never rejected; after a failure the provider is signed out again. */
export async function signInWith(_provider: SocialProvider, _keys: SocialKeys): Promise<SocialSignIn> {
  throw new Error('Being written');
}

/** Forgets who signed in with the provider on this phone. Failures don't matter. */
export async function signOutOf(_provider: SocialProvider, _keys: SocialKeys): Promise<void> {
  throw new Error('Being written');
}
