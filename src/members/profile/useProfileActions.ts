/*
 * Gathers what the buttons on a member's profile card need and hands it to `profileActionButtons`,
 * which builds the list. Settings and the right to view as this member come from the store, and
 * the view-as handler is passed only when that right holds. Alongside, the hook watches the store
 * for a failed member action and turns it into an alert.
 */
import { useIsFocused } from '@react-navigation/native';
import { useDispatch } from 'react-redux';
import { useReport } from '@/activity/reporting';
import type { MemberRecord } from '@/api/records';
import { viewAsSwitchRequest } from '@/auth/viewAs/actions';
import { t } from '@/i18n';
import { isSameId } from '@/lib/id';
import type { Navigation } from '@/navigation';
import { getPlatformSettings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import type { RootState } from '@/store/state';
import type { MemberViewModel } from '@/store/viewModels';
import { useIsMount } from '@/ui/lists';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { useWhen } from '@/ui/react/useWhen';
import { profileActionButtons } from '../actionButtons';

/** While somebody views the app as another member, their own rights count. */
function mayViewAs({ user: { userObject, restoreUser } }: RootState, { id }: MemberRecord) {
  if (isSameId(userObject?.id, id)) return false;
  const isUserModerator = Boolean(userObject?.loggedin_user_permissions?.can_moderate);
  const canRestoreUser =
    Boolean(restoreUser?.loggedin_user_permissions?.can_moderate) && !isSameId(restoreUser?.id, id);
  // With `restoreUser` set, the rights of the active user are ignored. Moderator 1 who views as
  // member 2 may go on to member 3, but is not offered 1 here, because that is the account to
  // restore.
  return restoreUser ? canRestoreUser : isUserModerator;
}

const useFailureAlert = () => {
  const error = useAppSelector(({ userProfile }) => userProfile.memberActionError);
  const hasDrawn = useIsMount();
  const isFocused = useIsFocused();
  const online = useOnline();
  useWhen(error, () => {
    // Profiles lower in the navigation stack can watch the same error, so without the focus check
    // one failure could bring up several alerts.
    if (hasDrawn && isFocused && online) AppAlert.alert(t('common:sorry'), t('common:tryLater'), [{ text: 'OK' }]);
  });
};

interface Inputs {
  record: MemberRecord;
  user: MemberViewModel;
  navigation: Navigation;
  openBlockModal: () => unknown;
}

/** The buttons of a profile's card. */
export const useProfileActions = ({ record, ...inputs }: Inputs) => {
  const dispatch = useDispatch();
  const settings = useAppSelector(getPlatformSettings);
  const canViewAs = useAppSelector((state) => mayViewAs(state, record));
  useFailureAlert();
  return profileActionButtons({
    ...inputs,
    isPlatformSettingEnabled: (setting) => settings[setting],
    onReport: useReport('member'),
    onViewAs: canViewAs ? () => dispatch(viewAsSwitchRequest(record)) : undefined,
  });
};
