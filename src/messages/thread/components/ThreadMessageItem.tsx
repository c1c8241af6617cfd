/*
 * Draws one row of a conversation: avatar, sender, text and attachments, and below them the state
 * of a message that is being sent or has failed. A message about somebody joining or leaving
 * becomes a notice instead. The stored item supplies the sending state and the ids, its view model
 * what is shown. Avatar, sender line and text go through HookComponent, which gets a default and
 * the part that external code may have set. Delivery answers its buttons with actions to the
 * store.
 */
import { memo, use } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { RichHtmlText } from '@/content/html/RichHtmlText';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { isSameId } from '@/lib/id';
import { Attachments } from '@/media/attachments/Attachments';
import type { useToUserBasedOnSettings } from '@/navigation';
import { isKeyboardShown } from '@/platform/keyboard';
import { getReferer } from '@/store/config';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { Avatar } from '@/ui/images';
import { DEVICE_WIDTH, FontWeights } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { newMessageRequest } from '../../actions';
import { RestrictionIcon } from '../../inbox/components/MessagesAvatars';
import { threadLiveMessageRemoveAjaxFailed } from '../../realtime/actions';
import type { ListedMessage } from '../../types';
import type { ThreadMessageViewModel, ThreadViewModel } from '../../viewModels';
import { ConversationKeyboard } from '../keyboard';
import { GroupMembershipNotice } from './GroupMembershipNotice';
import { MessageText, type AttemptDeepLink } from './MessageText';

/**
 * What the row leaves for the text: 55 is the avatar's 40 and the gap of 15, 32 the padding of 16
 * on both sides. A screen 390 wide leaves 303. It has to change along with styles.row and the
 * avatar's size.
 */
const TEXT_WIDTH = DEVICE_WIDTH - 55 - 32;

interface Props {
  item: ListedMessage;
  message: ThreadMessageViewModel;
  /**
   * Built in the list from a record that is replaced only when a field of its shownInItems
   * differs. A further field that is read here belongs there too, or the row may show an old
   * value.
   */
  thread: ThreadViewModel;
  attemptDeepLink: AttemptDeepLink;
  toUserBasedOnSettings: ReturnType<typeof useToUserBasedOnSettings>;
}

const SenderAvatar = ({ size, source }: { size: number; source: { uri: string } }) => (
  <Avatar size={size} source={source} />
);

/**
 * Without a name the two spaces go as well, so that the date starts at the edge.
 */
function SenderLine({ message }: Pick<Props, 'message'>) {
  const { global } = useLook();
  return (
    <Text style={[global.messageExcerpt, styles.sender]}>
      <Text style={{ fontWeight: FontWeights.semiBold }}>{message.name}</Text>
      {message.name ? '  ' : ''}
      <Text style={global.itemMeta}>{message.displayDate}</Text>
    </Text>
  );
}

/**
 * A failure is looked at first, so an item that carries both flags shows the failure and not the
 * spinner. An item with neither flag draws nothing here.
 */
function Delivery({ item, thread }: Pick<Props, 'item' | 'thread'>) {
  const { t, global, colors } = useLook();
  const dispatch = useDispatch();
  // The touch area grows by 14 above and below the small text, but not sideways, where the two
  // buttons stand next to each other.
  const button = (label: string, onPress: () => unknown) => (
    <Pressable accessibilityRole="button" hitSlop={{ top: 14, bottom: 14 }} onPress={onPress}>
      <Text style={[global.messageActionButton, { color: colors.linkColor }]}>{label}</Text>
    </Pressable>
  );
  // Trying again sends the kept params under the item's own id; an item without params ignores the
  // press. Cancelling makes no request here, it only dispatches the removal.
  if (item.ajaxFailed) {
    return (
      <View style={styles.delivery}>
        <Icon fontIconName="exclamation" size={16} tintColor={colors.warningColor} />
        <Text role="alert" style={global.messageErrorMessage}>
          {t('messages:notDelivered')}
        </Text>
        {button(t('messages:tryAgain'), () => item.params && dispatch(newMessageRequest(item.params, item.id, true)))}
        <View style={global.messageActionButtonSeparator} />
        {button(t('messages:cancel'), () => dispatch(threadLiveMessageRemoveAjaxFailed(thread.id, String(item.id))))}
      </View>
    );
  }
  if (!item.loading) return null;
  return (
    <View style={styles.delivery}>
      <ActivityIndicator size="small" color={colors.textIconColor} style={styles.spinner} />
      <Text style={global.messageActionButton}>{t('messages:sending')}</Text>
    </View>
  );
}

