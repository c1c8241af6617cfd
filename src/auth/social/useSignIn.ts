/*
 * Leads a login from the provider's dialog to the site and handles its failures. What the provider
 * gave is kept as the attempt and dispatched, and if the site then asks for more, the attempt
 * travels on to the screen that collects it. Other failures end in an alert.
 */
import { use, useState } from 'react';
import { useDispatch } from 'react-redux';
import type { ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { signInWith, type SocialProvider } from '@/platform/socialLogin';
import { BuildConfigContext } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useAuthFailure, useFailureAlert } from '../components/useAuthFailure';
import { socialLoginRequested, type SocialLoginArguments } from './actions';
import { useExitOnLeaving } from './useExitOnLeaving';

/** With these the site asks for what the provider didn't tell. */
const asksForData = ['full_name_required', 'no_email'];

/** Signs in with a provider, hands what it gave to the site, and goes on as the site answers. */
export const useSignIn = (navigation: ScreenInputs['navigation']) => {
  const dispatch = useDispatch();
  const { social_login: keys = {} } = use(BuildConfigContext);
  const isFetching = useAppSelector(({ auth }) => auth.isFetching);
  const { alertFailure, alertByCode } = useFailureAlert();
  const [asked, setAsked] = useState<SocialProvider>();
  const [attempt, setAttempt] = useState<SocialLoginArguments>();
  // Covers both waits without a gap for the person: first the provider's dialog, then the site's
  // answer. A fetch that didn't start here has no attempt and marks no button.
  const busy = asked ?? (isFetching ? attempt?.service : undefined);
  useExitOnLeaving();

  // Called for the status 'failed' alone, so a closed dialog stays silent for all of them.
  const tellFailure: Record<SocialProvider, () => void> = {
    apple: () => alert('Network Error', 'There was an issue signing in. Please try again.'),
    facebook: () => alertFailure(),
    google: () => alertFailure(),
    twitter: () => {},
  };

  const signIn = async (service: SocialProvider) => {
    if (busy) return;
    setAsked(service);
    const result = await signInWith(service, keys);
    setAsked(undefined);
    if (result.status === 'failed') tellFailure[service]();
    if (result.status !== 'signedIn') return;
    // Status and profile are taken off, so the rest can serve both as the request and as the next
    // screen's parameters.
    const { status: _status, profile: _profile, ...given } = result;
    const args = { service, ...given };
    setAttempt(args);
    dispatch(socialLoginRequested(args));
  };

  useAuthFailure((failure) => {
    // This screen stays mounted beneath those it opens, and they listen for failures themselves.
    // Without the check, one failure would be handled twice.
    if (!navigation.isFocused()) return;
    if (attempt && asksForData.includes(failure.code)) {
      navigation.navigate('SocialLoginDataInputScreen', { loginParams: attempt });
    } else {
      alertByCode(failure);
    }
  });
  return { busy, signIn };
};
