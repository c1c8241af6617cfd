/*
 * Looks like a text field but takes no input: a press calls onCommentReplyButtonPress, and the
 * caller opens the actual form. GuestAuthWrapper encloses the whole row, avatar included.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { builtKey } from '@/i18n';
import { useAppSelector } from '@/store/react/useAppSelector';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Avatar, useProfileImageSource } from '@/ui/images';
import { useLook } from '@/ui/theme/look';
import { avatarSize } from '../layout';

/**
 * Depth affects nothing but the avatar, which is 25 at depth 1, where the list places this box.
 */
interface Props {
  depth: number;
  onCommentReplyButtonPress: () => void;
}

/** Ends the replies to a first-level comment. */
export function WriteReplyBox({ depth, onCommentReplyButtonPress }: Props) {
  const { t, global, colors } = useLook();
  const user = useAppSelector((state) => state.user.userObject);
  // Hooks must run on each render, so a missing user is replaced by an empty object instead of
  // skipping the call.
  const source = useProfileImageSource(user ?? {});
  return (
    <GuestAuthWrapper>
      <View style={styles.row}>
        <Avatar size={avatarSize(depth)} source={source} />
        <Pressable
          role="button"
          hitSlop={6}
          onPress={onCommentReplyButtonPress}
          style={[styles.box, { borderColor: colors.borderColor }]}
        >
          <Text
            style={[global.activityUsername, { fontSize: global.textAlt.fontSize, color: colors.descLightTextColor }]}
          >
            {t(builtKey('Write a reply...'))}
          </Text>
        </Pressable>
      </View>
    </GuestAuthWrapper>
  );
}

/**
 * The flex lets the box fill the width beside the avatar, which makes the whole of it pressable.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  box: { flex: 1, paddingVertical: 7, paddingHorizontal: 10, borderWidth: StyleSheet.hairlineWidth, borderRadius: 6 },
});
