/*
 * Shows the form in which a member picks a reason and submits a report, with a note field when the
 * reason is OTHER. Reasons come from the store, which is asked to fetch them on mount; a spinner
 * stands in until they arrive. The chosen category and the note are held here and handed to the
 * request hook on submit, which gives back the sending state and an error. The note is also kept
 * as a draft, so it can be restored when the same item is reported again.
 */
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppButton, CloseButton } from '@/ui/buttons';
import { useKeyboard } from '@/ui/device/useKeyboard';
import { ErrorText } from '@/ui/labels/ErrorText';
import { SheetScrollView, type Scroller } from '@/ui/modals/SheetScrollView';
import { correctBottomSafeArea, GUTTER, textRTLStyleFix } from '@/ui/theme';
import { useRetryOnline } from '@/ui/react/useRetryOnline';
import { useLook } from '@/ui/theme/look';
import { reportActions } from '../actions';
import { MEMBER, type ReportParams } from '../context';
import { OTHER, useReportRequest } from '../useReportRequest';
import { ReportRadioList } from './ReportRadioList';

export interface ReportFormProps {
  reportParams: ReportParams;
  closeReportModal: () => void;
}

/** The reasons that the site offers for this kind of item; undefined until it has told them. One may be chosen already. */
function useReasons(itemType: string, chosen?: Id) {
  const { fetchCategories } = useActions(reportActions);
  // The void keeps the effect from returning the action, which React would take for a cleanup
  // function.
  useEffect(() => void fetchCategories(), [fetchCategories]);
  const categories = useAppSelector((state) => state.reportContentCategories.categories);
  // Asks again only while there are still no categories.
  useRetryOnline(() => categories ?? fetchCategories());
  // Null in the store means not yet fetched. An answer without options gives an empty array below,
  // which ends the spinner and shows an empty list.
  if (!categories) return undefined;
  // Only the first category's options are used. A reason is kept if its show_when includes
  // 'members' for a member or 'content' for anything else; one without show_when is dropped. The
  // site's default applies unless a choice was passed in.
  return (categories[0]?.options ?? [])
    .filter(({ show_when }) => show_when?.includes(itemType === MEMBER ? 'members' : 'content'))
    .map(({ name, description, is_default_option, ...option }) => ({
      ...option,
      title: titleTrim(name),
      description: titleTrim(description),
      selected: chosen === undefined ? is_default_option : option.value === chosen,
    }));
}

export function ReportForm({ reportParams, closeReportModal }: ReportFormProps) {
  const { t, global, colors } = useLook();
  // The name includes type and id, so notes about two different items do not mix.
  const kept = useDraft<{ note: string }>(`report of ${reportParams.itemType} ${reportParams.itemId}`);
  // A kept note belongs to OTHER, so that reason is chosen instead of the site's default.
  const radios = useReasons(reportParams.itemType, kept.draft && OTHER);
  const { submit, sending, error } = useReportRequest(reportParams, closeReportModal);
  // Set from the radio list's callback, which gives a position that is looked up in radios.
  const [category, setCategory] = useState<Id>();
  // Choosing another reason hides the field but does not clear the note, so it is still passed to
  // submit.
  const [note, setNote] = useState(kept.draft?.note ?? '');
  // An empty note is handed on as undefined, not as a draft with empty text.
  useFormDraft(kept, note ? { note } : undefined, sending);
  const { keyboardShown } = useKeyboard();
  // Pads the submit button while the keyboard is hidden; with the keyboard up, the plain gutter is
  // enough.
  const { bottom } = useSafeAreaInsets();

  const list = useRef<Scroller>(null);
  // The note field is last in the list, so scrolling to the end brings it into view. The scroll
  // waits for the next frame instead of running within the effect.
  useEffect(() => {
    if (keyboardShown) requestAnimationFrame(() => list.current?.scrollToEnd());
  }, [keyboardShown]);
  // The error is drawn at the top of the list and could be out of sight after scrolling down to
  // the note.
  useEffect(() => {
    if (error) list.current?.scrollTo({ y: 0 });
  }, [error]);

  return (
    <>
      <View style={[styles.header, { borderColor: colors.borderColor }]}>
        <Text role="heading" numberOfLines={1} style={[global.reportHeaderTitle, styles.title]}>
          {reportParams.title}
        </Text>
        <CloseButton onClose={closeReportModal} />
      </View>
      {!radios && <ActivityIndicator style={styles.spinner} />}
      {radios && (
        <>
          <SheetScrollView ref={list} keyboardDismissMode="on-drag" contentContainerStyle={styles.list}>
            {error ? (
              <ErrorText style={[global.text, styles.error, { color: colors.warningColor }]}>{error}</ErrorText>
            ) : null}
            <ReportRadioList radios={radios} callback={(_, pressed) => setCategory(radios[pressed]?.value)} />
            {category === OTHER && (
              <TextInput
                autoFocus
                multiline
                maxLength={100}
                value={note}
                onChangeText={setNote}
                placeholder={t('report:reportOtherPlaceholder')}
                placeholderTextColor={colors.placeholderColor}
                style={[global.text, styles.note, { borderColor: colors.borderColor }, textRTLStyleFix()]}
              />
            )}
          </SheetScrollView>
          <View
            style={{ padding: GUTTER, paddingBottom: keyboardShown ? GUTTER : correctBottomSafeArea(bottom) || GUTTER }}
          >
            <AppButton label={t('common:submit')} loading={sending.isSending} onPress={() => submit(category, note)} />
          </View>
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  header: {
    minHeight: 60,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: GUTTER,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  title: { flex: 1 },
  spinner: { height: 260 },
  list: { paddingHorizontal: GUTTER },
  error: { marginTop: 12 },
  note: { minHeight: 80, padding: 10, borderWidth: 1, borderRadius: 8, textAlignVertical: 'top' },
});
