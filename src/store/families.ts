import type { Id } from '@/lib/id';
import { makeAction, type Action } from './action';
import { familyOf, type Family } from './actionTypes';
import type { LoadedPage } from './lists';

type OnItem = (item: any) => Action;
type OnFailure = (item: any, errorCode?: string) => Action;

/** The four actions of something done to one item, which each of them carries under `field`. */
export const itemFamily = (family: Family, field: string) => {
  const { request, loading, success, failure } = familyOf(family);
  const carry =
    (type: string): OnItem =>
    (item) =>
      makeAction(type, { [field]: item });
  const fail: OnFailure = (item, errorCode = 'default') => makeAction(failure, { [field]: item, errorCode });
  return {
    requestType: request,
    field,
    request: carry(request),
    loading: carry(loading),
    success: carry(success),
    failure: fail,
  };
};

export type ItemFamily = ReturnType<typeof itemFamily>;

type Creators<Name extends string> = Record<Name | `${Name}Loading` | `${Name}Success`, OnItem> &
  Record<`${Name}Failure`, OnFailure>;

/** Action creators by name: `closeTopic` gives `closeTopic`, `closeTopicLoading`, `…Success` and `…Failure`. */
export const creatorsOf = <Name extends string>(families: Record<Name, ItemFamily>) =>
  Object.fromEntries(
    Object.entries<ItemFamily>(families).flatMap(([name, { request, loading, success, failure }]) => [
      [name, request],
      [`${name}Loading`, loading],
      [`${name}Success`, success],
      [`${name}Failure`, failure],
    ]),
  ) as Creators<Name>;

/** Whose list it is, where there is one for each forum, group or member. */
type Owner<Parent> = Parent extends string ? [ownerId: Id] : [];

/**
 * The four actions of a paged list. `toResponse` takes a page apart for the caches; `parent` names the field that says
 * whose list it is. `rules` are what `createListEpic` needs of them.
 */
export const listFamily = <Item, const Parent extends string | undefined = undefined>(
  family: Family,
  toResponse: (items: Item[]) => object,
  parent?: Parent,
  errorField: 'error' | 'errorMessage' = 'error',
) => {
  type Own = Owner<Parent>;
  const { request, loading, success, failure } = familyOf(family);
  const own = (ids: readonly unknown[]) => (parent ? { [parent]: ids[0] } : undefined);
  const ownerIn = (action: Action) => (parent ? [action[parent]] : []) as Own;

  const creators = {
    requested: (filter: string, subfilters?: object, refresh?: boolean, searchTerm?: string, ...owner: Own) =>
      makeAction(request, { filter, subfilters, refresh, searchTerm, ...own(owner) }),
    loading: (filter: string, refresh?: boolean, ...owner: Own) =>
      makeAction(loading, { filter, refresh, ...own(owner) }),
    success: (
      items: Item[],
      filter: string,
      page: number,
      isLastPage: boolean,
      refresh?: boolean,
      count?: number,
      ...rest: [...owner: Own, searchTerm?: string]
    ) =>
      makeAction(success, {
        response: toResponse(items),
        filter,
        page,
        isLastPage,
        refresh,
        count,
        ...own(rest),
        searchTerm: rest[parent ? 1 : 0],
      }),
    fail: (error: string, filter: string, ...owner: Own) =>
      makeAction(failure, { [errorField]: error, filter, ...own(owner) }),
  };
  return {
    ...creators,
    rules: {
      request,
      parentOf: parent && ((action: Action): Id => action[parent]),
      loading: (action: Action) => creators.loading(action.filter, action.refresh, ...ownerIn(action)),
      success: ({ items, page, isLastPage, count }: LoadedPage<Item>, action: Action) => {
        const { filter, refresh, searchTerm } = action;
        return creators.success(items, filter, page, isLastPage, refresh, count, ...ownerIn(action), searchTerm);
      },
      failure: (message: string, action: Action) => creators.fail(message, action.filter, ...ownerIn(action)),
    },
  };
};
