import { Map } from 'immutable';
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { useStore } from 'react-redux';
import type { CancelableRequest } from '@/api';
import type { DeepLinkRecord } from '@/api/records';
import { t } from '@/i18n';
import type { Action } from '@/store/action';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { IoOptions, RootState } from '@/store/state';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { findRestriction } from '../root/inputs';
import type { NavigationService } from '../service';
import { isAppOpen, outcomeOf } from './outcome';
import { openLinkUrl, unsupportedLinkAlert } from './outside';
import { isAboutOneself, isKnownLink, isOfSite } from './siteLinks';
import { bulkRecourcesByUrlSuccess } from './urls';
import { useLinkOpener, useLoginForLink } from './useLinkOpener';
import { getWaitingLink, setWaitingLink, type WaitingLink } from './waitingLink';

const tellOfNoTarget = ({ network }: RootState) =>
  network.online ? unsupportedLinkAlert() : AppAlert.alert(t('common:offlineTitle'), t('common:checkInternet'));

/** Opens links to the site, also those of which the app doesn't know yet where they lead. */
export const useSiteLinks = ({ navigationService, buildConfig, getApi }: IoOptions) => {
  const store = useStore<RootState, Action>();
  const open = useLinkOpener(navigationService);
  const askForLogin = useLoginForLink();
  const [lookUp, setLookUp] = useState<CancelableRequest<DeepLinkRecord[]>>();

  const find = async (url: string) => {
    const request = getApi(store.getState().config).bulkResources([url]);
    setLookUp(request);
    // Without an answer, the screen of what was known says why it stays closed.
    const [record] = await request.catch(() => [store.getState().urls.byUrl.get(url)]);
    setLookUp((last) => (last === request ? undefined : last));
    return record;
  };

  const openLink = async ({ url, forceRefresh, isGuests }: WaitingLink, mayAskForLogin = true) => {
    // The person has moved on from an earlier link.
    lookUp?.cancel();
    setWaitingLink(undefined);
    const state = store.getState();
    const wasOpen = isAppOpen(navigationService, state);
    const known = !isGuests && isKnownLink(state, url) ? state.urls.byUrl.get(url) : undefined;
    if (!known && !isOfSite(url, buildConfig.server_url)) return wasOpen ? open({ url }) : openLinkUrl(url);

    const link: WaitingLink = { url, forceRefresh, isGuests: !state.auth.isLoggedIn };
    if (link.isGuests && isAboutOneself(url)) {
      if (!wasOpen) setWaitingLink({ ...link, until: 'app is open' });
      else if (mayAskForLogin) askForLogin(url);
      return undefined;
    }
    // A login that ends before the answer comes asks again, as the member.
    const own = wasOpen ? link : { ...link, until: 'app is open' as const };
    setWaitingLink(own);
    const record = known ?? (await find(url));
    // Where the site has ended the session in place of an answer, the logout lets the link wait.
    if (getWaitingLink() !== own || store.getState().auth.isLoggingOut) return undefined;

    const outcome = outcomeOf(url, record, isAppOpen(navigationService, store.getState()));
    setWaitingLink(outcome === 'waits' ? { ...link, until: 'app is open' } : undefined);
    if (outcome === 'leads nowhere') tellOfNoTarget(store.getState());
    if (!record) return undefined;
    // What a guest was told holds only as long as they are one.
    if (!known && (outcome === 'opens' || !link.isGuests)) store.dispatch(bulkRecourcesByUrlSuccess([record]));
    if (outcome !== 'opens') return undefined;
    return open({ url, forceRefresh, mayAskForLogin }, Map([[url, record]]));
  };

  const cancelLookUp = () => {
    setWaitingLink(undefined);
    lookUp?.cancel();
  };
  return { cancelLookUp: lookUp && cancelLookUp, openLink };
};

/** After some logins the menu is still on its way, which closes all screens when it comes. */
const hasSettled = ({ menuSettings, settings }: RootState) =>
  !menuSettings.menuLoading && settings.loading === 'idle' && !findRestriction(settings.settings);

/** Opens the link that waits once nothing stands before it. */
export const useWaitingLink = (
  service: NavigationService,
  openLink: (link: WaitingLink, mayAskForLogin: boolean) => unknown,
) => {
  const store = useStore<RootState>();
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  const isLoggingOut = useAppSelector(({ auth }) => auth.isLoggingOut);
  const isReady = useAppSelector(hasSettled);
  const navigator = useSyncExternalStore(service.onScreensChange, service.getNavigator);
  const rootName = useSyncExternalStore(service.onScreensChange, service.getRootName);

  const goOn = useEffectEvent(() => {
    const link = getWaitingLink();
    if (!link?.until || !isReady || !isAppOpen(service, store.getState())) return;
    // Whoever has gone on without logging in isn't asked to.
    if (isLoggedIn || link.until === 'app is open') openLink(link, isLoggedIn);
  });
  useEffect(() => goOn(), [isLoggedIn, isReady, navigator, rootName]);

  // One that was followed during a logout. If that has failed, its member is still here.
  const goOnAsMember = useEffectEvent(() => {
    const link = getWaitingLink();
    if (link && store.getState().auth.isLoggedIn && isAppOpen(service, store.getState())) openLink(link, true);
  });
  useEffect(() => (isLoggingOut ? () => goOnAsMember() : undefined), [isLoggingOut]);

  // Whoever logs out before that leaves no link to the next member. One that was just followed waits for the login: the
  // session has ended by itself.
  useEffect(() => {
    if (!isLoggedIn) return undefined;
    return () => {
      if (store.getState().auth.isLoggedIn) return;
      const link = getWaitingLink();
      setWaitingLink(link && !link.until ? { ...link, until: 'app is open', isGuests: true } : undefined);
    };
  }, [isLoggedIn, store]);
};
