/*
 * Shows a banner with the avatar and name of the logged-in member, and pressing it opens the
 * profile through toUserBasedOnSettings. ProfileWidget picks the member from the store and mounts
 * the header only when there is one to show.
 */
import { StyleSheet, Text } from 'react-native';
import type { MemberRecord } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { isColorDark } from '@/lib/colors';
import { titleTrim } from '@/lib/text';
import { getCachedUser, getCurrentUserId } from '@/members/users/selectors';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { AppImage, Avatar, useProfileImageSource } from '@/ui/images';
import { GUTTER } from '@/ui/theme';
import type { BlockRenderProps } from '../renderer/types';

function ProfileHeader({
  member,
  global,
  colors,
  plexarnWrapStyle,
  toUserBasedOnSettings,
}: BlockRenderProps & { member: MemberRecord }) {
  const { profileBlockBgImage } = getExternalCodeSetup().blocksApi;
  // White text goes on a background image or a dark primary color, and black text only on a light
  // primary color without an image. The image alone is enough for white, whatever the primary
  // color is.
  const color = profileBlockBgImage || isColorDark(colors.primaryColor) ? colors.whiteColor : colors.blackColor;
  return (
    <DebouncedTouchable
      onPress={() => toUserBasedOnSettings(undefined, member)}
      style={[styles.header, { backgroundColor: colors.primaryColor }, plexarnWrapStyle]}
    >
      <AppImage source={profileBlockBgImage} resizeMode="cover" style={StyleSheet.absoluteFill} />
      <Avatar size={60} source={useProfileImageSource(member)} />
      <Text numberOfLines={2} style={[global.xProfileSectionText, styles.name, { color }]}>
        {titleTrim(member.name)}
      </Text>
    </DebouncedTouchable>
  );
}

/** The member who is logged in. A guest sees nothing. */
export function ProfileWidget(props: BlockRenderProps) {
  // The cached record of the current user comes first, and the user object from the login state
  // fills in when the cache has none.
  const member = useAppSelector((state) => getCachedUser(state, getCurrentUserId(state)) ?? state.user.userObject);
  return props.auth.isLoggedIn && member ? <ProfileHeader {...props} member={member} /> : null;
}

/**
 * The image fills the header absolutely and comes first among the children, so the avatar and the
 * name are drawn over it.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 14, padding: GUTTER, overflow: 'hidden' },
  name: { flex: 1 },
});
