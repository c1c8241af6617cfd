/*
 * Searches in two stages: it filters the records it already holds at once, and after a pause in
 * typing asks the site for those it lacks. Answers are merged into state and pass through the same
 * filters on the next render, so what one search found also serves later texts. Changing the text
 * cancels the search that is under way.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { useStore } from 'react-redux';
import { getApi } from '@/api';
import type { FoundRecipient, MessageThread } from '@/api/records';
import { holdsText } from '@/lib/search';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { defaultFilter, getMessages } from '../selectors';
import { othersIn } from '../threads';

/**
 * In milliseconds. Each change of the text starts the wait anew.
 */
const TYPING_PAUSE = 500;
const RECENT = 10;

/**
 * A hidden thread passes in any case; otherwise the permission must be exactly `true`, so a
 * missing value keeps the thread out.
 */
const takesMessages = ({ is_hidden, can_send_message }: MessageThread) => is_hidden || can_send_message === true;

/** Both lists, each record once. */
const joined = <Item extends { id: number }>(known: Item[], more: Item[]) => [
  ...new Map([...known, ...more].map((item) => [item.id, item])).values(),
];

const idsOf = (items: { id: number }[]) => (items.length > 0 ? items.map(({ id }) => id) : undefined);

/** The members and threads whose names hold the text: at once those that are known, then what the site finds besides. */
export function useSuggestions(text: string) {
  const store = useStore<RootState>();
  const inbox = useAppSelector((state) => getMessages(state, defaultFilter));
  const userId = useAppSelector(({ user }) => user.userObject?.id);
  const initialThreads = useMemo(() => inbox.filter(takesMessages).slice(0, RECENT), [inbox]);
  const [knownMembers, setKnownMembers] = useState<FoundRecipient[]>([]);
  const [foundThreads, setFoundThreads] = useState<MessageThread[]>([]);
  // The last text for which both requests have settled, whether they succeeded or failed.
  const [answered, setAnswered] = useState('');

  const knownThreads = joined(initialThreads, foundThreads);
  const members = text ? knownMembers.filter((member) => holdsText(member.text, text)) : [];
  // The member's own name would find all of their threads.
  const holdsName = (thread: MessageThread) => othersIn(thread, userId).some(({ name }) => holdsText(name, text));
  const threads = text ? knownThreads.filter(holdsName) : [];

  // An effect event reads the text and lists as they are when the timer fires. As dependencies of
  // the effect, the lists would restart the search whenever an answer changed them.
  const ask = useEffectEvent(() => {
    const api = getApi(store.getState().config);
    return [
      api.searchRecipients({ term: text, exclude: idsOf(members) }),
      api.fetchMessagesFull({ search: text, exclude: idsOf(threads) }),
    ] as const;
  });

  useEffect(() => {
    if (!text) return undefined;
    let requests: ReturnType<typeof ask> | undefined;
    // Keeps an outdated search from marking its text as answered after the cleanup has run.
    let isOver = false;
    const timer = setTimeout(() => {
      requests = ask();
      // A search that fails finds nothing more.
      void Promise.allSettled([
        requests[0].promise.then((found) => setKnownMembers((known) => joined(known, found))),
        requests[1].promise.then(({ data }) => setFoundThreads((known) => joined(known, data.filter(takesMessages)))),
      ]).then(() => !isOver && setAnswered(text));
    }, TYPING_PAUSE);
    return () => {
      isOver = true;
      clearTimeout(timer);
      requests?.forEach((request) => request.cancel());
    };
  }, [text]);

  // Loading begins with the keystroke, not with the request: if "an" is answered and the text
  // becomes "ann", it is true through the pause until both requests settle. Empty text never
  // loads.
  return { initialThreads, knownThreads, members, threads, isLoading: text !== '' && answered !== text };
}
