import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useTranslation, type TextKey } from '@/i18n';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { useOwnRequest } from '../useOwnRequest';
import { deletionActions } from './actions';

/** Deletes the member's account once they have said so twice. */
export const useDeleteAccount = () => {
  const { t } = useTranslation();
  const { deleteAccount, failed } = useActions(deletionActions);
  const { loading, error } = useAppSelector((state) => state.accountSettings.deletion);
  const request = useOwnRequest(loading, () => {
    if (typeof error === 'string') AppAlert.alert(t('deleteAccount:title'), error);
  });
  // Leaving ends the wait for a site that keeps silent, so the next visit can ask again. A late success still logs out.
  useFocusEffect(useCallback(() => () => void failed(''), [failed]));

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
