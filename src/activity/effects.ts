import { awaited } from '@/store/effects';
import { getPreviewData } from './preview/effects';

export const effects = {
  getPreviewData,
  ...awaited(`
    loadActivitiesToList loadProfileActivitiesToList loadGroupActivitiesToList loadScheduleActivitiesToList
    activitiesDetails fetchActivity fetchActivityComments updateActivity newActivity deleteActivity replyToActivity
    favoriteActivity pinActivity notificationStatusActivity commentStatusActivity loadUserReactions
    reportUser loadReportCategories reportContentRequest
  `),
};
