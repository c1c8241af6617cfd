import { awaited } from '@/store/effects';
import { activitiesDetails, loadActivitiesToList } from './feed/effects';
import { itemEffects } from './item/effects';
import * as listEffects from './lists/effects';
import { getPreviewData } from './preview/effects';

export const effects = {
  loadActivitiesToList,
  activitiesDetails,
  ...listEffects,
  ...itemEffects,
  getPreviewData,
  ...awaited(`loadUserReactions reportUser loadReportCategories reportContentRequest`),
};
