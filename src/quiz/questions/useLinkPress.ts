import { NavigationContext } from '@react-navigation/native';
import { use, useMemo } from 'react';
import { getNavigationService, useDeeplinkClickHandler } from '@/navigation';

/** Opens a link in a question's HTML, in the app where it can. */
export function useLinkPress() {
  // Sheets lie outside the screens.
  const { attemptDeepLink } = useDeeplinkClickHandler(use(NavigationContext) ?? getNavigationService());
  return useMemo(() => attemptDeepLink(false), [attemptDeepLink]);
}
