/*
 * Gathers the activity feature's slices into one set of reducers, and adds their state to the
 * app's RootState type. The key of each entry is the name under which selectors find it.
 */
import { createByIdTransform } from '@/store/persistence';
import { sessionReducers } from '@/store/slices/reset';
import { type StateOf } from '@/store/slice';
import { activitiesCache } from './cache/reducers';
import { activities, persistorTransform } from './feed/reducers';
import { groupActivities, profileActivities, scheduleActivities } from './lists/reducers';
import { preview } from './preview/reducers';
import { userReactions } from './reactions/users/reducers';
import { reportContentCategories, reportContentRequest, reportUser } from './reports/reducers';

export const activityReducers = sessionReducers({
  activities,
  preview,
  activitiesCache,
  groupActivities,
  profileActivities,
  scheduleActivities,
  reportContentRequest,
  reportUser,
  reportContentCategories,
  userReactions,
});

/**
 * Derived from the reducers, so adding a slice above also types it in RootState.
 */
declare module '@/store/state' {
  interface RootState extends StateOf<typeof activityReducers> {}
}

/**
 * Keyed by slice name; the other slices have no transform here.
 */
export const activityTransforms = { activities: persistorTransform, activitiesCache: createByIdTransform() };
