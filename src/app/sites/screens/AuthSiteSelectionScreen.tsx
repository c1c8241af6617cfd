/*
 * Shows the sub-sites as radio rows over the login look and moves the member once a choice is
 * confirmed. useSiteChoice holds the list, the touched site and the move; the screen adds colours,
 * pictures and the scrolling header. A touch on a row only changes the choice, and the footer
 * button stays disabled until it differs from the selected site. The header offers logging out
 * instead of a way back.
 */
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedScrollHandler, useSharedValue } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';
import { logout } from '@/auth/session/logout';
import { getExternalCodeSetup } from '@/hooks';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { preloadImages } from '@/platform/images';
import { sourceFromConfigImage } from '@/store/config';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import { fetchSites } from '@/store/slices/sites';
import { shadeColor } from '@/lib/colors';
import { AppImage } from '@/ui/images';
import { AnimatedScreenHeader, LargeTitleHeader } from '@/ui/header';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { GUTTER, NAV_HEIGHT } from '@/ui/theme';
import { ScreenButtonFooter } from '@/ui/buttons/ScreenButtonFooter';
import { findUrisToPrefetch } from '../../startup/prefetch';
import { SiteRow } from './SiteRow';
import { useSiteChoice } from './useSiteChoice';

/**
 * Reads its own label, colour and dispatch, because headerProps below is built outside a
 * component, where hooks can't run.
 */
const LogoutButton = () => {
  const { t, colors } = useScreenProps(['t', 'colors']);
  const dispatch = useDispatch<Dispatch>();
  return (
    <HeaderTextButton
      label={t('settings:logout')}
      debounce={2000}
      hitSlop={12}
      onPress={() => dispatch(logout())}
      textStyle={{ color: colors.authTextColor }}
    />
  );
};

/**
 * One object for all renders, so the header gets the same props each time.
 */
const headerProps = { getHeaderLeft: () => null, headerRight: <LogoutButton />, alwaysShowHeaderRight: true };

/** Stands before a network's app until the member has said in which sub-site to work. */
const AuthSiteSelectionScreen = ({ navigation }: ScreenInputs) => {
  const { t, colors, global, config } = useScreenProps(['t', 'colors', 'global', 'config']);
  const isLoggedIn = useAppSelector((state) => state.auth.isLoggedIn);
  const { sites, isLoading, chosen, choose, isUnchanged, move } = useSiteChoice();
  const dispatch = useDispatch();
  // Shared by the large title and the header, so both follow the same scroll offset.
  const scrollY = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler(({ contentOffset }) => {
    scrollY.value = contentOffset.y;
  });

  useEffect(() => {
    // A logged-in member's list isn't asked for here; the screen then shows what the store brings.
    if (!isLoggedIn) dispatch(fetchSites());
  }, [isLoggedIn, dispatch]);
  // Runs again when the list changes, so the splash of a site is asked for before the member moves
  // there.
  useEffect(() => preloadImages(findUrisToPrefetch(sites ?? [], ({ app_splash }) => app_splash)), [sites]);

  const { auth, customColors } = getExternalCodeSetup().cssApi;
  // A colour from custom code goes first; || also passes over an empty one.
  const backgroundColor = customColors.authBg || colors.authBg;
  const background = sourceFromConfigImage(config.login_background_img);
  // Any style but 'light-content' counts, a missing one too.
  const isDark = (auth.style ?? config.styles.auth.style) !== 'light-content';
  const titleStyle = { color: colors.authTextColor };
  const look = {
    global,
    textColor: colors.authTextColor,
    chosenTint: colors.authTextColor,
    otherTint: shadeColor(colors.authTextColor, 0.5),
    backgroundColor: isDark ? shadeColor(colors.blackColor, 0x27 / 0xff) : undefined,
  };

  // The spinner shows only until a first list is there, so a later reload leaves the rows alone.
  return (
    <View style={[styles.screen, { backgroundColor }]}>
      {background && <AppImage source={background} resizeMode="cover" style={StyleSheet.absoluteFill} />}
      <Animated.ScrollView onScroll={onScroll} scrollEventThrottle={16} contentContainerStyle={styles.content}>
        <LargeTitleHeader title={t('sites:title')} titleStyle={titleStyle} scrollY={scrollY} style={styles.title} />
        {!sites && isLoading && <ActivityIndicator color={colors.authTextColor} />}
        {sites?.map((site) => (
          <SiteRow
            key={site.blog_id}
            {...look}
            site={site}
            isChosen={site.blog_id === chosen?.blog_id}
            onPress={() => choose(site)}
          />
        ))}
      </Animated.ScrollView>
      <AnimatedScreenHeader
        navigation={navigation}
        screenTitle="sites:title"
        headerTitleStyle={titleStyle}
        headerBgColor={background ? 'transparent' : backgroundColor}
        backgroundSource={background}
        scrollY={scrollY}
        disableBlur
        headerProps={headerProps}
      />
      <ScreenButtonFooter
        label={t('sites:continue')}
        disabled={isUnchanged}
        onPress={move}
        colors={colors}
        global={global}
      />
    </View>
  );
};
export default AuthSiteSelectionScreen;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { paddingTop: NAV_HEIGHT, paddingHorizontal: GUTTER },
  title: { marginBottom: GUTTER },
});
