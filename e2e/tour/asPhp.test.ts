/*
 * Tours on the iOS phone alone, with JSON answers rewritten by answerAsPhp.
 */
import { onTour } from './tour.ts';

onTour('of a site that sends odd values and encoded titles', { isLoose: true, only: 'ios' });
