/*
 * Tours the site of the rtl seed, without the alias routes.
 */
import { onTour } from './tour.ts';

onTour('from right to left', { seed: 'rtl' });
