import { createByIdTransform } from '@/store/persistence';
import { sessionReducers } from '@/store/slices/reset';
import { emptySlices, type StateOf } from '@/store/slice';
import { activitiesCache } from './cache/reducers';
import { activities, persistorTransform } from './feed/reducers';
import { groupActivities, profileActivities, scheduleActivities } from './lists/reducers';
import { preview } from './preview/reducers';
import { reportContentRequest, reportUser } from './reports';

export const activityReducers = sessionReducers({
  activities,
  preview,
  activitiesCache,
  groupActivities,
  profileActivities,
  scheduleActivities,
  reportContentRequest,
  reportUser,
  ...emptySlices('reportContentCategories', 'userReactions'),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof activityReducers> {}
}

export const activityTransforms = { activities: persistorTransform, activitiesCache: createByIdTransform() };
