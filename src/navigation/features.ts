import type { ComponentType, ReactNode } from 'react';
import type { Translate } from '@/i18n';
import type { Thunk } from '@/store/effects';
import type { Routes, ScreenComponent } from './screens/screenOptions';

type Screens<Names extends string = string> = Record<Names, ScreenComponent>;

/** What the features give to navigation. They stand above it, so src/app hands it in before the first screen. */
export interface Features {
  /** All screens that members can open, by the names of their routes. */
  screens: Screens;
  /** The screens around login and sign-up. */
  buildAuthStackScreens: () => Routes;
  /** Screens that take the place of the whole app. */
  gates: Screens<'ResetPasswordScreen' | 'AuthSiteSelectionScreen'>;

  /** Components around all screens, the outermost first. */
  providers: ComponentType<{ children: ReactNode }>[];
  /** Parts that lie over all screens. */
  overlays: ComponentType<{ t: Translate }>[];

  /** Ends the session on the site and here. */
  logout: () => Thunk<{ request: Promise<boolean> }>;
  /** Hears of each change of screen, with the route before it. */
  onNavigationStateChange: (previous: object | undefined, current: object | undefined) => void;
}

let installed: Features | undefined;

export const installFeatures = (features: Features) => {
  installed = features;
};

export const getFeatures = (): Features => {
  if (!installed) throw new Error('Navigation has no screens yet: src/app/routes.ts installs them.');
  return installed;
};
