/*
 * Opens the editor for a new post or comment, or for an existing one that is being changed. A new
 * one goes straight to the form; an edit first passes through EditedPostForm, which loads the
 * record and decides when there is enough to show. In the form, usePostForm holds the fields, the
 * attachments and the submit function, and CreatePostForm hands them to the composer, the page and
 * the toolbar. Choices of place, privacy and group return to the same fields through `change`.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { ComposerContainer } from '@/content/composer/ComposerContainer';
import { useDraft } from '@/content/composer/useDraft';
import { useEditedRecord } from '@/content/composer/useEditedRecord';
import { KeyboardOptions } from '@/content/composer/toolbar/KeyboardOptions';
import type { EditorHandle } from '@/content/editor/connection';
import { withRichText } from '@/content/editor/context';
import type { Id } from '@/lib/id';
import type { Navigation, ScreenInputs } from '@/navigation';
import { getPlatformSettings, isPlatformComponentEnabled, PlatformComponents, Settings } from '@/store/config';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { ModalScaleView, useModalBg } from '@/ui/modals';
import { BLACK_COLOR, useTheme } from '@/ui/theme';
import { getPrivacyOptions } from '../../feed/selectors';
import { useActivityViewModel } from '../../useActivityViewModel';
import { usePostExit } from '../../usePostExit';
import type { ActivityViewModel } from '../../viewModel';
import { CreatePostHeader } from '../components/CreatePostHeader';
import { CreatePostPage } from '../components/CreatePostPage';
import { ActivityCreatePostModalBgContext } from '../modalBg';
import type { CreatePostParams } from '../params';
import { PostInSelector } from '../postIn/PostInSelector';
import { loadPost } from '../loadPost';
import { placeOfEdit, usePostForm, type PostForm } from '../usePostForm';

/**
 * The composer, the toolbar and the place selector all get this key. In PostInSelector it finds
 * the custom button among the external code.
 */
const hookApi = 'addActivityScreenApi';

function PostIn({ form, edited }: { form: PostForm; edited?: ActivityViewModel }) {
  const labels = useAppSelector(getPrivacyOptions);
  const hasGroups = useAppSelector((state) => isPlatformComponentEnabled(state)(PlatformComponents.GROUPS));
  const { change, fields } = form.changes;
  // Takes the chosen privacy, then the site's first option, then "public". With no options loaded
  // the value is "public" and its text falls back to "Public"; any other value without a label
  // gets an empty text.
  const value = fields.privacy ?? Object.keys(labels)[0] ?? 'public';
  // The place is fixed for an edited post marked `isMine` and for a post that started with a
  // group. Each callback changes a single field, so a switch of place arrives as two changes:
  // `postIn`, and then `group` as null.
  return (
    <PostInSelector
      hookApi={hookApi}
      initialPrivacy={{ value, text: labels[value] ?? (value === 'public' ? 'Public' : '') }}
      initialPostIn={fields.postIn}
      initialGroup={form.initialGroup}
      group={fields.group}
      disableSelection={Boolean(edited?.isMine || form.initialGroup)}
      groupComponentEnabled={hasGroups}
      groupPickerRef={form.groupPicker}
      onSelectPostIn={(postIn) => change({ postIn })}
      onSelectPrivacy={(privacy) => change({ privacy })}
      onGroupSelected={(group) => change({ group })}
    />
  );
}

interface FormProps {
  navigation: Navigation;
  params: CreatePostParams;
  /**
   * True while an edit is shown from the record it was opened with and the site's own is still on
   * its way.
   */
  isAwaited?: boolean;
}

