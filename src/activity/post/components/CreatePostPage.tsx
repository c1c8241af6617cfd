/*
 * Lays out the post editor: header, an optional line with the scheduled time, the text field,
 * attachments and link preview. The text, group and schedule come from the form's changes, and a
 * new schedule is written back there. The composer's API supplies submitting, upload state and the
 * space to leave at the bottom. What was written is kept as a draft until it is discarded here by
 * cancelling.
 */
import { type RefObject } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { AttachmentStrip } from '@/content/composer/attachments/AttachmentStrip';
import { PageAboveBar } from '@/content/composer/PageAboveBar';
import type { ComposerPageApi } from '@/content/composer/types';
import { useCaretInView } from '@/content/composer/useCaretInView';
import { hasAttachment } from '@/content/composer/attachments/stored';
import { useKeptChanges } from '@/content/composer/useDraft';
import type { EditorHandle } from '@/content/editor/connection';
import { focusSoon } from '@/content/editor/focus';
import { RichTextEditor } from '@/content/editor/RichTextEditor';
import type { Translate } from '@/i18n';
import { titleTrim } from '@/lib/text';
import type { Navigation } from '@/navigation';
import { Icon } from '@/ui/icons';
import { passedByReaders } from '@/ui/react/passedByReaders';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { CreatePostParams } from '../params';
import { SchedulePostButton } from '../schedule/SchedulePostButton';
import { useWriteDate } from '../schedule/useWriteDate';
import type { PostForm } from '../usePostForm';
import { CreatePostHeader } from './CreatePostHeader';

interface Props {
  api: ComposerPageApi;
  form: PostForm;
  params: CreatePostParams;
  navigation: Navigation;
  editor: RefObject<EditorHandle | null>;
  isUpdated: boolean;
  /** The site may have a newer text than the one that is shown. */
  isAwaited?: boolean;
}

/**
 * A post takes its text from the page it is written on: `Profile` gives the key
 * `activities:whatNewProfile`, and without a parent it is `activities:whatNewGlobal`. Otherwise
 * the addressee is named if there is one, with a general text as the last resort.
 */
function placeholderOf({ isPost, addressee }: PostForm, { parent = 'Global' }: CreatePostParams, t: Translate) {
  if (isPost) return t(`activities:whatNew${parent}`);
  return addressee ? t('activities:writeTo', { name: titleTrim(addressee.profile_name) }) : t('activities:addComment');
}

/**
 * The date is written in two pieces because the translated word for "at" stands between them. The
 * year is not shown.
 */
function ScheduleLine({ date }: { date: Date }) {
  const { t, global, colors } = useLook();
  const write = useWriteDate();
  return (
    <View style={styles.schedule}>
      <Icon fontIconName="clock" weight={300} size={20} tintColor={colors.descTextColor} rtlStyleFix="handled" />
      <Text style={global.activityPostInText}>
        {`${t('schedulePost:posting')}${write(date, 'MMM D')} ${t('common:at').toLowerCase()} ${write(date, 'h:mm A')}`}
      </Text>
    </View>
  );
}

export function CreatePostPage({ api, form, params, navigation, editor, isUpdated, isAwaited }: Props) {
  const { editingActivity, isComment, isEditComment } = params;
  const { kept, changes, sending } = form;
  const { group, schedule, text } = changes.fields;
  const { t } = useLook();
  const { page, revealCaret } = useCaretInView(editor, api);
  // Returns the function that drops the draft. It gets the pending and sent state as well, because
  // a post can still be on its way when the editor closes.
  const discard = useKeptChanges(kept, {
    api,
    changes,
    isEdit: Boolean(editingActivity),
    getPending: sending.getPending,
    isSent: Boolean(sending.answer),
  });
  // The header gets this in place of the real `goBack`, so its cancel button discards the draft
  // first. Leaving by the navigator's own step back does not pass through here, and the draft
  // stays.
  const cancel = () => {
    discard();
    navigation.goBack();
  };

  // While the site's text is awaited, the header is told that an upload is running, which keeps
  // the post button disabled. An attachment alone makes the form valid. The pressable at the end
  // grows to fill the space left under the content, so a tap below the text focuses the editor
  // too.
  return (
    <>
      <CreatePostHeader
        {...{ editingActivity, isComment, isEditComment, isUpdated }}
        navigation={{ goBack: cancel }}
        handleSubmit={api.handleSubmit}
        submitLoading={sending.isSending}
        isUploading={api.isUploading || isAwaited}
        isFormValid={hasAttachment(api)}
        isSchedulePost={Boolean(schedule)}
        // A time that was set before the group changed can still be taken back.
        headerRightOptions={() =>
          (form.canSchedule || schedule) && (
            <SchedulePostButton
              schedule={schedule}
              onChange={(next) => changes.change({ schedule: next })}
              groupId={group?.id}
            />
          )
        }
      />
      {schedule && <ScheduleLine date={schedule} />}
      <PageAboveBar>
        <ScrollView
          ref={page}
          keyboardShouldPersistTaps="always"
          contentContainerStyle={[styles.page, { paddingBottom: api.bottomOffset }]}
        >
          <RichTextEditor
            textInputRef={editor}
            autoFocus
            placeholder={placeholderOf(form, params, t)}
            initialHtml={text}
            minHeight={88}
            style={styles.editor}
            onFocus={api.onInputFocus}
            onDimensionsChange={() => void revealCaret()}
            onSelectionChange={() => void revealCaret()}
          />
          <AttachmentStrip api={api} gutter={GUTTER} />
          {api.defaultPreviewRenderer()}
          <Pressable
            {...passedByReaders}
            onPress={() => editor.current && focusSoon(editor.current)}
            style={styles.page}
          />
        </ScrollView>
      </PageAboveBar>
    </>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 1 },
  editor: { margin: GUTTER },
  schedule: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingTop: 12, paddingHorizontal: GUTTER },
});
