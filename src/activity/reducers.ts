import { createByIdCache, createByIdTransform } from '@/store/persistence';
import type { Activity } from '@/api/records';
import { sessionReducers } from '@/store/slices/reset';
import { emptySlices, type StateOf } from '@/store/slice';
import { activities, persistorTransform } from './activities';
import { preview } from './preview/reducers';
import { reportContentRequest, reportUser } from './reports';

export const activityReducers = sessionReducers({
  activities,
  preview,
  activitiesCache: createByIdCache<Activity>(),
  reportContentRequest,
  reportUser,
  ...emptySlices(
    'groupActivities',
    'profileActivities',
    'reportContentCategories',
    'scheduleActivities',
    'userReactions',
  ),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof activityReducers> {}
}

export const activityTransforms = { activities: persistorTransform, activitiesCache: createByIdTransform() };
