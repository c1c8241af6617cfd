import { filter, takeUntil, type Observable } from 'rxjs';
import type { Query, SiteApiClient } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import { isSameId, type Id } from '@/lib/id';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { ListQuery } from '@/store/effects';
import type { ListRequest } from '@/store/lists';

export const defaultGroupGetParam = {
  per_page: 10,
  page: 1,
  search: undefined,
  order: 'asc',
  orderby: 'last_activity',
  type: 'active',
};

export const GROUPS_PER_PAGE = 7;

/** The query of any list of groups, as custom code leaves it. */
export const getGroupsParamFactory = ({ parent }: { parent?: Id }, params: Query): ListQuery => {
  const query = { ...defaultGroupGetParam, ...params, ...(parent ? { parent_id: parent } : {}) };
  return getExternalCodeSetup().groupsListHooksApi.fetchParamsFilter(query) as ListQuery;
};

/** For `createListEpic`: how the directory and the lists like it ask for a page. */
export const groupPages = {
  params: (action: ListRequest & { subfilters?: object; parent?: Id }, page: number) =>
    getGroupsParamFactory(action, {
      per_page: GROUPS_PER_PAGE,
      page,
      scope: action.filter,
      search: action.searchTerm,
      show_hidden: true,
      ...action.subfilters,
    }),
  // With its embedded records a group is whole, so its screen needn't ask for it again.
  send: (api: SiteApiClient, params: ListQuery) => api.fetchSocialGroupsFull({ _embed: true, ...params }),
};

/** Some actions call the group's id `groupId`, others `id`. */
export const groupIdOf = ({ groupId, id }: Action & { groupId?: Id | null; id?: Id | null }): Id => groupId ?? id ?? '';

/** For `afterModifications`: a logout ends the request, and so does a newer one of these types for the same group. */
export const untilReplacedBy =
  (...types: string[]) =>
  (output$: Observable<Action>, action$: Observable<Action>, _store: unknown, action: Action) => {
    const isNewer = (later: Action) => types.includes(later.type) && isSameId(groupIdOf(later), groupIdOf(action));
    return output$.pipe(
      takeUntil(action$.pipe(filter((later) => later.type === ActionTypes.LOGOUT || isNewer(later)))),
    );
  };
