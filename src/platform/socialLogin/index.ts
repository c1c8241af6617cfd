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

/** Told by Google only. */
export type SocialProfile = {
  id: string;
  name: string | null;
  email: string;
  givenName: string | null;
  familyName: string | null;
  photo: string | null;
};

export type SocialSignIn =
  /** `result` is all that the provider's library says, where custom code gets that. */
  | ({ status: 'signedIn'; profile?: SocialProfile; result?: unknown } & SocialToken)
  | { status: 'cancelled' }
  | { status: 'failed'; code?: string; message: string };

/** Settings of the provider's library, laid over those that the app makes from the keys. */
export type SocialSettings = { scopes?: string[]; [setting: string]: unknown };

export type SocialKit = {
  signIn(keys: SocialKeys, settings?: SocialSettings): Promise<SocialSignIn>;
  signOut(keys: SocialKeys): Promise<void>;
};

// A provider's library is loaded when someone signs in with it, never in an app that leaves the provider out.
const kits: Record<SocialProvider, () => Promise<SocialKit>> = {
  apple: async () => (await import('./apple')).apple,
  facebook: async () => (await import('./facebook')).facebook,
  google: async () => (await import('./google')).google,
  twitter: async () => (await import('./twitter')).twitter,
};

/** Forgets who signed in with the provider on this phone. Failures don't matter. */
export async function signOutOf(provider: SocialProvider, keys: SocialKeys): Promise<void> {
  try {
    const kit = await kits[provider]();
    await kit.signOut(keys);
  } catch {
    // Nobody was signed in, or the provider can't be reached: the site's session ends all the same.
  }
}

/**
 * Runs the provider's own sign-in. Never rejected; after a failure the provider is signed out again. Only Google
 * takes settings.
 */
export async function signInWith(
  provider: SocialProvider,
  keys: SocialKeys,
  settings?: SocialSettings,
): Promise<SocialSignIn> {
  try {
    const kit = await kits[provider]();
    return await kit.signIn(keys, settings);
  } catch (error) {
    await signOutOf(provider, keys);
    const { code, message = '' } = error as { code?: string; message?: string };
    return { status: 'failed', code, message };
  }
}
