/*
 * Shows web pages stacked in one screen, with the access message and the mini player beside them.
 * `usePageStack` holds the pages, `pageLinks` gets its `push` for links followed inside them, and
 * each `PageView` gets the means to go back or be popped. `usePageAccess` supplies what
 * `AccessWrapper` needs. At the end the finished screen and nearly everything known here go to
 * custom code, which returns what is really drawn.
 */
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { getExternalCodeSetup } from '@/hooks';
import { useTranslation } from '@/i18n';
import { titleTrim } from '@/lib/text';
import {
  AccessWrapper,
  hasAccessHeader,
  PAGES,
  useDeeplinkClickHandler,
  useScreenProps,
  type ScreenInputs,
} from '@/navigation';
import { isAndroid } from '@/platform/os';
import { isFeatureEnabled, isLinkHandlingSettingEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getFeatureParts } from '@/ui/featureParts';
import { BackHeader } from '@/ui/header/BackHeader';
import { useSession } from '@/ui/images';
import { isMainNavigator } from '@/ui/tabBar';
import { useTheme } from '@/ui/theme';
import { pageLinks } from './pageLinks';
import { PageView } from './PageView';
import { usePageAccess } from './usePageAccess';
import { usePageStack } from './usePageStack';

/**
 * The route's params come first where both could give a title; these props help when the screen is
 * embedded.
 */
interface Props extends ScreenInputs<'PageScreen'> {
  /** The first page and the title, for a screen that shows this one inside itself. */
  url?: string;
  label?: string;
}

/**
 * Stands in when the stack has no page, and keeps a header so that there is a way back.
 */
function NoPage({ navigation }: Pick<Props, 'navigation'>) {
  const { t } = useTranslation();
  const { global, colors } = useTheme();
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <BackHeader title="" navigation={navigation} />
      <Text style={[global.itemMeta, styles.nothing]}>{t('common:nothingToSee')}</Text>
    </View>
  );
}

/** On Android the login sheet would take every move down the page for a pull that closes it. */
function useSteadySheet() {
  // Outside the login sheet there is no `authModal`, and the effect then does nothing.
  const setGestureCloseEnabled = useScreenProps(['authModal']).authModal?.setGestureCloseEnabled;
  useEffect(() => {
    if (!isAndroid) return undefined;
    setGestureCloseEnabled?.(false);
    // The sheet outlives this screen's stay in it, so its gesture has to be given back on leaving.
    return () => setGestureCloseEnabled?.(true);
  }, [setGestureCloseEnabled]);
}

/** What custom code is told of the member and the site. */
function useStoreInputs() {
  const { token } = useSession();
  const featureStatuses = useAppSelector((state) => state.featureStatuses);
  // The selector builds a new object each time; without `shallowEqual` every change in the store
  // would draw all the pages again.
  const { theme_options = {}, ...rest } = useAppSelector(
    ({ config, network, user, settings }) => ({
      config,
      online: network.online,
      user: user.userObject,
      theme_options: settings.settings.theme_options,
    }),
    shallowEqual,
  );
  // The function stays the same until the statuses change, so custom code can use it as a
  // dependency.
  const isEnabled = useMemo(() => isFeatureEnabled({ featureStatuses }), [featureStatuses]);
  return { ...rest, token, theme_options, isFeatureEnabled: isEnabled };
}

/** The app's own browser: a stack of web pages in one screen. */
export function EnhancedPageScreen(props: Props) {
  const { navigation, route } = props;
  const mayChooseBrowser = useAppSelector(isLinkHandlingSettingEnabled);
  // Without a param the button is hidden when the setting for link handling is off. An explicit
  // `false` shows it regardless of the setting.
  const { item, url, title, hideOpenExternalButton = !mayChooseBrowser } = route.params ?? {};
  const screenProps = useScreenProps();
  const ofStore = useStoreInputs();
  const siteUrl = ofStore.config.server_url;
  const deepLinks = useDeeplinkClickHandler(navigation);
  // The order matters to the stack: the embedding screen's address, then the menu item's link,
  // then the route's own address. Any of them may be undefined.
  const first = [{ url: props.url }, { url: item?.data?.link, isOfMenu: true }, { url }];
  const { pages, current, push, pop, goBack } = usePageStack(first, navigation);
  // `link` is taken out so that it isn't spread into `AccessWrapper`; custom code still gets it
  // below.
  const { link, ...access } = usePageAccess(item, deepLinks.loadDeepLink);
  // Only the first page reports its title here, so pages opened on top don't rename the access
  // message.
  const [postedTitle, setPostedTitle] = useState<string>();
  useSteadySheet();

  // An empty title falls through to the item's label, and then to the embedding screen's.
  const rootTitle = titleTrim(title) || item?.label || props.label;
  const openExternal = Boolean(item?.data?.open_external);
  const links = pageLinks({ siteUrl, openExternal, attemptDeepLink: deepLinks.attemptDeepLink, push });
  const { MiniController } = getFeatureParts();

  const screen = pages.length ? (
    <View style={styles.screen}>
      <View style={styles.screen}>
        {pages.map((page, index) => (
          <PageView
            key={page.key}
            {...{ navigation, page, index, links }}
            isCurrent={page === current}
            isTabRoot={isMainNavigator(route)}
            rootTitle={index === 0 ? rootTitle : undefined}
            onTitle={index === 0 ? setPostedTitle : undefined}
            hasAccessHeader={hasAccessHeader(route, access.accessObject)}
            hideOpenExternalButton={hideOpenExternalButton}
            isLoadingLink={Boolean(deepLinks.loadingDeepLink)}
            onBack={goBack}
            onPop={() => pop(page)}
          />
        ))}
      </View>
      <MiniController />
      <AccessWrapper
        {...access}
        // Without a title the message draws no header, and so no way back.
        screenTitle={rootTitle || postedTitle || ' '}
        pageType={PAGES.page}
        contentInset={0}
        showRefreshButton
      />
    </View>
  ) : (
    <NoPage navigation={navigation} />
  );
  // Later entries win: values from the store replace props of the same name, and
  // `hideOpenExternalButton` is passed with its default worked out.
  const inputs = {
    ...screenProps,
    ...props,
    ...ofStore,
    ...deepLinks,
    ...access,
    link,
    hideOpenExternalButton,
    screenProps,
  };
  // It is called as a function, not drawn as an element, so hooks inside it would belong to this
  // component. The call therefore has to happen on each render, also when there is no page.
  return getExternalCodeSetup().pageScreenHooksApi.PageComponent(inputs, screen);
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  nothing: { marginTop: 40, textAlign: 'center' },
});
