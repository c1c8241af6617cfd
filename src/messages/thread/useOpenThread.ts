import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useStore } from 'react-redux';
import { isSameId, type Id } from '@/lib/id';
import { getNavigationService, type ParamsOf } from '@/navigation';
import { onAppStateChange } from '@/platform/appState';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { messagesAddToCache, messagesSetThread, messagesShowThread, threadRequested } from '../actions';
import { isLiveMessagingOn } from '../realtime/selectors';
import { checkIsMessageThere, getMessageById } from '../selectors';
import { CONVERSATION_ROUTE } from '../threads';

type Opening = Pick<ParamsOf<'MessagesCreatePostScreen'>, 'threadId' | 'messages' | 'forceRefresh' | 'initialUsers'>;

/** The thread that the conversation screen shows. It is the store's open one for as long as the screen is there. */
export function useOpenThread({ threadId, messages, forceRefresh, initialUsers }: Opening) {
  const store = useStore<RootState>();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const currentId = useAppSelector(({ thread }) => thread.currentId);
  const thread = useAppSelector((state) => getMessageById(state)(currentId));
  const isLive = useAppSelector(isLiveMessagingOn);
  const own = useRef<Id | null>(null);

  // The screen is opened, or opened anew for something else.
  useLayoutEffect(() => {
    own.current = null;
    const fresh = messages?.filter(({ id }) => !checkIsMessageThere(store.getState())(id));
    if (fresh?.length) store.dispatch(messagesAddToCache(fresh));
    if (threadId) store.dispatch(messagesShowThread(threadId));
    if (threadId && forceRefresh) store.dispatch(threadRequested(threadId));
  }, [store, threadId, messages, forceRefresh, initialUsers]);

  // A screen above this one may have opened another thread, or none.
  useEffect(() => {
    if (isFocused && own.current !== null && !isSameId(own.current, store.getState().thread.currentId))
      store.dispatch(messagesSetThread(own.current));
  }, [store, isFocused]);

  const adopt = useEffectEvent(() => {
    // The hook hears only a moment later that another screen has come.
    if (!navigation.isFocused()) return;
    own.current = store.getState().thread.currentId;
    if (own.current !== null && !checkIsMessageThere(store.getState())(own.current))
      store.dispatch(threadRequested(own.current));
  });
  useEffect(() => adopt(), [currentId, isFocused, threadId, initialUsers]);

  // This marks it read, subscribes its channel and loads its group.
  const announce = useEffectEvent(() => {
    // In its first frame the screen still sees the thread that was open before.
    if (thread && navigation.isFocused() && isSameId(thread.id, store.getState().thread.currentId))
      store.dispatch(messagesSetThread(thread.id, Number(thread.unread_count) > 0, thread.is_group || undefined));
  });
  useEffect(() => announce(), [thread?.id, isLive, isFocused]);
  // What came while the phone lay in a pocket is seen from here on.
  useEffect(() => onAppStateChange((next) => next === 'active' && announce()), []);

  useEffect(
    () => () => {
      // The screen below may show the same thread.
      if (getNavigationService().getCurrentRoute()?.name === CONVERSATION_ROUTE) return;
      if (isSameId(own.current, store.getState().thread.currentId)) store.dispatch(messagesSetThread(null));
    },
    [store],
  );

  /** Shows another thread from now on: at once, or when the screens above this one are gone. */
  const show = (id: Id) => {
    own.current = id;
    if (navigation.isFocused()) store.dispatch(messagesSetThread(id));
  };

  return { currentId, thread, show };
}
