import { laterScreen as later } from '@/navigation';

const activities = later('activities:headerTitle');

export const routes = {
  ActivitiesScreen: activities,
  HomeActivityScreen: activities,
  ScheduleActivitiesScreen: later('schedulePost:headerTitle'),
  ActivitySingleScreen: later('activities:headerTitle'),
  ActivitiesCreatePostScreen: later('activities:createPostHeaderTitle'),
  ReportFormScreen: later('report:report'),
  ProfileActivities: later('profile:filterActivities'),
};