/**
 * memo compares the props by identity. The list therefore passes on a steady thread and remembered
 * view models; an object or function made anew for each render would draw every row again.
 */
export const ThreadMessageItem = memo(function ThreadMessageItem({
  item,
  message,
  thread,
  attemptDeepLink,
  toUserBasedOnSettings,
}: Props) {
  const { t, global, colors } = useLook();
  const { hideKeyboard } = use(ConversationKeyboard);
  // This return has to stay below the hooks, which must run in the same order at each render. The
  // pattern matches anywhere in the type, so "joined" counts, and a missing type doesn't match.
  if (/join|left/.test(message.groupMemberActionType ?? '')) return <GroupMembershipNotice message={message} />;

  const { ThreadItemAvatar, ThreadItemHeader, ThreadItemText } = getExternalCodeSetup().messagesSingleScreenApi;
  const shared = { message, thread, item };
  // MessageText uses only referer, computedWidth, attemptDeepLink and size of these. The theme and
  // t, like thread and item in shared, are there for a part that replaces it.
  const forText = { t, colors, global, referer: getReferer(), computedWidth: TEXT_WIDTH, attemptDeepLink, size: 200 };
  // The handler takes an event and an address. The group text below has no event to give, so it
  // passes null.
  const openLink = attemptDeepLink(false);

  // Only the row turns faint while a message is unsent. Delivery stands outside it, so its warning
  // and buttons keep their full colour.
  return (
    <View>
      <View style={[styles.row, (item.ajaxFailed || item.loading) && styles.faint]}>
        <DebouncedTouchable
          aria-label={message.name}
          disabled={!message.canNavigate}
          onPress={message.onAvatarClick}
          style={styles.avatar}
        >
          <HookComponent
            Default={SenderAvatar}
            Custom={ThreadItemAvatar}
            {...shared}
            size={40}
            source={{ uri: message.avatar ?? '' }}
          />
          <RestrictionIcon
            item={thread}
            canSendMessage={thread.canSendMessage}
            recipient={thread.recipients[String(item.sender_id)]}
            forceHideRestriction={thread.isGroupThread || isSameId(thread.currentUserId, item.sender_id)}
            containerStyle={styles.badge}
          />
        </DebouncedTouchable>
        <View style={styles.content}>
          <HookComponent Default={SenderLine} Custom={ThreadItemHeader} {...shared} global={global} />
          {message.message ? (
            <HookComponent Default={MessageText} Custom={ThreadItemText} {...shared} {...forText} />
          ) : null}
          <Attachments
            item={message}
            gridStyle={styles.attached}
            gifStyle={styles.attached}
            documentStyle={styles.attached}
            gifWidth={0.76 * DEVICE_WIDTH}
            pressDisabled={item.isLiveMessage}
            onItemPressCallback={() => isKeyboardShown() && hideKeyboard()}
            toUserBasedOnSettings={toUserBasedOnSettings}
          />
          {message.groupText ? (
            <View style={styles.groupText}>
              <Icon fontIconName="users" size={18} tintColor={colors.textIconColor} />
              <View style={styles.content}>
                <RichHtmlText
                  richText={message.groupText}
                  limitLines={false}
                  style={global.itemMeta}
                  onLinkPress={(url) => openLink(null, url)}
                />
              </View>
            </View>
          ) : null}
        </View>
      </View>
      <Delivery item={item} thread={thread} />
    </View>
  );
});

/**
 * In delivery, 71 is the padding of 16, the avatar's 40 and the gap of 15, which puts the line
 * under the text. The -6 takes back half of the row's lower padding.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 15, paddingVertical: 12, paddingHorizontal: 16 },
  faint: { opacity: 0.5 },
  avatar: { alignSelf: 'flex-start' },
  badge: { bottom: -6, end: -6, transform: [{ scale: 0.8 }] },
  content: { flex: 1 },
  sender: { marginBottom: 2 },
  attached: { marginTop: 10 },
  groupText: { flexDirection: 'row', gap: 6, marginTop: 6 },
  delivery: { flexDirection: 'row', alignItems: 'center', gap: 6, marginStart: 71, marginTop: -6, paddingBottom: 12 },
  spinner: { transform: [{ scale: 0.7 }] },
});
