/*
 * Shows a sheet in which an album's name is changed. The album is loaded afresh first, with a
 * spinner or a retry view meanwhile, and the form appears only once its record is there. The form
 * tracks what differs from the site's name, sends that as one edit request and closes when the
 * request succeeds or is refused. A name that was sent is kept as a draft under the album's id, so
 * it can be offered again after a refusal.
 */
import { useMemo, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, TextInput, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { useEditedRecord, useOwnChanges, type OwnChanges } from '@/content/composer/useEditedRecord';
import { useFormRequest } from '@/content/composer/useFormRequest';
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { alert } from '@/platform/alert';
import { ActionTypes } from '@/store/actionTypes';
import type { Dispatch } from '@/store/effects';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders/AppActivityIndicator';
import { PortalScrollableModal, type ScrollableModalProps } from '@/ui/modals';
import { GUTTER, textRTLStyleFix } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { loadItem } from '../../records/loadItem';
import { albumActions } from '../actions';
import type { Sheet } from './sheets';

const TOUCH_MARGIN = { top: 10, bottom: 20, left: 20, right: 20 };

interface FormProps {
  id: Id;
  /** As the site has it. */
  title: string;
  /**
   * Passed down from the sheet; cancel, an unchanged save, success and refusal all end here.
   */
  close: () => void;
}

function NameForm({ id, title, close }: FormProps) {
  const { t, global, colors } = useLook();
  // The key holds the album's id, so the draft of one album can't turn up in the form of another.
  const kept = useDraft<OwnChanges<{ title: string }>>(`name of album ${id}`);
  // The memo keeps the same object between renders until the title itself changes, so typing
  // doesn't hand the hook a new starting point.
  const { fields, change, markSent, getChanges } = useOwnChanges(
    useMemo(() => ({ title }), [title]),
    kept.draft,
  );
  const { send, isSending, ...sending } = useFormRequest(
    [ActionTypes.ALBUM_EDIT_SUCCESS],
    [ActionTypes.ALBUM_EDIT_FAILURE],
    close,
    {
      errorTitle: t('common:errorAlertTitle'),
      // Calls `markSent` without fields, unlike `save`, and then closes. What was typed is left to
      // the draft.
      onRefusal() {
        markSent();
        close();
      },
    },
  );
  // Only a name that was sent is there again, if the site refuses it.
  const [hasSent, setHasSent] = useState(false);
  // Undefined until the first send, so a name that was typed and then cancelled leaves no draft.
  useFormDraft(kept, hasSent ? getChanges() : undefined, { ...sending, isEdit: true });

  // The order of the checks matters. With no changes the sheet closes without a request, then a
  // blank name such as "  " is stopped with an alert and the sheet stays open. Trimming serves
  // only this test: the name is sent as typed.
  const save = () => {
    if (!getChanges()) return close();
    if (!fields.title.trim()) return alert(t('common:errorAlertTitle'), t('album:cantBeEmpty'));
    // The fields are marked as sent before the request goes out, so they are on record by the time
    // an answer comes.
    markSent(fields);
    setHasSent(true);
    send(albumActions.editAlbum(id, fields.title));
  };
  const look = { hitSlop: TOUCH_MARGIN, textStyle: { color: colors.linkColor } };
  return (
    <>
      <View style={[global.headerBorder, styles.header]}>
        <HeaderTextButton {...look} label={t('common:cancel')} onPress={close} />
        <Text role="heading" numberOfLines={1} style={[global.filterTitle, styles.title]}>
          {t('album:editTitle')}
        </Text>
        {isSending ? (
          <ActivityIndicator color={colors.linkColor} />
        ) : (
          <HeaderTextButton {...look} label={t('common:save')} onPress={save} />
        )}
      </View>
      <TextInput
        autoFocus
        value={fields.title}
        onChangeText={(typed) => change({ title: typed })}
        onSubmitEditing={save}
        returnKeyType="done"
        placeholder={t('album:editTitlePlaceholder')}
        placeholderTextColor={colors.placeholderColor}
        style={[global.text, styles.input, textRTLStyleFix()]}
      />
    </>
  );
}

/** Edits the name that an album has on the site now. */
function AlbumName({ id, close }: Omit<FormProps, 'title'>) {
  const dispatch = useDispatch<Dispatch>();
  // The load is a thunk dispatched by the hook, and `retry` is what the failure view offers.
  const { record, hasFailed, retry } = useEditedRecord(() => dispatch(loadItem({ id, type: 'album' })));
  // Failure is tested first, so it shows even if a record is at hand.
  if (hasFailed) return <FailedView onRetry={retry} />;
  // The form mounts only with a record, so its first title is the loaded one and not a
  // placeholder.
  return record ? <NameForm {...{ id, close }} title={titleTrim(record.title)} /> : <SpinnerRow />;
}

interface Props extends Pick<ScrollableModalProps, 'onOpen' | 'onClose' | 'onClosed'> {
  sheet: Sheet;
  albumId: Id;
}

/**
 * The open and close events go straight to the modal, so a screen can move its background along
 * with the sheet.
 */
export const EditAlbumNameSheet = ({ sheet: { modalRef, closeModal }, albumId, ...events }: Props) => (
  <PortalScrollableModal
    ref={modalRef}
    adjustToContentHeight={false}
    scrollViewProps={{ keyboardShouldPersistTaps: 'handled' }}
    {...events}
  >
    <AlbumName id={albumId} close={closeModal} />
  </PortalScrollableModal>
);

const styles = StyleSheet.create({
  header: { minHeight: 60, paddingHorizontal: GUTTER, flexDirection: 'row', alignItems: 'center', gap: 12 },
  title: { flex: 1, textAlign: 'center' },
  input: { padding: GUTTER, fontSize: 20 },
});
