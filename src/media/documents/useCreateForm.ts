/*
 * Sends the request for a new document or folder and follows it for the form that uses the hook.
 * submit either dispatches through useFormRequest, which gets the action types of success and
 * failure, or shows an alert for an unfilled form.
 */
import { useEffect } from 'react';
import { useDispatch } from 'react-redux';
import { useTranslation } from '@/i18n';
import { ActionTypes } from '@/store/actionTypes';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { documentsActions, type DocumentRef, type NewDocument } from './actions';

/** Sends a new document or folder, and tells of a failure. */
export const useCreateForm = (kind: DocumentRef['type'], onSuccess: () => void) => {
  const { t } = useTranslation();
  const dispatch = useDispatch();
  const { send, ...sending } = useFormRequest(
    [ActionTypes.DOCUMENT_NEW_SUCCESS],
    [ActionTypes.DOCUMENT_NEW_FAIL],
    onSuccess,
    { hasToast: true },
  );
  // Only the cleanup does anything: it dispatches when the form goes away, however it was closed.
  useEffect(() => () => void dispatch(documentsActions.documentCreateExit()), [dispatch]);

  // The caller judges what filled means. The folder form, for one, wants a title that is not just
  // spaces.
  const submit = (isFilled: boolean, params: NewDocument) => {
    if (isFilled) send(documentsActions.newDocumentRequest(kind, params));
    else AppAlert.alert(t('activities:emptyPostTitle'), t('activities:emptyPostMessage'));
  };
  return { submit, sending };
};
