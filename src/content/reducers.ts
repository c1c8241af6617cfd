import { emptySlice, type StateOf } from '@/store/slice';

export const contentReducers = { trackPlayer: emptySlice<{ miniControllerVisible: boolean }>() };

declare module '@/store/state' {
  interface RootState extends StateOf<typeof contentReducers> {}
}
