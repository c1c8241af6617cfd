import { isCodeVerificationEnabled, isPlatformDisabled } from '@/store/config';
import type { RootState } from '@/store/state';

/** Whether new members activate their account with the code that the site sends them. */
export const isActivationByCode = (state: RootState) =>
  isCodeVerificationEnabled(state) && isPlatformDisabled(state.settings.settings) === false;
