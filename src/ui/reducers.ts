import { emptySlices, type StateOf } from '@/store/slice';

export const uiReducers = emptySlices('cardModal', 'fonts');

declare module '@/store/state' {
  interface RootState extends StateOf<typeof uiReducers> {}
}
