/*
 * Checks when outside services count as enabled, how a component receives the build configuration,
 * and how images named in a configuration become sources for the screen.
 */
import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { isIos, os } from '@/platform/os';
import { buildConfig, isEnabledForPlatform, isIntercomEnabled, shouldUseSocialLogin } from './buildConfig';
import { BuildConfigContext, withBuildConfig } from './BuildConfigContext';
import { getBestImageVariant, sourceFromConfigImage } from './images';

/**
 * The key is computed, so the switch is on for whichever platform the tests run as.
 */
const on = { [`is_enabled_${os}`]: true };

test('outside services need their switch and their keys', () => {
  expect(isEnabledForPlatform(undefined)).toBe(false);
  // A switch for Android alone says nothing about iOS, where the answer must be false.
  expect(isEnabledForPlatform({ is_enabled_android: true })).toBe(!isIos);

  const { intercom, social_login } = buildConfig;
  expect(isIntercomEnabled({ intercom: { ...intercom, ...on, intercom_app_id: null } })).toBe(false);
  expect(isIntercomEnabled({ intercom: { ...intercom, ...on, intercom_app_id: 'a1' } })).toBe(true);

  const withLogin = (given: object) => shouldUseSocialLogin({ social_login: { ...social_login, ...given } });
  // Google needs both of its ids. The keys without the platform's switch aren't enough either,
  // while Apple's login needs no key but works only on iOS.
  expect(withLogin({ ...on, google_ios_id: 'a' })).toBe(false);
  expect(withLogin({ ...on, google_ios_id: 'a', google_web_id: 'b' })).toBe(true);
  expect(withLogin({ google_ios_id: 'a', google_web_id: 'b' })).toBe(false);
  expect(withLogin({ ...on, sign_in_with_apple_enabled: true })).toBe(isIos);
  expect(shouldUseSocialLogin({})).toBe(false);
});

test('a screen gets the build configuration among its props', async () => {
  const Name = withBuildConfig<{ greeting: string }>(({ greeting, buildConfig: { app_name } }) => (
    <Text>{`${greeting} ${app_name}`}</Text>
  ));
  // The wrapped arrow function has no name of its own, which leads to the fallback.
  expect(Name.displayName).toBe('withBuildConfig(Component)');
  await render(
    <BuildConfigContext value={buildConfig}>
      <Name greeting="Hello" />
    </BuildConfigContext>,
  );
  expect(screen.getByText('Hello Orvane')).toBeTruthy();
});

// A number passes through unchanged, and a relative path or an empty name gives no source. Raw
// data becomes a `data:` address with its format.
test.each([
  [{ staticName: '' }, undefined],
  ['', undefined],
  ['images/logo.png', undefined],
  [null, undefined],
  [7, 7],
  [{ url: 'https://a/b.png' }, { uri: 'https://a/b.png', height: 10, width: 20 }],
  ['https://a/b.png', { uri: 'https://a/b.png', height: 10, width: 20 }],
  [
    { data: 'QUJD', format: 'png' },
    { uri: 'data:image/png;base64,QUJD', height: 10, width: 20 },
  ],
])('%p as an image', (image, source) => {
  // Height comes before width.
  expect(sourceFromConfigImage(image, 10, 20)).toEqual(source);
});

test("the app's own images are found by name", () => {
  expect(sourceFromConfigImage({ staticName: 'logo.png' })).toBeDefined();
});

// The largest variant that doesn't exceed the wanted size wins: for 200 that is the one of 100,
// for 900 the one of 300.
test.each([
  [{ 100: 'a', 300: 'b' }, 200, 'a'],
  [{ 100: 'a', 300: 'b' }, 300, 'b'],
  [{ 100: 'a', 300: 'b' }, 900, 'b'],
  [{ 50: 'a' }, 900, 'a'],
  [{}, 200, undefined],
  [null, 200, undefined],
])('of %p for %d: %p', (variants, size, best) => {
  expect(getBestImageVariant<string>(variants, size)).toBe(best);
});
