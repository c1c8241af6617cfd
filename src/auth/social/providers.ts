/*
 * One table ties each provider to its button's label and colours, to the site feature that
 * switches it on and to the check of this build's settings. Names that custom code lists pass
 * isProvider first, and then serve as keys to the table.
 */
import type { TextKey } from '@/i18n';
import type { SocialProvider } from '@/platform/socialLogin';
import {
  Features,
  isFacebookLoginEnabled,
  isGoogleLoginEnabled,
  isSignInWithAppleEnabled,
  isTwitterLoginEnabled,
  type BuildConfig,
} from '@/store/config';

interface Provider {
  label: TextKey;
  color: string;
  /** Of its mark, where it isn't that of the app's buttons or, on white, its own. */
  iconColors?: [onColor: string, onWhite: string];
  /** Of its label on white. */
  labelColor?: string;
  /**
   * Looked up in the feature statuses of the site, whereas isConfigured asks the build. The login
   * screen shows a button when both agree.
   */
  feature: string;
  isConfigured: (build: Partial<BuildConfig>) => boolean;
}

export const providers: Record<SocialProvider, Provider> = {
  apple: {
    label: 'login:loginApple',
    color: '#000',
    iconColors: ['#fff', '#000'],
    labelColor: '#4184f3',
    feature: Features.APPLE_LOGIN,
    isConfigured: isSignInWithAppleEnabled,
  },
  twitter: {
    label: 'login:loginTwitter',
    color: '#59adec',
    feature: Features.TWITTER_LOGIN,
    isConfigured: isTwitterLoginEnabled,
  },
  facebook: {
    label: 'login:loginFacebook',
    color: '#3b5a96',
    feature: Features.FACEBOOK_LOGIN,
    isConfigured: isFacebookLoginEnabled,
  },
  google: {
    label: 'login:loginGoogle',
    color: '#4184f3',
    feature: Features.GOOGLE_LOGIN,
    isConfigured: isGoogleLoginEnabled,
  },
};

/**
 * Own keys alone count: 'google' passes, while 'pigeon' and the inherited 'toString' don't.
 */
export const isProvider = (name: string): name is SocialProvider => Object.hasOwn(providers, name);
