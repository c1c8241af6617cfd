/*
 * Draws the cover over a restricted page: an optional header, an optional fade that lets the
 * page's beginning show through, the site's message, and a button that leads to a way in. The
 * site's message content decides on the teaser, the button and its target, while the route and the
 * store decide where the button sits. The cover is laid absolutely over the page, which stays
 * mounted beneath it. Asking for the access again is left to the `refresh` passed in.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { AccessRecord, MenuItem, RestrictionContent } from '@/api/records';
import { useTranslation } from '@/i18n';
import { isIos } from '@/platform/os';
import { Features, isFeatureEnabled, showTabBarOnAllScreens } from '@/store/config';
import { encodeEnt } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppButton } from '@/ui/buttons';
import { shadeColor } from '@/lib/colors';
import { getBottomTabBarHeight, isMainNavigator } from '@/ui/tabBar';
import { correctBottomSafeArea, useTheme } from '@/ui/theme';
import type { ScreenInputs } from '../screens/screenOptions';
import { getParam } from '../screens/withNavigation';
import { navigateCommand, type RouteRecord } from '../service';
import { RestrictionHeader, type HeaderProps } from './RestrictionHeader';

export interface RestrictionProps extends HeaderProps {
  access: AccessRecord;
  /**
   * Room left free at the top, above the cover; 0 if not given.
   */
  contentInset?: number;
  /**
   * Also called by `AccessWrapper` after a silent message or a purchase, so it has to work without
   * a press.
   */
  refresh?: () => unknown;
  /** For sites that can't tell by a push message when access has changed. */
  showRefreshButton?: boolean;
  /**
   * Shows the spinner and disables the refresh button, so that a second press can't start another
   * request.
   */
  loading?: boolean;
}

/** Where the button leads: to a page that explains, or to what opens this one. */
const findWayIn = (content: RestrictionContent, initialItem: MenuItem | undefined): RouteRecord | undefined => {
  // Handed on to the product screens so that they know which page the member came from.
  // `initialItem` is undefined where the route has no `item`.
  const productLocation = { screenType: 'AccessWrapper', initialItem };
  switch (content.button_action) {
    case 'app_page':
      return { name: 'AccessPageScreen', params: { pageId: content.app_page_id } };
    case 'iap_products':
      return { name: 'AppLockScreen', params: { productLocation } };
    case 'iap_product':
      return { name: 'ProductSingleScreen', params: { productId: content.iap_product_id, productLocation } };
    default:
      // "no_button" ends here, as does an action that isn't listed. The caller has to expect
      // undefined and then navigates nowhere.
      return undefined;
  }
};

/** Leaves the beginning of the page in view, and less and less of what follows. */
const Fade = () => {
  const { bodyBg } = useTheme().colors;
  // The page's own background colour at rising opacity, so that the fade runs into the message
  // below without an edge. Halfway down, between the stops at 20% and 80%, the opacity is about
  // 0.65.
  const [none, half, most] = [0, 0.5, 0.8].map((opacity) => shadeColor(bodyBg, opacity));
  const backgroundImage = `linear-gradient(to bottom, ${none} 0%, ${half} 20%, ${most} 80%, ${bodyBg} 100%)`;
  return <View style={[styles.fade, { backgroundImage }]} />;
};

const RefreshButton = ({ loading = false, refresh }: Pick<RestrictionProps, 'loading' | 'refresh'>) => {
  const { t } = useTranslation('accessModule');
  const { colors } = useTheme();
  return (
    <AppButton
      isSecondary
      label={t('common:refresh')}
      loading={loading}
      disabled={loading}
      spinnerColor={colors.linkColor}
      onPress={refresh}
      style={styles.button}
    />
  );
};

/** Lies over what a member may not see, and says how to get in. */
export const Restriction = ({ access, contentInset = 0, refresh, loading, ...props }: RestrictionProps) => {
  const { global, colors } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const navigation = useNavigation<ScreenInputs['navigation']>();
  const route = useRoute<ScreenInputs['route']>();
  const isInMain = isMainNavigator(route);
  // True where a tab bar lies below this screen: on a tab's first screen, or on every screen if
  // the site is set so.
  const isAboveTabBar = useAppSelector(showTabBarOnAllScreens) || isInMain;
  // With push messages the site itself reports a change of access, and the refresh button is left
  // out.
  const hasPush = useAppSelector((state) => isFeatureEnabled(state)(Features.PUSH_NOTIFICATIONS));

  // A restriction without a message gives an empty object: no teaser, no target, but still a
  // button, since only "no_button" removes it.
  const content = access.restrict_message?.content ?? {};
  const hasTeaser = Boolean(content.show_teaser);
  const wayIn = findWayIn(content, getParam('item', route));
  const hasButton = content.button_action !== 'no_button';
  // Built once and placed once, either in the bar or at the end of the scrolled text. Without a
  // button, an empty view keeps some room under the text.
  const button = hasButton ? (
    <AppButton
      label={encodeEnt(content.button_text)}
      onPress={() => wayIn && navigation.dispatch(navigateCommand(wayIn))}
      style={styles.button}
    />
  ) : (
    <View style={styles.noButton} />
  );
  // The bar stays in view while a long message scrolls. Above a tab bar there is none, and the
  // button scrolls with the text.
  const isInBar = hasButton && !isAboveTabBar;
  // Never less than 10: a corrected inset of 0 gives 10, one of 34 stays 34.
  const paddingBottom = Math.max(correctBottomSafeArea(bottom), 10);
  const bar = [styles.bar, { borderColor: colors.borderColor, backgroundColor: colors.bodyBg, paddingBottom }];

  // Only on iOS does the frame end above the tab bar on a tab's first screen; otherwise it reaches
  // the bottom.
  return (
    <View style={[styles.frame, { top: contentInset, bottom: isIos && isInMain ? getBottomTabBarHeight() : 0 }]}>
      <RestrictionHeader {...props} hasTeaser={hasTeaser} navigation={navigation} route={route} />
      {hasTeaser && <Fade />}
      <ScrollView
        style={[styles.message, { backgroundColor: colors.bodyBg }]}
        contentContainerStyle={[styles.content, hasTeaser && !isAboveTabBar && styles.atBottom]}
      >
        <Text role="heading" style={[global.accessDeniedHeader, styles.text]}>
          {encodeEnt(content.title)}
        </Text>
        <Text style={[global.accessDeniedText, styles.text]}>{encodeEnt(content.content)}</Text>
        {props.showRefreshButton && !hasPush && <RefreshButton loading={loading} refresh={refresh} />}
        {!isInBar && button}
      </ScrollView>
      {isInBar && <View style={bar}>{button}</View>}
    </View>
  );
};

/**
 * `fade` starts at about 65.5% of the height. In a frame 600 high without a header that is 393; a
 * message of 300 is then 93 too tall, and with a shrink factor of 1000 against 1 the fade gives up
 * nearly all of it.
 */
const styles = StyleSheet.create({
  frame: { position: 'absolute', left: 0, right: 0 },
  // A long message takes its room from the teaser, and scrolls only when that is used up.
  fade: { flexBasis: `${(100 * 1.9) / 2.9}%`, flexShrink: 1000 },
  message: { flexBasis: 'auto', flexGrow: 1, flexShrink: 1 },
  content: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, paddingVertical: 15 },
  atBottom: { justifyContent: 'flex-end', paddingVertical: 40 },
  text: { maxWidth: 300 },
  button: { minWidth: 160, marginTop: 8 },
  noButton: { minHeight: 60 },
  bar: { borderTopWidth: StyleSheet.hairlineWidth, paddingHorizontal: 20, paddingTop: 10 },
});
