/*
 * Plays the story from `story.ts` for the `ios` phone.
 */
import { playOn } from './story.ts';

playOn('ios');
