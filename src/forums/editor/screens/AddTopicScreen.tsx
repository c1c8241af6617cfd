import { useCallback, useEffect, useRef, useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { shallowEqual, useDispatch } from 'react-redux';
import type { ForumTopic } from '@/api/records';
import { Header } from '@/content/composer/Header';
import type { ComposerSubmission } from '@/content/composer/types';
import { useDraft } from '@/content/composer/useDraft';
import { useSending } from '@/content/composer/useSending';
import type { EditorHandle } from '@/content/editor/connection';
import { withRichText } from '@/content/editor/context';
import { useWithoutTabBar, type Navigation, type ParamsOf, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { ActionTypes } from '@/store/actionTypes';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useKeyboard } from '@/ui/device/useKeyboard';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { GUTTER, textRTLStyleFix } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { IntercomButton } from '@/ui/widgets';
import { singleForumActions, type NewTopicArgs } from '../../forum/actions';
import { loadTopic } from '../../topic/loadTopic';
import { CLOSE_DELAY, useHandBack } from '../../useHandBack';
import { EditorBar } from '../components/EditorBar';
import { EditorPage } from '../components/EditorPage';
import { ForumComposer } from '../components/ForumComposer';
import { forumNameOf, ForumPicker } from '../components/ForumPicker';
import { ModeratorPills } from '../components/ModeratorPills';
import { submissionToArgs, useEditorVisits } from '../pipeline';
import { topicSwitches } from '../switches';

const fieldsOf = (edited?: ForumTopic) => ({
  id: edited?.id ?? 0,
  title: edited?.title?.raw ?? '',
  topic_tags: edited?.topic_tags ?? '',
  topicType: edited?.action_states?.sticky ? 'stick' : 'unstick',
  topicStatus: edited?.topic_status ?? 'publish',
  subscribe: Boolean(edited?.action_states?.subscribed),
});

interface BegunTopic {
  fields: ReturnType<typeof fieldsOf>;
  chosenForum: { forumId: number; forumName: string };
}

interface FormProps {
  navigation: Navigation;
  params: ParamsOf<'AddTopicScreen'>;
  edited?: ForumTopic;
}

function TopicForm({ navigation, params, edited }: FormProps) {
  const { forum, action, onActionComplete } = params;
  const { t, global, colors } = useLook();
  const dispatch = useDispatch();
  const editor = useRef<EditorHandle>(null);
  const { keyboardShown: intercomHide } = useKeyboard();
  const kept = useDraft<BegunTopic>(edited ? `edit of topic ${edited.id}` : `topic in ${forum?.id ?? 'any forum'}`);
  const { draft } = kept;
  const [fields, setFields] = useState(draft?.fields ?? fieldsOf(edited));
  const change = (changed: Partial<typeof fields>) => setFields((last) => ({ ...last, ...changed }));
  const [chosenForum, chooseForum] = useState(
    draft?.chosenForum ?? { forumId: forum?.id ?? 0, forumName: forumNameOf(forum) },
  );
  const { forumId } = chosenForum;
  const [showRichTextOption, setShowRichTextOption] = useState(false);

  const { tagsEnabled, richTextEnabled, ...switches } = useAppSelector(
    (state) => topicSwitches(state, forum?._embedded?.group?.[0]),
    shallowEqual,
  );
  const isModerator = useAppSelector(({ user }) => Boolean(user.userObject?.loggedin_user_permissions?.can_moderate));
  const sending = useSending([ActionTypes.NEW_TOPIC_SUCCESS]);

  useWithoutTabBar(navigation);
  useEditorVisits(singleForumActions.newTopicStart, singleForumActions.newTopicExit);
  const handBack = (saved: ForumTopic) =>
    onActionComplete?.({ ...saved, _embedded: { ...edited?._embedded, ...saved._embedded } });
  const isDone = useHandBack(navigation, sending.answer?.topic, handBack, CLOSE_DELAY);

  function _stateToRequest(submission: ComposerSubmission): NewTopicArgs {
    const args = { ...fields, ...submissionToArgs(submission), forumId };
    if (edited) {
      // What a moderator has set meanwhile stays. A topic that is sticky on the whole site has no type of its own here.
      const { topicType, topicStatus } = fieldsOf(edited);
      return {
        ...args,
        action: 'edit',
        topicType: fields.topicType === topicType ? undefined : fields.topicType,
        topicStatus: fields.topicStatus === topicStatus ? undefined : fields.topicStatus,
      };
    }
    return { ...args, action: action === 'newForum' ? action : 'newTopics' };
  }

  function submit(submission: ComposerSubmission) {
    if (isDone) return;
    if (!fields.title.trim()) {
      return alert(t('addTopic:emptyTitleModalTitle'), t('addTopic:cantBeEmpty'), [
        { text: t('newReply:emptyModalOk') },
      ]);
    }
    if (!forumId) {
      return alert(t('addTopic:emptyForumTitle'), t('addTopic:addForums'), [{ text: t('addTopic:emptyModalOk') }]);
    }
    sending.send(() => dispatch(singleForumActions.newTopic(_stateToRequest(submission))));
  }

  return (
    <ForumComposer
      {...switches}
      edited={edited}
      header={{
        navigation,
        sending,
        isDone,
        kept,
        title: 'addTopic:headerTitle',
        submitLabel: 'addTopic:submit',
        more: { fields, chosenForum },
        isBegun: Boolean(fields.title.trim()),
      }}
      textInputRef={editor}
      onSubmit={submit}
      renderPage={(api) => (
        <>
          <EditorPage
            api={api}
            editor={editor}
            initialHtml={draft?.text ?? edited?.content?.rendered ?? ''}
            placeholder={t('addTopic:description')}
            onFocusChange={setShowRichTextOption}
          >
            <ForumPicker {...chosenForum} onSelect={chooseForum} />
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
          {!intercomHide && <IntercomButton style={{ bottom: api.bottomOffset + GUTTER }} />}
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

/** An edit starts with the topic as it is on the site: others may have changed it since it was loaded. */
function EditedTopicForm({ topic, ...form }: Omit<FormProps, 'edited'> & { topic: ForumTopic }) {
  const { id } = topic;
  const { t, colors } = useLook();
  const dispatch: Dispatch = useDispatch();
  const [edited, setEdited] = useState<ForumTopic>();
  const [hasFailed, setFailed] = useState(false);
  const load = useCallback(() => {
    void dispatch(loadTopic(id)).then((loaded) => {
      setEdited(loaded);
      setFailed(!loaded);
    });
  }, [dispatch, id]);
  const retry = () => {
    setFailed(false);
    load();
  };
  useEffect(load, [load]);

  if (edited) return <TopicForm {...form} edited={edited} />;
  return (
    <View style={[styles.missing, { backgroundColor: colors.bodyFrontBg }]}>
      <Header
        navigation={form.navigation}
        title={t('addTopic:headerTitle')}
        cancelLabel={t('addTopic:cancel')}
        postLabel={t('addTopic:submit')}
        handleSubmit={() => {}}
        isUploading
      />
      {hasFailed ? <FailedView onRetry={retry} /> : <SpinnerRow />}
    </View>
  );
}

/** Where a discussion is started or edited. */
function AddTopicScreen({ navigation, route: { params = {} } }: ScreenInputs<'AddTopicScreen'>) {
  const { action, topic } = params;
  return action === 'edit' && topic ? (
    <EditedTopicForm {...{ navigation, params, topic }} />
  ) : (
    <TopicForm {...{ navigation, params }} />
  );
}

export default withRichText(AddTopicScreen);

const styles = StyleSheet.create({
  missing: { flex: 1 },
  title: { minHeight: 52, paddingHorizontal: GUTTER },
});
