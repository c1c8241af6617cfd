import { activityReducers } from '@/activity';
import { authReducers } from '@/auth';
import { blockReducers } from '@/blocks';
import { blogReducers } from '@/blog';
import { contentReducers } from '@/content';
import { forumReducers } from '@/forums';
import { groupReducers } from '@/groups';
import { learnReducers } from '@/learn';
import { mediaReducers } from '@/media';
import { memberReducers } from '@/members';
import { messageReducers } from '@/messages';
import { menuSettings } from '@/navigation/menuSettings';
import { urls } from '@/navigation/links/urls';
import { notificationReducers } from '@/notifications';
import { purchaseReducers } from '@/purchases';
import { quizReducers } from '@/quiz';
import { settingsReducers } from '@/settings';
import { config, featureStatuses, settings } from '@/store/config';
import { logging } from '@/store/slices/logging';
import { networkReducers } from '@/store/slices/network';
import { sites } from '@/store/slices/sites';
import type { Reducer } from '@/store/slice';
import type { RootState } from '@/store/state';
import { uiReducers } from '@/ui/reducers';
import { appInitialisation } from '../startup/appInitialisation';

/** The whole store. Custom code wraps and replaces the slices by their keys. */
export const defaultReducers: { [Key in keyof RootState]: Reducer<RootState[Key]> } = {
  appInitialisation,
  config,
  featureStatuses,
  logging,
  menuSettings,
  settings,
  sites,
  urls,
  ...networkReducers,
  ...uiReducers,
  ...authReducers,
  ...activityReducers,
  ...contentReducers,
  ...memberReducers,
  ...groupReducers,
  ...messageReducers,
  ...forumReducers,
  ...learnReducers,
  ...quizReducers,
  ...mediaReducers,
  ...notificationReducers,
  ...blockReducers,
  ...blogReducers,
  ...settingsReducers,
  ...purchaseReducers,
};
