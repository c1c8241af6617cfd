/*
 * Signs in with Twitter by OAuth 1.0 in three steps: it asks for a temporary token, lets the
 * person consent in the browser, and exchanges that consent for the lasting token and its secret.
 * Both requests go through `post`, which signs them; the secret from the first one helps to sign
 * the second.
 */
import { makeRedirectUri } from 'expo-auth-session';
import { randomUUID } from 'expo-crypto';
import { openAuthSessionAsync } from 'expo-web-browser';
import type { SocialKeys, SocialKit } from './index';
import { signRequest, toAuthorization } from './oauthSignature';

const SERVICE = 'https://api.twitter.com/oauth';

type Step = { name: string; own: Record<string, string>; tokenSecret?: string };

/**
 * Sends one signed step and reads the token pair from its form-encoded answer. It throws on a
 * refusing status and also when either half of the pair is missing or empty.
 */
async function post({ name, own, tokenSecret }: Step, { twitter_key = '', twitter_secret = '' }: SocialKeys) {
  const url = `${SERVICE}/${name}`;
  // Everything here gets signed, the step's own parameters included. The time is in whole seconds:
  // 1318622958900 milliseconds become "1318622958".
  const parameters = {
    oauth_consumer_key: twitter_key,
    oauth_nonce: randomUUID(),
    oauth_signature_method: 'HMAC-SHA1',
    oauth_timestamp: String(Math.floor(Date.now() / 1000)),
    oauth_version: '1.0',
    ...own,
  };
  // The signature covers the parameters without itself, so it is made first and joins them only in
  // the header.
  const oauth_signature = signRequest(url, parameters, twitter_secret, tokenSecret);
  const Authorization = toAuthorization({ ...parameters, oauth_signature });
  const response = await fetch(url, { method: 'POST', headers: { Authorization } });
  if (!response.ok) throw new Error(`Twitter refused ${name} with status ${response.status}`);
  const answer = new URLSearchParams(await response.text());
  const token = answer.get('oauth_token');
  const token_secret = answer.get('oauth_token_secret');
  if (!token || !token_secret) throw new Error(`Twitter gave no token for ${name}`);
  return { token, token_secret };
}

const signIn: SocialKit['signIn'] = async (keys) => {
  const backToApp = makeRedirectUri({ path: 'twitter' });
  const asked = await post({ name: 'request_token', own: { oauth_callback: backToApp } }, keys);
  const page = `${SERVICE}/authenticate?oauth_token=${encodeURIComponent(asked.token)}`;
  const visit = await openAuthSessionAsync(page, backToApp);
  if (visit.type !== 'success') return { status: 'cancelled' };

  const answer = new URL(visit.url).searchParams;
  // This has to come before the comparison of tokens, which would turn a refusal into a failure.
  if (answer.get('denied')) return { status: 'cancelled' };
  if (answer.get('oauth_token') !== asked.token) throw new Error('The answer belongs to another sign-in');
  const own = { oauth_token: asked.token, oauth_verifier: answer.get('oauth_verifier') ?? '' };
  // The temporary token's secret is part of the signing key here; the first step had none yet and
  // signed with an empty one.
  const granted = await post({ name: 'access_token', own, tokenSecret: asked.token_secret }, keys);
  return { status: 'signedIn', ...granted };
};

/** The sign-in happened in the browser: the app holds nothing of it. */
export const twitter: SocialKit = { signIn, signOut: async () => {} };
