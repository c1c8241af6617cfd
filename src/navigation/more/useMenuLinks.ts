import { useMemo } from 'react';
import { openPageScreen } from '../openScreens';
import type { ScreenInputs } from '../screens/screenOptions';

type Access = { can_access?: boolean };

/** How entries of the menu that carry an address of the site are opened. */
export const useMenuLinks = (navigation: ScreenInputs['navigation']) =>
  useMemo(
    () => ({
      loadingDeepLink: undefined as string | undefined,
      attemptDeepLink: () => (_event: unknown, url: string, _access?: Access) => openPageScreen(navigation, url),
      urlRequiresLogin: (_url: string) => false,
    }),
    [navigation],
  );
