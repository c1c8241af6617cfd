/*
 * Shows the form in which a forum topic is started or edited. To edit, it first loads the topic by
 * its id and mounts the form once a record is there; otherwise the form mounts at once with
 * defaults. Title, forum, tags and the other choices live in one object built by fieldsOf and are
 * altered through change, while the text and attachments arrive from the composer at submission.
 * submit checks title and forum before it dispatches the request, and the saved topic goes back
 * through onActionComplete.
 */
import { useMemo, useRef, useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { shallowEqual, useDispatch } from 'react-redux';
import type { Forum, ForumTopic } from '@/api/records';
import type { ComposerSubmission } from '@/content/composer/types';
import { useDraft, type ChangesDraft } from '@/content/composer/useDraft';
import { useEditedRecord, useOwnChanges } from '@/content/composer/useEditedRecord';
import { useSending } from '@/content/composer/useSending';
import type { EditorHandle } from '@/content/editor/connection';
import { withRichText } from '@/content/editor/context';
import { encodeEnt } from '@/lib/text';
import { useWithoutTabBar, type Navigation, type ParamsOf, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { ActionTypes } from '@/store/actionTypes';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useKeyboard } from '@/ui/device/useKeyboard';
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
import { LoadingEditor } from '../components/LoadingEditor';
import { ModeratorPills } from '../components/ModeratorPills';
import { attachedOf, recordedOf, submissionToArgs, textWithFilm, useEditorVisits } from '../pipeline';
import { topicSwitches } from '../switches';

/**
 * Folds two flags into the one value that the request carries as topicType. The order counts: with
 * both flags set the result is 'super', not 'stick'. A new topic has no action_states, so the
 * empty default leads to 'unstick'.
 */
function typeOf({ sticky, super_sticky }: NonNullable<ForumTopic['action_states']> = {}) {
  // On top of every forum. The member can't choose that here, but doesn't take it back either.
  if (super_sticky) return 'super';
  return sticky ? 'stick' : 'unstick';
}

/** Somebody may have moved the topic to another forum than the one from which it was opened. */
function forumOf(edited?: ForumTopic, opener?: Forum) {
  // The forum embedded in the loaded topic comes first. A new topic has none and takes the forum
  // from the route, if there is one.
  const forum = edited?._embedded?.forum?.[0] ?? opener;
  // Id 0 stands for no forum chosen, and submit refuses to send while it is 0.
  return { forumId: forum?.id ?? 0, forumName: forumNameOf(forum) };
}

/**
 * The values the form starts from. Without a topic the fallbacks apply: empty text and tags,
 * 'publish', 'unstick' and no subscription. The text is the one with film links where textWithFilm
 * gives one, else the rendered HTML.
 */
const fieldsOf = (edited?: ForumTopic, forum?: Forum) => ({
  title: encodeEnt(edited?.title?.raw),
  text: textWithFilm(edited) ?? edited?.content?.rendered ?? '',
  attached: attachedOf(edited),
  chosenForum: forumOf(edited, forum),
  topic_tags: edited?.topic_tags ?? '',
  topicType: typeOf(edited?.action_states),
  topicStatus: edited?.topic_status ?? 'publish',
  subscribe: Boolean(edited?.action_states?.subscribed),
});
/**
 * Derived, so a field added to fieldsOf reaches the draft's type by itself. _stateToRequest picks
 * its fields by name and has to be extended separately.
 */
type Fields = ReturnType<typeof fieldsOf>;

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
  // The place tells drafts apart: 'edit of topic 12' for an edit, 'topic in 5' for a new topic in
  // forum 5, and 'topic in any forum' if none was given.
  const kept = useDraft<ChangesDraft<Fields>>(
    edited ? `edit of topic ${edited.id}` : `topic in ${forum?.id ?? 'any forum'}`,
  );
  // The state before the member's changes. recordedOf gets its text from here and not from fields,
  // because it needs the text as it was untouched.
  const present = useMemo(() => fieldsOf(edited, forum), [edited, forum]);
  const changes = useOwnChanges(present, kept.draft);
  const { fields, change } = changes;
  const { forumId } = fields.chosenForum;
  const [showRichTextOption, setShowRichTextOption] = useState(false);

  // topicSwitches builds a new object on each call, so without shallowEqual each change in the
  // store would render the form again. Two switches are taken out for the bar; the rest is spread
  // into the composer.
  const { tagsEnabled, richTextEnabled, ...switches } = useAppSelector(
    (state) => topicSwitches(state, forum?._embedded?.group?.[0]),
    shallowEqual,
  );
  const isModerator = useAppSelector(({ user }) => Boolean(user.userObject?.loggedin_user_permissions?.can_moderate));
  const sending = useSending([ActionTypes.NEW_TOPIC_SUCCESS]);

  useWithoutTabBar(navigation);
  // Both action creators are dependencies of the effect in useEditorVisits, so they must stay the
  // same functions between renders. Inline arrows would make it run exit and start after each
  // render and forget the uploads midway.
  useEditorVisits(singleForumActions.newTopicStart, singleForumActions.newTopicExit);
  // Embedded entries that the answer lacks are kept from the edited topic. The merge is one level
  // deep: an entry found in both comes whole from the answer.
  const handBack = (saved: ForumTopic) =>
    onActionComplete?.({ ...saved, _embedded: { ...edited?._embedded, ...saved._embedded } });
  const isDone = useHandBack(navigation, sending.answer?.topic, handBack, CLOSE_DELAY);

  // Joins the form's fields with the composer's part, whose keys would win because they are spread
  // last. A new topic has id 0. Its action is 'newForum' if the route says so and 'newTopics' for
  // anything else, even for 'edit' when no topic came along.
  function _stateToRequest(submission: ComposerSubmission): NewTopicArgs {
    const { title, topic_tags, topicType, topicStatus, subscribe } = fields;
    return {
      id: edited?.id ?? 0,
      action: edited ? 'edit' : action === 'newForum' ? action : 'newTopics',
      title,
      forumId,
      topic_tags,
      topicType,
      topicStatus,
      subscribe,
      ...submissionToArgs(submission, edited),
    };
  }

  function submit(submission: ComposerSubmission) {
    // Once the topic is saved, another press must not send it a second time.
    if (isDone) return;
    // A title of nothing but spaces counts as empty. One that passes goes into the request with
    // its outer spaces.
    if (!fields.title.trim()) {
      return alert(t('addTopic:emptyTitleModalTitle'), t('addTopic:cantBeEmpty'), [
        { text: t('newReply:emptyModalOk') },
      ]);
    }
    if (!forumId) {
      return alert(t('addTopic:emptyForumTitle'), t('addTopic:addForums'), [{ text: t('addTopic:emptyModalOk') }]);
    }
    // The dispatch is wrapped in a function, so it is sending that starts it.
    sending.send(() => dispatch(singleForumActions.newTopic(_stateToRequest(submission))));
  }

  return (
    <ForumComposer
      {...switches}
      header={{
        navigation,
        sending,
        isDone,
        kept,
        changes,
        isEdit: Boolean(edited),
        ...labels,
        isBegun: Boolean(fields.title.trim()),
      }}
      textInputRef={editor}
      onSubmit={submit}
      recorded={recordedOf(edited, present.text)}
      renderPage={(api) => (
        <>
          <EditorPage
            api={api}
            editor={editor}
            initialHtml={fields.text}
            placeholder={t('addTopic:description')}
            onFocusChange={setShowRichTextOption}
          >
            <ForumPicker {...fields.chosenForum} onSelect={(chosenForum) => change({ chosenForum })} />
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

/**
 * Shared by the form and the loading screen, so the heading stays the same when one replaces the
 * other.
 */
const labels = { title: 'addTopic:headerTitle', submitLabel: 'addTopic:submit' } as const;

/**
 * Of the topic in the route only the id is used. The form waits for the loaded record, so its
 * first values come from that and not from the copy the opener had.
 */
function EditedTopicForm({ topic: { id }, ...form }: Omit<FormProps, 'edited'> & { topic: ForumTopic }) {
  const dispatch: Dispatch = useDispatch();
  const { record, ...loading } = useEditedRecord(() => dispatch(loadTopic(id)));
  if (record) return <TopicForm {...form} edited={record} />;
  return <LoadingEditor {...labels} {...loading} navigation={form.navigation} />;
}

/** Where a discussion is started or edited. */
function AddTopicScreen({ navigation, route: { params = {} } }: ScreenInputs<'AddTopicScreen'>) {
  const { action, topic } = params;
  // 'edit' without a topic has nothing to load and opens the form for a new one.
  return action === 'edit' && topic ? (
    <EditedTopicForm {...{ navigation, params, topic }} />
  ) : (
    <TopicForm {...{ navigation, params }} />
  );
}

export default withRichText(AddTopicScreen);

const styles = StyleSheet.create({ title: { minHeight: 52, paddingHorizontal: GUTTER } });
