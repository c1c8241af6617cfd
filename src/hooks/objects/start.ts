import type { Epic } from 'redux-observable';
import type { Middleware, Reducer, Store } from 'redux';
import {
  component,
  hookObject,
  keyed,
  list,
  optional,
  registry,
  removable,
  switchedOn,
  value,
  via,
} from '../hookObject';

type AnyEpic = Epic<any, any, any, any>;
type PersistorConfig = Record<string, any>;
type Headers = Record<string, string>;
type ComponentWrapper = (Component: any) => any;

/** Sends one request; a decorator wraps the sender that stands behind it. */
type RequestSender = (options: any) => any;
type RequestDecorator = (next: RequestSender) => RequestSender;

export class StoreApi extends hookObject({
  newReducers: via('addReducer', keyed<Reducer<any, any>>()),
  reducerWrappers: via('wrapReducer', keyed<(builtIn: Reducer<any, any>) => Reducer<any, any>>()),
  newEpics: via('addEpic', keyed<AnyEpic>()),
  epicWrappers: via('wrapEpic', keyed<(builtIn: AnyEpic) => AnyEpic>()),
  storeCreateListeners: via('addOnStoreCreateListener', removable<(store: Store) => void>()),
  newMiddlewares: via('addMiddleware', list<Middleware>()),
  customPersistorConfig: via('overidePersistorConfig', optional<PersistorConfig>()),
  persitorConfigChangers: via('addPersistorConfigChanger', list<(config: PersistorConfig) => PersistorConfig>()),
  isDataPersistingEnabled: value(true),
}) {}

export class RequestApi extends hookObject({
  isClearCacheEnabled: via('enableClearCache', switchedOn()),
  achievementsParams: value<Record<string, unknown>>({}),
  customRequestDecorator: via('addCustomRequestDecorator', optional<() => RequestDecorator>()),
}) {}

export class ConfigApi extends hookObject({
  multisiteDrawerEnabled: value(false),
  features: via(
    'provideCustomFeatures',
    registry(
      { followingEnabled: true, friendshipEnabled: true } as Record<string, unknown>,
      (features, custom: Record<string, unknown>) => ({ ...features, ...custom }),
    ),
  ),
  appName: optional<string>(),
  guestLoginEnabled: value(true),
  appSwitchEnabled: value(false),
  trackPlayerEnabled: via('setTrackPlayerEnabled', switchedOn()),
  codeVerificationEnabled: optional<boolean>(),
  IntercomButton: component<'style' | 'insets' | 'isEnabled'>(),
  registerIntercomUser: optional<(...input: any[]) => unknown>(),
}) {}

/** A sandbox is a session that custom code sets up, in which sign-up and invitations are switched off. */
export class AppInitialisationApi extends hookObject({
  sandboxEnabled: via('enableSandbox', switchedOn()),
  sandBoxSessionId: via('setSandboxSessionId', optional<string | number>()),
  sandboxSessionHeaders: value<Headers>({}),
  enableReportSandbox: via('enableSandboxReport', switchedOn()),
  splashScreenToastText: optional<string>(),
  initialServerUrlOverrider: value<(sites: any) => string | undefined>(() => undefined),
  homeScreenPrefetchEnabled: value(false),
  composeHocs: via('addComposeHocs', value<readonly ComponentWrapper[]>([])),
}) {}
