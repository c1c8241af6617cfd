import type { ScreenInputs } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { groupInviteSettingsActions } from '../../groupInviteSettings';
import { AccountForm } from '../AccountForm';

export default function GroupInviteSettingsScreen(props: ScreenInputs) {
  const { requestGroupInviteSettings, updateGroupInviteSettings } = useActions(groupInviteSettingsActions);
  const state = useAppSelector(({ accountSettings }) => accountSettings.groupInviteSettings);
  return (
    <AccountForm
      {...props}
      texts="groupInviteSetting"
      successText="groupInviteSetting:successTitle"
      state={state}
      load={() => state.data ?? requestGroupInviteSettings()}
      save={updateGroupInviteSettings}
    />
  );
}
