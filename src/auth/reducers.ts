import type { StateOf } from '@/store/slice';
import { auth } from './session';
import { user } from './user';

export const authReducers = { auth, user };

declare module '@/store/state' {
  interface RootState extends StateOf<typeof authReducers> {}
}
