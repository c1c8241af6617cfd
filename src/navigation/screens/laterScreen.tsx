import { StyleSheet, Text, View } from 'react-native';
import { useTranslation, type TextKey } from '@/i18n';
import { isMainNavigator } from '@/ui/tabBar';
import { useTheme } from '@/ui/theme';
import { backButton, EmptyList, FakeHeader } from '../parts';
import type { ScreenComponent, ScreenInputs } from './screenOptions';
import { getParam } from './withNavigation';

/** Stands in for a screen that this app doesn't have yet. */
export const laterScreen = (title: TextKey): ScreenComponent => {
  const LaterScreen = ({ navigation, route }: ScreenInputs) => {
    const { t } = useTranslation();
    const { global, colors } = useTheme();
    const headerTitle = (
      <Text numberOfLines={1} accessibilityRole="header" style={global.appHeaderTitle}>
        {getParam('item', route)?.label || t(title)}
      </Text>
    );
    const back = !isMainNavigator(route) && backButton({ navigation, colors, headerColor: colors.headerIconColor });
    return (
      <View style={[styles.screen, { backgroundColor: colors.bodyBg }]}>
        <FakeHeader global={global} headerBgColor={colors.headerBg} headerLeft={back} headerTitle={headerTitle} />
        <EmptyList title={t('toasts:functionality_not_available')} icon={{ fontIconName: 'clock', weight: 400 }} />
      </View>
    );
  };
  LaterScreen.options = { headerShown: false };
  return LaterScreen;
};

const styles = StyleSheet.create({ screen: { flex: 1 } });
