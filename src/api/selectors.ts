import { coreVersion } from '@/hooks';
import { os } from '@/platform/os';

interface SessionState {
  auth: { token?: string };
  config: { app_id?: string; app_version?: string };
}

/** The headers that tell the site who asks, and from which app. */
export const headersSelector = ({ auth, config }: SessionState, userAgent?: string) => ({
  accessToken: auth.token,
  appid: config.app_id,
  appversion: config.app_version,
  appcodeversion: coreVersion,
  appplatform: os,
  'User-Agent': userAgent,
});

/** The member whom an administrator sees the app as. */
export const isViewingAsUserIdSelector = (state: { user: { isViewingAsUserId?: unknown } }) =>
  state.user.isViewingAsUserId;
