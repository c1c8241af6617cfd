/*
 * Passes events, the user and the user's properties on to the platform's analytics.
 * `analyticsLogsActions` holds the bare operations, and `_logEvent` wraps one of them by name. The
 * wrapper does nothing where the build config has Firebase off for the platform, and it swallows
 * failures. Callers outside should use the wrapped functions, since the bare ones have neither
 * guard.
 */
import { logEvent, setAnalyticsUser, setUserProperties, type AnalyticsParameters } from '@/platform/analytics';
import { buildConfig, isEnabledForPlatform } from '@/store/config';

/**
 * Worked out once, when the module loads.
 */
export const isFirebaseEnabled = isEnabledForPlatform(buildConfig.firebase);

const event = (name: string) => (parameters: AnalyticsParameters) => logEvent(name, parameters);

/** What the analytics service can be told. */
export const analyticsLogsActions = {
  logScreenView: event('screen_view'),
  logViewItemList: event('view_item_list'),
  logSearch: event('search'),
  logViewItem: event('view_item'),
  logLogin: event('login'),
  logSignUp: event('sign_up'),
  logViewSearchResults: event('view_search_results'),
  // Null stands for nobody being logged in.
  setUserId: (id: string | null) => setAnalyticsUser(id),
  setUserProperties: (properties: Record<string, string>) => setUserProperties(properties),
  setUserProperty: (name: string, value: string) => setUserProperties({ [name]: value }),
};

/**
 * Ties each wrapper's arguments to the operation it names, so a changed signature shows up at its
 * callers.
 */
type Operations = typeof analyticsLogsActions;

/** Nobody waits for the service, and its failures are dropped. */
export const _logEvent =
  <Name extends keyof Operations>(name: Name) =>
  async (...values: Parameters<Operations[Name]>) => {
    if (!isFirebaseEnabled) return;
    try {
      // The `await` is needed: without it a rejected promise would get past the `catch`.
      await Reflect.apply(analyticsLogsActions[name], undefined, values);
    } catch {
      // A missing event harms nobody.
    }
  };

type Item = { item_id: string; item_list_name: string; item_list_id: string };

/**
 * The one name serves as both the screen's name and its class.
 */
export const _logScreenView = (name: string) => _logEvent('logScreenView')({ screen_name: name, screen_class: name });
export const _logViewItemList = _logEvent('logViewItemList');
export const _logSearch = (search_term: string) => _logEvent('logSearch')({ search_term });
export const _logViewSearchResults = (search_term: string) => _logEvent('logViewSearchResults')({ search_term });
/**
 * The event takes a list, even for a single item.
 */
export const _logViewItem = (item: Item) => _logEvent('logViewItem')({ items: [item] });
export const _logLogin = (method: string) => _logEvent('logLogin')({ method });
export const _logSignUp = (method: string) => _logEvent('logSignUp')({ method });
export const _setUserId = _logEvent('setUserId');
export const _setUserProperties = _logEvent('setUserProperties');
export const _setUserProperty = _logEvent('setUserProperty');
