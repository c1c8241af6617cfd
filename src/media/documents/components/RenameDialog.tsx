/*
 * Asks for a new name and sends it as an update of the document. The current record is loaded
 * first, and the input appears once it is there; a failed load offers a retry instead. Typed text
 * is held as a change against the record's title, and once sent it is passed to the draft, which
 * is how a refused name can come back. OK closes the dialog without waiting for the answer, and
 * onClosed then lets the parent unmount it.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { useEditedRecord, useOwnChanges, type OwnChanges } from '@/content/composer/useEditedRecord';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { ActionTypes } from '@/store/actionTypes';
import type { Dispatch } from '@/store/effects';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders/AppActivityIndicator';
import { useLook } from '@/ui/theme/look';
import { NativeModalTextInput, PromptModal } from '@/ui/widgets';
import { loadItem } from '../../records/loadItem';
import { documentsActions } from '../actions';
import { renamed } from '../actionButtons';
import type { DocumentViewModel } from '../viewModel';

interface Props {
  document: DocumentViewModel;
  onClosed: () => void;
}

/** Opens when it is mounted. A name that the site doesn't take is there for the next try. */
export const RenameDialog = ({ document, onClosed }: Props) => {
  const { t, global } = useLook();
  const dispatch = useDispatch<Dispatch>();
  const [isOpen, setIsOpen] = useState(true);
  const { record, hasFailed, retry } = useEditedRecord(() => dispatch(loadItem(document)));
  const title = record?.title ?? document.title ?? '';
  const kept = useDraft<OwnChanges<{ title: string }>>(`name of document ${document.id}`);
  // The memo keeps the same object until the title changes, so that a mere render doesn't look
  // like new values from the record. The kept draft is laid over these.
  const { fields, change, getChanges } = useOwnChanges(
    useMemo(() => ({ title }), [title]),
    kept.draft,
  );
  const { send, getPending, isSent } = useFormRequest(
    [ActionTypes.DOCUMENT_UPDATE_SUCCESS],
    [ActionTypes.DOCUMENT_UPDATE_FAILURE],
    () => {},
    { hasToast: true },
  );
  const [hasSent, setHasSent] = useState(false);
  // Before anything is sent the draft gets undefined, so text that was typed and then cancelled is
  // not handed over as a draft.
  useFormDraft(kept, hasSent ? getChanges() : undefined, { getPending, isSent, isEdit: true });

  const rename = () => {
    // While the record is loading or has failed to load, OK does nothing and the dialog stays
    // open.
    if (!record) return;
    // An unchanged name closes the dialog without a request.
    if (getChanges()) {
      setHasSent(true);
      // The loaded record goes in beside the view model, which may be older than what the site
      // has.
      send(documentsActions.documentUpdateRequest(document, renamed(document, record, fields.title)));
    }
    setIsOpen(false);
  };
  return (
    <PromptModal
      open={isOpen}
      title={t('documents:renameText')}
      hideModal={() => setIsOpen(false)}
      onOk={rename}
      modalProps={{ onClosed }}
    >
      {record ? (
        <View style={styles.row}>
          <NativeModalTextInput
            autoFocus
            autoCapitalize="none"
            aria-label={t('documents:renameText')}
            height={30}
            // The dialog is drawn through a portal, a moment after this component, so the field keeps its own text.
            defaultValue={fields.title}
            onChangeText={(typed) => change({ title: typed })}
            style={styles.input}
          />
          <Text style={global.text}>.{document.extension}</Text>
        </View>
      ) : hasFailed ? (
        <FailedView onRetry={retry} />
      ) : (
        <SpinnerRow />
      )}
    </PromptModal>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  input: { flex: 1, minWidth: 0 },
});
