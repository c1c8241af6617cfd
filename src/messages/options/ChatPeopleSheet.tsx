/*
 * Shows a thread's other participants in a bottom sheet and loads them page by page through the
 * store. Mounting requests a fresh list and opens the modal; until a page for this thread has
 * arrived, the participants carried by the thread itself fill the rows. Pressing a person closes
 * the sheet and opens the profile, while a caller can add its own action to each row. Since
 * opening is tied to mounting, the parent should unmount the sheet in onClosed to be able to show
 * it again.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, type ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';
import type { ThreadRecipient } from '@/api/records';
import { isSameId } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { useToUserBasedOnSettings } from '@/navigation';
import { isIos } from '@/platform/os';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Avatar } from '@/ui/images';
import { AppList, type AppListProps } from '@/ui/lists';
import { BottomSheetHeader, PortalScrollableModal, useScrollableModal } from '@/ui/modals';
import { linesOf } from '@/ui/react/useHasLargeText';
import { BOTTOM_SHEET_HEADER_HEIGHT, correctBottomSafeArea, DEVICE_HEIGHT, GUTTER, NAV_HEIGHT } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { threadRecipientsRequest } from '../actions';
import { pictureOf } from '../inbox/components/MessagesAvatars';
import { getCurrentThreadRecipientsListState } from '../selectors';
import type { ThreadViewModel } from '../viewModels';

/**
 * Used both as the rows' minimum height and in the sheet's height sum, so a change here keeps the
 * two in step.
 */
const ROW_HEIGHT = 64;

interface RowProps {
  person: ThreadRecipient;
  /**
   * Drops the bottom border.
   */
  isLast: boolean;
  showsPresence?: boolean;
  onPress: () => unknown;
  /** Stands at the row's end. */
  children?: ReactNode;
}

/**
 * The children stand outside the touchable, so pressing an action at the row's end doesn't open
 * the profile as well.
 */
export function PersonRow({ person, isLast, showsPresence, onPress, children }: RowProps) {
  const { global } = useLook();
  return (
    <View style={[styles.row, !isLast && global.bottomBorder]}>
      <DebouncedTouchable onPress={onPress} style={styles.person}>
        <Avatar size={40} source={pictureOf(person)} onlineStatusId={showsPresence ? person.user_id : undefined} />
        <Text numberOfLines={linesOf(1)} style={[global.itemName, styles.name]}>
          {titleTrim(person.name)}
        </Text>
      </DebouncedTouchable>
      {children}
    </View>
  );
}

interface ListProps extends Pick<
  AppListProps<ThreadRecipient>,
  'data' | 'renderItem' | 'loading' | 'refreshing' | 'onRefresh' | 'onEndReached'
> {
  outerContainerStyle: StyleProp<ViewStyle>;
  listContentContainerStyle: StyleProp<ViewStyle>;
}

/**
 * The caller's list props are spread first, so the fixed ones below win. The outer view carries
 * the height that bounds the list.
 */
function UserListComponent({ outerContainerStyle, listContentContainerStyle, ...list }: ListProps) {
  return (
    <View style={outerContainerStyle}>
      <AppList<ThreadRecipient>
        {...list}
        keyExtractor={({ user_id }) => String(user_id)}
        loaded
        hideRefreshControlOnLiveEvents
        onEndReachedThreshold={0.6}
        contentContainerStyle={listContentContainerStyle}
      />
    </View>
  );
}

interface Props {
  thread: ThreadViewModel;
  /**
   * Goes into the request only. The rows taken from the thread before the first page arrives are
   * not narrowed by it, so renderAction has to decide for each person itself.
   */
  filter?: 'all' | 'can_report';
  /** What stands at the end of a participant's row, in place of their online dot. */
  renderAction?: (person: ThreadRecipient, closeSheet: () => void) => ReactNode;
  onClosed: () => void;
}

