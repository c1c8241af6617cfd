/*
 * Ties each kind of touch to a call of expo-haptics, which feel picks by its key, so a new entry
 * in the table can be used at once. Callers don't wait, and failures are swallowed.
 */
import * as Haptics from 'expo-haptics';

const { ImpactFeedbackStyle: Impact, NotificationFeedbackType: Notification } = Haptics;

const feelings = {
  selection: () => Haptics.selectionAsync(),
  light: () => Haptics.impactAsync(Impact.Light),
  medium: () => Haptics.impactAsync(Impact.Medium),
  heavy: () => Haptics.impactAsync(Impact.Heavy),
  success: () => Haptics.notificationAsync(Notification.Success),
  warning: () => Haptics.notificationAsync(Notification.Warning),
  error: () => Haptics.notificationAsync(Notification.Error),
};

/** Lets the phone be felt. Phones that can't stay still. */
export const feel = (touch: keyof typeof feelings): void => void feelings[touch]().catch(() => {});
