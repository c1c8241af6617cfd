export { AppLockOverlay } from './AppLockOverlay';