/** The other participants of a thread. It opens when it is mounted. */
export function ChatPeopleSheet({ thread, filter = 'all', renderAction, onClosed }: Props) {
  const { t } = useLook();
  const dispatch = useDispatch();
  const openProfile = useToUserBasedOnSettings(useNavigation());
  const bottom = correctBottomSafeArea(useSafeAreaInsets().bottom);
  const { modalRef, openModal, closeModal } = useScrollableModal();
  // The store keeps one such list for the current thread, which may still be that of a thread
  // opened earlier; threadId tells whose it is.
  const { data, threadId, lastLoadedPage, isLastPage, loadingState, errorMessage } = useAppSelector(
    getCurrentThreadRecipientsListState,
  );
  // With refresh set the list is asked for anew; without it the call continues from the end of the
  // list.
  const fetchUsers = (refresh?: boolean) => void dispatch(threadRecipientsRequest(thread.id, refresh, filter));

  // An effect event sees the current props without being a dependency, so the effect below runs on
  // mount alone and a new thread object neither reloads nor reopens the sheet.
  const open = useEffectEvent(() => {
    fetchUsers(true);
    openModal();
  });
  useEffect(() => open(), []);

  // Both parts are needed: a page must have arrived, and it must belong to this thread. Otherwise
  // another thread's people could appear here.
  const isLoaded = lastLoadedPage > 0 && isSameId(threadId, thread.id);
  // Stops loading at the list's end after a failure, which could otherwise repeat the failing
  // request; pulling to refresh still works.
  const hasError = Boolean(errorMessage);
  // The loaded list can contain the current user, who is taken out here; the thread's own list is
  // used as it is.
  const people = isLoaded
    ? data.filter(({ user_id }) => !isSameId(user_id, thread.currentUserId)).toArray()
    : thread.otherRecipientsList;
  // The thread doesn't say how many of them can be blocked.
  const totalUserCount = filter === 'all' ? thread.recipientsCount : people.length;
  // Fits the sheet to its rows until the screen sets the limit. Three people with a bottom inset
  // of 34 need 3 * 64 + 34 + 20 = 246; a longer list is capped and scrolls inside that height.
  const height = Math.min(
    people.length * ROW_HEIGHT + bottom + 20,
    DEVICE_HEIGHT - NAV_HEIGHT - BOTTOM_SHEET_HEADER_HEIGHT - bottom,
  );

  const renderItem = ({ item, index }: { item: ThreadRecipient; index: number }) => (
    <PersonRow
      person={item}
      isLast={index === totalUserCount - 1}
      showsPresence={!renderAction}
      onPress={() => {
        closeModal();
        openProfile(undefined, { id: item.user_id });
      }}
    >
      {renderAction?.(item, closeModal)}
    </PersonRow>
  );

  // The modal's own scrolling is off, so that the list inside scrolls and can notice its end. More
  // people are fetched there only when this thread's list is loaded, has further pages and shows
  // no error.
  return (
    <PortalScrollableModal
      ref={modalRef}
      onClosed={onClosed}
      panGestureEnabled={isIos}
      scrollViewProps={{ scrollEnabled: false }}
      HeaderComponent={<BottomSheetHeader title={t('messages:chatPeople')} onClose={closeModal} />}
    >
      <UserListComponent
        data={people}
        renderItem={renderItem}
        loading={loadingState === 'loading'}
        refreshing={loadingState === 'refreshing'}
        onRefresh={() => fetchUsers(true)}
        onEndReached={() => isLoaded && !isLastPage && !hasError && fetchUsers()}
        outerContainerStyle={{ height }}
        listContentContainerStyle={{ paddingBottom: bottom }}
      />
    </PortalScrollableModal>
  );
}

/**
 * The stretched person area makes the full height of the row pressable, not just the avatar and
 * name.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: ROW_HEIGHT, marginHorizontal: GUTTER },
  person: { flex: 1, alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 12 },
  name: { flex: 1 },
});
