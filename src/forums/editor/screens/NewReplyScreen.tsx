/*
 * Shows the form in which a reply is written or edited. An edited reply is loaded before the form
 * mounts, while a new one starts at once, addressed to the topic or to another reply. Tags and
 * subscription belong to the topic, so the form reads them from the store's copy of it and asks
 * for a fresh one on the side. On submission the composer's content is checked, joined with the
 * ids and dispatched, and tags and subscription are sent differently for edits and new replies.
 */
import { useMemo, useRef, useState } from 'react';
import { shallowEqual, useDispatch } from 'react-redux';
import type { ForumReply, ForumTopic } from '@/api/records';
import { formatTextForDisplay } from '@/content/composer/text';
import type { ComposerSubmission, KeyboardOptionsApi } from '@/content/composer/types';
import { useDraft, type ChangesDraft } from '@/content/composer/useDraft';
import { useEditedRecord, useOwnChanges } from '@/content/composer/useEditedRecord';
import { useSending } from '@/content/composer/useSending';
import type { EditorHandle } from '@/content/editor/connection';
import { withRichText } from '@/content/editor/context';
import { useTranslation } from '@/i18n';
import { stripHTMLTags, titleTrim } from '@/lib/text';
import { useWithoutTabBar, type Navigation, type ParamsOf, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { ActionTypes } from '@/store/actionTypes';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import { loadReply } from '../../reply/loadReply';
import { singleTopicActions } from '../../topic/actions';
import { loadTopic } from '../../topic/loadTopic';
import { getTopicsMap } from '../../topic/selectors';
import { useHandBack } from '../../useHandBack';
import { Banner } from '../components/Banner';
import { EditorBar } from '../components/EditorBar';
import { EditorPage } from '../components/EditorPage';
import { LoadingEditor } from '../components/LoadingEditor';
import { ForumComposer } from '../components/ForumComposer';
import { attachedOf, recordedOf, submissionToArgs, textWithFilm, useEditorVisits } from '../pipeline';
import { replySwitches } from '../switches';

const hookApi = 'newReplyScreenHooksApi';

/**
 * Any one of these is enough: a photo without text passes. Text that consists only of tags doesn't
 * count, which is why they are stripped first.
 */
const hasContent = ({ text, tqMedia, tqVideos, tqFiles, previewParams, gifParam }: ComposerSubmission) =>
  Boolean(
    stripHTMLTags(text) ||
    tqMedia.length ||
    tqVideos.length ||
    tqFiles.length ||
    previewParams.link_url ||
    gifParam?.url,
  );

/**
 * The reply gives the text and attachments, the topic the tags and subscription. Without a topic
 * the subscription starts as on; with one, a missing flag means off.
 */
const fieldsOf = (topic?: ForumTopic, edited?: ForumReply) => ({
  text: textWithFilm(edited) ?? formatTextForDisplay(edited?.content?.rendered ?? ''),
  attached: attachedOf(edited),
  // The topic's own.
  tags: topic?.topic_tags ?? '',
  subscribe: !topic || Boolean(topic.action_states?.subscribed),
});

const labels = { title: 'newReply:headerTitle', submitLabel: 'newReply:submit' } as const;

interface FormProps {
  navigation: Navigation;
  params: ParamsOf<'NewReplyScreen'>;
  /**
   * The reply being answered. NewReplyScreen sets either this or edited, never both; with neither,
   * the reply goes to the topic itself.
   */
  answered?: ForumReply;
  edited?: ForumReply;
}

function ReplyForm({ navigation, params, answered, edited }: FormProps) {
  const { topic, previewEnabled, onActionComplete } = params;
  // What the banner names: the answered reply's text without its tags, else the topic's title. An
  // edit shows the topic's title too.
  const topicName = titleTrim(
    answered ? stripHTMLTags(answered.content?.raw ?? '') : (topic?.title?.raw ?? topic?.title?.rendered),
  );
  const { t } = useTranslation();
  const dispatch: Dispatch = useDispatch();
  const editor = useRef<EditorHandle>(null);
  // Gives 'edit of reply 9', 'reply to 7 of 3' for an answer to reply 7 in topic 3, or 'reply to
  // all of 3' for one to the topic itself.
  const kept = useDraft<ChangesDraft<ReturnType<typeof fieldsOf>>>(
    edited ? `edit of reply ${edited.id}` : `reply to ${answered?.id ?? 'all'} of ${topic?.id}`,
  );
  // The store's copy of the topic comes before the one from the route, which may be older. The map
  // is keyed by strings, so a bare number would find nothing.
  const current = useAppSelector((state) => getTopicsMap(state).get(String(topic?.id))) ?? topic;
  // Called only to load the topic; its result is not read and the form doesn't wait. A newer topic
  // shows through the selector above once the store has it.
  useEditedRecord(() => (topic ? dispatch(loadTopic(topic.id)) : undefined));
  // A topic that arrives later changes the tags and subscription here, but not the text, which
  // depends on the edited reply alone.
  const present = useMemo(() => fieldsOf(current, edited), [current, edited]);
  const changes = useOwnChanges(present, kept.draft);
  const { fields, change, getChanges } = changes;
  const { tags, subscribe } = fields;
  // Starts as true because the editor takes the focus on opening. After that onFocusChange sets
  // it.
  const [showRichTextOption, setShowRichTextOption] = useState(true);

  // These switches hold nothing about link previews. The route's previewEnabled is handed to the
  // composer instead.
  const { tagsEnabled, richTextEnabled, ...switches } = useAppSelector(
    (state) => replySwitches(state, topic?._embedded?.group?.[0]),
    shallowEqual,
  );
  const sending = useSending([ActionTypes.NEW_REPLY_SUCCESS]);

  useWithoutTabBar(navigation);
  useEditorVisits(singleTopicActions.newReplyStart, singleTopicActions.newReplyExit);
  const isDone = useHandBack(navigation, sending.answer?.reply, onActionComplete);

  function submit(submission: ComposerSubmission) {
    if (isDone) return;
    if (!hasContent(submission)) return alert(t('newReply:emptyContentModalTitle'), t('newReply:cantBeEmpty'));
    // An edited reply keeps the one it answered: with a reply_to of 7 it sends 7 again. 0 means
    // that it answers the topic itself.
    const replyParams = { topicId: topic?.id ?? 0, replyTo: answered?.id ?? edited?.reply_to ?? 0 };
    const args = { ...replyParams, ...submissionToArgs(submission, edited) };
    // What the member changed, apart from the values that came with the topic. It can be
    // undefined, hence the optional access below.
    const changed = getChanges()?.own;
    // An edit sends tags and subscription as the form shows them. For a new reply, untouched tags
    // go out as undefined. Its subscription is true whenever the form shows it on, false if the
    // member turned it off, and undefined if it was off and left alone.
    const reply = singleTopicActions.newReply(
      edited
        ? { ...args, subscribe, tags, edit: true, edit_reply_id: edited.id }
        : // They are the topic's own. A site takes a missing subscription for a cancelled one.
          { ...args, subscribe: subscribe || changed?.subscribe, tags: changed?.tags, edit: false },
    );
    sending.send(() => dispatch(reply));
  }

  const renderKeyboardOptions = (api: KeyboardOptionsApi) => (
    <EditorBar
      {...api}
      {...{ navigation, tagsEnabled, richTextEnabled, subscribe }}
      tags={tags}
      hooks={hookApi}
      hookApi={hookApi}
      onTags={(next) => change({ tags: next })}
      notifyLabel="newReply:notify"
      onSubscribe={(next) => change({ subscribe: next })}
      isRichTextToolbarEnabled={showRichTextOption}
    />
  );

  return (
    <ForumComposer
      {...switches}
      previewEnabled={previewEnabled}
      header={{
        navigation,
        sending,
        isDone,
        kept,
        changes,
        isEdit: Boolean(edited),
        ...labels,
      }}
      textInputRef={editor}
      onSubmit={submit}
      recorded={recordedOf(edited, present.text)}
      renderPage={(api) => (
        <>
          <Banner icon="reply" label="newReply:toLabel" text={topicName} />
          <EditorPage
            api={api}
            editor={editor}
            autoFocus
            initialHtml={fields.text}
            placeholder={t('newReply:messagePlaceholder')}
            onFocusChange={setShowRichTextOption}
          />
        </>
      )}
      renderKeybordOptions={renderKeyboardOptions}
    />
  );
}

function EditedReplyForm({ edited, ...form }: FormProps & { edited: ForumReply }) {
  const dispatch: Dispatch = useDispatch();
  // If the editor was opened without a topic, the reply's parent supplies the id for loading.
  const topicId = form.params.topic?.id ?? edited.parent ?? 0;
  const { record, ...loading } = useEditedRecord(() => dispatch(loadReply(topicId, edited)));
  if (record) return <ReplyForm {...form} edited={record} />;
  return <LoadingEditor {...labels} {...loading} navigation={form.navigation} />;
}

/** Where a reply to a discussion or to another reply is written or edited. */
function NewReplyScreen({ navigation, route: { params = {} } }: ScreenInputs<'NewReplyScreen'>) {
  const { reply, edit } = params;
  // Both are needed to edit. A reply without the edit flag is the one being answered.
  return edit && reply ? (
    <EditedReplyForm {...{ navigation, params }} edited={reply} />
  ) : (
    <ReplyForm {...{ navigation, params }} answered={reply} />
  );
}

export default withRichText(NewReplyScreen);
