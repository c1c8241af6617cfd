export { AppLockOverlay } from './AppLockOverlay';
export {
  changeLocalAuthAutoLockDuration,
  toggleLocalAuth,
  toggleLocalAuthAutoLock,
  type LocalAuthState,
} from './localAuthentication';
export { getLocalAuthAutoLockOptions, getLocalAuthEnableText } from './texts';
