import { slice, type StateOf } from '@/store/slice';

/** How screens say that a card lies over them: what is behind it shrinks. */
export type CardModalAction = '' | 'openModal' | 'closeModal';

export const uiReducers = {
  cardModal: slice<{ action: CardModalAction }>(
    { action: '' },
    { OPEN_MODAL: () => ({ action: 'openModal' }), CLOSE_MODAL: () => ({ action: 'closeModal' }) },
  ),
  /** No action of the app changes it. Custom components get it as a prop, and custom code may wrap its reducer. */
  fonts: slice<object>({}, {}),
};

declare module '@/store/state' {
  interface RootState extends StateOf<typeof uiReducers> {}
}

declare module '@/store/action' {
  interface ActionFields {
    OPEN_MODAL: {};
    CLOSE_MODAL: {};
  }
}
