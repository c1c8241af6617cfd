/*
 * Tours the app with the trouble of values as PHP may send them.
 */
import { onTroubledTour } from './tour.ts';

onTroubledTour('values as PHP may send them', 'android');
