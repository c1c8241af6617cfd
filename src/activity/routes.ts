import type { Id } from '@/lib/id';
import { laterScreen as later, type RouteRows } from '@/navigation';

declare module '@/navigation/routeParams' {
  interface RouteParams {
    ActivitiesScreen: NoParams;
    HomeActivityScreen: NoParams;
    ScheduleActivitiesScreen: NoParams;
    ActivitySingleScreen: { id: Id; activity?: object };
    ActivitiesCreatePostScreen: NoParams;
    ReportFormScreen: { type: string; title: string; item_type: string; item_id: Id };
    ProfileActivities: ProfileParams;
  }
}

const activities = later('activities:headerTitle');

export const routes = {
  ActivitiesScreen: activities,
  HomeActivityScreen: activities,
  ScheduleActivitiesScreen: later('schedulePost:headerTitle'),
  ActivitySingleScreen: later('activities:headerTitle'),
  ActivitiesCreatePostScreen: later('activities:createPostHeaderTitle'),
  ReportFormScreen: later('report:report'),
  ProfileActivities: later('profile:filterActivities'),
} satisfies RouteRows;
