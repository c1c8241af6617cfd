import { useRef, useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { shallowEqual, useDispatch } from 'react-redux';
import { PreviewComponent } from '@/activity/preview/actions';
import type { ForumTopic } from '@/api/records';
import { ComposerContainer } from '@/content/composer/ComposerContainer';
import { Header } from '@/content/composer/Header';
import type { ComposerSubmission } from '@/content/composer/types';
import type { EditorHandle } from '@/content/editor/connection';
import { withRichText } from '@/content/editor/context';
import { useWithoutTabBar, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useKeyboard } from '@/ui/device/useKeyboard';
import { GUTTER, textRTLStyleFix } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { IntercomButton } from '@/ui/widgets';
import { singleForumActions } from '../../forum/actions';
import { CLOSE_DELAY, useHandBack } from '../../useHandBack';
import { EditorBar } from '../components/EditorBar';
import { EditorPage } from '../components/EditorPage';
import { forumOption, ForumPicker } from '../components/ForumPicker';
import { ModeratorPills } from '../components/ModeratorPills';
import { contentsOf, submissionToArgs, useEditorVisits } from '../pipeline';
import { topicSwitches } from '../switches';

const fieldsOf = (edited?: ForumTopic) => ({
  id: edited?.id ?? 0,
  title: edited?.title?.raw ?? '',
  topic_tags: edited?.topic_tags ?? '',
  topicType: edited?.action_states?.sticky ? 'stick' : 'unstick',
  topicStatus: edited?.topic_status ?? 'publish',
  subscribe: Boolean(edited?.action_states?.subscribed),
});

/** Where a discussion is started or edited. */
function AddTopicScreen({ navigation, route }: ScreenInputs<'AddTopicScreen'>) {
  const { forum, topic, action, onActionComplete } = route.params ?? {};
  const edited = action === 'edit' ? topic : undefined;
  const { t, global, colors } = useLook();
  const dispatch = useDispatch();
  const editor = useRef<EditorHandle>(null);
  const { keyboardShown } = useKeyboard();
  const [fields, setFields] = useState(() => fieldsOf(edited));
  const change = (changed: Partial<typeof fields>) => setFields((last) => ({ ...last, ...changed }));
  const [chosenForum, setChosenForum] = useState(forum?.id ? forumOption(forum) : undefined);
  const [showRichTextOption, setShowRichTextOption] = useState(false);

  const { tagsEnabled, richTextEnabled, ...switches } = useAppSelector(
    (state) => topicSwitches(state, forum?._embedded?.group?.[0]),
    shallowEqual,
  );
  const isModerator = useAppSelector(({ user }) => Boolean(user.userObject?.loggedin_user_permissions?.can_moderate));
  const isSaving = useAppSelector(({ singleForum }) => Boolean(singleForum.newTopicLoading));
  const result = useAppSelector(({ singleForum }) => singleForum.newTopicResult);

  useWithoutTabBar(navigation);
  useEditorVisits(singleForumActions.newTopicStart, singleForumActions.newTopicExit);
  const handBack = (saved: ForumTopic) =>
    onActionComplete?.({ ...saved, _embedded: { ...edited?._embedded, ...saved._embedded } });
  const isDone = useHandBack(navigation, result, handBack, CLOSE_DELAY);

  function submit(submission: ComposerSubmission) {
    if (isSaving || isDone) return;
    if (!fields.title.trim()) {
      return alert(t('addTopic:emptyTitleModalTitle'), t('addTopic:cantBeEmpty'), [
        { text: t('newReply:emptyModalOk') },
      ]);
    }
    if (!chosenForum) {
      return alert(t('addTopic:emptyForumTitle'), t('addTopic:addForums'), [{ text: t('addTopic:emptyModalOk') }]);
    }
    const args = { ...fields, ...submissionToArgs(submission), forumId: Number(chosenForum.value) };
    const creating = action === 'newForum' ? action : 'newTopics';
    dispatch(singleForumActions.newTopic(edited ? { ...args, action: 'edit' } : { ...args, action: creating }));
  }

  return (
    <ComposerContainer
      {...switches}
      {...contentsOf(edited)}
      navigation={navigation}
      textInputRef={editor}
      mentionsEnabled
      previewComponent={PreviewComponent.forums}
      containerStyle={{ backgroundColor: colors.bodyFrontBg }}
      onSubmit={submit}
      renderPage={(api) => (
        <>
          <Header
            navigation={navigation}
            title={t('addTopic:headerTitle')}
            cancelLabel={t('addTopic:cancel')}
            postLabel={t('addTopic:submit')}
            handleSubmit={api.handleSubmit}
            submitLoading={isSaving}
          />
          <EditorPage
            api={api}
            editor={editor}
            initialHtml={edited?.content?.rendered ?? ''}
            placeholder={t('addTopic:description')}
            onFocusChange={setShowRichTextOption}
          >
            <ForumPicker chosen={chosenForum} onSelect={setChosenForum} />
            <TextInput
              autoFocus
              autoCapitalize="sentences"
              returnKeyType="next"
              submitBehavior="submit"
              placeholder={t('addTopic:topicLabel')}
              placeholderTextColor={colors.placeholderColor}
              value={fields.title}
              onChangeText={(title) => change({ title })}
              onSubmitEditing={() => editor.current?.focus()}
              style={[global.itemTitle, global.bottomBorder, styles.title, textRTLStyleFix()]}
            />
          </EditorPage>
          {!keyboardShown && <IntercomButton style={{ bottom: api.bottomOffset + GUTTER }} />}
        </>
      )}
      renderKeybordOptions={(api) => (
        <EditorBar
          {...api}
          {...{ tagsEnabled, richTextEnabled }}
          hooks="addTopicScreenHooksApi"
          tags={fields.topic_tags}
          onTags={(topic_tags) => change({ topic_tags })}
          notifyLabel="addTopic:notify"
          subscribe={fields.subscribe}
          onSubscribe={(subscribe) => change({ subscribe })}
          isRichTextToolbarEnabled={showRichTextOption}
          renderMoreOptions={() => isModerator && <ModeratorPills {...fields} onChange={change} />}
        />
      )}
    />
  );
}

export default withRichText(AddTopicScreen);

const styles = StyleSheet.create({
  title: { minHeight: 52, paddingHorizontal: GUTTER },
});
