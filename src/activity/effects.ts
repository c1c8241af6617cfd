/*
 * Gathers the effects of the activity folders into one flat object.
 */
import { activitiesDetails, loadActivitiesToList } from './feed/effects';
import { itemEffects } from './item/effects';
import * as listEffects from './lists/effects';
import { getPreviewData } from './preview/effects';
import { loadUserReactions } from './reactions/users/effects';
import * as reportEffects from './reports/effects';

/**
 * All spreads share one namespace: of two equal names, the later replaces the earlier.
 */
export const effects = {
  loadActivitiesToList,
  activitiesDetails,
  ...listEffects,
  ...itemEffects,
  getPreviewData,
  loadUserReactions,
  ...reportEffects,
};
