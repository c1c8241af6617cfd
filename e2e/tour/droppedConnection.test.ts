/*
 * Tours the app while each screen's own requests lose their connection.
 */
import { onTroubledTour } from './tour.ts';

onTroubledTour('a dropped connection');
