/*
 * Puts loaded settings into force. Each trigger reads the stored config of a newly chosen site or,
 * without one, combines the held config with the settings. Status bar, translations, fonts and
 * date locale are prepared first; the actions for the store follow, and the last of them marks the
 * start as finished. An error on the way becomes `startFailed`, and a newer trigger makes the
 * outcome of a run still under way count for nothing.
 */
import { from, of } from 'rxjs';
import { catchError, filter, mergeMap, switchMap } from 'rxjs/operators';
import { logoutSuccess } from '@/auth/session/logout';
import { initTranslations } from '@/i18n';
import { apiLevel, isAndroid } from '@/platform/os';
import { setNavigationBar } from '@/platform/screen';
import { makeAction, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import {
  configChanged,
  Features,
  featureStatusesChanged,
  shouldFeatureBeEnabled,
  type AppConfig,
} from '@/store/config';
import { loadDateLocale } from '@/lib/dates';
import type { Epic } from '@/store/effects';
import { isEqual } from '@/lib/equality';
import type { RootState } from '@/store/state';
import { AppStorage } from '@/store/persistence/storage';
import { isColorDark } from '@/lib/colors';
import { StatusBarManager } from '@/ui/device/statusBar';
import { initializeAvailableFonts } from '@/ui/theme';
import { startFailed, type InitialisationError } from './appInitialisation';
import { getCombinedConfig, getCombinedTranslations, getStaticData } from './combine';

/** The whole config of a site that the app has just switched to; in force until the next login. */
export const NEW_SITE_CONFIG_KEY = 'NEW_SITE_CONFIG';

/**
 * Absent, unparsable and empty (`{}`) text all give undefined, and the caller combines the config
 * itself. A storage read that rejects is not caught here and fails the start.
 */
const readNewSiteConfig = async (): Promise<AppConfig | undefined> => {
  const text = await AppStorage.getItem(NEW_SITE_CONFIG_KEY);
  try {
    const config = text && JSON.parse(text);
    return config && Object.keys(config).length > 0 ? config : undefined;
  } catch {
    return undefined;
  }
};

const colorBottomBar = ({ styles }: AppConfig) => {
  if (!isAndroid || apiLevel < 27) return;
  const color = styles.colors.bottomTabsBg || '#fff';
  try {
    setNavigationBar(color, isColorDark(color) ? 'light' : 'dark');
  } catch {
    // A phone without such a bar.
  }
};

const translate = (language: string, languages: Parameters<typeof getCombinedTranslations>[1]) => {
  try {
    initTranslations(language, getCombinedTranslations(getStaticData().translations, languages));
  } catch (error) {
    // `startFailed` passes this object on as it is, so the place of the failure travels with its
    // cause.
    const failure: InitialisationError = { errorPlace: 'translations', errorType: 'changeTranslationError', error };
    throw failure;
  }
};

/**
 * A config that differs by its hash alone doesn't count as changed.
 */
const withoutHash = (config: AppConfig) => ({ ...config, hash: undefined });

const apply = async (
  { config, settings: { settings } }: RootState,
  newSiteConfig: AppConfig | undefined,
  isFromCache: boolean,
): Promise<Action[]> => {
  // A stored site config is taken whole, with no settings laid over it. Languages and feature
  // switches still come from the settings.
  const combined = newSiteConfig ?? getCombinedConfig(config, settings);

  StatusBarManager.setDefaultStyle(combined);
  colorBottomBar(combined);
  translate(combined.language, settings.languages);
  await Promise.all([initializeAvailableFonts(combined), loadDateLocale(combined.language)]);

  const features = Object.values(Features).map((name): [string, boolean] => [
    name,
    shouldFeatureBeEnabled(name, { settings: { settings } }),
  ]);
  // The order matters: whatever follows the finishing action, such as the member's batch, must
  // come after the logout, the config and the features.
  return [
    // The session that was kept belongs to the site before.
    ...(newSiteConfig && isFromCache ? [logoutSuccess()] : []),
    ...(isEqual(withoutHash(config), withoutHash(combined)) ? [] : [configChanged(combined)]),
    featureStatusesChanged(features),
    makeAction(ActionTypes.APP_INITIALISATION_FINISHED),
  ];
};

const triggers: string[] = [
  ActionTypes.APP_INITIALISATION_DATA_LOADED,
  ActionTypes.APP_INITIALISATION_DATA_LOADED_FROM_CACHE,
  ActionTypes.APP_INITIALISATION_DATA_SYNC_SUCCESS,
];

/** Lays what the site told over what the build brought, and opens the app. */
export const applyLoadedData: Epic = (action$, store) =>
  action$.pipe(
    filter(({ type }) => triggers.includes(type)),
    switchMap(({ type }) =>
      from(readNewSiteConfig()).pipe(
        mergeMap((newSiteConfig) =>
          apply(store.getState(), newSiteConfig, type === ActionTypes.APP_INITIALISATION_DATA_LOADED_FROM_CACHE),
        ),
        mergeMap((actions) => actions),
        catchError((error: unknown) => of(startFailed(error))),
      ),
    ),
  );
