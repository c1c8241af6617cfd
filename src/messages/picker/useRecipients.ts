import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'react-redux';
import type { FoundRecipient, MessageThread } from '@/api/records';
import { isSameId } from '@/lib/id';
import type { RootState } from '@/store/state';
import { messagesAddToCache, messagesSetThread } from '../actions';
import { checkIsMessageThere, getMessageById } from '../selectors';
import { includes, isBetween, isOneToOne, othersIn } from '../threads';
import type { ChosenRecipient } from '../types';
import { useSuggestions } from './useSuggestions';

export type Suggestion = { member: FoundRecipient; thread?: undefined } | { thread: MessageThread; member?: undefined };

interface Options {
  initialUsers?: ChosenRecipient[];
  /** A conversation of several people was chosen, which ends the picking. */
  onThreadChosen: () => void;
}

/** Whom a new message is for. While these people have a conversation already, that one is the open thread. */
export function useRecipients({ initialUsers, onThreadChosen }: Options) {
  const store = useStore<RootState>();
  const [picked, setPicked] = useState({ initialUsers, chosen: initialUsers ?? [] });
  if (picked.initialUsers !== initialUsers) setPicked({ initialUsers, chosen: initialUsers ?? [] });
  const { chosen } = picked;
  const [text, setText] = useState('');
  const [isAddingMore, setAddingMore] = useState(false);
  const found = useSuggestions(text);

  function open(thread?: MessageThread) {
    const state = store.getState();
    const viewingThreadId = state.thread.currentId;
    if (thread && !checkIsMessageThere(state)(thread.id)) store.dispatch(messagesAddToCache([thread]));
    if (!isSameId(thread?.id ?? 0, viewingThreadId ?? 0)) store.dispatch(messagesSetThread(thread?.id ?? null));
  }

  /** Of several threads that these people have, none but the one that was chosen. */
  function threadOf(people: ChosenRecipient[]) {
    const state = store.getState();
    const cached = getMessageById(state);
    const shown = cached(state.thread.currentId);
    const known = new Map([...found.knownThreads, ...(shown ? [shown] : [])].map((thread) => [thread.id, thread]));
    const threadId = people.length === 1 ? people[0]?.threadId : undefined;
    if (threadId) return known.get(threadId) ?? cached(threadId);
    const theirs = [...known.values()].filter((thread) => isBetween(thread, people));
    return theirs.length === 1 ? theirs[0] : undefined;
  }

  function change(people: ChosenRecipient[], search: string) {
    setPicked({ initialUsers, chosen: people });
    setText(search);
    setAddingMore(false);
    open(search || people.length === 0 ? undefined : threadOf(people));
  }

  // A message that was begun earlier goes on where it was begun.
  const resume = useEffectEvent(() => {
    if (chosen.some(({ threadId }) => threadId)) open(threadOf(chosen));
  });
  useEffect(() => resume(), []);

  function choose({ member, thread }: Suggestion) {
    if (member) return change([...chosen, member], '');
    const [other] = othersIn(thread, store.getState().user.userObject?.id);
    if (other && isOneToOne(thread))
      return change([...chosen, { id: other.user_id, text: other.name, threadId: thread.id }], '');
    setText('');
    open(thread);
    return onThreadChosen();
  }

  const candidates = text ? found.threads : chosen.length === 0 || isAddingMore ? found.initialThreads : [];
  const pairs = candidates.filter(isOneToOne);
  const isChosen = ({ id }: FoundRecipient) => chosen.some((person) => isSameId(person.id, id));
  const suggestions: Suggestion[] = [
    ...found.members
      .filter((member) => !isChosen(member) && !pairs.some((pair) => includes(pair, member)))
      .map((member) => ({ member })),
    ...candidates
      .filter((thread) => !isOneToOne(thread) || !chosen.some((person) => includes(thread, person)))
      .map((thread) => ({ thread })),
  ];

  return {
    chosen,
    text,
    suggestions,
    isLoading: found.isLoading,
    isUserSelected: chosen.length > 0 && !text && !isAddingMore,
    choose,
    search: (next: string) => change(chosen, next),
    remove: (gone: ChosenRecipient) =>
      change(
        chosen.filter((person) => person !== gone),
        text,
      ),
    addMore: () => {
      setAddingMore(true);
      open();
    },
  };
}

export type Recipients = ReturnType<typeof useRecipients>;
