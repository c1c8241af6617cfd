import { xxHash32 } from 'js-xxhash';
import { isObject } from '@/api';
import type { AppSettings, PlatformRecord } from '@/api/records';
import { makeAction } from '../action';
import { ActionTypes } from '../actionTypes';
import { on, slice } from '../slice';
import { defaultAppConfig } from './defaultAppConfig';
import { isPlatformDisabled, platformSettings } from './appSettings';

type DefaultAppConfig = typeof defaultAppConfig;

/** Set from the build configuration before anything reads the config. */
type FromBuild = 'app_id' | 'app_version' | 'server_url';

/** What the app knows about the site it talks to, and how it looks. */
export interface AppConfig extends Omit<DefaultAppConfig, FromBuild>, Record<FromBuild, string> {
  app_type?: string;
  bundleid?: string;
  app_version_number?: string;
  /** Where a logout returns to from a sub-site. */
  root_server_url?: string | null;
  /** The app follows its site to another address. What is stored on the phone stays with the first one. */
  moved_site?: { from: string; to: string };
  splash_show_spinner?: boolean;
  splash_spinner_color?: string;
  vimeo?: AppSettings['vimeo'];
  settings: PlatformRecord;
  /** Changes whenever another field does, except for the platform settings. */
  hash: string;
}

/** A short hash of a string or an object. */
export const hashFunction = (value: unknown): string => {
  const text = typeof value === 'string' ? value : (JSON.stringify(value) ?? '');
  return xxHash32(text, 0xabcd).toString(16);
};

export const transformState = <State extends object>(state: State): Omit<State, 'hash'> & { hash: string } => {
  const { hash: _old, ...rest } = state as State & { hash?: string };
  return { ...rest, hash: hashFunction(rest) };
};

type Fields = Record<string, unknown>;

const setAt = (record: unknown, [key = '', ...deeper]: string[], value: unknown): Fields => {
  const fields = isObject(record) ? record : {};
  return { ...fields, [key]: deeper.length > 0 ? setAt(fields[key], deeper, value) : value };
};

const merge = (record: Fields, changes: Fields): Fields => {
  const merged = Object.entries(changes).map(([key, value]) => {
    const old = record[key];
    return [key, isObject(old) && isObject(value) ? merge(old, value) : value];
  });
  return { ...record, ...Object.fromEntries(merged) };
};

const moveTo = (state: AppConfig, url?: string | null): AppConfig =>
  url ? transformState({ ...state, server_url: url }) : state;

const changed = (fields: Fields) => transformState(fields) as Fields as unknown as AppConfig;

export const config = slice(transformState(defaultAppConfig) as unknown as AppConfig, {
  ...on([ActionTypes.SETTINGS_LOADED_FROM_CACHE, ActionTypes.SETTINGS_LOADING_SUCCESS], (state, { settings }) =>
    isPlatformDisabled(settings) ? state : { ...state, settings: { ...state.settings, ...platformSettings(settings) } },
  ),
  ...on([ActionTypes.CHANGE_URL, ActionTypes.INSECURE_CHANGE_URL], (state, { url }) => moveTo(state, url)),
  [ActionTypes.LOGOUT]: (state) => moveTo(state, state.root_server_url),
  [ActionTypes.CHANGE_CONFIG_ITEM]: (state, { key, value }) => changed(setAt(state, key.split('.'), value)),
  [ActionTypes.CHANGE_CONFIG]: (state, action) => changed(merge({ ...state }, { ...action.config })),
});

/** For a switch to another site: the old site's settings and lists are cleared. */
export const changeUrl = (url: string) => makeAction(ActionTypes.CHANGE_URL, { url });
/** For an address that leads to the same site. */
export const insecureChangeUrl = (url: string) => makeAction(ActionTypes.INSECURE_CHANGE_URL, { url });
/** The key is a path, as in "styles.colors.bodyBg". */
export const configItemChanged = (key: string, value: unknown) =>
  makeAction(ActionTypes.CHANGE_CONFIG_ITEM, { key, value });
export const configChanged = (change: object) => makeAction(ActionTypes.CHANGE_CONFIG, { config: change });

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<
    typeof changeUrl | typeof insecureChangeUrl | typeof configItemChanged | typeof configChanged
  > {}
}
