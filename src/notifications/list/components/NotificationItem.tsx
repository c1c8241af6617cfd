/*
 * Draws one notification as a pressable row, swipeable in the list or compact in a widget, and
 * connects it to its action sheet. A tap in the list goes through the swipe state to useOpening,
 * which opens the link or asks for the sheet. A widget's tap leads to the notifications screen
 * with the id to open. The parent can ask for an opening through flags and is told when it is
 * done. The swipe buttons and the screen reader actions lead to the same sheet and the same
 * toggling of the read state.
 */
import { memo, useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { navigateToNotifications, type Navigation, type useDeeplinkClickHandler } from '@/navigation';
import { ActionBottomSheet } from '@/ui/actionSheet';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { useFormatDate } from '@/ui/react/useFormatDate';
import {
  readerActions,
  SwipeActionFace,
  SwipeActions,
  swipeButtonStyle,
  SwipeRow,
  useCollapseRowMap,
  useSwipeRow,
} from '@/ui/swipeRow';
import type { CollapseRowMap, RowAction, SwipeControls, SwipeProgress } from '@/ui/swipeRow';
import { useLook, type Look } from '@/ui/theme/look';
import { notificationActionButtons, type NotificationViewModel } from '../actionButtons';
import { CarriedRequest } from './NotificationActionButton';
import { avatarSourceOf, NotificationAvatar, NotificationContent, ReaderActionsContext } from './NotificationContent';
import { FullText, isManualPush, NotificationSheetHeader } from './sheet';

export interface NotificationItemProps extends Look {
  notification: NotificationViewModel;
  navigation: Navigation;
  /** A widget's compact row, which only leads to the notifications screen. */
  notList?: boolean;
  isFirst?: boolean;
  formatDateFunc?: (date: string) => string;
  bgColor?: string;
  textColor?: string;
  /** Of the row with avatar and text. */
  headerStyle?: StyleProp<ViewStyle>;
  disableGroupAvatarUpload?: boolean;

  selectedFilter?: string;
  attemptDeepLink?: ReturnType<typeof useDeeplinkClickHandler>['attemptDeepLink'];
  collapseRowMap?: CollapseRowMap;
  isScreenFocused?: boolean;
  /** Open the row's sheet, or its link, without a tap. */
  shouldOpen?: boolean;
  shouldView?: boolean;
  /** Told when that is done, so that it doesn't happen again when the row scrolls back into view. */
  onOpened?: () => void;
}

const MARKER_SIZE = 9;
/** The row stays until the next screen covers it. */
const MARK_AFTER_TAP = 1000;
/**
 * Gives the swiped row a moment to close, since marking takes it out of its list at once.
 */
const MARK_AFTER_SWIPE = 100;

interface WrapperProps extends SwipeControls {
  notList?: boolean;
  renderRightActions: (progress: SwipeProgress) => ReactNode;
  onItemPress: () => void;
  wrapperProps: { wrapStyle: StyleProp<ViewStyle>; rowActions: RowAction[] };
  children: ReactNode;
}

/**
 * The rest, swipe, holds the swipe controls and renderRightActions, which go on to SwipeRow
 * unchanged. Of wrapperProps only wrapStyle and rowActions are used here; its other fields are
 * there for a custom wrapper.
 */
const Wrapper = ({ notList, onItemPress, wrapperProps, children, ...swipe }: WrapperProps) => {
  // As one element for screen readers, a list's row would hide the buttons in it. So its text stands for the row.
  const row = (
    <Pressable
      accessible={Boolean(notList)}
      accessibilityRole={notList ? 'button' : undefined}
      onPress={onItemPress}
      style={wrapperProps.wrapStyle}
    >
      {children}
    </Pressable>
  );
  // A widget's row gets neither swipe buttons nor reader actions: its single action is the press.
  if (notList) return row;
  return (
    <SwipeRow {...swipe}>
      <ReaderActionsContext value={readerActions(wrapperProps.rowActions)}>{row}</ReaderActionsContext>
    </SwipeRow>
  );
};

const useOpening = ({
  notification: item,
  attemptDeepLink,
  shouldOpen,
  shouldView,
  onOpened,
}: NotificationItemProps) => {
  // By id, since a list reuses the row for other records.
  const [sheetFor, setSheetFor] = useState(shouldOpen ? item.id : undefined);
  // Remembers the flag of the last render, so that a change to true asks for the sheet in a row
  // that is already mounted. Setting state while rendering makes React render again before it
  // draws the children, and the comparison keeps that from looping.
  const [wasAsked, setWasAsked] = useState(shouldOpen);
  if (wasAsked !== shouldOpen) {
    setWasAsked(shouldOpen);
    if (shouldOpen) setSheetFor(item.id);
  }

  // Without a link or without attemptDeepLink nothing happens: the optional chain then skips both
  // calls.
  const openLink = () => item.link_url && void attemptDeepLink?.(false, true)(undefined, item.link_url);
  // An effect event sees the item and the callbacks of the latest render, so the effect can depend
  // on the two flags alone. Were the item a dependency, a refreshed record would open its link a
  // second time while shouldView is still set.
  const openAsAsked = useEffectEvent(() => {
    if (shouldView) openLink();
    // Also reported when there was no link to open, so that the parent can drop its request.
    if (shouldOpen || shouldView) onOpened?.();
  });
  useEffect(() => openAsAsked(), [shouldOpen, shouldView]);

  return {
    isSheetAsked: sheetFor === item.id,
    askForSheet: () => setSheetFor(item.id),
    // Cleared as soon as the sheet shows, or the row would go on asking for it in later renders.
    onSheetShown: () => setSheetFor(undefined),
    open: () => {
      if (!item.link_url) return setSheetFor(item.id);
      // On the notifications screen mark toggles the state, so it is called for a new notification
      // alone; a read one would turn unread. The timer keeps the item of the tap, even if the row
      // shows another record a second later.
      if (item.is_new) setTimeout(() => item.mark?.(), MARK_AFTER_TAP);
      openLink();
    },
  };
};

/** One notification, in the list or in a widget. */
export const NotificationItem = memo((props: NotificationItemProps) => {
  const { notification: item, navigation, notList, textColor } = props;
  const look = useLook(props);
  const { global, colors, t } = look;
  const formatDate = useFormatDate();
  const ownRowMap = useCollapseRowMap();
  // A row that is given no shared map falls back on its own, whose hook runs on every render
  // because React hooks can't be conditional.
  const swipe = useSwipeRow(item.id, props.collapseRowMap ?? ownRowMap, props.isScreenFocused);
  const { isSheetAsked, askForSheet, onSheetShown, open } = useOpening(props);

  // A row that was just read keeps the marker's room among the unread ones.
  const hasMarkerRoom = props.selectedFilter === 'unread' || Boolean(item.is_new);
  // Where the separator starts. In the list, the marker moves the avatar from 18 to 10 + 9 - 4 +
  // 12 = 27 (padding, marker, its negative margin, gap). That difference of 9 is the MARKER_SIZE
  // added here, so 80 becomes 89.
  const indent = (notList ? 62 : 80) + (hasMarkerRoom ? MARKER_SIZE : 0);
  const avatarSource = avatarSourceOf(item, props.disableGroupAvatarUpload);

  // Used by the swipe button and also passed on in wrapperProps, so that a custom wrapper can
  // offer the same sheet. Its link button gets open, which marks a new notification as read, too.
  const sheet = {
    actionButtons: notificationActionButtons({ notification: item, onLinkPress: open }),
    shouldOpen: isSheetAsked,
    renderInnerContent: isManualPush(item) ? () => <FullText item={item} /> : undefined,
    renderSheetHeader: (close: () => void) => (
      <NotificationSheetHeader item={item} avatarSource={avatarSource} closeBottomSheet={close} />
    ),
  };
  const onActionSheetShow = () => {
    swipe.collapseExpandedItem();
    onSheetShown();
  };
  const toggleRead = () => {
    swipe.collapseExpandedItem();
    setTimeout(() => item.mark?.(), MARK_AFTER_SWIPE);
  };
  // Names what a press will do, not the present state: is_new 1 offers to mark as read.
  const readLabel = item.is_new === 1 ? t('messages:read') : t('messages:unread');
  // The same two choices as the swipe buttons, for those who can't swipe. More works through the
  // state in useOpening, as there is no button to press.
  const rowActions = [
    { label: t('common:more'), onPress: askForSheet },
    { label: readLabel, onPress: toggleRead },
  ];
  // The key gives a reused row fresh buttons, so that no state of theirs passes from one record to
  // the next.
  const renderRightActions = (progress: SwipeProgress) => (
    <SwipeActions key={item.id} progress={progress}>
      <ActionBottomSheet
        {...sheet}
        object={item}
        onActionSheetShow={onActionSheetShow}
        touchableStyle={swipeButtonStyle}
      >
        <SwipeActionFace icon="ellipsis-h" label={t('common:more')} />
      </ActionBottomSheet>
      <DebouncedTouchable onPress={toggleRead} style={swipeButtonStyle}>
        <SwipeActionFace isMain icon={item.is_new === 1 ? 'eye' : 'eye-slash'} label={readLabel} />
      </DebouncedTouchable>
    </SwipeActions>
  );
  // A given bgColor wins. Otherwise a list's row is painted in the body colour, and a widget's row
  // lets its background through.
  const wrapStyle = { backgroundColor: props.bgColor ?? (notList ? undefined : colors.bodyFrontBg) };
  const wrapperProps = { ...sheet, global, colors, t, notList, item, navigation, wrapStyle, rowActions };

  return (
    <HookComponent
      Default={Wrapper}
      Custom={getExternalCodeSetup().notificationsScreenApi.NotificationsItemWrapperComponent}
      {...swipe}
      {...{ item, notList, navigation, renderRightActions, wrapperProps }}
      onItemPress={() =>
        notList ? navigateToNotifications(navigation, { idToOpen: item.id }) : swipe.pressOrCollapse(open)
      }
    >
      {!props.isFirst && (
        <View style={[styles.separator, { marginStart: indent, backgroundColor: colors.borderColor }]} />
      )}
      <View
        style={[styles.row, !notList && { paddingStart: hasMarkerRoom ? 10 : 18, paddingEnd: 20 }, props.headerStyle]}
      >
        {!notList && hasMarkerRoom && (
          <View style={[styles.marker, item.is_new ? { backgroundColor: colors.linkColor } : null]} />
        )}
        <NotificationAvatar item={item} notList={notList} notificationAvatarSource={avatarSource} />
        <NotificationContent
          {...look}
          {...{ item, textColor, navigation }}
          formatDateFunc={props.formatDateFunc ?? formatDate}
        />
      </View>
      {!notList && item.rest_actions && <CarriedRequest key={item.id} item={item} indent={indent} />}
    </HookComponent>
  );
});

const styles = StyleSheet.create({
  separator: { height: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 12 },
  marker: { width: MARKER_SIZE, height: MARKER_SIZE, borderRadius: MARKER_SIZE / 2, marginEnd: -4 },
});
