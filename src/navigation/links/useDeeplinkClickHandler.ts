import { NavigationRouteContext } from '@react-navigation/native';
import { use, useEffect, useMemo, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { isIos } from '@/platform/os';
import type { Action } from '@/store/action';
import { isFeatureEnabled, selectLinkHandlingSetting } from '@/store/config';
import type { RootState } from '@/store/state';
import { decodeHtmlEntities } from '@/ui/text';
import { useAuthModal } from '@/ui/useAuthModal';
import { getTQAccessFromDeepLink, type AccessRecord } from '../access/access';
import type { ScreenInputs } from '../screens/screenOptions';
import { useToUserBasedOnSettings } from '../screens/withNavigation';
import { htmlHandleClicksWithDeep } from './openExternal';
import { isLinkable, openLinkUrl } from './outside';
import { isLookingUp, isOfSite, lookUpLink, untilLookedUp } from './siteLinks';

interface Tap {
  event: unknown;
  url: string;
  /** Opens only what the app has a screen for. */
  noExternal: boolean;
  forceRefresh: boolean;
}

/** True: the link is open. False: the caller may open it. A promise where the site is asked first. */
type Answer = boolean | Promise<boolean>;

interface LoadRequest {
  url: string;
  navigationType?: string;
  loading?: boolean;
}

/** On Android a page that loads reports the addresses that it goes through as if they had been tapped. */
const LOADING_TIME = 2000;

/** What taps on links in a screen's content do. The site is asked about a link only where that didn't happen before. */
export const useDeeplinkClickHandler = (navigation: ScreenInputs['navigation']) => {
  const store = useStore<RootState, Action>();
  const openProfile = useToUserBasedOnSettings(navigation);
  const { showModal } = useAuthModal();
  const state = use(NavigationRouteContext);
  const [queuedLinkClickEvent, setQueuedClick] = useState<Tap>();
  const [loadingDeepLink, setLoadingDeepLink] = useState<string>();

  /** The tap that waits; a later one takes its place. */
  const waiting = useRef<Tap>(undefined);
  useEffect(() => () => void (waiting.current = undefined), []);
  const renderedAt = useRef(0);
  useEffect(() => void (renderedAt.current = Date.now()));

  const handlers = useMemo(() => {
    const setWaiting = (tap?: Tap) => {
      waiting.current = tap;
      setQueuedClick(tap);
    };

    const open = ({ event, url, noExternal, forceRefresh }: Tap): boolean => {
      const now = store.getState();
      const openLink = htmlHandleClicksWithDeep(
        { ...navigation, state },
        openProfile,
        undefined,
        now.urls.byUrl,
        noExternal,
        isFeatureEnabled(now),
        forceRefresh,
        selectLinkHandlingSetting(now),
        showModal,
        now.auth.isLoggedIn,
      );
      return openLink(event, url);
    };

    const openAfter = async (answered: Promise<unknown>, tap: Tap) => {
      setWaiting(tap);
      await answered;
      // Meanwhile another link was tapped, or the screen was left.
      if (waiting.current !== tap) return true;
      setWaiting(undefined);
      return open(tap);
    };

    const loadDeepLink = (url: string) => lookUpLink(store, url);

    const showLookUp = async (url: string) => {
      setLoadingDeepLink(url);
      await loadDeepLink(url);
      setLoadingDeepLink((last) => (last === url ? undefined : last));
    };

    const handleLinkClicks = (event: unknown, url: string, noExternal = false, forceRefresh = false): Answer => {
      const tap = { event, url, noExternal, forceRefresh };
      const { urls, config, ...others } = store.getState();
      if (urls.byUrl.has(url) || !isLookingUp({ urls, config, ...others })) {
        setWaiting(undefined);
        return open(tap);
      }
      return openAfter(isOfSite(url, config.server_url) ? loadDeepLink(url) : untilLookedUp(store), tap);
    };

    const urlRequiresLogin = (url: string, showLogin = true): boolean => {
      const isRequired = url.includes('tqapp/profile') && !store.getState().auth.isLoggedIn;
      if (isRequired && showLogin) showModal();
      return isRequired;
    };

    const attemptDeepLink =
      (noExternal = false, forceRefresh = false) =>
      (event: unknown, link: string, access?: AccessRecord): Answer => {
        const url = decodeHtmlEntities(link).trim();
        if (urlRequiresLogin(url)) return true;

        const { urls, config } = store.getState();
        const record = urls.byUrl.get(url);
        const isOutdated = access?.can_access === true && getTQAccessFromDeepLink(record).can_access !== true;
        const isUnknown = !record && isOfSite(url, config.server_url);
        if (!isUnknown && !isOutdated) return handleLinkClicks(event, url, noExternal, forceRefresh);
        return openAfter(showLookUp(url), { event, url, noExternal, forceRefresh });
      };

    /** For web views: whether they may load an address themselves. */
    const onShouldStartLoadWithRequest = ({ url, navigationType, loading }: LoadRequest): boolean => {
      // What a page begins as, before it has content.
      if (url.startsWith('about:')) return true;
      if (isLinkable(url)) {
        openLinkUrl(url);
        return false;
      }
      const isLoading = isIos ? loading : Date.now() - renderedAt.current < LOADING_TIME;
      const isTap = navigationType === 'click' || (!isIos && navigationType === 'other');
      if (!isTap || isLoading || !url.startsWith('http')) return true;
      void attemptDeepLink()(undefined, url);
      renderedAt.current = Date.now();
      return false;
    };

    return { handleLinkClicks, loadDeepLink, attemptDeepLink, urlRequiresLogin, onShouldStartLoadWithRequest };
  }, [store, navigation, state, openProfile, showModal]);

  return { queuedLinkClickEvent, loadingDeepLink, ...handlers };
};
