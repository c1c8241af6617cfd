/*
 * Shows a bar at the lower edge while the store says that a member is viewed, and asks in a modal
 * before it leads back. The `user` slice decides what is seen, and only the open question is local
 * state. A press on the bar opens the modal, whose second button dispatches the restore request.
 * The outcome comes back through the same slice: `viewAsLoading` shows the spinner, and once
 * `isViewingAsUserId` is gone the bar folds up.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';
import type { Translate } from '@/i18n';
import { titleTrim } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Avatar, getAvatar } from '@/ui/images';
import { useTheme } from '@/ui/theme';
import { useKeyboard } from '@/ui/device/useKeyboard';
import { viewAsButtonHeight } from '@/ui/session/viewAs';
import { viewAsRestoreRequest } from './actions';
import { ViewAsModal } from './ViewAsModal';

/** What it takes from the screen above it. On phones with a notch it is higher and lies over the screen's end. */
const LAYOUT_HEIGHT = 50;

/**
 * The dependency list makes the animated style take up a new target, so a change in either
 * direction glides from the present height.
 */
const useHeight = (height: number) => useAnimatedStyle(() => ({ height: withTiming(height) }), [height]);

/** Says below every screen whom the administrator sees the app as, and leads back. */
export const ViewAsBar = ({ t }: { t: Translate }) => {
  const dispatch = useDispatch();
  const { colors, global } = useTheme();
  const { keyboardShown } = useKeyboard();
  const { isViewingAsUserId, userObject, restoreUser, viewAsLoading } = useAppSelector((state) => state.user);
  const [isAsking, setIsAsking] = useState(false);

  // The content goes as soon as this turns false, while the two heights still run to 0, so the
  // strip closes empty.
  const isViewingAs = Boolean(isViewingAsUserId);
  // An open keyboard folds the bar although somebody is still viewed. The content stays mounted
  // then and is clipped by `overflow: 'hidden'`.
  const isActive = isViewingAs && !keyboardShown;
  // Only this height takes part in the layout. The bar itself is absolute and held at the bottom,
  // so what it has beyond `LAYOUT_HEIGHT` grows upwards: of a button height of 84, 50 would move
  // the screen and 34 would lie over it.
  const room = useHeight(isActive ? LAYOUT_HEIGHT : 0);
  const bar = useHeight(isActive ? viewAsButtonHeight() : 0);
  const ink = { color: colors.primaryButtonColor };
  const close = () => setIsAsking(false);

  return (
    <Animated.View style={room}>
      <Animated.View style={[styles.bar, { backgroundColor: colors.primaryButtonBg }, bar]}>
        {isViewingAs && (
          <TouchableOpacity
            accessibilityRole="button"
            activeOpacity={0.8}
            onPress={() => setIsAsking(true)}
            style={[styles.content, { height: viewAsButtonHeight() }]}
          >
            <Text numberOfLines={1} style={[global.viewAsRestoreTitle, ink, styles.text]}>
              {t('viewAs:viewingAs')}{' '}
              <Text style={[global.viewAsRestoreUser, ink]}>
                {titleTrim(userObject?.profile_name ?? userObject?.name)}
              </Text>
            </Text>
            <View style={styles.frame}>
              <Avatar size={32} source={{ uri: getAvatar(userObject?.avatar_urls?.thumb) }} />
            </View>
            {viewAsLoading && <ActivityIndicator color={colors.primaryButtonColor} style={styles.spinner} />}
          </TouchableOpacity>
        )}
      </Animated.View>
      <ViewAsModal
        visible={isAsking}
        onRequestClose={close}
        user={restoreUser}
        message={t('viewAs:restoreMessage')}
        global={global}
        buttons={[
          { text: t('common:cancel'), onPress: close },
          {
            text: t('viewAs:switchBack'),
            // Closing does not wait for the site, so a failed restore leaves the bar in place to
            // be pressed again.
            onPress: () => {
              close();
              dispatch(viewAsRestoreRequest());
            },
          },
        ]}
      />
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  bar: { position: 'absolute', bottom: 0, start: 0, end: 0, overflow: 'hidden' },
  content: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 50,
  },
  text: { flexShrink: 1 },
  frame: {
    width: 34,
    height: 34,
    marginStart: 12,
    borderRadius: 17,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  spinner: { position: 'absolute', end: 20 },
});
