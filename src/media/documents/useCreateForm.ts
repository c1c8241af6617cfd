import { useEffect } from 'react';
import { useDispatch } from 'react-redux';
import { useTranslation } from '@/i18n';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { useOwnRequest } from '../outcomes';
import { documentsActions, type DocumentRef, type NewDocument } from './actions';
import { getChangingListState } from './selectors';

/** Sends a new document or folder, and tells of a failure. */
export const useCreateForm = (kind: DocumentRef['type'], onSuccess: () => void) => {
  const { t } = useTranslation();
  const dispatch = useDispatch();
  const { success, error } = useAppSelector(({ documents }) => documents.createPost);
  const loading = useAppSelector(getChangingListState);
  const { send, isSending: createLoading } = useOwnRequest({ loading, success, error }, onSuccess);
  useEffect(() => () => void dispatch(documentsActions.documentCreateExit()), [dispatch]);

  const submit = (isFilled: boolean, params: NewDocument) => {
    if (createLoading) return;
    if (isFilled) send(documentsActions.newDocumentRequest(kind, params));
    else AppAlert.alert(t('activities:emptyPostTitle'), t('activities:emptyPostMessage'));
  };
  return { submit, createLoading };
};
