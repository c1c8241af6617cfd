/*
 * Draws the row that leads from the More menu to the member's own profile, with picture, name and
 * handle. Two values from the store steer it: without a login there is no row at all, and on a
 * disabled platform the row stays but has no arrow and can't be pressed. What a press opens is
 * left to the caller.
 */
import { StyleSheet, Text, View } from 'react-native';
import { isTablet } from '@/platform/device';
import { isPlatformDisabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { MemberViewModel } from '@/store/viewModels';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { Avatar, useProfileImageSource } from '@/ui/images';
import { displayUserName } from '@/lib/text';
import { linesOf } from '@/ui/react/useHasLargeText';
import type { GlobalStyles, ThemeColors } from '@/ui/theme';

export interface ProfileItemProps {
  /**
   * An empty avatarUrl leaves out the picture, and an empty nicename the handle.
   */
  user: Pick<MemberViewModel, 'fullname' | 'nicename' | 'avatarUrl' | 'avatar_urls'>;
  colors: ThemeColors;
  global: GlobalStyles;
  hideHandle: boolean;
  showProfile: boolean;
  navigateToUserProfile: () => unknown;
}

/** The member, on top of the More menu. */
export const ProfileItem = (props: ProfileItemProps) => {
  const { user, colors, global, hideHandle, showProfile, navigateToUserProfile } = props;
  const hasProfiles = !useAppSelector(({ settings }) => isPlatformDisabled(settings.settings));
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  // Used only for a member with avatar_urls; otherwise the picture comes straight from avatarUrl.
  const source = useProfileImageSource(user);
  // Has to stay below the hooks: React needs the same ones at each render, also when a login or
  // logout changes this condition.
  if (!showProfile || !isLoggedIn) return null;
  return (
    <DebouncedTouchable
      disabled={!hasProfiles}
      onPress={navigateToUserProfile}
      style={[profileItemStyles.row, { backgroundColor: colors.bodyFrontBg }]}
    >
      {user.avatarUrl !== '' && <Avatar size={50} source={user.avatar_urls ? source : { uri: user.avatarUrl }} />}
      <View style={profileItemStyles.names}>
        <Text numberOfLines={linesOf(1)} style={global.moreName}>
          {user.fullname}
        </Text>
        {!hideHandle && user.nicename !== '' && (
          <Text numberOfLines={linesOf(1)} style={global.userHandle}>
            {displayUserName(user.nicename)}
          </Text>
        )}
      </View>
      {hasProfiles && <Icon fontIconName="angle-right" weight={400} size={28} tintColor={colors.descLightTextColor} />}
    </DebouncedTouchable>
  );
};

/**
 * MoreScreen also hands these to a row of custom code, which may rely on their names.
 */
export const profileItemStyles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginTop: isTablet ? 40 : 20,
    padding: 12,
    borderRadius: 10,
  },
  names: { flex: 1 },
});
