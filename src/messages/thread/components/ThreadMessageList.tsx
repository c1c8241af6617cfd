/*
 * Turns a thread's record and the store's pages into the rows of an UpwardList. The loaded pages
 * and the live messages are merged into one list, newest first, and each entry gets its day label
 * and a view model. The first request goes out once the store holds this thread, those for older
 * pages as the reader nears the upper end. The list returns to the newest message when the
 * keyboard appears, and for a new one that is the member's own or comes while the keyboard is
 * open.
 */
import { useNavigation } from '@react-navigation/native';
import { use, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { MessageThread } from '@/api/records';
import { getLocalizedDateFormatter } from '@/lib/dates';
import { isEqual } from '@/lib/equality';
import { isSameId, type Id } from '@/lib/id';
import { rememberRecord } from '@/lib/remember';
import { useToUserBasedOnSettings } from '@/navigation';
import { isKeyboardShown, onKeyboardMove } from '@/platform/keyboard';
import { isAndroid, isIos } from '@/platform/os';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FailedPage } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { useMinuteOfReturn } from '@/ui/react/useMinuteOfReturn';
import { FontWeights, useTheme } from '@/ui/theme';
import { threadRequested } from '../../actions';
import { getLiveMessagesByThreadId } from '../../realtime/selectors';
import { insertByHash } from '../../threads';
import type { ListedMessage, LiveMessage } from '../../types';
import { useThreadViewModel } from '../../useThreadViewModel';
import { threadMessageToViewModel } from '../../viewModels';
import { dayLabelOf } from '../dayLabels';
import { ConversationKeyboard } from '../keyboard';
import { noMessages } from '../reducers';
import { useSpokenNews } from '../useSpokenNews';
import type { AttemptDeepLink } from './MessageText';
import { ThreadMessageItem } from './ThreadMessageItem';
import { UpwardList, type UpwardListHandle } from './UpwardList';

const FLING = 3;

/**
 * The thread's messages as far as they are loaded. The store holds those of the thread in view: below another conversation,
 * which a swipe uncovers, they stay as they were.
 */
function usePages(threadId: Id) {
  const held = useAppSelector(({ thread: { currentMessages: pages } }) =>
    isSameId(pages.threadId, threadId) ? pages : undefined,
  );
  const [last, setLast] = useState(held);
  // Setting state while rendering makes React render again at once, before the children. The
  // comparison ends that after one round. When the store turns to another thread, held is
  // undefined and last stays.
  if (held && last !== held) setLast(held);
  return { isHeld: held !== undefined, pages: held ?? last ?? noMessages };
}

/** The newest first. Until the first page is there, the messages that came with the thread's record stand in. */
function useEntries(thread: MessageThread, { data, lastLoadedTimestamp }: typeof noMessages) {
  const live = useAppSelector((state) => getLiveMessagesByThreadId(state, thread.id));
  const standIns = lastLoadedTimestamp === '' ? thread.messages : undefined;
  return useMemo(() => {
    const saved: readonly ListedMessage[] = standIns ?? data.toArray();
    // What the site hasn't got stays above what was written later, also once that comes with the site's pages.
    const add = (all: readonly ListedMessage[], message: LiveMessage) =>
      insertByHash(all, message, 'hash', (message.sender_is_you && message.after) || undefined);
    // Up to here the order is oldest first. reverse() works in place, and without live messages
    // saved can be the very array of the thread's record, so a copy is turned round.
    return [...(live?.reduce(add, saved) ?? saved)].reverse();
  }, [standIns, data, live]);
}

/**
 * Compared place by place. A field that is left out, such as unread_count, changes nothing in the
 * rows when it alone changes.
 */
const shownInItems = ({ id, recipients, can_send_message, is_group, group_name }: MessageThread) => [
  id,
  recipients,
  can_send_message,
  is_group,
  group_name,
];

/** A thread's record changes with every message; its items follow only what they show of it. */
function useSteadyThread(thread: MessageThread) {
  const [steady, setSteady] = useState(thread);
  if (steady !== thread && !isEqual(shownInItems(steady), shownInItems(thread))) setSteady(thread);
  return steady;
}

/** A saved message keeps the place of its live copy. */
const keyOf = ({ hash, id, sender_id }: ListedMessage) => (hash ? `${hash}-${sender_id}` : String(id));

interface Props {
  thread: MessageThread;
  attemptDeepLink: AttemptDeepLink;
}

