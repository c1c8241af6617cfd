import { useTranslation, type TextKey } from '@/i18n';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { useOwnRequest } from '../useOwnRequest';
import { deletionActions } from './actions';

/** Deletes the member's account once they have said so twice. */
export const useDeleteAccount = () => {
  const { t } = useTranslation();
  const { deleteAccount } = useActions(deletionActions);
  const { loading, error } = useAppSelector((state) => state.accountSettings.deletion);
  const request = useOwnRequest(loading, () => {
    if (typeof error === 'string') AppAlert.alert(t('deleteAccount:title'), error);
  });

  const confirm = (question: TextKey, onPress: () => void) =>
    AppAlert.alert(t('deleteAccount:title'), t(question), [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('deleteAccount:buttonLabel'), style: 'destructive', onPress },
    ]);
  const send = () => {
    deleteAccount();
    request.started();
  };
  return {
    isDeleting: loading,
    ask: () => confirm('deleteAccount:message', () => confirm('deleteAccount:messageFinalConfirmation', send)),
  };
};
