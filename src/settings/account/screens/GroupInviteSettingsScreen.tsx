/*
 * Shows the member's settings for group invites through AccountForm, with this form's own actions
 * and texts.
 */
import type { ScreenInputs } from '@/navigation';
import { AccountForm } from '../AccountForm';

export default function GroupInviteSettingsScreen(props: ScreenInputs) {
  return (
    <AccountForm
      {...props}
      stem="GROUP_INVITE_SETTINGS"
      texts="groupInviteSetting"
      successText="groupInviteSetting:successTitle"
    />
  );
}
