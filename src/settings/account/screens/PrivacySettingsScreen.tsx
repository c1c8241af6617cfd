/*
 * Shows the member's privacy settings through AccountForm, which does the loading, editing and
 * saving.
 */
import type { ScreenInputs } from '@/navigation';
import { AccountForm } from '../AccountForm';

export default function PrivacySettingsScreen(props: ScreenInputs) {
  return (
    <AccountForm
      {...props}
      stem="PRIVACY_SETTINGS"
      texts="privacySettings"
      successText="privacySettings:successTitle"
    />
  );
}
