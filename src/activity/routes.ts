/*
 * Declares the params of the activity screens and maps their route names to screens that load
 * lazily. The declaration merges into the navigation's own RouteParams, and satisfies checks the
 * table against RouteRows while keeping its exact type. Routes that stand for one record add a
 * function that makes a key from their params.
 */
import type { Id } from '@/lib/id';
import { lazyScreen, perRecord, type RouteRows } from '@/navigation';
import type { CreatePostParams } from './post/params';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    ActivitiesScreen: NoParams;
    HomeActivityScreen: NoParams;
    ScheduleActivitiesScreen: { groupId?: Id };
    ActivitySingleScreen: { id: Id; activity?: object; autoFocus?: boolean };
    ActivitiesCreatePostScreen: CreatePostParams;
    /**
     * The key is made of item_type and item_id together, since the same id may occur under two
     * types.
     */
    ReportFormScreen: { type: string; title: string; item_type: string; item_id: Id };
    ProfileActivities: ProfileParams;
  }
}

const activities = lazyScreen(() => import('./feed/screens/ActivitiesScreen'), 'activities');

/**
 * For a new post the key names its target: member 5 and group 3 give "to 5 in group 3". An edited
 * post goes by its own id.
 */
export const routes = {
  ActivitiesScreen: activities,
  HomeActivityScreen: activities,
  ScheduleActivitiesScreen: lazyScreen(() => import('./lists/screens/ScheduleActivitiesScreen'), 'activities'),
  ActivitySingleScreen: perRecord(
    lazyScreen(() => import('./single/screens/ActivitySingleScreen'), 'activities'),
    ({ id }) => id,
  ),
  ActivitiesCreatePostScreen: perRecord(
    lazyScreen(() => import('./post/screens/ActivitiesCreatePostScreen'), 'activities'),
    ({ editingActivity, profileUser, groupId }) => editingActivity?.id ?? `to ${profileUser?.id} in group ${groupId}`,
  ),
  ReportFormScreen: perRecord(
    lazyScreen(() => import('./reports/screens/ReportFormScreen'), 'report'),
    ({ item_type, item_id }) => `${item_type} ${item_id}`,
  ),
  ProfileActivities: lazyScreen(() => import('./lists/screens/ProfileActivities'), 'activities'),
} satisfies RouteRows;
