/*
 * Picks the picture that stands for a thread and lays a badge over it when writing is restricted.
 * `MessagesAvatars` chooses between a group picture, a pair for several recipients and a single
 * avatar with an online dot. It also decides when `RestrictionIcon` may appear, while that
 * component decides which icon to show. `AvatarIcon` isn't used by the others here and marks
 * threads of several people in custom rows.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import type { ThreadRecipient } from '@/api/records';
import { select } from '@/platform/os';
import { Icon } from '@/ui/icons';
import { Avatar } from '@/ui/images';
import { PALE_WHITE_COLOR, useTheme } from '@/ui/theme';
import { restrictionOf, restrictionsTypes } from '../../threads';
import type { ThreadViewModel } from '../../viewModels';

/**
 * Falls from the thumbnail to the full picture, and `uri` is a string even for a recipient without
 * avatars.
 */
export const pictureOf = ({ user_avatars }: Pick<ThreadRecipient, 'user_avatars'>) => ({
  uri: user_avatars?.thumb ?? user_avatars?.full ?? '',
});

interface IconProps {
  item: ThreadViewModel;
  canSendMessage: ThreadViewModel['canSendMessage'];
  recipient?: ThreadRecipient | null;
  forceHideRestriction?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
}

/** Marks somebody who is blocked, or who can't be written to. */
export function RestrictionIcon({ item, canSendMessage, recipient, forceHideRestriction, containerStyle }: IconProps) {
  const { colors } = useTheme();
  const restriction = restrictionOf(canSendMessage);
  // Without a given recipient the thread's first other one counts. In a thread with no others this
  // is undefined, which reads as not blocked.
  const isBlocked = (recipient ?? item.otherRecipientsList[0])?.current_user_permissions?.reported;
  // An archived conversation is restricted but gets no lock.
  const isLocked = restriction && restriction.code !== restrictionsTypes.archivedConversation;
  if (forceHideRestriction || !(isBlocked || isLocked)) return null;
  return (
    <View testID="restriction" style={[styles.badge, { backgroundColor: colors.bodyFrontBg }, containerStyle]}>
      <Icon fontIconName={isBlocked ? 'cancel' : 'lock-alt'} size={22} tintColor={colors.textIconColor} />
    </View>
  );
}

/** For custom rows: marks a thread of several people. */
export function AvatarIcon({ recipientsCount, circleColor }: { recipientsCount: number; circleColor?: string }) {
  // A count of 1 or less is an ordinary conversation and needs no mark.
  if (recipientsCount <= 1) return null;
  return (
    <View style={[styles.badge, styles.people, { borderColor: circleColor }]}>
      <Icon fontIconName="users" size={14} />
    </View>
  );
}

interface PairProps {
  sources: { uri: string }[];
  size: number;
  ringColor?: string;
}

/** Two small pictures in the room of one. */
export function AvatarPair({ sources: [first, second], size, ringColor }: PairProps) {
  // At size 50 each picture is 33.5 wide, so the two overlap, and the ring sets the second off
  // from the first. Only the first two sources are drawn, however many there are.
  const small = 0.67 * size;
  return (
    <View style={{ width: size, height: size }}>
      <Avatar size={small} source={first} />
      <Avatar size={small} source={second} style={[styles.second, { borderRadius: size, borderColor: ringColor }]} />
    </View>
  );
}

interface Props {
  item: ThreadViewModel;
  size?: number;
  circleColor?: string;
  restrictionIconStyle?: StyleProp<ViewStyle>;
}

export function MessagesAvatars({ item, size = 50, circleColor, restrictionIconStyle }: Props) {
  const { otherRecipientsList: others, canSendMessage } = item;
  const [first] = others;
  // Any restriction counts here, archived conversations included: it takes away the online dot
  // even where `RestrictionIcon` shows no lock.
  const isRestricted = Boolean(restrictionOf(canSendMessage));
  const dot = size < 50 ? select({ ios: 10, android: 9 }) : select({ ios: 12, android: 12.2 });
  // Places the badge at the lower end corner. For size 50 it starts at 100 / 3 - 2, about 31.3,
  // and being 24 wide it reaches 55.3, a little beyond the picture.
  const corner = (size * 2) / 3 - 2;

  // The order matters: a group thread may have several recipients too, and must get the group's
  // picture before the pair is considered. With no recipient left, nothing is drawn.
  const pictures = () => {
    if (item.isGroupThread) return <Avatar type="group" size={size} source={item.avatars[0]} />;
    if (others.length > 1) return <AvatarPair sources={others.map(pictureOf)} size={size} ringColor={circleColor} />;
    if (!first) return null;
    const hasDot = !isRestricted && !first.current_user_permissions?.reported;
    return (
      <Avatar
        size={size}
        source={pictureOf(first)}
        onlineStatusId={hasDot ? first.user_id : undefined}
        onlineStatusStyle={{ width: dot, height: dot }}
      />
    );
  };

  // The badge needs a restriction and at most one other recipient, as it couldn't tell which of
  // several it means. `restrictionIconStyle` comes last and so overrides position and colour.
  return (
    <View>
      {pictures()}
      <RestrictionIcon
        item={item}
        canSendMessage={canSendMessage}
        forceHideRestriction={!isRestricted || others.length > 1}
        containerStyle={[
          { top: corner, start: corner },
          circleColor ? { backgroundColor: circleColor } : null,
          restrictionIconStyle,
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  people: { top: -4, end: -4, borderWidth: 2, backgroundColor: PALE_WHITE_COLOR },
  second: { position: 'absolute', bottom: -2, end: -2, borderWidth: 2 },
});
