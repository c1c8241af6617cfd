import { I18nManager, type ViewStyle } from 'react-native';
import { isIos } from '../os';

/** Whether the running app is laid out from right to left. */
export const isRtl = (): boolean => I18nManager.getConstants().isRTL;

/** Both take effect at the next start. Tells whether that one will look different. */
export function allowRtl(allow: boolean): boolean {
  I18nManager.allowRTL(allow);
  return allow !== isRtl();
}
export const forceRtl = (force: boolean): void => I18nManager.forceRTL(force);

/** The style of a view that runs from left to right in every language, as a player's controls do. */
export const leftToRight: ViewStyle = { direction: 'ltr' };

// Right to left, iPhones mirror what scrolls sideways, and React Native looks for its buttons on the wrong side: a finger
// that moved was never on one. So only the height tells whether it still is.
if (isIos && isRtl()) {
  const { prototype } = require('react-native/Libraries/Pressability/Pressability').default;
  const isWithin = prototype._isTouchWithinResponderRegion;
  prototype._isTouchWithinResponderRegion = function (touch: object, region: object) {
    return isWithin.call(this, touch, { ...region, left: -Infinity, right: Infinity });
  };
}
