import { Map } from 'immutable';
import { useEffect, useEffectEvent, useState, type ComponentType } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import { useStore } from 'react-redux';
import type { CancelableRequest } from '@/api';
import type { DeepLinkRecord } from '@/api/records';
import { getExternalCodeSetup } from '@/hooks';
import { useTranslation } from '@/i18n';
import { getInitialUrl, onUrl } from '@/platform/links';
import { select } from '@/platform/os';
import type { Action } from '@/store/action';
import { Features, isFeatureEnabled, isPlatformDisabled, shouldLockApp } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { IoOptions, RootState } from '@/store/state';
import { AppButton } from '@/ui/buttons';
import { Behind } from '@/ui/overlays/Behind';
import { FadingLayer } from '@/ui/overlays/FadingLayer';
import { useTheme } from '@/ui/theme';
import { getUrlPathName } from '@/lib/urls';
import { getTQAccessFromDeepLink } from '../access/access';
import { authDeeplinkNavigate, selectRegisterFlow } from '../openScreens';
import { linkActions } from './deepLinking';
import { followed } from './followed';
import { shouldOpenInExternalBrowser } from './outside';
import { isKnownLink, isOfSite } from './siteLinks';
import { bulkRecourcesByUrlSuccess } from './urls';
import { useLinkOpener } from './useLinkOpener';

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

/** Whether the browser or another app opens a link, which needs no screen and so no login. */
const leavesApp = (url: string, { action, namespace }: DeepLinkRecord): boolean => {
  if (action === 'outapp') return true;
  if (action === 'inapp') return shouldOpenInExternalBrowser(url);
  return !linkActions.has(action) && (namespace === 'external_url' || shouldOpenInExternalBrowser(url));
};

/** A guest's link to what only members see: it opens after the login, for which a network builds a new store. */
let awaitsLogin: string | undefined;

/** The site's links, of which the app doesn't know yet where they lead. */
const useSiteLinks = ({ navigationService, buildConfig, getApi }: IoOptions) => {
  const store = useStore<RootState, Action>();
  const open = useLinkOpener(navigationService);
  const [lookUp, setLookUp] = useState<CancelableRequest<DeepLinkRecord[]>>();

  const isAtLogin = () => {
    const root = navigationService.getNavigator()?.getRootState();
    return root?.routes[root.index]?.name !== 'noAuth';
  };

  const find = async (url: string) => {
    const request = getApi(store.getState().config).bulkResources([url]);
    setLookUp(request);
    // Without an answer, the screen of what was known says why it stays closed.
    const [record] = await request.catch(({ code }: { code?: string }) =>
      code === 'ERR_CANCELED' ? [] : [store.getState().urls.byUrl.get(url)],
    );
    setLookUp((last) => (last === request ? undefined : last));
    return record;
  };

  const openLink = async (url: string, isKnownToGuest = false) => {
    // The person has moved on from an earlier link.
    lookUp?.cancel();
    awaitsLogin = undefined;
    const state = store.getState();
    const { auth, urls } = state;
    const known = !isKnownToGuest && isKnownLink(state, url) ? urls.byUrl.get(url) : undefined;
    if (!known && !isOfSite(url, buildConfig.server_url)) return open({ url });

    if (!auth.isLoggedIn) awaitsLogin = url;
    const record = known ?? (await find(url));
    if (!auth.isLoggedIn) {
      const isGivenUp = awaitsLogin !== url;
      const isForGuests = record && (record.action === 'open_reset_password' || leavesApp(url, record));
      if (isGivenUp || (isAtLogin() && !isForGuests)) return false;
      if (isForGuests || (record && getTQAccessFromDeepLink(record).can_access !== false)) awaitsLogin = undefined;
    }
    if (!record) return false;
    if (!known) store.dispatch(bulkRecourcesByUrlSuccess([record]));
    return open({ url }, Map([[url, record]]));
  };

  const cancelLookUp = () => {
    awaitsLogin = undefined;
    lookUp?.cancel();
  };
  return { cancelLookUp: lookUp && cancelLookUp, openLink };
};

/**
 * A new member of a network first chooses a site, and a locked app first sells something. After some logins the menu is
 * still on its way, which closes all screens when it comes.
 */
const isMemberInApp = (state: RootState) =>
  state.auth.isLoggedIn &&
  !state.menuSettings.menuLoading &&
  state.settings.loading === 'idle' &&
  !shouldLockApp(state) &&
  (Boolean(state.sites.selectedSite) || !isFeatureEnabled(state)(Features.MULTISITE));

/** Opens the link that waits for the login once the member is in the app. */
const useAwaitedLink = (openLink: (url: string, isKnownToGuest: boolean) => unknown) => {
  const store = useStore<RootState>();
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  const isInApp = useAppSelector(isMemberInApp);
  const openAwaited = useEffectEvent(() => awaitsLogin && openLink(awaitsLogin, true));
  useEffect(() => {
    if (isInApp) void openAwaited();
  }, [isInApp]);

  // Whoever logs out before that leaves no link to the next member.
  useEffect(() => {
    if (!isLoggedIn) return undefined;
    return () => {
      if (!store.getState().auth.isLoggedIn) awaitsLogin = undefined;
    };
  }, [isLoggedIn, store]);
};

/** Follows the addresses by which the app is opened from outside. */
const useIncomingUrls = (io: IoOptions) => {
  const { navigationService, buildConfig } = io;
  const store = useStore<RootState, Action>();
  const { cancelLookUp, openLink } = useSiteLinks(io);
  useAwaitedLink(openLink);

  /** For links in the site's mails, which open the app by its own scheme. */
  const followOwn = (url: string): boolean => {
    const id = select({ ios: buildConfig.bundleid, android: buildConfig.package_name });
    if (!url.includes(`${id.replaceAll('.', '')}://`)) return false;
    const state = store.getState();
    if (!isPlatformDisabled(state.settings.settings) && !state.auth.cameFromLogout) {
      authDeeplinkNavigate(url, navigationService, { whenToBuyOnRegister: selectRegisterFlow(state) });
    }
    return true;
  };

  const follow = useEffectEvent((url: string) => {
    if (followOwn(url)) return;
    const { externalLinkNavigate } = getExternalCodeSetup().deeplinksApi;
    if (externalLinkNavigate) externalLinkNavigate(getUrlPathName(url), readQuery(url), navigationService.navigate);
    else void openLink(url);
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
