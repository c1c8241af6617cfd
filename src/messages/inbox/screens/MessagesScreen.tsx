/*
 * Shows one list of threads, either the inbox or the archive, inside the frame that index screens
 * share. The filter picks the rows from the store, useInboxRequests supplies the callbacks for
 * paging and searching, and getListProps turns the frame's settings into those of the list. The
 * archive is this same screen opened again with other route parameters, reached through a row that
 * the inbox puts above its threads.
 */
import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { MessageThread } from '@/api/records';
import type { Id } from '@/lib/id';
import { openConversation, openScreen, type Navigation, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Icon, IconButton } from '@/ui/icons';
import { ARCHIVED_ITEM, IndexScreen, useListSource, type ListSettings } from '@/ui/lists';
import { renderSwipeScroller } from '@/ui/swipeRow';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { messagesRequested, messagesSetThread } from '../../actions';
import { getCurrentUsersThreadIds } from '../../realtime/selectors';
import { defaultFilter, getMessages } from '../../selectors';
import { dotGap, MessagesLoadingPlaceholder } from '../components/placeholders';
import { useThreadRows } from '../components/useThreadRows';
import { useInboxRequests } from '../useInboxRequests';

/**
 * The marker is a plain value among thread objects. That is why it can serve as its own key, and
 * why typeof is enough to tell the two kinds of row apart.
 */
type Row = MessageThread | typeof ARCHIVED_ITEM;

const source = { slice: 'messages', data: getMessages, request: messagesRequested } as const;

const emptyTexts = {
  archive: ['empty:archivedMessagesTitle', 'empty:archivedMessagesText'],
  search: ['empty:messagesSearchTitle', 'empty:messagesSearchText'],
  inbox: ['empty:messagesTitle', 'empty:messagesText'],
} as const;

function ComposeButton({ navigation, isLarge }: { navigation: Navigation; isLarge?: boolean }) {
  const dispatch = useDispatch();
  const { t, colors } = useLook();
  // The current thread is cleared before the conversation opens, so that a new message does not
  // begin with the thread that was open last.
  const compose = () => {
    dispatch(messagesSetThread(null, false));
    openConversation(navigation, { isNewMessage: true, focusOnCreate: isLarge });
  };
  return (
    <GuestAuthWrapper>
      <IconButton
        aria-label={t('messages:headerCreateTitle')}
        fontIconName="pencil"
        size={isLarge ? 28 : 24}
        tintColor={colors.headerIconColor}
        hitSlop={8}
        pressHandler={compose}
      />
    </GuestAuthWrapper>
  );
}

function ArchiveRow({ navigation }: { navigation: Navigation }) {
  const { t, global, colors } = useLook();
  // Both parameters are needed: filter chooses the list, while isHidden chooses the titles and
  // empty texts and leaves out the archive row and the compose buttons.
  const open = () =>
    openScreen(navigation, 'MessagesScreen', { isHidden: true, filter: 'archive' }, 'ArchivedMessages');
  return (
    <DebouncedTouchable onPress={open} style={styles.archive}>
      <View style={styles.archiveIcon}>
        <Icon fontIconName="box" size={24} tintColor={colors.textIconColor} />
      </View>
      <View style={[global.bottomBorder, styles.archiveLabel]}>
        <Text style={global.itemName}>{t('messages:archived')}</Text>
      </View>
    </DebouncedTouchable>
  );
}

interface Props extends ScreenInputs<'MessagesScreen'> {
  filter?: string;
  showSearch?: boolean;
  listProps?: object;
  /** A host that passes both has the list loaded only when they differ. */
  profileUser?: Id;
  loadedForUserId?: Id;
}

