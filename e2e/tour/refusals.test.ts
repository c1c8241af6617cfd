/*
 * Registers two tours through the shared helper when it is loaded.
 */
import { onTroubledTour } from './tour.ts';

onTroubledTour('ios', 'an HTML 502');
onTroubledTour('android', 'a dropped connection');
