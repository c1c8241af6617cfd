import { bulkResources } from '@/navigation/links/lookAhead';
import { loadMenuSettings } from '@/navigation/menuSettings';
import { serviceEpics } from '@/navigation/service';
import type { Epic } from '@/store/effects';
import { fromFeatures } from '../features';
import { siteEpics } from '../sites';
import { applyLoadedData } from '../startup/apply';
import { loadLoggendinByBatchRequest, manualySyncPurchases } from '../startup/batch';
import {
  loadDataForAppInitialisation,
  loadTermsAndPrivacy,
  restNoRouteHandler,
  updateSettings,
} from '../startup/start';

/** What follows from actions. Custom code wraps and replaces the handlers by their keys. */
export const defaultEpics: Record<string, Epic> = {
  ...siteEpics,
  loadDataForAppInitialisation,
  applyLoadedData,
  loadTermsAndPrivacy,
  restNoRouteHandler,
  updateSettings,
  loadLoggendinByBatchRequest,
  manualySyncPurchases,
  loadMenuSettings,
  bulkResources,
  ...serviceEpics,
  ...fromFeatures('effects'),
};
