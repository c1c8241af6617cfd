import { NavigationContext } from '@react-navigation/native';
import { use } from 'react';
import { openLinkUrl, useDeeplinkClickHandler } from '@/kit';
import type { Navigator } from '../types';

export type LinkHandler = ReturnType<typeof useDeeplinkClickHandler>['attemptDeepLink'];

/** That of the screen which shows the view, if there is one. */
export const useNavigator = (): Navigator | undefined => use(NavigationContext);

export const useLinkHandler = (): LinkHandler => useDeeplinkClickHandler(use(NavigationContext)!).attemptDeepLink;

export function openInApp(attemptDeepLink: LinkHandler, link?: string) {
  if (link) void attemptDeepLink(false)(undefined, link);
}

/** Opens an item's link as the app opens links, or with `external_browser` in the phone's browser. */
export function useOpenLink(external_browser?: boolean): (link?: string) => void {
  const attemptDeepLink = useLinkHandler();
  return (link) => (link && external_browser ? openLinkUrl(link) : openInApp(attemptDeepLink, link));
}
