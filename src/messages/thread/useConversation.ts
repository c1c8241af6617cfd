import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { useStore } from 'react-redux';
import { isSameId, type Id } from '@/lib/id';
import { getCurrentUserId } from '@/members/users/selectors';
import {
  getNavigationService,
  idsOf,
  openConversation,
  threadIdIn,
  type Navigation,
  type ParamsOf,
} from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { createThreadFinder, useRecipients } from '../picker/useRecipients';
import type { ChosenRecipient } from '../types';
import { peopleOf, placesOf } from './places';
import { useMessageDraft } from './useMessageDraft';
import { useOpenThread } from './useOpenThread';
import type { Address } from './useSendingMessage';

const nobody: ChosenRecipient[] = [];

/**
 * Whom a conversation's screen is for. The parameters of its route say so: what is shown, written, uploaded and sent there
 * goes by them. They change only by what the member does on that screen, and are kept up to date, as others find the
 * conversation by them.
 */
export function useConversation(navigation: Navigation, params: ParamsOf<'MessagesCreatePostScreen'>) {
  const store = useStore<RootState>();
  // Custom code may name the thread in the store alone, right before it opens the screen.
  const [storedId] = useState(() => store.getState().thread.currentId);
  const isUnnamed = !params.isNewMessage && !params.initialUsers && !params.item;
  const givenId = threadIdIn(params);
  const namedId = givenId ?? (isUnnamed ? storedId : undefined);
  const { isNewMessage = !namedId, initialUsers } = params;

  // What was begun for nobody yet goes on where the next message is begun so.
  const [isForAnybody] = useState(isNewMessage && !initialUsers?.length);
  const { kept, drop } = useMessageDraft(
    ...placesOf(namedId, initialUsers),
    isNewMessage && isForAnybody ? 'new message' : undefined,
  );

  const chosen = initialUsers ?? kept.draft?.recipients ?? nobody;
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
  const isSaid = String(givenId ?? null) === String(threadId) && idsOf(initialUsers) === idsOf(people);
  const say = useEffectEvent(() => navigation.setParams({ isNewMessage, threadId, initialUsers: people }));
  useEffect(() => {
    if (!isSaid) say();
  }, [isSaid]);

  return {
    isNewMessage,
    threadId,
    thread,
    kept,
    drop,
    recipients,
    /** A first message has made a conversation of it, unless the member has chosen somebody else meanwhile. */
    onSent: (to: Address, savedIn?: Id) => {
      const sentTo = to.recipients?.map((id) => ({ id }));
      const isSame = to.id ? isSameId(to.id, threadId) : idsOf(sentTo) === idsOf(chosen);
      if (isNewMessage && isSame && savedIn) navigation.setParams({ isNewMessage: false, threadId: savedIn });
    },
  };
}
