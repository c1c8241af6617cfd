/*
 * Registers one tour, which runs on the iOS phone only.
 */
import { onTour } from './tour.ts';

onTour('of a site with ampersands in its titles', { hasEncodedTitles: true, only: 'ios' });
