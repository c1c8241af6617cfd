/*
 * Tours the app while each screen's own requests meet an HTML 502.
 */
import { onTroubledTour } from './tour.ts';

onTroubledTour('an HTML 502');
