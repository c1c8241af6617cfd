import { useEffect, useRef, useState } from 'react';
import { shallowEqual, useDispatch } from 'react-redux';
import { formatTextForDisplay } from '@/content/composer/text';
import type { ComposerSubmission, KeyboardOptionsApi } from '@/content/composer/types';
import { useDraft } from '@/content/composer/useDraft';
import { useSending } from '@/content/composer/useSending';
import type { EditorHandle } from '@/content/editor/connection';
import { withRichText } from '@/content/editor/context';
import { useTranslation } from '@/i18n';
import { stripHTMLTags, titleTrim } from '@/lib/text';
import { useWithoutTabBar, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { ActionTypes } from '@/store/actionTypes';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import { singleTopicActions } from '../../topic/actions';
import { loadTopic } from '../../topic/loadTopic';
import { getTopicsMap } from '../../topic/selectors';
import { useHandBack } from '../../useHandBack';
import { Banner } from '../components/Banner';
import { EditorBar } from '../components/EditorBar';
import { EditorPage } from '../components/EditorPage';
import { ForumComposer } from '../components/ForumComposer';
import { submissionToArgs, useEditorVisits } from '../pipeline';
import { replySwitches } from '../switches';

const hookApi = 'newReplyScreenHooksApi';

const hasContent = ({ text, tqMedia, tqVideos, tqFiles, previewParams, gifParam }: ComposerSubmission) =>
  Boolean(
    stripHTMLTags(text) ||
    tqMedia.length ||
    tqVideos.length ||
    tqFiles.length ||
    previewParams.link_url ||
    gifParam?.url,
  );

/** Where a reply to a discussion or to another reply is written or edited. */
function NewReplyScreen({ navigation, route }: ScreenInputs<'NewReplyScreen'>) {
  const { topic, reply, edit, previewEnabled, onActionComplete } = route.params ?? {};
  const [edited, answered] = edit ? [reply, undefined] : [undefined, reply];
  const topicName = titleTrim(
    answered ? stripHTMLTags(answered.content?.raw ?? '') : (topic?.title?.raw ?? topic?.title?.rendered),
  );
  const { t } = useTranslation();
  const dispatch: Dispatch = useDispatch();
  const editor = useRef<EditorHandle>(null);
  const kept = useDraft<{ tags?: string; subscribe?: boolean }>(
    edited ? `edit of reply ${edited.id}` : `reply to ${answered?.id ?? 'all'} of ${topic?.id}`,
  );
  const { draft } = kept;
  // The topic's own tags and subscription show, as the site has them by now, until the member changes them.
  const [tags, setTags] = useState(draft?.tags);
  const [chosen, setSubscribe] = useState(draft?.subscribe);
  const current = useAppSelector((state) => getTopicsMap(state).get(String(topic?.id))) ?? topic;
  const subscribe = chosen ?? (!current || Boolean(current.action_states?.subscribed));
  const topicId = topic?.id;
  useEffect(() => {
    if (topicId) void dispatch(loadTopic(topicId));
  }, [dispatch, topicId]);
  const [showRichTextOption, setShowRichTextOption] = useState(true);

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
    const replyParams = { topicId: topic?.id ?? 0, replyTo: answered?.id ?? edited?.reply_to ?? 0, subscribe, tags };
    const args = { ...replyParams, ...submissionToArgs(submission) };
    const reply = singleTopicActions.newReply(
      edited ? { ...args, edit: true, edit_reply_id: edited.id } : { ...args, edit: false },
    );
    sending.send(() => dispatch(reply));
  }

  const renderKeyboardOptions = (api: KeyboardOptionsApi) => (
    <EditorBar
      {...api}
      {...{ navigation, tagsEnabled, richTextEnabled, subscribe }}
      tags={tags ?? current?.topic_tags ?? ''}
      hooks={hookApi}
      hookApi={hookApi}
      onTags={setTags}
      notifyLabel="newReply:notify"
      onSubscribe={setSubscribe}
      isRichTextToolbarEnabled={showRichTextOption}
    />
  );

  return (
    <ForumComposer
      {...switches}
      {...{ edited, previewEnabled }}
      header={{
        navigation,
        sending,
        isDone,
        kept,
        title: 'newReply:headerTitle',
        submitLabel: 'newReply:submit',
        more: { tags, subscribe: chosen },
      }}
      textInputRef={editor}
      onSubmit={submit}
      renderPage={(api) => (
        <>
          <Banner icon="reply" label="newReply:toLabel" text={topicName} />
          <EditorPage
            api={api}
            editor={editor}
            autoFocus
            initialHtml={draft?.text ?? formatTextForDisplay(edited?.content?.rendered ?? '')}
            placeholder={t('newReply:messagePlaceholder')}
            onFocusChange={setShowRichTextOption}
          />
        </>
      )}
      renderKeybordOptions={renderKeyboardOptions}
    />
  );
}

export default withRichText(NewReplyScreen);
