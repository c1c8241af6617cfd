/*
 * Tours the empty seed, where stops that need a press are skipped.
 */
import { onTour } from './tour.ts';

onTour('of an empty site', { seed: 'empty' });
