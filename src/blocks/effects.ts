/*
 * Gathers the effects of pages, widgets and surveys into one object.
 */
import { blockDataRequest } from './page/blockData';
import { surveyEffects } from './survey/survey';
import { loadBlockContent } from './widgets/loading/effects';

export const effects = { blockDataRequest, loadBlockContent, ...surveyEffects };
