/*
 * Makes placeholder screens that show a header and a notice that the function isn't available.
 * Each call returns a new component bound to its title key, which serves as the title when the
 * menu entry that opened the screen has no label.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useTranslation, type TextKey } from '@/i18n';
import { backButton } from '@/ui/buttons/backButton';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { EmptyListView } from '@/ui/lists/EmptyListView';
import { isMainNavigator } from '@/ui/tabBar';
import { useTheme } from '@/ui/theme';
import type { ScreenComponent, ScreenInputs } from './screenOptions';
import { getParam } from './withNavigation';

const clock = { fontIconName: 'clock', weight: 400 } as const;

/** Stands in for a screen that this app doesn't have yet. */
export const laterScreen = (title: TextKey): ScreenComponent => {
  const LaterScreen = ({ navigation, route }: ScreenInputs) => {
    const { t } = useTranslation();
    const { global, colors } = useTheme();
    // An empty label falls back to the title too, because of `||`.
    const headerTitle = (
      <Text numberOfLines={1} role="heading" style={global.appHeaderTitle}>
        {getParam('item', route)?.label || t(title)}
      </Text>
    );
    // The first screen of a tab has nothing to go back to, so `back` is false there and no button
    // is drawn.
    const back = !isMainNavigator(route) && backButton({ navigation, colors, headerColor: colors.headerIconColor });
    return (
      <View style={[styles.screen, { backgroundColor: colors.bodyBg }]}>
        <FakeHeader headerBgColor={colors.headerBg} headerLeft={back} headerTitle={headerTitle} />
        <EmptyListView emptyText={{ title: t('toasts:functionality_not_available'), icon: clock }} />
      </View>
    );
  };
  // The screen draws its own header, so the navigator's is turned off; otherwise there would be
  // two.
  LaterScreen.options = { headerShown: false };
  return LaterScreen;
};

const styles = StyleSheet.create({ screen: { flex: 1 } });
