/*
 * Registers two tours through the shared helper when it is loaded.
 */
import { onTroubledTour } from './tour.ts';

onTroubledTour('android', 'broken JSON');
onTroubledTour('ios', 'records with fields missing');
