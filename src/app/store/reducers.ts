import { menuSettings } from '@/navigation/menuSettings';
import { urls } from '@/navigation/links/urls';
import { config, featureStatuses, settings } from '@/store/config';
import { logging } from '@/store/slices/logging';
import { networkReducers } from '@/store/slices/network';
import { sites } from '@/store/slices/sites';
import type { Reducer } from '@/store/slice';
import type { RootState } from '@/store/state';
import { uiReducers } from '@/ui/reducers';
import { fromFeatures } from '../features';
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
  ...fromFeatures('reducers'),
};
