/*
 * Gathers the content reducers and adds their state to the type `RootState`.
 */
import type { StateOf } from '@/store/slice';
import { trackPlayer } from './audio/reducers';

export const contentReducers = { trackPlayer };

declare module '@/store/state' {
  interface RootState extends StateOf<typeof contentReducers> {}
}
