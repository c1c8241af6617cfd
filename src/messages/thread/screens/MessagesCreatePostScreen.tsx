import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { shallowEqual, useStore } from 'react-redux';
import type { MessageThread } from '@/api/records';
import { withRichText } from '@/content/editor/context';
import { getGroupsMap } from '@/groups/cache/selectors';
import { isSameId, type Id } from '@/lib/id';
import { memberHasPermission, Permissions } from '@/members/permissions';
import { getCurrentUserId } from '@/members/users/selectors';
import {
  getNavigationService,
  idsOf,
  openConversation,
  threadIdIn,
  useDeeplinkClickHandler,
  type ParamsOf,
  type ScreenInputs,
} from '@/navigation';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { threadRequested } from '../../actions';
import { RecipientPicker } from '../../picker/RecipientPicker';
import { createThreadFinder, useRecipients } from '../../picker/useRecipients';
import type { ChosenRecipient } from '../../types';
import { Conversation } from '../components/Conversation';
import { ConversationHeader } from '../components/ConversationHeader';
import { ThreadMessageList } from '../components/ThreadMessageList';
import { peopleOf, placesOf } from '../places';
import { useMessageDraft } from '../useMessageDraft';
import { useOpenThread } from '../useOpenThread';
import type { Address } from '../useSendingMessage';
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

const noPeople: ChosenRecipient[] = [];

/**
 * One conversation, or a new message that becomes one. Its route's parameters say whom it is for, and nothing else does:
 * what is shown, written, uploaded and sent here goes by them.
 */
function ConversationScreen({ navigation, route, ...given }: Props) {
  const params = { ...given, ...route.params };
  const store = useStore<RootState>();
  const { attemptDeepLink, loadingDeepLink } = useDeeplinkClickHandler(navigation);
  const namedId = threadIdIn(params);
  const { isNewMessage = !namedId, initialUsers } = params;

  // What was begun for nobody yet goes on where the next message is begun so.
  const [isOpenToAll] = useState(isNewMessage && !initialUsers?.length);
  const { kept, drop } = useMessageDraft(
    ...placesOf(namedId, initialUsers),
    isNewMessage && isOpenToAll ? 'new message' : undefined,
  );
  const chosen = initialUsers ?? kept.draft?.recipients ?? noPeople;
  const recipients = useRecipients({
    chosen,
    onChange: (people) => navigation.setParams({ initialUsers: people, threadId: null }),
    onThreadChosen: (threadId) => {
      // What was begun here stays with those whom it is for.
      navigation.goBack();
      openConversation(getNavigationService(), { threadId });
    },
  });
  const findThread = useMemo(() => createThreadFinder(chosen), [chosen]);
  const foundId = useAppSelector((state) => findThread(state)?.id);
  const threadId = (isNewMessage ? recipients.isUserSelected && foundId : namedId) || null;
  const thread = useOpenThread(threadId, params);
  const userId = useAppSelector(getCurrentUserId);
  const people = thread && !isNewMessage ? peopleOf(thread, userId) : chosen;

  const isSaid = String(namedId ?? null) === String(threadId) && idsOf(initialUsers) === idsOf(people);
  const say = useEffectEvent(() => navigation.setParams({ isNewMessage, threadId, initialUsers: people }));
  useEffect(() => {
    if (!isSaid) say();
  }, [isSaid]);

  const kinds = useAppSelector((state) => attachmentKinds(state, thread), shallowEqual);
  const isLookingUp = useAppSelector((state) => state.thread.loadThread.loading);
  useTypingSignals(thread?.id);

  const onSent = (to: Address, savedIn?: Id) => {
    // Meanwhile the member may have chosen somebody else.
    const isForThem = to.id ? isSameId(to.id, threadId) : idsOf(to.recipients?.map((id) => ({ id }))) === idsOf(chosen);
    if (isNewMessage && isForThem && savedIn) navigation.setParams({ isNewMessage: false, threadId: savedIn });
  };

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