/** The member's conversations, or those that they have archived. */
export default function MessagesScreen({ navigation, route, showSearch = true, listProps, ...host }: Props) {
  const { t } = useLook();
  const isHidden = route.params?.isHidden ?? false;
  // The host's filter comes before that of the route, and the default is used when neither gives
  // one. isHidden is read from the route alone.
  const filter = host.filter ?? route.params?.filter ?? defaultFilter;
  const list = useListSource(source, filter);
  const { isFocused, ...requests } = useInboxRequests(filter);
  const renderThread = useThreadRows(isHidden);
  // The selector returns a boolean, so going from one archived thread to two does not render the
  // screen again; going from none to one does.
  const hasArchive = useAppSelector(({ messages }) => messages.archiveCount > 0) && !isHidden;
  const hasLiveThreads = useAppSelector((state) => getCurrentUsersThreadIds(state).length > 0);
  // A page may bring a thread again that has moved down meanwhile.
  const threads = useMemo(() => [...new Set(list.data)], [list.data]);

  const getListProps = (settings: ListSettings<Row>): ListSettings<Row> => {
    const { isSearch, searchToggled, loading, isLastPage, failed } = settings;
    // Counts threads alone. An inbox with nothing but the archive row is still empty, and gets no
    // footer.
    const isEmpty = threads.length === 0;
    // The archive is tested first, so a search in it without matches shows the archive's text and
    // not that of the search.
    const [title, text] = emptyTexts[isHidden ? 'archive' : isSearch ? 'search' : 'inbox'];
    // The footer stands under the rows while a page loads and while there are more to come. After
    // a failed page it goes, and returns once loading starts again. With no rows there is none.
    const awaitsMore = !isEmpty && (loading || (!isLastPage && !failed));
    // The order of the spreads decides who wins: the frame's settings give way to the values here,
    // and these to listProps. The two settings for the refresh control come last, so a host cannot
    // change them.
    return {
      ...settings,
      data: hasArchive && !searchToggled ? [ARCHIVED_ITEM, ...threads] : threads,
      keyExtractor: (row) => (row === ARCHIVED_ITEM ? row : String(row.id)),
      // Gives 'string' for the archive row and 'object' for a thread, so the list does not reuse
      // the view of one kind for the other.
      getItemType: (row) => typeof row,
      renderItem: ({ item, index }: { item: Row; index: number }) =>
        item === ARCHIVED_ITEM ? <ArchiveRow navigation={navigation} /> : renderThread(item, index),
      renderScrollComponent: renderSwipeScroller,
      // A thread that moves to the top should be seen there.
      maintainVisibleContentPosition: { disabled: true },
      emptyText: {
        title: t(title),
        text: t(text),
        icon: { fontIconName: 'comments-slash' },
        webIcon: 'IconEmptymessages',
      },
      placeholder: <MessagesLoadingPlaceholder count={4} />,
      ListFooterComponent: awaitsMore ? <MessagesLoadingPlaceholder count={2} /> : undefined,
      ...listProps,
      hideRefreshControlOnLiveEvents: !isSearch || isEmpty,
      forceHideRefreshControlLoaderAfterMillis: hasLiveThreads ? 750 : undefined,
    };
  };

  // The explicit props follow the spreads and win over them. Loading needs focus, and for a host
  // with a profileUser also that the list was loaded for somebody else: 5 and 5 load nothing, 5
  // and undefined do. Without a profileUser, focus alone decides.
  return (
    <IndexScreen<Row>
      {...host}
      {...list}
      {...requests}
      navigation={navigation}
      screenTitle={isHidden ? 'messages:headerArchivedTitle' : 'messages:headerTitle'}
      showSearch={showSearch}
      isProfileList={isHidden}
      additionalCondition={isFocused && (host.profileUser === undefined || host.profileUser !== host.loadedForUserId)}
      headerProps={{
        showHeaderBottomBorder: false,
        headerRight: !isHidden && <ComposeButton navigation={navigation} />,
      }}
      renderHeaderAction={isHidden ? undefined : () => <ComposeButton navigation={navigation} isLarge />}
      getListProps={getListProps}
    />
  );
}

/**
 * The start padding is built from the same dotGap that the placeholders export, so a change there
 * moves the archive row along.
 */
const styles = StyleSheet.create({
  archive: { flexDirection: 'row', alignItems: 'center', gap: 15, paddingStart: GUTTER + dotGap },
  archiveIcon: { width: 50, alignItems: 'center' },
  archiveLabel: { flex: 1, justifyContent: 'center', minHeight: 50 },
});
