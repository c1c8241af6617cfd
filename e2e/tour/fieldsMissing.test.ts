/*
 * Tours with incomplete records, where blank screens and nameless controls are excused.
 */
import { onTroubledTour } from './tour.ts';

onTroubledTour('records with fields missing');
