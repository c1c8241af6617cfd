import { I18nManager } from 'react-native';

/** Whether the running app is laid out from right to left. */
export const isRtl = (): boolean => I18nManager.getConstants().isRTL;

/** Both take effect at the next start. Tells whether that one will look different. */
export function allowRtl(allow: boolean): boolean {
  I18nManager.allowRTL(allow);
  return allow !== isRtl();
}
export const forceRtl = (force: boolean): void => I18nManager.forceRTL(force);
