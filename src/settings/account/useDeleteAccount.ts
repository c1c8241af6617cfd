import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';
import { useTranslation, type TextKey } from '@/i18n';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useRequest } from '@/store/react/useRequest';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { deletionActions } from './actions';

/** Deletes the member's account once they have said so twice. */
export const useDeleteAccount = () => {
  const { t } = useTranslation();
  const { deleteAccount, failed } = useActions(deletionActions);
  // A deletion also ends the session, and this screen with it.
  const tell = (answer: Action) => {
    const hasFailed = isOfType(answer, ActionTypes.DELETE_ACCOUNT_FAILURE);
    AppAlert.alert(t('deleteAccount:title'), hasFailed ? answer.errorMessage : t('deleteAccount:success'));
  };
  const { send } = useRequest([ActionTypes.DELETE_ACCOUNT_SUCCESS], [ActionTypes.DELETE_ACCOUNT_FAILURE], {
    onSuccess: tell,
    onRefusal: tell,
    onLate: tell,
    takesOver: true,
  });
  // Leaving ends the wait for a site that keeps silent, so the next visit can ask again. A late success still logs out.
  useFocusEffect(useCallback(() => () => void failed(''), [failed]));

  const confirm = (question: TextKey, onPress: () => void) =>
    AppAlert.alert(t('deleteAccount:title'), t(question), [
      { text: t('common:cancel'), style: 'cancel' },
      { text: t('deleteAccount:buttonLabel'), style: 'destructive', onPress },
    ]);
  return {
    isDeleting: useAppSelector((state) => state.accountSettings.deletion.loading),
    ask: () =>
      confirm('deleteAccount:message', () =>
        confirm('deleteAccount:messageFinalConfirmation', () => send(deleteAccount)),
      ),
  };
};
