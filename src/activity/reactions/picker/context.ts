import { createContext, use, useSyncExternalStore } from 'react';
import { PanResponder, type GestureResponderEvent } from 'react-native';
import type { ReactionEmotion } from '@/api/records';
import type { Id } from '@/lib/id';
import { makeListeners } from '@/lib/listeners';
import { setReactionVisibility } from '../../reactionSignals';
import { placePicker, reactionAt, type Position } from './placement';

/** Custom code relies on these spellings. */
export const ReactionState = { HIDDEN: 0, SHOWEN: 1, UNFOCUED: 2, INSIDE: 3, OUTSIDE: 4 } as const;
export type ReactionState = (typeof ReactionState)[keyof typeof ReactionState];

/** What a reaction is given to. */
export interface ReactionItem {
  id: Id;
  component: 'activity' | 'activity_comment';
  /** The id of the member's reaction. */
  reactions?: number;
  isFavorite?: boolean | string;
}

interface Picker {
  state: ReactionState;
  position: Position;
  item?: ReactionItem;
  /** The index of the reaction under the finger. */
  current?: number;
  lightMode?: boolean;
}

const hidden: Picker = { state: ReactionState.HIDDEN, position: { x: 0, y: 0 } };
const LEAST_SLIDE = 2;

/** Kept outside React, so that a slide redraws only the bar and one hint. */
export function createPicker(
  emotions: ReactionEmotion[],
  onSelect: (item: ReactionItem, reactionId: number) => unknown,
) {
  let picker = hidden;
  const listeners = makeListeners();
  const change = (part: Partial<Picker>) => {
    picker = { ...picker, ...part };
    listeners.tell();
  };
  const isReactionShown = () => picker.state !== ReactionState.HIDDEN;

  function clearReactionState() {
    if (!isReactionShown()) return;
    picker = hidden;
    listeners.tell();
    setReactionVisibility(false);
  }

  function select(index?: number) {
    const reaction = emotions[index ?? -1];
    if (picker.item && reaction) onSelect(picker.item, reaction.id);
    clearReactionState();
  }

  const indexOf = ({ nativeEvent }: GestureResponderEvent, isFirstTouch?: boolean) =>
    reactionAt(placePicker(picker.position, emotions.length), nativeEvent, isFirstTouch);

  function follow(current?: number) {
    const state = current === undefined ? ReactionState.OUTSIDE : ReactionState.INSIDE;
    if (isReactionShown() && (state !== picker.state || current !== picker.current)) change({ state, current });
  }

  const panResponder = PanResponder.create({
    onStartShouldSetPanResponderCapture: isReactionShown,
    // Only while it is open: otherwise a finger that trembles would lose its tap.
    onMoveShouldSetPanResponderCapture: (_, { dx, dy }) =>
      isReactionShown() && Math.max(Math.abs(dx), Math.abs(dy)) > LEAST_SLIDE,
    onPanResponderGrant: (event) => follow(indexOf(event, true)),
    onPanResponderMove: (event) => follow(indexOf(event)),
    onPanResponderRelease: (event) => select(picker.state === ReactionState.INSIDE ? indexOf(event) : undefined),
    onPanResponderTerminate: clearReactionState,
  });

  return {
    get: () => picker,
    subscribe: listeners.add,
    panResponder,
    select,
    clearReactionState,
    setReactionState: (position: Position, item: ReactionItem, state: ReactionState, lightMode?: boolean) =>
      change({ position, item, state, lightMode, current: undefined }),
    /** The long press has ended without a slide: the picker waits for a tap. */
    setUnFocused: () => {
      if (picker.state === ReactionState.SHOWEN) change({ state: ReactionState.UNFOCUED });
    },
  };
}

export const ReactionContext = createContext<ReturnType<typeof createPicker>>({
  ...createPicker([], () => {}),
  setReactionState: () => {},
});

export const useReactionContext = () => use(ReactionContext);

/** Redraws only when the selected value changes. */
export function usePicker<Value>(select: (picker: Picker) => Value): Value {
  const { subscribe, get } = useReactionContext();
  return useSyncExternalStore(subscribe, () => select(get()));
}

/** The picker's state as one item sees it: hidden while it is open for another. */
export const useReactionState = (id: Id) =>
  usePicker(({ item, state }) => (item?.id === id ? state : ReactionState.HIDDEN));
