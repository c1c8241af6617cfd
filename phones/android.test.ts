/*
 * Plays the story from `story.ts` with Android as the phone.
 */
import { playOn } from './story.ts';

playOn('android');
