import { useEffect, useMemo, useRef, useState, type ComponentType } from 'react';
import { useStore } from 'react-redux';
import type { AccessRecord } from '@/api/records';
import { isAndroid } from '@/platform/os';
import type { Action } from '@/store/action';
import type { RootState } from '@/store/state';
import { decodeHtmlEntities } from '@/lib/text';
import type { ScreenInputs } from '../screens/screenOptions';
import { staticsOf } from '../screens/withActiveCallBacks';
import { getNavigationService } from '../service';
import { isLinkable, openLinkUrl } from './outside';
import { isAboutOneself, isKnownLink, isLookingUp, isOfSite, lookUpLink, untilLookedUp } from './siteLinks';
import { useLinkOpener, useLoginForLink, type Tap } from './useLinkOpener';

/** True: the link is open. False: the caller may open it. A promise where the site is asked first. */
type Answer = boolean | Promise<boolean>;

/** How long a link is deaf after it was opened. Its screen may still be sliding in. */
const DEAF_TIME = 1000;

/**
 * Lets the last tap wait for an answer. It is forgotten when another link is tapped, or when somebody has gone on to
 * something else meanwhile.
 */
const useWaitingTap = (open: (tap: Tap) => boolean) => {
  const [queuedLinkClickEvent, setQueued] = useState<Tap>();
  const last = useRef<Tap>(undefined);
  const opened = useRef<{ tap: Tap; time: number }>(undefined);
  useEffect(() => {
    return () => {
      last.current = undefined;
    };
  }, []);

  const taps = useMemo(() => {
    const wait = (tap?: Tap) => {
      last.current = tap;
      setQueued(tap);
    };
    const openOnce = (tap: Tap) => {
      const { tap: before, time = 0 } = opened.current ?? {};
      const now = performance.now();
      // A caller may try the app's own screens first, and then all others.
      const isSame = tap.url === before?.url && tap.noExternal === before.noExternal;
      if (isSame && now < time + DEAF_TIME) return true;
      opened.current = { tap, time: now };
      return open(tap);
    };
    return {
      openNow: (tap: Tap) => {
        wait(undefined);
        return openOnce(tap);
      },
      openAfter: async (answer: Promise<unknown>, tap: Tap) => {
        wait(tap);
        const isStillThere = getNavigationService().rememberPlace();
        await answer;
        if (last.current !== tap) return true;
        wait(undefined);
        return !isStillThere() || openOnce(tap);
      },
    };
  }, [open]);
  return { queuedLinkClickEvent, ...taps };
};

interface LoadRequest {
  url: string;
  navigationType?: string;
  loading?: boolean;
  /** Whether somebody has just pressed something in the page. */
  isAfterPress?: boolean;
}

/** What taps on links in a screen's content do. The site is asked about a link only where that didn't happen before. */
export const useDeeplinkClickHandler = (navigation: Parameters<typeof useLinkOpener>[0]) => {
  const store = useStore<RootState, Action>();
  const askForLogin = useLoginForLink();
  const { queuedLinkClickEvent, openNow, openAfter } = useWaitingTap(useLinkOpener(navigation));
  const [loadingDeepLink, setLoadingDeepLink] = useState<string>();

  const handlers = useMemo(() => {
    const loadDeepLink = (url: string) => lookUpLink(store, url);

    const handleLinkClicks = (event: unknown, url: string, noExternal = false, forceRefresh = false): Answer => {
      const tap = { event, url, noExternal, forceRefresh };
      const state = store.getState();
      if (state.urls.byUrl.has(url) || !isLookingUp(state)) return openNow(tap);
      const isOwn = isOfSite(url, state.config.server_url);
      return openAfter(isOwn ? loadDeepLink(url) : untilLookedUp(store), tap);
    };

    const urlRequiresLogin = (url: string, showLogin = true): boolean => {
      const isRequired = isAboutOneself(url) && !store.getState().auth.isLoggedIn;
      if (isRequired && showLogin) askForLogin(url);
      return isRequired;
    };

    const showLookUp = async (url: string) => {
      setLoadingDeepLink(url);
      await loadDeepLink(url);
      setLoadingDeepLink((last) => (last === url ? undefined : last));
    };

    // Custom code also hands in the access that its screen knows of; the link's own is asked for here.
    const attemptDeepLink =
      (noExternal = false, forceRefresh = false) =>
      (event: unknown, link: string, _access?: AccessRecord): Answer => {
        const url = decodeHtmlEntities(link).trim();
        if (urlRequiresLogin(url)) return true;

        const state = store.getState();
        const isAnswerable = isOfSite(url, state.config.server_url) || state.urls.byUrl.has(url);
        return isAnswerable && !isKnownLink(state, url)
          ? openAfter(showLookUp(url), { event, url, noExternal, forceRefresh })
          : handleLinkClicks(event, url, noExternal, forceRefresh);
      };

    /** For web views: whether they may load an address themselves. */
    const onShouldStartLoadWithRequest = ({ url, navigationType, loading, isAfterPress }: LoadRequest): boolean => {
      // What a page is before it has content.
      if (url.startsWith('about:')) return true;
      if (isLinkable(url)) {
        openLinkUrl(url);
        return false;
      }
      // What a page loads by itself, or goes on to by a script, is no tap. Android calls taps "other" as well.
      const isTap =
        (navigationType === 'click' && !loading) || (isAndroid && navigationType === 'other' && isAfterPress);
      if (!isTap || !url.startsWith('http')) return true;
      void attemptDeepLink()(undefined, url);
      return false;
    };

    return { handleLinkClicks, loadDeepLink, attemptDeepLink, urlRequiresLogin, onShouldStartLoadWithRequest };
  }, [store, askForLogin, openNow, openAfter]);

  return { queuedLinkClickEvent, loadingDeepLink, ...handlers };
};

/** Hands the same to a component that draws links. */
export const WithDeeplinkClickHandler = (Component: ComponentType<any>) => {
  const WithLinks = (props: { navigation: ScreenInputs['navigation'] }) => (
    <Component {...props} {...useDeeplinkClickHandler(props.navigation)} />
  );
  const name = Component.displayName || Component.name || 'WrappedComponent';
  return Object.assign(WithLinks, staticsOf(Component), { displayName: `WithDeeplinkClickHandler(${name})` });
};
