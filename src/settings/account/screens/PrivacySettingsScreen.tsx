import type { ScreenInputs } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AccountForm } from '../AccountForm';
import { privacySettingsActions } from '../actions';

export default function PrivacySettingsScreen(props: ScreenInputs) {
  const { load, save } = useActions(privacySettingsActions);
  const state = useAppSelector(({ privacySettings }) => privacySettings);
  return (
    <AccountForm
      {...props}
      {...{ state, load, save }}
      texts="privacySettings"
      successText="privacySettings:successTitle"
    />
  );
}
