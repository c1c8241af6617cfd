import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { TextKey } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { getTabBarAvoidingStyle } from '@/ui/device/scrolling';
import { KeyboardAwareScrollContainer } from '@/ui/forms/KeyboardAwareScrollContainer';
import { BackHeader } from '@/ui/header/BackHeader';
import { isMainNavigator } from '@/ui/tabBar';
import { correctBottomSafeArea, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

interface Props extends ScreenInputs {
  /** The label of the menu entry that opened the screen takes its place. */
  title: TextKey;
  backText?: string;
  headerRight?: ReactNode;
  children: ReactNode;
}

/** The frame of every screen of the settings. As the first screen of a tab it has no way back. */
export const SettingsPage = ({ navigation, route, title, children, ...header }: Props) => {
  const { t, global } = useLook();
  return (
    <View style={global.settingsPage}>
      <BackHeader
        {...header}
        navigation={navigation}
        title={route.params?.item?.label || t(title)}
        headerLeft={isMainNavigator(route) ? null : undefined}
      />
      {children}
    </View>
  );
};

/** Margins for what scrolls on such a page, with room for the tab bar and the phone's own bar. */
export const usePageMargins = (route: ScreenInputs['route']) => {
  const paddingBottom = GUTTER + correctBottomSafeArea(useSafeAreaInsets().bottom);
  return getTabBarAvoidingStyle(route, [styles.content, { paddingBottom }]);
};

/** A page whose content scrolls as a whole. */
export const ScrollingPage = ({ children, ...page }: Props) => (
  <SettingsPage {...page}>
    <KeyboardAwareScrollContainer {...usePageMargins(page.route)}>{children}</KeyboardAwareScrollContainer>
  </SettingsPage>
);

const styles = StyleSheet.create({ content: { paddingTop: GUTTER, paddingHorizontal: GUTTER } });
