/*
 * Builds the header of a conversation or of a new message. One derived value, `item`, decides
 * between them: with it come the count of people and the options, without it the title stands
 * alone. Sheets opened from here hide the keyboard through the context that the page provides, so
 * the header has to be rendered inside that page.
 */
import { use, useState, type ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { MessageThread } from '@/api/records';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import type { Navigation } from '@/navigation';
import { backButton } from '@/ui/buttons/backButton';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { Icon } from '@/ui/icons';
import { DEVICE_WIDTH } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { threadRequested } from '../../actions';
import { ChatPeopleSheet } from '../../options/ChatPeopleSheet';
import { ThreadOptionsSheet } from '../../options/ThreadOptionsSheet';
import type { ConversationParams } from '../../types';
import { useThreadViewModel } from '../../useThreadViewModel';
import type { ThreadViewModel } from '../../viewModels';
import { ConversationKeyboard } from '../keyboard';

/** The end of a header, with a spinner while a link is looked up. */
export function HeaderEnd({ loading, children }: { loading: boolean; children?: ReactNode }) {
  // The spinner comes before the children, so the buttons keep their place at the edge when
  // loading ends.
  const { colors } = useLook();
  return (
    <View style={styles.line}>
      {loading && <ActivityIndicator size="small" color={colors.headerIconColor} />}
      {children}
    </View>
  );
}

/**
 * Shows how many people are in the thread and opens the list of them.
 */
function ThreadPeopleCount({ thread }: { thread: ThreadViewModel }) {
  const { t, global, colors } = useLook();
  const { hideKeyboard, recoverKeyboardShowingState } = use(ConversationKeyboard);
  const [isOpen, setOpen] = useState(false);
  // Stands after the hooks, so that their order holds when the count goes from 1 to 2 while the
  // header is mounted.
  if (thread.recipientsCount < 2) return null;

  const open = () => {
    setOpen(true);
    hideKeyboard();
  };
  // The counterpart of `open`: each hiding of the keyboard is followed by one recovery when the
  // sheet has closed.
  const close = () => {
    setOpen(false);
    recoverKeyboardShowingState();
  };
  // The sheet is mounted only while it is open, so each opening starts afresh.
  return (
    <>
      <Pressable accessibilityRole="button" hitSlop={14} onPress={open} style={styles.line}>
        <Text style={[global.itemMeta, { color: colors.headerColor }]}>
          {t('members:peopleCount', { count: thread.recipientsCount })}
        </Text>
        <Icon fontIconName="angle-down" size={14} tintColor={colors.headerColor} />
      </Pressable>
      {isOpen && <ChatPeopleSheet thread={thread} onClosed={close} />}
    </>
  );
}

/**
 * The flags from `ConversationParams` that hide single buttons are gathered in `hides`.
 */
interface Props extends ConversationParams {
  navigation: Navigation;
  thread?: MessageThread;
  loading: boolean;
  /** Hears that a new message is given up. */
  onCancel: () => void;
}

export function ConversationHeader({
  navigation,
  thread,
  loading,
  onCancel,
  isNewMessage,
  screenTitle,
  ...hides
}: Props) {
  const { t, global, colors } = useLook();
  const dispatch = useDispatch();
  const { hideKeyboard } = use(ConversationKeyboard);
  const viewModelOf = useThreadViewModel();
  // Stays undefined for a new message even if a thread is passed, which turns off both the count
  // and the options.
  const item = thread && !isNewMessage ? viewModelOf(thread) : undefined;
  // `??` falls back only on null or undefined, so an empty `screenTitle` would stand as it is.
  // Until the thread is there, the title may be undefined.
  const title = isNewMessage ? t('messages:headerCreateTitle') : (screenTitle ?? item?.title);

  // The title is narrower in a new message, where a text button shares the line: on a device 400
  // wide it gets 180 instead of 248. The back button and the cancel button exclude each other, as
  // one needs `isNewMessage` to be false and the other true.
  return (
    <FakeHeader
      headerBgColor={colors.headerBg}
      style={global.bottomBorder}
      titleStyle={{ maxWidth: (isNewMessage ? 0.45 : 0.62) * DEVICE_WIDTH }}
      headerLeft={
        !isNewMessage &&
        !hides.hideBackButton &&
        backButton({ navigation, colors, headerColor: colors.headerIconColor })
      }
      headerTitle={
        <>
          <RichHtmlText role="heading" richText={title} style={[global.appHeaderTitle, styles.title]} />
          {item && <ThreadPeopleCount thread={item} />}
        </>
      }
      headerRight={
        <HeaderEnd loading={loading}>
          {item && !hides.hideActionButton && (
            <ThreadOptionsSheet
              item={item}
              actionSheetButtonProps={{ color: colors.headerIconColor }}
              onActionSheetShow={hideKeyboard}
              refreshThread={(id) => dispatch(threadRequested(id))}
            />
          )}
          {isNewMessage && !hides.hideCancelButton && (
            <HeaderTextButton
              hitSlop={12}
              label={t('messages:createCancel')}
              onPress={() => {
                // Comes before the navigation, so that the screen hears of it while it is still in
                // place.
                onCancel();
                navigation.goBack();
              }}
            />
          )}
        </HeaderEnd>
      }
    />
  );
}

/**
 * The title's `maxWidth` of 100% keeps it within the width that `titleStyle` allows.
 */
const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  title: { maxWidth: '100%' },
});
