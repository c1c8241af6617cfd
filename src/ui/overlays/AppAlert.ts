import { alert } from '@/platform/alert';
import { openSettings } from '@/platform/links';

export const AppAlert = {
  alert,

  /** For what only the phone's settings can allow again. */
  openSettingsAlert: (title: string, message?: string): void =>
    alert(title, message, [
      { text: 'Cancel', style: 'cancel' },
      { text: 'Open Settings', onPress: () => void openSettings() },
    ]),
};
