import { awaited } from '@/store/effects';

export const effects = {
  ...awaited(`
    loadActivitiesToList loadProfileActivitiesToList loadGroupActivitiesToList loadScheduleActivitiesToList
    activitiesDetails fetchActivity fetchActivityComments updateActivity newActivity deleteActivity replyToActivity
    favoriteActivity pinActivity notificationStatusActivity commentStatusActivity loadUserReactions getPreviewData
    reportUser loadReportCategories reportContentRequest
  `),
};
