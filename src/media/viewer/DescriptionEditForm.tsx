/*
 * Loads an item afresh and then lets the user edit its description. The outer component waits for
 * the record, and the inner form starts from it, keeps what is typed as a draft, and hands changed
 * text to `updateDescription`. The result of the request comes back through the store's actions,
 * after the form has closed.
 */
import { useMemo } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { useEditedRecord, useOwnChanges, type OwnChanges } from '@/content/composer/useEditedRecord';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { encodeEnt } from '@/lib/text';
import { ActionTypes } from '@/store/actionTypes';
import type { Dispatch } from '@/store/effects';
import { AppButton } from '@/ui/buttons';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders/AppActivityIndicator';
import { useLook } from '@/ui/theme/look';
import { loadItem, type ItemRef } from '../records/loadItem';

interface Props {
  /** `description` as it is shown, which may be old. */
  item: ItemRef & { description?: string };
  updateDescription: (text: string) => unknown;
  closeEditDescriptionModal: () => void;
}

/**
 * The form serves photos, videos and documents, and doesn't know which request `updateDescription`
 * makes, so it listens for the outcomes of both.
 */
const successes = [ActionTypes.MEDIA_UPDATE_SUCCESS, ActionTypes.DOCUMENT_UPDATE_SUCCESS];
const refusals = [ActionTypes.MEDIA_UPDATE_FAILURE, ActionTypes.DOCUMENT_UPDATE_FAILURE];

/** Closes at once. What the site doesn't take is there for the next try. */
const EditForm = ({ item, updateDescription, closeEditDescriptionModal: close }: Props) => {
  const { id, type = 'photo' } = item;
  const description = encodeEnt(item.description);
  const { t, global, colors } = useLook();
  // The type is part of the key, because a photo and a document can have the same id. Photo 12 has
  // the key "description of photo 12".
  const kept = useDraft<OwnChanges<{ description: string }>>(`description of ${type} ${id}`);
  // The memo keeps the same object while the description is the same, so a redraw doesn't look
  // like a new record to the hook.
  const { fields, change, getChanges } = useOwnChanges(
    useMemo(() => ({ description }), [description]),
    kept.draft,
  );
  // Nothing is left to do on success, as the form closes when the request is sent.
  const { send, ...sending } = useFormRequest(successes, refusals, () => {}, { hasToast: true });
  const discard = useFormDraft(kept, getChanges(), { ...sending, isEdit: true });

  // Cancelling gives up the draft as well, so the next opening starts from the site's text.
  const cancel = () => {
    discard();
    close();
  };
  const save = () => {
    // Unchanged text makes no request, but the form closes all the same.
    if (getChanges()) send(() => updateDescription(fields.description));
    close();
  };
  return (
    <View style={styles.form}>
      <TextInput
        multiline
        autoCorrect={false}
        autoCapitalize="none"
        value={fields.description}
        onChangeText={(typed) => change({ description: typed })}
        placeholder={t('documents:description')}
        placeholderTextColor={colors.placeholderColor}
        style={[global.text, styles.input, { backgroundColor: colors.bodyFrontBg, borderColor: colors.borderColor }]}
      />
      <View style={styles.buttons}>
        <AppButton isSecondary label={t('common:cancel')} onPress={cancel} style={styles.button} />
        <AppButton label={t('common:ok')} onPress={save} style={styles.button} />
      </View>
    </View>
  );
};

/** Edits the description that an item has on the site now. */
export const DescriptionEditForm = (props: Props) => {
  const dispatch = useDispatch<Dispatch>();
  const { record, hasFailed, retry } = useEditedRecord(() => dispatch(loadItem(props.item)));
  // Comes before the check of the record, or a failed load would show the spinner for good.
  if (hasFailed) return <FailedView onRetry={retry} />;
  // The record is spread last, so the site's description replaces the one shown, which may be old.
  // The form is mounted only once the record is there, so its fields start with the right text.
  return record ? <EditForm {...props} item={{ ...props.item, ...record }} /> : <SpinnerRow />;
};

const styles = StyleSheet.create({
  form: { paddingHorizontal: 16, paddingBottom: 12, gap: 14 },
  input: {
    height: 150,
    padding: 12,
    borderRadius: 10,
    borderWidth: StyleSheet.hairlineWidth,
    textAlignVertical: 'top',
  },
  buttons: { flexDirection: 'row', gap: 12 },
  button: { flex: 1 },
});