/** Where a post or a comment is written or edited. Its opener's `submit` sends it. */
function CreatePostForm({ navigation, params, isAwaited }: FormProps) {
  const { editingActivity, isEditComment } = params;
  const { colors } = useTheme();
  const form = usePostForm(navigation, params);
  // Shared by the composer, which gets it as `textInputRef`, and the page, so that both reach the
  // same editor.
  const editor = useRef<EditorHandle>(null);
  // A kept draft counts as a change from the start, before anything is typed.
  const [isUpdated, setIsUpdated] = useState(Boolean(form.kept.draft));
  // One state for all sheets of this screen: the GIF sheet gets its functions as props and the
  // group list takes them from the context, while ModalScaleView reads the state. A sheet rendered
  // outside the provider below wouldn't share it.
  const modalBg = useModalBg();
  const previewEnabled = useAppSelector((state) =>
    Boolean(getPlatformSettings(state)[Settings.ENABLE_ACTIVITY_LINK_PREVIEW]),
  );
  usePostExit();

  // Order matters where props are spread. The three `false` flags of the toolbar come after `api`
  // and so override values of the same name in it, and the composer's named props likewise win
  // over the form's `kinds` and `attached`. The group goes to the composer only while the post is
  // in one, and only a post, not a comment, gets the place selector.
  return (
    <ActivityCreatePostModalBgContext value={modalBg}>
      <View style={styles.behind}>
        <ModalScaleView modalState={modalBg.cardModalBgState} style={{ backgroundColor: colors.bodyFrontBg }}>
          <ComposerContainer
            {...form.kinds}
            {...form.changes.fields.attached}
            unfinished={form.kept.draft?.unfinished}
            {...{ navigation, hookApi, isEditComment, isUpdated, setIsUpdated, previewEnabled }}
            textInputRef={editor}
            mentionsEnabled
            previewComponent="activity"
            groupInfo={form.isInGroup ? form.changes.fields.group : null}
            gifModalProps={{ onOpen: modalBg.openCardModalBg, onClose: modalBg.closeCardModalBg }}
            onSubmit={form.submit}
            recorded={form.recorded}
            renderPage={(api) => (
              <CreatePostPage {...{ api, form, params, navigation, editor, isUpdated, isAwaited }} />
            )}
            renderKeybordOptions={(api) => (
              <KeyboardOptions
                {...api}
                // The buttons stay usable, to add more of the same kind.
                {...{ mediaActive: false, videoActive: false, fileActive: false }}
                hookApi={hookApi}
                navigation={navigation}
                iconSpacing={12}
                richTextEnabled={!isEditComment}
                isRichTextToolbarEnabled={!isEditComment}
                renderMoreOptions={() => form.isPost && <PostIn form={form} edited={editingActivity} />}
              />
            )}
          />
        </ModalScaleView>
      </View>
    </ActivityCreatePostModalBgContext>
  );
}

/**
 * Opens at once with what it was given, unless that lacks the text as it was written. An edit that was begun waits for the
 * site's record: beside an older one, what was begun would seem changed elsewhere.
 */
function EditedPostForm({ navigation, params, id }: FormProps & { id: Id }) {
  const dispatch: Dispatch = useDispatch();
  const { record, hasFailed, retry } = useEditedRecord(() => dispatch(loadPost(id)));
  // The draft is looked up by the post's id, so each edited post has its own.
  const { draft } = useDraft(placeOfEdit(id));
  // With raw text and no draft, the given record opens the form at once. With a draft it is held
  // back while the request runs, and used only if that fails. Without raw text it is never used,
  // so a failed request then leads to the failure view and its retry.
  const given = params.editingActivity?.raw && (!draft || hasFailed) ? params.editingActivity : undefined;
  // The loaded record takes over as soon as it is there. The form keeps its place in the tree
  // during that change, so React keeps its state and only the params are new.
  const editingActivity = useActivityViewModel(record) ?? given;
  const { colors } = useTheme();
  if (editingActivity) {
    const isAwaited = !record && !hasFailed;
    return <CreatePostForm {...{ navigation, isAwaited }} params={{ ...params, editingActivity }} />;
  }
  // Until there is something to edit, the header stands with an empty submit handler and is marked
  // as uploading, above a spinner or the failure view.
  return (
    <View style={[styles.missing, { backgroundColor: colors.bodyFrontBg }]}>
      <CreatePostHeader {...params} navigation={navigation} handleSubmit={() => {}} isUploading />
      {hasFailed ? <FailedView onRetry={retry} /> : <SpinnerRow />}
    </View>
  );
}

/**
 * The default lets the screen open without params, which means a new post.
 */
function CreatePostScreen({ navigation, route: { params = {} } }: ScreenInputs<'ActivitiesCreatePostScreen'>) {
  // Compared with undefined rather than tested for truth, so an id of 0 would still count as an
  // edit. The two cases are separate components because only an edit may run the hooks that load a
  // record.
  const id = params.editingActivity?.id;
  return id === undefined ? (
    <CreatePostForm {...{ navigation, params }} />
  ) : (
    <EditedPostForm {...{ navigation, params, id }} />
  );
}

/**
 * Wraps the whole screen, so the waiting view and the form are both inside the rich text context.
 */
export default withRichText(CreatePostScreen);

const styles = StyleSheet.create({ behind: { flex: 1, backgroundColor: BLACK_COLOR }, missing: { flex: 1 } });
