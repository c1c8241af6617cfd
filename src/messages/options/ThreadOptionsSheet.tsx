/*
 * Puts the button for a thread's actions on screen and keeps the sheets that those actions open.
 * The list of actions is built on each render from the thread, the settings and callbacks that set
 * local state. That state mounts the people sheet or the blocking sheet beside the button, and
 * each opens itself on mounting. So showing one again means mounting it again, which the two do in
 * different ways.
 */
import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useReport } from '@/activity/reporting';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import type { Id } from '@/lib/id';
import { Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { MoreActionsButton } from '@/ui/actionSheet';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { hasSeveralOthers, messagesActionButtons } from '../actionButtons';
import { MessagesAvatars } from '../inbox/components/MessagesAvatars';
import { useSetting } from '../useThreadViewModel';
import type { ThreadViewModel } from '../viewModels';
import { BlockParticipantSheet } from './BlockParticipantSheet';
import { ChatPeopleSheet } from './ChatPeopleSheet';

/**
 * Pressing the header closes the action sheet, since the caller hands in its close function.
 */
function SheetHeaderHtml({ item, onPress }: { item: ThreadViewModel; onPress: () => void }) {
  const { global, colors } = useLook();
  return (
    <Pressable onPress={onPress} style={styles.header}>
      <MessagesAvatars item={item} size={40} circleColor={colors.bodyFrontBg} restrictionIconStyle={styles.badge} />
      <View style={styles.texts}>
        <RichHtmlText richText={item.title} style={global.itemTitle} />
        <Text style={global.itemMeta}>{item.startDate}</Text>
      </View>
    </Pressable>
  );
}

interface Props {
  item: ThreadViewModel;
  /** Called after a block. */
  refreshThread: (threadId: Id) => unknown;
  /** What is pressed; without it three dots. */
  renderButton?: () => ReactNode;
  actionSheetButtonProps?: { color?: string };
  /** Opens the sheet without a press, whenever it becomes true. */
  shouldOpen?: boolean;
  /**
   * Reaches the button through the rest props, together with renderButton and shouldOpen.
   */
  onActionSheetShow?: () => unknown;
  actionButtonTouchableStyle?: StyleProp<ViewStyle>;
}

/** All that can be done with a thread, and the sheets that some of it leads to. */
export function ThreadOptionsSheet({
  item,
  refreshThread,
  actionButtonTouchableStyle,
  actionSheetButtonProps,
  ...button
}: Props) {
  // Reset by the people sheet's onClosed, so the next opening mounts it afresh.
  const [isPeopleOpen, setPeopleOpen] = useState(false);
  // Counted, so that the same member can be asked about again.
  const [blocking, setBlocking] = useState<{ userSetForBlocking?: Id; turn: number }>();
  // With several others the list is shown first, with exactly one that member is asked about
  // directly, and with none the state stays as it was.
  const openBlockMemberModal = () => {
    // The turn is the blocking sheet's key: the first request gives 1, the next 2, and the new key
    // replaces the old sheet. This matters because the sheet isn't unmounted when it closes, and
    // the same member with the same key would change nothing.
    const turn = (blocking?.turn ?? 0) + 1;
    const [other] = item.otherRecipientsList;
    if (hasSeveralOthers(item)) setBlocking({ turn });
    else if (other) setBlocking({ turn, userSetForBlocking: other.user_id });
  };

  // Hooks are called inside this object, so it must be built on every render, before any early
  // return or condition.
  const actionButtons = messagesActionButtons({
    thread: item,
    settings: useAppSelector(({ settings }) => settings.settings),
    blockingEnabled: useSetting(Settings.BPM_BLOCKING_MEMBER_BLOCKING),
    navigateToReport: useReport('member'),
    // Only sets a flag; the sheet is rendered next to the button, not inside the action sheet.
    openMemberModal: () => setPeopleOpen(true),
    openBlockMemberModal,
  });

  return (
    <>
      <MoreActionsButton
        {...button}
        {...actionSheetButtonProps}
        object={item}
        actionButtons={actionButtons}
        touchableStyle={actionButtonTouchableStyle}
        renderSheetHeader={(close) => <SheetHeaderHtml item={item} onPress={close} />}
      />
      {isPeopleOpen && <ChatPeopleSheet thread={item} onClosed={() => setPeopleOpen(false)} />}
      {blocking && (
        <BlockParticipantSheet
          key={blocking.turn}
          message={item}
          userSetForBlocking={blocking.userSetForBlocking}
          refreshThread={refreshThread}
        />
      )}
    </>
  );
}

/**
 * The badge is offset by 20, half the avatars' size of 40, which puts its corner at their middle
 * before scaling. Using start instead of left mirrors it in right-to-left layouts.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: GUTTER, paddingVertical: 14 },
  texts: { flex: 1, gap: 2 },
  badge: { top: 20, start: 20, transform: [{ scale: 0.8 }] },
});
