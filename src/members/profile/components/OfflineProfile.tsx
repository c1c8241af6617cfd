/*
 * Draws a static outline of a profile: a coloured block with the back button, and a round
 * placeholder over its lower edge. It reads nothing of the member, so it can show before any
 * record is there.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { backButton, type BackButtonProps } from '@/ui/buttons/backButton';
import { Icon } from '@/ui/icons';
import { DEVICE_HEIGHT, NAV_HEIGHT, useTheme, WHITE_COLOR } from '@/ui/theme';

/** Stands in for a member's picture; the caller's style says where. */
export const AvatarDummy = ({ size, style }: { size: number; style?: StyleProp<ViewStyle> }) => (
  <View style={[styles.dummy, { width: size, height: size, borderRadius: size / 2 }, style]}>
    <Icon fontIconName="user" weight={300} size={size - 7} tintColor={useTheme().colors.borderColor} />
  </View>
);

const BLOCK_HEIGHT = DEVICE_HEIGHT / 4;
const AVATAR_SIZE = 200;

/** The outline of a profile, while there is no network. */
export const OfflineProfile = ({ navigation }: Pick<BackButtonProps, 'navigation'>) => (
  <View testID="offline-profile" style={styles.screen}>
    <View style={[styles.block, { backgroundColor: useTheme().colors.highlightColor }]}>
      {backButton({ navigation, headerColor: WHITE_COLOR })}
    </View>
    <AvatarDummy size={AVATAR_SIZE} style={styles.avatar} />
  </View>
);

/**
 * The avatar's `top` counts from the screen's edge and not from its padding, so `NAV_HEIGHT` is
 * added again. With a nav height of 80 and a block of 200 it is 80 + 200 - 100 = 180, which puts
 * the middle of the 200 high avatar at 280, the block's lower edge.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, paddingTop: NAV_HEIGHT, backgroundColor: WHITE_COLOR },
  block: { height: BLOCK_HEIGHT, padding: 10, borderTopLeftRadius: 14, borderTopRightRadius: 14 },
  avatar: { top: NAV_HEIGHT + BLOCK_HEIGHT - AVATAR_SIZE / 2, alignSelf: 'center' },
  dummy: {
    position: 'absolute',
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    backgroundColor: WHITE_COLOR,
  },
});
