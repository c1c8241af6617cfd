import type { Map } from 'immutable';
import { concat, defer, EMPTY, merge, of, Subject, type Observable } from 'rxjs';
import { catchError, map, mergeMap, takeUntil, tap } from 'rxjs/operators';
import { getApi, type SiteApiClient } from '@/api';
import type { DeepLinkRecord } from '@/api/records';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { AppConfig } from '@/store/config';
import { concatNativeContent } from '@/store/records/contentBlocks';
import { asObservable, ofType, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import type { RootState } from '@/store/state';
import { encodeEnt } from '@/lib/text';
import { getHostUrl } from '@/lib/urls';
import { bulkRecourcesByUrlFail, bulkRecourcesByUrlSuccess, bulkResourcesByUrlLoading } from './urls';

type Links = Map<string, DeepLinkRecord>;
type Site = Pick<AppConfig, 'server_url'>;
type Api = Pick<SiteApiClient, 'bulkResources'>;

/** Addresses in a text, with what they hold in brackets, but without the full stop or comma behind them. */
const address =
  /(?:(?:https?|ftp|file):\/\/|www\.|ftp\.)(?:\([-\w+&@#/%=~|$?!:,.]*\)|[-\w+&@#/%=~|$?!:,.])*(?:\([-\w+&@#/%=~|$?!:,.]*\)|[\w+&@#/%=~|$])/gi;

export const findAddresses = (text?: string | null): string[] => [...new Set(encodeEnt(text).match(address))];

/** Pictures open by themselves, and activities in the feed. */
const isLeftOut = (url: string) =>
  ['.jpg', '.png', '.gif', '/activity/', '/activity-feed/'].some((part) => url.includes(part));

/** Given what text an item has, finds the links to the site in a list of items that the app knows nothing of yet. */
export const getUrlsFromContent =
  <Item>(getText: (item: Item) => string | null | undefined) =>
  (items: readonly Item[], { server_url }: Site, byUrl: Links): string[] => {
    const host = getHostUrl(server_url ?? '');
    if (!host) return [];
    const isWanted = (url: string) => url.includes(host) && !isLeftOut(url) && !byUrl.has(url);
    return [...new Set(items.flatMap((item) => findAddresses(getText(item))))].filter(isWanted);
  };

/** Asks the site what these addresses lead to. */
const lookUp = (api: Api, urls: string[]): Observable<Action> =>
  defer(() => asObservable(api.bulkResources(urls))).pipe(
    map(bulkRecourcesByUrlSuccess),
    catchError((error: unknown) => of(errorToAction(error, bulkRecourcesByUrlFail))),
  );

/** A look-ahead that is given up can't say so itself: nobody hears it any more. */
const givenUp$ = new Subject<void>();

type Finder<Item> = ReturnType<typeof getUrlsFromContent<Item>>;
type LookAhead<Output> = (api: Api, config: Site, byUrl: Links) => Observable<Output>;

/**
 * For loaders of lists: looks up the links in what has arrived, before somebody taps one. It emits its actions, or each
 * response together with the action that ends the look-up.
 */
export function fetchDeepLinks<Item, Response = Item[]>(
  source$: Observable<Response>,
  findUrls: Finder<Item>,
  withResponse: false,
  itemsOf?: (response: Response) => readonly Item[],
): LookAhead<Action>;
export function fetchDeepLinks<Item, Response = Item[]>(
  source$: Observable<Response>,
  findUrls: Finder<Item>,
  withResponse?: true,
  itemsOf?: (response: Response) => readonly Item[],
): LookAhead<{ response: Response; deepLinkAction: Action }>;
export function fetchDeepLinks<Item, Response>(
  source$: Observable<Response>,
  findUrls: Finder<Item>,
  withResponse = true,
  itemsOf = (response: Response) => response as unknown as readonly Item[],
): LookAhead<unknown> {
  return (api, config, byUrl) =>
    source$.pipe(
      mergeMap((response): Observable<unknown> => {
        const urls = findUrls(itemsOf(response), config, byUrl);
        const found$: Observable<Action> = urls.length > 0 ? lookUp(api, urls) : of(bulkRecourcesByUrlSuccess([]));
        if (withResponse) return found$.pipe(map((deepLinkAction) => ({ response, deepLinkAction })));
        return concat(of(bulkResourcesByUrlLoading()), found$).pipe(tap({ unsubscribe: () => givenUp$.next() }));
      }),
    );
}

/** A step of `createListEpic`: looks up the links in the texts of a page's items. */
export const lookUpLinks = <Item>(getText: (item: Item) => string | null | undefined) => {
  const findUrls = getUrlsFromContent(getText);
  return (items: Item[], { config, urls }: RootState): Observable<Action> =>
    fetchDeepLinks(of(items), findUrls, false)(getApi(config), config, urls.byUrl);
};

const findInText = getUrlsFromContent((text: string) => text);

/** Looks up the links in what a screen shows, and in each app page that arrives. */
export const bulkResources: Epic = (action$, { getState }, io) => {
  const logout$ = action$.pipe(ofType(ActionTypes.LOGOUT));
  const found$ = action$.pipe(
    ofType(ActionTypes.BULK_RESOURCES_REQUEST, ActionTypes.BLOCK_DATA_REQUEST_SUCCESS),
    mergeMap(({ content, data }) => {
      const { config, urls } = getState();
      const found = findInText([content ?? concatNativeContent(data?.content)], config, urls.byUrl);
      if (found.length === 0) return EMPTY;
      // What one member may see is not for the next one.
      return concat(of(bulkResourcesByUrlLoading()), lookUp(io.getApi(config), found)).pipe(takeUntil(logout$));
    }),
  );
  return merge(found$, givenUp$.pipe(map(() => bulkRecourcesByUrlSuccess([]))));
};
