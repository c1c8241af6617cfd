import { concat, defer, EMPTY, from, of, timer, type Observable } from 'rxjs';
import { catchError, filter, ignoreElements, map, mergeMap, tap } from 'rxjs/operators';
import { setOnExpireListener } from '@/api';
import type { AppSettings } from '@/api/records';
import { preloadImages } from '@/platform/images';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { AppConfig } from '@/store/config';
import { asObservable, ofType, type Epic } from '@/store/effects';
import { restartWithSite } from '@/store/lifecycle/restart';
import { AppStorage } from '@/store/persistence/storage';
import { changeSiteFailed, saveSiteConfig } from '@/store/slices/sites';
import { NEW_SITE_CONFIG_KEY } from '../startup/apply';
import { getCombinedConfig } from '../startup/combine';
import { findUrisToPrefetch } from '../startup/prefetch';

/** Long enough for the site's pictures to be there when the splash shows them. */
const BEFORE_RESTART = 500;

type Branding = NonNullable<AppSettings['branding']>;

const restart = (config: AppConfig, { splash_screen_img, splash_show_spinner, splash_spinner_color }: Branding) => {
  // What the site says to the app during the move is no reason to end a session.
  setOnExpireListener(undefined);
  restartWithSite({
    animated: true,
    saveSelection: true,
    serverUrl: config.server_url,
    config,
    splashScreenUrl: findUrisToPrefetch([splash_screen_img])[0],
    spinnerColor: splash_show_spinner ? splash_spinner_color : undefined,
  });
};

/** Keeps what the new site is like, then starts the app there. */
const moveTo = (config: AppConfig, branding: Branding): Observable<Action> =>
  timer(BEFORE_RESTART).pipe(
    mergeMap(() => {
      const written = AppStorage.setItem(NEW_SITE_CONFIG_KEY, JSON.stringify(config));
      return concat(
        of(saveSiteConfig(config)),
        from(written).pipe(
          tap(() => restart(config, branding)),
          ignoreElements(),
          catchError(() => EMPTY),
        ),
      );
    }),
  );

/** Moves the app to another site, once that site has said what its app looks like. */
export const changeSite: Epic = (action$, store, io) =>
  action$.pipe(
    ofType(ActionTypes.CHANGE_SITE_REQUESTED),
    filter(({ serverUrl }) => Boolean(serverUrl) && serverUrl !== store.getState().config.server_url),
    mergeMap(({ serverUrl }) => {
      const { config } = store.getState();
      return concat(
        of(makeAction(ActionTypes.CHANGE_SITE_LOADING)),
        defer(() => asObservable(io.getApi({ server_url: serverUrl }).loadSettings(config.app_id))).pipe(
          mergeMap((settings) => {
            const { branding = {} } = settings;
            preloadImages(findUrisToPrefetch([branding.splash_screen_img, branding.login_background_img]));
            return moveTo(getCombinedConfig({ ...config, server_url: serverUrl }, settings), branding);
          }),
          catchError((error: unknown) => of(changeSiteFailed(error))),
        ),
      );
    }),
  );

const logins: string[] = [ActionTypes.LOGIN_SUCCESS, ActionTypes.SOCIALLOGIN_SUCCESS];

/** A session on the new site has begun: from now on the app starts there as anywhere else. */
export const resetSitesConfigCache: Epic = (action$) =>
  action$.pipe(
    filter(({ type }) => logins.includes(type)),
    tap(() => void AppStorage.removeItem(NEW_SITE_CONFIG_KEY).catch(() => undefined)),
    map(() => makeAction(ActionTypes.CHANGE_SITE_RESET)),
  );
