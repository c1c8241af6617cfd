/*
 * Tours the app while each screen's own requests get broken JSON.
 */
import { onTroubledTour } from './tour.ts';

onTroubledTour('broken JSON');