/** The messages of a thread, from the bottom upwards. */
export function ThreadMessageList({ thread, attemptDeepLink }: Props) {
  const dispatch = useDispatch();
  const { global } = useTheme();
  const { hideKeyboard } = use(ConversationKeyboard);
  const list = useRef<UpwardListHandle>(null);
  const { isHeld, pages } = usePages(thread.id);
  const { loadingState, isLastTimestamp, lastLoadedTimestamp, errorMessage } = pages;
  const entries = useEntries(thread, pages);
  const language = useAppSelector(({ config }) => config.language);
  // After a night, "Today" is yesterday.
  const minute = useMinuteOfReturn();
  const toUserBasedOnSettings = useToUserBasedOnSettings(useNavigation());
  const steady = useSteadyThread(thread);
  const shared = { thread: useThreadViewModel()(steady), attemptDeepLink, toUserBasedOnSettings };
  // The remembered view models last as long as this function. A change of thread, language or
  // toUserBasedOnSettings makes a new one, and with it all rows are worked out afresh.
  const viewModelOf = useMemo(
    () =>
      rememberRecord(
        threadMessageToViewModel({
          thread: steady,
          formatDateFunc: getLocalizedDateFormatter(language),
          toUserBasedOnSettings,
        }),
      ),
    [steady, language, toUserBasedOnSettings],
  );

  useSpokenNews(thread.id, entries, isLastTimestamp || lastLoadedTimestamp !== '', viewModelOf);
  useEffect(() => {
    // isHeld is among the dependencies, so the thread is asked for again when the store comes back
    // to it after another conversation.
    if (isHeld) dispatch(threadRequested(thread.id));
  }, [dispatch, thread.id, isHeld]);

  // The ref is read when the keyboard moves and not when the effect runs, so the effect needs no
  // dependencies.
  useEffect(() => onKeyboardMove(({ isShown }) => isShown && list.current?.scrollToNewest()), []);
  const newest = entries[0];
  // Follows the newest entry alone: an older page changes the other end of the list and leaves the
  // reader in place.
  useEffect(() => {
    if (isKeyboardShown() || newest?.sender_is_you) list.current?.scrollToNewest();
  }, [newest]);

  const isLoaded = lastLoadedTimestamp !== '';
  // The third argument asks for the newest page again, which is right before anything is loaded
  // and when nothing older is left. Otherwise the page before the last loaded one is fetched.
  const loadThreadData = () => dispatch(threadRequested(thread.id, 'threadId', !isLoaded || isLastTimestamp));
  const loadOlder = () => {
    // An error stops the loading by scrolling, or a list that stays near its end would repeat the
    // failed request. Only the button of FailedPage, which calls loadThreadData directly, goes on
    // from there.
    if (isHeld && isLoaded && loadingState === 'idle' && !isLastTimestamp && !errorMessage) loadThreadData();
  };

  const renderItem = ({ item, index }: { item: ListedMessage; index: number }) => {
    // With the newest first, the next index is the older neighbour. The last entry has none, and
    // then isLastTimestamp decides whether it gets a label.
    const label = dayLabelOf(item, entries[index + 1], isLastTimestamp, language);
    return (
      <View>
        {label ? <Text style={[global.itemMeta, styles.day]}>{label}</Text> : null}
        <ThreadMessageItem {...shared} item={item} message={viewModelOf(item)} />
      </View>
    );
  };

  // minute is handed over as extraData because the entries stay the same when only the day has
  // changed. The footer with the spinner or the error stands above the oldest message, since the
  // list runs upwards.
  return (
    <UpwardList
      ref={list}
      testID="messages"
      bounces={false}
      data={entries}
      extraData={minute}
      keyExtractor={keyOf}
      renderItem={renderItem}
      onEndReached={loadOlder}
      onEndReachedThreshold={0.6}
      ListFooterComponent={
        loadingState === 'idle' ? errorMessage ? <FailedPage onRetry={loadThreadData} /> : undefined : <SpinnerRow />
      }
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode={isIos ? 'interactive' : 'none'}
      onScrollEndDrag={({ nativeEvent: { velocity } }) => {
        // On iOS the keyboard already follows the finger, so only a drag that ends faster than
        // FLING, in either direction, closes it here. On Android the end of any drag does. A
        // missing velocity counts as 0.
        if (isKeyboardShown() && (isAndroid || Math.abs(velocity?.y ?? 0) > FLING)) requestAnimationFrame(hideKeyboard);
      }}
    />
  );
}

const styles = StyleSheet.create({
  day: { paddingVertical: 12, textAlign: 'center', fontWeight: FontWeights.semiBold },
});
