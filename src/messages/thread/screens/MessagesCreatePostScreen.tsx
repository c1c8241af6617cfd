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
import { threadRequested } from '../../actions';
import { RecipientPicker } from '../../picker/RecipientPicker';
import { Conversation } from '../components/Conversation';
import { ConversationHeader } from '../components/ConversationHeader';
import { ThreadMessageList } from '../components/ThreadMessageList';
import { useConversation } from '../useConversation';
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
  const { attemptDeepLink, loadingDeepLink } = useDeeplinkClickHandler(navigation);
  const { isNewMessage, threadId, thread, kept, drop, recipients, onSent } = useConversation(navigation, params);
  const { chosen } = recipients;
  const kinds = useAppSelector((state) => attachmentKinds(state, thread), shallowEqual);
  const isLookingUp = useAppSelector((state) => state.thread.loadThread.loading);
  useTypingSignals(thread?.id);
  const isAwaited = threadId !== null || isLookingUp;

  const body = () => {
    if (thread) return <ThreadMessageList key={thread.id} thread={thread} attemptDeepLink={attemptDeepLink} />;
    if (isLookingUp) return <SpinnerRow />;
    return threadId && <FailedView onRetry={() => store.dispatch(threadRequested(threadId))} />;
  };

  return (
    <Conversation
      {...kinds}
      thread={thread}
      address={
        thread
          ? { id: thread.id }
          : isNewMessage && chosen.length > 0
            ? { recipients: chosen.map(({ id }) => id) }
            : undefined
      }
      isNewMessage={isNewMessage}
      kept={kept}
      begun={isNewMessage ? { recipients: chosen } : undefined}
      showsPanel={Boolean(thread) || (isNewMessage && recipients.isUserSelected)}
      onSent={onSent}
      header={
        !params.hideNavigationHeader && (
          <ConversationHeader
            {...params}
            {...{ navigation, thread, isNewMessage }}
            loading={Boolean(loadingDeepLink)}
            onCancel={drop}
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
