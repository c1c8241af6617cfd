/*
 * Wraps a screen in a column with a header bar on top. withHeader takes its options first and then
 * the screen, and returns a new component. It is therefore to be called once, outside rendering: a
 * new component type at each render would make React mount the screen afresh and lose its state.
 */
import type { ComponentType, ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { builtKey } from '@/i18n';
import { backArrow, type BackButtonProps } from '@/ui/buttons/backButton';
import { FakeHeader, type FakeHeaderProps } from '@/ui/header/FakeHeader';
import { isMainNavigator } from '@/ui/tabBar';
import { useLook } from '@/ui/theme/look';

interface HeaderInputs {
  navigation: BackButtonProps['navigation'];
  route?: { params?: object };
  /** A translation key. */
  screenTitle?: string;
  /**
   * Shown as it is, without translation, and before the title: "Algebra" and "Lessons" give
   * "Algebra - Lessons".
   */
  screenSubtitle?: string;
  /** Replace the bar's own parts, except that its right part is kept beside the spinner. */
  headerProps?: FakeHeaderProps;
  /**
   * Only whether it is truthy counts: the bar draws its own spinner, not this node.
   */
  loadingDeepLink?: ReactNode;
}

/** Puts a plain header bar above a screen. */
export const withHeader =
  ({ alwaysShowBack = false } = {}) =>
  <Props extends object>(Screen: ComponentType<Props>) =>
    function WithHeader(props: Props & HeaderInputs) {
      // Read but not taken out, so the wrapped screen receives these props too.
      const { navigation, route, screenTitle = '', screenSubtitle, headerProps } = props;
      const { t, global, colors } = useLook();
      const title = t(builtKey(screenTitle));
      // A route of the main navigator has no arrow unless alwaysShowBack asks for it. A headerLeft
      // in headerProps replaces either outcome, because it is spread later.
      const hasBack = alwaysShowBack || !isMainNavigator(route);
      return (
        <View style={styles.screen}>
          <FakeHeader
            headerBgColor={colors.headerBg}
            headerLeft={hasBack && backArrow({ navigation, headerColor: colors.headerIconColor })}
            headerTitle={
              <Text role="heading" numberOfLines={1} style={global.appHeaderTitle}>
                {screenSubtitle ? `${screenSubtitle} - ${title}` : title}
              </Text>
            }
            {...headerProps}
            headerRight={
              <View style={global.row}>
                {props.loadingDeepLink ? <ActivityIndicator size="small" color={colors.headerIconColor} /> : null}
                {headerProps?.headerRight}
              </View>
            }
          />
          <Screen {...props} />
        </View>
      );
    };

const styles = StyleSheet.create({ screen: { flex: 1 } });
