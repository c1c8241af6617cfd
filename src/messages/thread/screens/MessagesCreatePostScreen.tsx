import { useState } from 'react';
import { shallowEqual, useStore } from 'react-redux';
import type { MessageThread } from '@/api/records';
import { withRichText } from '@/content/editor/context';
import { getGroupsMap } from '@/groups/cache/selectors';
import { memberHasPermission, Permissions } from '@/members/permissions';
import { useDeeplinkClickHandler, type ParamsOf, type ScreenInputs } from '@/navigation';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { messagesSetThread, threadRequested } from '../../actions';
import { RecipientPicker } from '../../picker/RecipientPicker';
import { useRecipients } from '../../picker/useRecipients';
import { getCurrentUsersThreadIdByHash } from '../../realtime/selectors';
import { Conversation } from '../components/Conversation';
import { ConversationHeader } from '../components/ConversationHeader';
import { ThreadMessageList } from '../components/ThreadMessageList';
import { useOpenThread } from '../useOpenThread';
import { useTypingSignals } from '../useTypingSignals';

/** A group's thread goes by the group's rules, any other by the member's permissions, else by the site's settings. */
function attachmentKinds(state: RootState, thread?: MessageThread) {
  const settings = getPlatformSettings(state);
  const group = thread?.is_group_thread ? getGroupsMap(state).get(String(thread.is_group)) : undefined;
  const may = memberHasPermission(state);
  return {
    photosEnabled: Boolean(
      group ? group.create_media : (may(Permissions.canCreateMessageMedia) ?? settings[Settings.ENABLE_MESSAGES_MEDIA]),
    ),
    videosEnabled: Boolean(
      group ? group.create_video : (may(Permissions.canCreateMessageVideo) ?? settings[Settings.ENABLE_MESSAGES_VIDEO]),
    ),
    docsEnabled: Boolean(
      group
        ? group.create_document
        : (may(Permissions.canCreateMessageDocument) ?? settings[Settings.ENABLE_MESSAGES_DOCS]),
    ),
    gifsEnabled: Boolean(settings[group ? Settings.ENABLE_GROUP_ACTVITY_GIFS : Settings.ENABLE_MESSAGES_GIFS]),
  };
}

type Props = ScreenInputs<'MessagesCreatePostScreen'> & ParamsOf<'MessagesCreatePostScreen'>;

/** One conversation, or a new message that becomes one. */
function ConversationScreen({ navigation, route, ...given }: Props) {
  const params = { ...given, ...route.params };
  const store = useStore<RootState>();
  const { currentId, thread } = useOpenThread(params);
  // While another conversation lies above this one, the store names that one's thread.
  const [firstId] = useState(currentId);
  const { attemptDeepLink, loadingDeepLink } = useDeeplinkClickHandler(navigation);
  const kinds = useAppSelector((state) => attachmentKinds(state, thread), shallowEqual);
  const isLookingUp = useAppSelector((state) => state.thread.loadThread.loading);
  useTypingSignals(thread?.id);

  // It holds until the screen is opened anew.
  const [settledFor, setSettledFor] = useState<{ params: unknown }>();
  const isNewMessage = Boolean(params.isNewMessage) && !(settledFor && settledFor.params === route.params);
  const becomeThread = () => setSettledFor({ params: route.params });
  const recipients = useRecipients({ initialUsers: params.initialUsers, onThreadChosen: becomeThread });

  const onSent = () => {
    if (!isNewMessage) return;
    const created = store.getState().thread.lastNewThreadCreated;
    const id = typeof created === 'string' ? getCurrentUsersThreadIdByHash(store.getState(), created) : created;
    if (!thread && id !== -1) store.dispatch(messagesSetThread(id));
    becomeThread();
  };

  const chosenIds = recipients.chosen.map(({ id }) => id);
  const isAwaited = currentId !== null || isLookingUp;

  const body = () => {
    if (thread) return <ThreadMessageList key={thread.id} thread={thread} attemptDeepLink={attemptDeepLink} />;
    if (isLookingUp) return <SpinnerRow />;
    return currentId === null ? null : <FailedView onRetry={() => store.dispatch(threadRequested(currentId))} />;
  };

  return (
    <Conversation
      {...kinds}
      thread={thread}
      address={
        thread ? { id: thread.id } : isNewMessage && chosenIds.length > 0 ? { recipients: chosenIds } : undefined
      }
      isNewMessage={isNewMessage}
      draftPlace={isNewMessage ? undefined : `message to thread ${params.threadId ?? firstId ?? currentId}`}
      showsPanel={Boolean(thread) || (isNewMessage && recipients.isUserSelected)}
      onSent={onSent}
      header={
        !params.hideNavigationHeader && (
          <ConversationHeader
            {...params}
            {...{ navigation, thread, isNewMessage }}
            loading={Boolean(loadingDeepLink)}
          />
        )
      }
      picker={
        isNewMessage && (
          <RecipientPicker recipients={recipients} focusOnCreate={params.focusOnCreate} showsSuggestions={!isAwaited} />
        )
      }
      isPicking={isNewMessage && !isAwaited}
    >
      {body()}
    </Conversation>
  );
}

export default withRichText(ConversationScreen);
