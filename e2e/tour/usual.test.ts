/*
 * Runs the shared tour with a title and nothing else.
 */
import { onTour } from './tour.ts';

onTour('of the usual site');
