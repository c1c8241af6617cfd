import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useStore } from 'react-redux';
import type { Id } from '@/lib/id';
import type { ParamsOf } from '@/navigation';
import { onAppStateChange } from '@/platform/appState';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { messagesAddToCache, messagesSetThread, messagesShowThread, threadRequested } from '../actions';
import { isSentLive } from '../realtime/manager';
import { refreshList } from '../realtime/reactions';
import { isLiveMessagingOn } from '../realtime/selectors';
import { checkIsMessageThere, getMessageById, unknownAmong } from '../selectors';

type Opening = Pick<ParamsOf<'MessagesCreatePostScreen'>, 'messages' | 'forceRefresh'>;

/**
 * The record of the thread that a conversation's screen shows. While the screen is in view, the store names that thread,
 * for effects and customers' code. The screen itself never goes by what the store names.
 */
export function useOpenThread(threadId: Id | null, { messages, forceRefresh }: Opening) {
  const store = useStore<RootState>();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const isLive = useAppSelector(isLiveMessagingOn);
  const thread = useAppSelector((state) => getMessageById(state)(threadId));
  const currentId = useAppSelector((state) => state.thread.currentId);

  const tell = useEffectEvent(() => {
    // The hook hears only a moment later that another screen has come.
    if (!navigation.isFocused()) return;
    // A thread without a record may not be the member's: it is neither marked read nor listened to.
    if (threadId && !thread) store.dispatch(messagesShowThread(threadId));
    else store.dispatch(messagesSetThread(threadId, Number(thread?.unread_count) > 0, thread?.is_group || undefined));
  });
  useLayoutEffect(() => tell(), [threadId, thread?.id, isLive, isFocused]);
  const wasBehind = useRef(false);
  const catchUp = useEffectEvent(() => {
    // Below another screen, it waits until it is seen.
    if (!wasBehind.current || !navigation.isFocused()) return;
    wasBehind.current = false;
    const state = store.getState();
    if (!threadId || isSentLive(state, threadId)) return;
    // Loaded anew, it would lose the older pages in which somebody may be reading. The inbox brings what is new as well.
    const hasOlderPages = state.thread.currentMessages.data.size > (thread?.messages?.length ?? 0);
    store.dispatch(hasOlderPages ? refreshList(state) : threadRequested(threadId));
  });
  useEffect(
    () =>
      onAppStateChange((next) => {
        if (next === 'background') wasBehind.current = true;
        if (next !== 'active') return;
        // What came while the phone lay in a pocket is seen from here on.
        tell();
        catchUp();
      }),
    [],
  );
  useEffect(() => catchUp(), [isFocused]);

  const isNamed = () => String(store.getState().thread.currentId) === String(threadId);
  // Others may name another thread meanwhile, as the search for the one with a member does.
  const insist = useEffectEvent(() => !isNamed() && tell());
  useEffect(() => void insist(), [currentId]);
  const leave = useEffectEvent(() => threadId && isNamed() && store.dispatch(messagesSetThread(null)));
  useEffect(() => () => void leave(), []);

  useLayoutEffect(() => {
    if (messages) store.dispatch(messagesAddToCache(unknownAmong(store.getState(), messages)));
    if (threadId && (forceRefresh || !checkIsMessageThere(store.getState())(threadId)))
      store.dispatch(threadRequested(threadId));
  }, [store, threadId, messages, forceRefresh]);

  return thread;
}
