import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { convertToPlatformMedia, getInitialGif } from '@/content/composer/attachments/stored';
import { ComposerContainer } from '@/content/composer/ComposerContainer';
import { KeyboardOptions } from '@/content/composer/toolbar/KeyboardOptions';
import type { EditorHandle } from '@/content/editor/connection';
import { withRichText } from '@/content/editor/context';
import type { Navigation, ScreenInputs } from '@/navigation';
import { getPlatformSettings, isPlatformComponentEnabled, PlatformComponents, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { ModalScaleView, useModalBg } from '@/ui/modals';
import { BLACK_COLOR, useTheme } from '@/ui/theme';
import { getPrivacyOptions } from '../../feed/selectors';
import { usePostExit } from '../../usePostExit';
import type { ActivityViewModel } from '../../viewModel';
import { CreatePostHeader } from '../components/CreatePostHeader';
import { CreatePostPage } from '../components/CreatePostPage';
import { ActivityCreatePostModalBgContext } from '../modalBg';
import type { CreatePostParams } from '../params';
import { PostInSelector } from '../postIn/PostInSelector';
import { usePostForm, type PostForm } from '../usePostForm';
import { useWholePost } from '../useWholePost';

const hookApi = 'addActivityScreenApi';

/** What an edited post has already, as the composer takes it. */
const contentsOf = (edited?: ActivityViewModel) => ({
  initialMediaState: convertToPlatformMedia(edited?.media),
  initialVideosState: convertToPlatformMedia(edited?.videos),
  initialFilesState: edited?.documents.map(({ id, attachment_id = id, title, download_url }) => ({
    id: attachment_id,
    name: title,
    uri: download_url,
  })),
  initialGifValue: getInitialGif(edited?.gif),
  previewData: edited?.preview,
  linkEmbedUrl: edited?.linkEmbedUrl,
});

function PostIn({ form, edited }: { form: PostForm; edited?: ActivityViewModel }) {
  const labels = useAppSelector(getPrivacyOptions);
  const hasGroups = useAppSelector((state) => isPlatformComponentEnabled(state)(PlatformComponents.GROUPS));
  const value = form.choices.privacy ?? Object.keys(labels)[0] ?? 'public';
  return (
    <PostInSelector
      hookApi={hookApi}
      initialPrivacy={{ value, text: labels[value] ?? (value === 'public' ? 'Public' : '') }}
      initialPostIn={form.choices.postIn}
      initialGroup={form.initialGroup}
      group={form.group}
      disableSelection={Boolean(edited?.isMine || form.initialGroup)}
      groupComponentEnabled={hasGroups}
      groupPickerRef={form.groupPicker}
      onSelectPostIn={form.setPostIn}
      onSelectPrivacy={form.setPrivacy}
      onGroupSelected={form.setGroup}
    />
  );
}

/** Where a post or a comment is written or edited. Its opener's `submit` sends it. */
function CreatePostForm({ navigation, params }: { navigation: Navigation; params: CreatePostParams }) {
  const { editingActivity, isEditComment } = params;
  const { colors } = useTheme();
  const form = usePostForm(navigation, params);
  const editor = useRef<EditorHandle>(null);
  const [isUpdated, setIsUpdated] = useState(Boolean(form.kept.draft));
  const modalBg = useModalBg();
  const previewEnabled = useAppSelector((state) =>
    Boolean(getPlatformSettings(state)[Settings.ENABLE_ACTIVITY_LINK_PREVIEW]),
  );
  usePostExit();

  return (
    <ActivityCreatePostModalBgContext value={modalBg}>
      <View style={styles.behind}>
        <ModalScaleView modalState={modalBg.cardModalBgState} style={{ backgroundColor: colors.bodyFrontBg }}>
          <ComposerContainer
            {...form.kinds}
            {...contentsOf(editingActivity)}
            {...form.kept.draft?.attached}
            {...{ navigation, hookApi, isEditComment, isUpdated, setIsUpdated, previewEnabled }}
            textInputRef={editor}
            mentionsEnabled
            previewComponent="activity"
            groupInfo={form.isInGroup ? form.group : null}
            gifModalProps={{ onOpen: modalBg.openCardModalBg, onClose: modalBg.closeCardModalBg }}
            onSubmit={form.submit}
            renderPage={(api) => <CreatePostPage {...{ api, form, params, navigation, editor, isUpdated }} />}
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

function CreatePostScreen({ navigation, route }: ScreenInputs<'ActivitiesCreatePostScreen'>) {
  const params = route.params ?? {};
  const { edited, isMissing, hasFailed, retry } = useWholePost(params.editingActivity);
  const { colors } = useTheme();
  if (!isMissing) return <CreatePostForm navigation={navigation} params={{ ...params, editingActivity: edited }} />;
  return (
    <View style={[styles.missing, { backgroundColor: colors.bodyFrontBg }]}>
      <CreatePostHeader {...params} navigation={navigation} handleSubmit={() => {}} isUploading />
      {hasFailed ? <FailedView onRetry={retry} /> : <SpinnerRow />}
    </View>
  );
}

export default withRichText(CreatePostScreen);

const styles = StyleSheet.create({ behind: { flex: 1, backgroundColor: BLACK_COLOR }, missing: { flex: 1 } });
