import { useEffect, useEffectEvent, type ComponentType } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { useStore } from 'react-redux';
import { getExternalCodeSetup } from '@/hooks';
import { t, useTranslation } from '@/i18n';
import { getUrlPathName } from '@/lib/urls';
import { getInitialUrl, onUrl } from '@/platform/links';
import { select } from '@/platform/os';
import type { Action } from '@/store/action';
import { isPlatformDisabled } from '@/store/config';
import type { IoOptions, RootState } from '@/store/state';
import { AppButton } from '@/ui/buttons';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { Behind } from '@/ui/overlays/Behind';
import { FadingLayer } from '@/ui/overlays/FadingLayer';
import { useAuthModal } from '@/ui/session/useAuthModal';
import { useTheme } from '@/ui/theme';
import { authDeeplinkNavigate, readAccountLink, selectRegisterFlow } from '../openScreens';
import type { NavigationService } from '../service';
import { followed } from './followed';
import { isAppOpen } from './outcome';
import { useSiteLinks, useWaitingLink } from './useSiteLinks';
import { accountLinks } from './waitingLink';

/** A value that isn't encoded as it should be stays as it is. */
const decode = (value: string): string => {
  try {
    return decodeURIComponent(value);
  } catch {
    return value;
  }
};

export const readQuery = (url: string): Record<string, string> => {
  const pairs = /\?([^#]+)/.exec(url)?.[1]?.split('&') ?? [];
  return Object.fromEntries(
    pairs.map((pair) => {
      const [key = '', ...value] = pair.split('=');
      return [key, decode(value.join('='))];
    }),
  );
};

/** An address that comes while the app starts waits for the first screen. */
const onceThereAreScreens = ({ getNavigator, onScreensChange }: NavigationService, go: () => void) => {
  if (getNavigator()) return go();
  const stop = onScreensChange(() => {
    if (!getNavigator()) return;
    stop();
    go();
  });
};

/** Follows the addresses by which the app is opened from outside. */
const useIncomingUrls = (io: IoOptions) => {
  const { navigationService, buildConfig } = io;
  const store = useStore<RootState, Action>();
  const { showModal } = useAuthModal();
  const { cancelLookUp, openLink } = useSiteLinks(io);
  useWaitingLink(navigationService, openLink);

  /** Links in the site's mails that activate an account or invite to one. */
  const followAccountLink = (url: string) => {
    const state = store.getState();
    if (isPlatformDisabled(state.settings.settings)) return;
    if (state.auth.isLoggedIn) {
      if (['activation', 'invitation'].includes(readAccountLink(url).kind ?? ''))
        AppAlert.alert(t('linking:loggedInTitle'), t('linking:loggedInMessage'));
    } else if (isAppOpen(navigationService, state)) {
      accountLinks.tell(url);
      showModal();
    } else authDeeplinkNavigate(url, navigationService, { whenToBuyOnRegister: selectRegisterFlow(state) });
  };

  const follow = useEffectEvent((url: string) => {
    // The way back from Facebook's login is its library's, and iOS would hand it to this app again and again.
    if (url.startsWith(`fb${buildConfig.social_login.facebook_id}:`)) return;
    const id = select({ ios: buildConfig.bundleid, android: buildConfig.package_name });
    const { externalLinkNavigate } = getExternalCodeSetup().deeplinksApi;
    if (url.includes(`${id.replaceAll('.', '')}://`))
      onceThereAreScreens(navigationService, () => followAccountLink(url));
    else if (externalLinkNavigate)
      externalLinkNavigate(getUrlPathName(url), readQuery(url), navigationService.navigate);
    else void openLink({ url });
  });

  useEffect(() => {
    let isOvertaken = false;
    const followFirst = (url: string | null) => {
      if (!url || followed.has(url)) return;
      followed.add(url);
      if (!isOvertaken) follow(url);
    };
    getInitialUrl().then(followFirst, () => undefined);
    // Also the one that came while the app was starting: it is newer than the one that started the app.
    return onUrl((url) => {
      isOvertaken = true;
      followed.add(url);
      follow(url);
    });
  }, []);
  return cancelLookUp;
};

/** The site may take long to say where a link leads, or never answer. */
const Cover = ({ onCancel }: { onCancel: () => void }) => {
  const { colors } = useTheme();
  const { t } = useTranslation();
  return (
    <FadingLayer isShown onRequestClose={onCancel} style={[styles.cover, { backgroundColor: colors.bodyFrontBg }]}>
      <ActivityIndicator size="large" color={colors.highlightColor} />
      <AppButton isSecondary label={t('common:cancel')} onPress={onCancel} style={styles.cancel} />
    </FadingLayer>
  );
};

/** Lets addresses from outside open their screens in the app. */
export const withDeepLinkHandler = (Component: ComponentType<any>) => {
  const WithIncomingLinks = (props: { ioOptions: IoOptions }) => {
    const cancelLookUp = useIncomingUrls(props.ioOptions);
    return (
      <>
        <Behind isCovered={Boolean(cancelLookUp)}>
          <Component {...props} />
        </Behind>
        {cancelLookUp && <Cover onCancel={cancelLookUp} />}
      </>
    );
  };
  return WithIncomingLinks;
};

const styles = StyleSheet.create({
  cover: { alignItems: 'center', justifyContent: 'center', gap: 32 },
  cancel: { paddingHorizontal: 32 },
});
