/*
 * Lays out one row of an invitation list: avatar, name with an optional detail, and a narrow
 * column at the end for the children. The pending invitations put RemoveButton there, the member
 * picker a check mark.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { Avatar } from '@/ui/images';
import { IconButton } from '@/ui/icons';
import { linesOf } from '@/ui/react/useHasLargeText';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { Invitee } from '../actions';

interface Props {
  member: Invitee;
  size?: number;
  /** Stands below the name. */
  detail?: ReactNode;
  /** Stands at the row's end. */
  children: ReactNode;
}

/** A member who is being invited. */
export const InviteeRow = ({ member, size = 40, detail, children }: Props) => {
  // The content is at least 20 higher than the avatar: 60 for the default size of 40, 70 for a
  // size of 50.
  const { global } = useLook();
  return (
    <View style={styles.row}>
      <Avatar size={size} source={{ uri: member.avatarUrl ?? '' }} />
      <View style={[styles.content, global.bottomBorder, { minHeight: size + 20 }]}>
        <View style={styles.texts}>
          <Text numberOfLines={linesOf(2)} style={global.itemTitle}>
            {member.fullname}
          </Text>
          {detail}
        </View>
        <View style={styles.end}>{children}</View>
      </View>
    </View>
  );
};

/**
 * Swaps itself for a spinner while loading, which also takes away the means to press again.
 */
export const RemoveButton = ({
  member,
  onPress,
  loading,
}: {
  member: Invitee;
  onPress: () => unknown;
  loading?: boolean;
}) => {
  const { t, colors } = useLook();
  return loading ? (
    <ActivityIndicator size="small" color={colors.highlightColor} />
  ) : (
    <IconButton
      icon={{ fontIconName: 'times', weight: 300 }}
      size={24}
      tintColor={colors.textIconColor}
      touchableStyle={styles.remove}
      accessibilityLabel={`${t('common:cancel')}: ${member.fullname}`}
      pressHandler={onPress}
    />
  );
};

/**
 * The end column's fixed 44 fits the remove button exactly, a glyph of 24 with a padding of 10 on
 * both sides, so the name doesn't shift when the spinner replaces it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingStart: GUTTER },
  content: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingEnd: 8 },
  texts: { flex: 1, gap: 4, paddingVertical: 10 },
  end: { width: 44, alignItems: 'center' },
  remove: { padding: 10 },
});
