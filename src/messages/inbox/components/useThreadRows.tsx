/*
 * Returns a function that turns a thread into its row, drawn by `MessageThreadItem` or by a custom
 * component if one is registered. The hooks run once per list here, not once per row, and their
 * results go to each row as props.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import { useStore } from 'react-redux';
import { useReport } from '@/activity/reporting';
import type { MessageThread } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import type { Id } from '@/lib/id';
import { openConversation, useToUserBasedOnSettings, type Navigation } from '@/navigation';
import { Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { useCollapseRowMap } from '@/ui/swipeRow';
import { useLook } from '@/ui/theme/look';
import { actionThreadRequested, messagesSetThread } from '../../actions';
import { useSetting, useThreadViewModel } from '../../useThreadViewModel';
import { MessageThreadItem } from './MessageThreadItem';

/** What draws a thread's row. A row is drawn anew only when its own thread changes. */
export function useThreadRows(isHidden: boolean) {
  const navigation = useNavigation<Navigation>();
  const isScreenFocused = useIsFocused();
  const store = useStore<RootState>();
  const { t, global, colors } = useLook();
  const viewModelOf = useThreadViewModel();
  const { MessageSingleComponent } = getExternalCodeSetup().messagesScreenApi;

  // Kept stable while the store and navigation are the same; new functions in each render would
  // count as changed props for every row.
  const callbacks = useMemo(
    () => ({
      // The thread is set in the store first, and the conversation opens a frame later, so it
      // finds the thread already set.
      toThread: (id: Id) => {
        store.dispatch(messagesSetThread(id));
        requestAnimationFrame(() => openConversation(navigation, { threadId: id, item_id: id }));
      },
      // Ignored while another thread action is loading. The state is read at the tap, so the
      // callback needn't change with it.
      archiveThread: (id: Id, value: number) => {
        if (!store.getState().thread.actionThread.loading)
          store.dispatch(actionThreadRequested(id, 'hide_thread', value));
      },
      refreshThread: (id: Id) => store.dispatch(actionThreadRequested(id)),
    }),
    [store, navigation],
  );

  // The object is new in each render, but it is spread into props, so what matters is whether its
  // single values changed.
  const shared = {
    ...callbacks,
    t,
    global,
    colors,
    navigation,
    isHidden,
    collapseRowMap: useCollapseRowMap(isScreenFocused),
    blockingEnabled: useSetting(Settings.BPM_BLOCKING_MEMBER_BLOCKING),
    user: useAppSelector(({ user }) => user.userObject),
    config: useAppSelector(({ config }) => config),
    toUserBasedOnSettings: useToUserBasedOnSettings(navigation),
    navigateToReport: useReport('member'),
  };

  // Position and focus go only to a custom row; the default row is spared two props that change
  // without its thread changing.
  return (thread: MessageThread, index: number) => (
    <HookComponent
      Default={MessageThreadItem}
      Custom={MessageSingleComponent}
      {...shared}
      item={viewModelOf(thread)}
      {...(MessageSingleComponent && { index, isScreenFocused })}
    />
  );
}
