import type { Middleware, Reducer, Store } from 'redux';
import type { Observable } from 'rxjs';
import { hookObject, keyed, list, optional, removable, switchedOn, value, via } from '../hookObject';

export type AnyReducer = Reducer<any, any>;

/** An effect handler: it answers the stream of actions with a stream of further ones. */
export type AnyEpic = (actions: Observable<any>, store: any, services: any) => Observable<any>;

/** What of the state is kept across starts, and where. */
interface PersistorConfig {
  /** The version of what is stored: another one makes the stored state void. */
  key: string;
  storage: any;
  /** The only state keys that are kept. */
  whitelist: string[];
  transforms: any[];
}

/** Sends one request; a decorator wraps the sender behind it. */
type RequestSender = (options: any) => any;
type RequestDecorator = (next: RequestSender) => RequestSender;

export class StoreApi extends hookObject({
  newReducers: via('addReducer', keyed<AnyReducer>()),
  reducerWrappers: via('wrapReducer', keyed<(builtIn: AnyReducer) => AnyReducer>()),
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
  achievementsParams: value<Record<string, any>>({}),
  customRequestDecorator: via('addCustomRequestDecorator', optional<() => RequestDecorator>()),
}) {}
