import { useState } from 'react';
import { useStore } from 'react-redux';
import type { FoundRecipient, MessageThread } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import type { RootState } from '@/store/state';
import { messagesAddToCache, messagesSetThread } from '../actions';
import { checkIsMessageThere, getMessageById } from '../selectors';
import { othersIn } from '../threads';
import type { ChosenRecipient } from '../types';
import { useSuggestions } from './useSuggestions';

export type Suggestion = { member: FoundRecipient; thread?: undefined } | { thread: MessageThread; member?: undefined };

export const isOneToOne = ({ recipients_count, is_group_thread }: MessageThread) =>
  recipients_count === 2 && !is_group_thread;

const includes = ({ recipients }: MessageThread, { id }: { id: Id }) => Boolean(recipients?.[String(id)]);

const isBetween = (thread: MessageThread, people: ChosenRecipient[]) =>
  !thread.is_group_thread &&
  thread.recipients_count === people.length + 1 &&
  people.every((person) => includes(thread, person));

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

  function change(people: ChosenRecipient[], search: string) {
    setPicked({ initialUsers, chosen: people });
    setText(search);
    setAddingMore(false);
    const known = [...found.knownThreads, getMessageById(store.getState())(store.getState().thread.currentId)];
    open(search || people.length === 0 ? undefined : known.find((thread) => thread && isBetween(thread, people)));
  }

  function choose({ member, thread }: Suggestion) {
    if (member) return change([...chosen, member], '');
    const [other] = othersIn(thread, store.getState().user.userObject?.id);
    if (other && isOneToOne(thread)) return change([...chosen, { id: other.user_id, text: other.name }], '');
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
