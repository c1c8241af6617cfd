/*
 * Reads a widget's records, loading flag and error from the store by its block's id. The store
 * keeps only ids for a block, and the records lie in the features' caches, so the data selectors
 * join the two. Call a maker once with an id and keep the selector it returns, since that one
 * holds the memo.
 */
import type { Map } from 'immutable';
import { createSelector } from 'reselect';
import { getBlogCache } from '@/blog/posts/selectors';
import { getWidgetActivitiesMap } from '@/activity/cache/selectors';
import { getForumsMap } from '@/forums/forum/selectors';
import { getTopicsMap } from '@/forums/topic/selectors';
import { getGroupsMap } from '@/groups/cache/selectors';
import { getCoursesMap } from '@/learn/course/selectors';
import { getUsersMap } from '@/members/users/selectors';
import type { Id } from '@/lib/id';
import { getNotifiationsMap } from '@/notifications/list/selectors';
import type { RootState } from '@/store/state';

/**
 * Null stands for no error, and a code that is empty or 0 counts as none too.
 */
export const createBlockLoadableDataError = (id: string) => (state: RootState) =>
  state.blockLoadableDataError.get(id)?.errorCode || null;

/** A widget that was never asked for counts as loading too. */
export const createBlockDataLoadingSelector = (id: string) => (state: RootState) =>
  !createBlockLoadableDataError(id)(state) &&
  Boolean(state.blockLoadableDataLoading.get(id)?.isLoading || !state.blockLoadableDataCache.has(id));

/** Makes, for a block's id, the selector of its records in a cache. Those that the cache lacks are left out. */
const joinedWith =
  <Item extends { id?: Id }>(getCache: (state: RootState) => Pick<Map<string, Item>, 'get'>) =>
  (id: string): ((state: RootState) => Item[] | undefined) =>
    createSelector(
      [getCache, (state: RootState) => state.blockLoadableDataCache.get(id)?.ids],
      (cache, ids) => ids && [...ids].flatMap((one) => cache.get(String(one)) ?? []).filter((item) => item.id),
    );

/**
 * Gives undefined until a success is stored, then a list, which may be empty. Ids 8 and 3 with
 * only 3 in the cache give one record; otherwise the order of the ids is kept.
 */
export const createBlockTopicsSelector = joinedWith(getTopicsMap);
export const createBlockForumsSelector = joinedWith(getForumsMap);
export const createBlockUsersSelector = joinedWith(getUsersMap);
export const createBlockCoursesSelector = joinedWith(getCoursesMap);
export const createBlockGroupsSelector = joinedWith(getGroupsMap);
export const createBlockActivitiesSelector = joinedWith(getWidgetActivitiesMap);
export const createBlockBlogSelector = joinedWith(getBlogCache);
export const createBlockNotificationsSelector = joinedWith(getNotifiationsMap);
