import { useRef, useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { shallowEqual, useDispatch } from 'react-redux';
import type { ForumTopic } from '@/api/records';
import type { ComposerSubmission } from '@/content/composer/types';
import { useDraft } from '@/content/composer/useDraft';
import { useSending } from '@/content/composer/useSending';
import type { EditorHandle } from '@/content/editor/connection';
import { withRichText } from '@/content/editor/context';
import { useWithoutTabBar, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { ActionTypes } from '@/store/actionTypes';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useKeyboard } from '@/ui/device/useKeyboard';
import { GUTTER, textRTLStyleFix } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { IntercomButton } from '@/ui/widgets';
import { singleForumActions, type NewTopicArgs } from '../../forum/actions';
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

/** Where a discussion is started or edited. */
function AddTopicScreen({ navigation, route }: ScreenInputs<'AddTopicScreen'>) {
  const { forum, topic, action, onActionComplete } = route.params ?? {};
  const edited = action === 'edit' ? topic : undefined;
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
    if (edited) return { ...args, action: 'edit' };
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

export default withRichText(AddTopicScreen);

const styles = StyleSheet.create({
  title: { minHeight: 52, paddingHorizontal: GUTTER },
});
