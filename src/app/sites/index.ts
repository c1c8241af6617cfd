/*
 * Gathers the epics that list sub-sites and change the site.
 */
import { changeSite, resetSitesConfigCache } from './connection';
import { loadSites } from './subSites';

export const siteEpics = { loadSites, changeSite, resetSitesConfigCache };
