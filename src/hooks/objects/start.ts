/*
 * Describes the settings read around the app's start, such as features, login, the sandbox, entry
 * functions, push messages and the local database. Each class gets its fields from `hookObject`,
 * and custom code changes them through operations. A value that is read before custom code has run
 * is the starting one given here, so the order of these two matters.
 */
import {
  callback,
  component,
  filter,
  hookObject,
  list,
  optional,
  registry,
  switchedOff,
  switchedOn,
  value,
  via,
} from '../hookObject';

/**
 * Takes a component and returns one, so several can be applied in turn, each around the result of
 * the one before.
 */
type Wrapper = (Component: any) => any;
type MenuItem = { title: string; onPress: () => unknown };

/**
 * Custom features are laid over the present ones in a new object: { friendshipEnabled: false, x: 1
 * } leaves followingEnabled true, turns friendshipEnabled off and adds x. A key given as undefined
 * also overwrites. `codeVerificationEnabled` may be undefined, which keeps 'not set' apart from
 * false.
 */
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
  trackPlayerEnabled: switchedOn(),
  codeVerificationEnabled: optional<boolean>(),
  IntercomButton: component<'style insets isEnabled'>(),
  registerIntercomUser: callback(),
}) {}

/** A sandbox is a session that custom code sets up, in which sign-up and invitations are switched off. */
export class AppInitialisationApi extends hookObject({
  sandboxEnabled: via('enableSandbox', switchedOn()),
  sandBoxSessionId: via('setSandboxSessionId', optional<string | number>()),
  sandboxSessionHeaders: value<Record<string, string>>({}),
  enableReportSandbox: via('enableSandboxReport', switchedOn()),
  splashScreenToastText: optional<string>(),
  initialServerUrlOverrider: value<(sites: any) => string | null | undefined>(() => undefined),
  homeScreenPrefetchEnabled: value(false),
  composeHocs: via('addComposeHocs', value<readonly Wrapper[]>([])),
}) {}

/**
 * A list of single functions, typed without arguments, so what they need has to come from their
 * own closure.
 */
export class EntryPointApi extends hookObject({
  entryPointFunctions: via('addEntryPointFunction', list<() => unknown>()),
}) {}

export class PushNotificationApi extends hookObject({
  awsEnabled: via('enableAwsPushNotifications', switchedOn()),
}) {}

/**
 * Unlike the entry functions, this is one value that holds a whole array, so the operation takes
 * an array even for a single item.
 */
export class ShakeManagerApi extends hookObject({
  menuItems: via('addMenuItems', value<readonly MenuItem[]>([])),
}) {}

export class Sqlite extends hookObject({
  enabled: via('disableSqlite', switchedOff()),
  lessonEntities: filter<Record<string, any>>(),
}) {}
