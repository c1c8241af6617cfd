import { useState } from 'react';
import { useStore } from 'react-redux';
import { createSelector } from 'reselect';
import type { FoundRecipient, MessageThread } from '@/api/records';
import { isSameId } from '@/lib/id';
import { getCurrentUserId } from '@/members/users/selectors';
import type { RootState } from '@/store/state';
import { messagesAddToCache } from '../actions';
import { getMessageById, getMessagesCache, unknownAmong } from '../selectors';
import { includes, isBetween, isOneToOne, newestIn, othersIn } from '../threads';
import type { ChosenRecipient } from '../types';
import { useSuggestions } from './useSuggestions';

export type Suggestion = { member: FoundRecipient; thread?: undefined } | { thread: MessageThread; member?: undefined };

/**
 * Finds the conversation that the member has with exactly these people, whenever the phone gets to know it. Of several
 * with one person it is the one by which they were chosen, else the newest; of several with more people it is none. An
 * administrator's phone may hold those of a member whom they have viewed the app as.
 */
export const createThreadFinder = (people: ChosenRecipient[]) => {
  const [only] = people.length === 1 ? people : [];
  const findAmongAll = createSelector([getMessagesCache, getCurrentUserId], (threads, userId) => {
    if (people.length === 0) return undefined;
    const theirs = [...threads.values()].filter(
      (thread) => isBetween(thread, people) && othersIn(thread, userId).length === people.length,
    );
    return only || theirs.length === 1 ? theirs.sort((a, b) => newestIn(b) - newestIn(a))[0] : undefined;
  });
  return (state: RootState) => getMessageById(state)(only?.threadId) ?? findAmongAll(state);
};

interface Options {
  chosen: ChosenRecipient[];
  onChange: (people: ChosenRecipient[]) => void;
  /** A conversation of several people was chosen, which ends the picking. */
  onThreadChosen: (threadId: number) => void;
}

/** Chooses whom a new message is for. */
export function useRecipients({ chosen, onChange, onThreadChosen }: Options) {
  const store = useStore<RootState>();
  const [text, setText] = useState('');
  const [isAddingMore, setAddingMore] = useState(false);
  const found = useSuggestions(text);

  const remember = (threads: MessageThread[]) =>
    store.dispatch(messagesAddToCache(unknownAmong(store.getState(), threads)));

  function search(next: string) {
    setText(next);
    setAddingMore(false);
  }

  function add(person: ChosenRecipient) {
    const people = [...chosen, person];
    remember(found.knownThreads.filter((thread) => isBetween(thread, people)));
    onChange(people);
    search('');
  }

  function choose({ member, thread }: Suggestion) {
    if (member) return add({ id: member.id, text: member.text });
    remember([thread]);
    const [other] = othersIn(thread, store.getState().user.userObject?.id);
    return other && isOneToOne(thread)
      ? add({ id: other.user_id, text: other.name, threadId: thread.id })
      : onThreadChosen(thread.id);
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
    search,
    remove: (gone: ChosenRecipient) => {
      onChange(chosen.filter((person) => person !== gone));
      setAddingMore(false);
    },
    addMore: () => setAddingMore(true),
  };
}

export type Recipients = ReturnType<typeof useRecipients>;
