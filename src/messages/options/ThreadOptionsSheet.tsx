import { useEffect, useEffectEvent, useRef, useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { useReport } from '@/activity/reporting';
import type { ThreadRecipient } from '@/api/records';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import type { Id } from '@/lib/id';
import { BlockMemberModal } from '@/members/blocking/components/BlockMemberModal';
import { useBlockMember } from '@/members/blocking/useBlockMember';
import { Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { MoreActionsButton } from '@/ui/actionSheet';
import { AppButton } from '@/ui/buttons';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { hasSeveralOthers, messagesActionButtons } from '../actionButtons';
import { MessagesAvatars } from '../inbox/components/MessagesAvatars';
import { useSetting } from '../useThreadViewModel';
import type { ThreadViewModel } from '../viewModels';
import { ChatPeopleSheet } from './ChatPeopleSheet';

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

/** Asks at once whether to block the member. Only a block that was confirmed here leads on. */
function BlockQuestion({ memberId, onBlocked }: { memberId: Id; onBlocked: () => unknown }) {
  const { openBlockModal, sheet } = useBlockMember(memberId);
  const { loading, success } = sheet.blocking;
  const isConfirmed = useRef(false);
  useEffect(openBlockModal, [openBlockModal]);

  const finish = useEffectEvent(() => {
    if (isConfirmed.current && success) onBlocked();
    isConfirmed.current = false;
  });
  useEffect(() => {
    if (!loading) finish();
  }, [loading]);

  const confirm = () => {
    isConfirmed.current = true;
    sheet.onOk();
  };
  return <BlockMemberModal {...sheet} onOk={confirm} />;
}

interface Props {
  item: ThreadViewModel;
  /** Called after a block. */
  refreshThread: (threadId: Id) => unknown;
  /** What is pressed; without it three dots. */
  renderButton?: () => ReactNode;
  color?: string;
  onActionSheetShow?: () => unknown;
  actionButtonTouchableStyle?: StyleProp<ViewStyle>;
}

/** All that can be done with a thread, and the sheets that some of it leads to. */
export function ThreadOptionsSheet({ item, refreshThread, actionButtonTouchableStyle, ...button }: Props) {
  const { t } = useLook();
  const [people, setPeople] = useState<'all' | 'can_report'>();
  // Counted, so that the same member can be asked about again.
  const [question, setQuestion] = useState<{ memberId: Id; turn: number }>();
  const askAbout = (person?: ThreadRecipient) =>
    setQuestion(person && { memberId: person.user_id, turn: (question?.turn ?? 0) + 1 });

  const actionButtons = messagesActionButtons({
    thread: item,
    settings: useAppSelector(({ settings }) => settings.settings),
    blockingEnabled: useSetting(Settings.BPM_BLOCKING_MEMBER_BLOCKING),
    navigateToReport: useReport('member'),
    openMemberModal: () => setPeople('all'),
    openBlockMemberModal: () =>
      hasSeveralOthers(item) ? setPeople('can_report') : askAbout(item.otherRecipientsList[0]),
  });

  const renderBlockButton = (person: ThreadRecipient, closeSheet: () => void) => {
    const { can_report, reported } = person.current_user_permissions ?? {};
    const choose = () => {
      closeSheet();
      askAbout(person);
    };
    return can_report && !reported ? (
      <AppButton label={t('members:block')} style={styles.block} onPress={choose} />
    ) : null;
  };

  return (
    <>
      <MoreActionsButton
        {...button}
        object={item}
        actionButtons={actionButtons}
        touchableStyle={actionButtonTouchableStyle}
        renderSheetHeader={(close) => <SheetHeaderHtml item={item} onPress={close} />}
      />
      {people && (
        <ChatPeopleSheet
          thread={item}
          filter={people}
          renderAction={people === 'can_report' ? renderBlockButton : undefined}
          onClosed={() => setPeople(undefined)}
        />
      )}
      {question && (
        <BlockQuestion key={question.turn} memberId={question.memberId} onBlocked={() => refreshThread(item.id)} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: GUTTER, paddingVertical: 14 },
  texts: { flex: 1, gap: 2 },
  badge: { top: 20, start: 20, transform: [{ scale: 0.8 }] },
  block: { minHeight: 34, height: 34, paddingVertical: 0, paddingHorizontal: 16 },
});
