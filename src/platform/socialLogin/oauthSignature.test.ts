/*
 * Checks the signature against a known result and the header's escaping against a text full of
 * special signs, with no network involved.
 */
import { signRequest, toAuthorization } from './oauthSignature';

// The example that the service's own documentation works through.
it('signs a request as the service expects', () => {
  // `status` stands first here but has to be signed last: `signRequest` sorts the pairs itself, so
  // callers may give them in whatever order they like.
  const parameters = {
    status: 'Hello Ladies + Gentlemen, a signed OAuth request!',
    include_entities: 'true',
    oauth_consumer_key: 'xvz1evFS4wEEPTGEFPHBog',
    oauth_nonce: 'kYjzVBB8Y0ZFabxSWbWovY3uYSQ2pTgmZeNu2VS4cg',
    oauth_signature_method: 'HMAC-SHA1',
    oauth_timestamp: '1318622958',
    oauth_token: '370773112-GmHxMAgYyLbNEtIKZeRNFsMKPR9EyMZeS9weJAEb',
    oauth_version: '1.0',
  };
  const appSecret = 'kAcSOqF21Fu85e7zjz7ZN2U4ZRhfV3WpwPAoE3Z7kBw';
  const tokenSecret = 'LswwdoUaIvS8ltyTt5jkRh4J50vUPVVHtR2YPi5kE';
  const url = 'https://api.twitter.com/1.1/statuses/update.json';
  expect(signRequest(url, parameters, appSecret, tokenSecret)).toBe('hCtSmYh+iHYCEqBWrE7C7hYmtUk=');
});

it('escapes what stands in the header', () => {
  // The quote and the exclamation mark become %27 and %21, though `encodeURIComponent` alone would
  // leave both as they are.
  expect(toAuthorization({ oauth_callback: "app://a?b=1&c='!" })).toBe(
    'OAuth oauth_callback="app%3A%2F%2Fa%3Fb%3D1%26c%3D%27%21"',
  );
});
