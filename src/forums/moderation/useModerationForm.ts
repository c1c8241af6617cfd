import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useLayoutEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import type { ForumTopic } from '@/api/records';
import { useWithoutTabBar, type ParamsOf, type ScreenInputs } from '@/navigation';
import type { Action } from '@/store/action';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { CLOSE_DELAY, useHandBack } from '../useHandBack';
import { moderationActions, type CarryOver } from './actions';

interface Operation {
  start?: () => Action;
  exit: () => Action;
  isLoading: (state: RootState) => boolean;
  result: (state: RootState) => ForumTopic | null;
}

const operations: Record<'merge' | 'split' | 'move', Operation> = {
  merge: {
    start: moderationActions.mergeStart,
    exit: moderationActions.mergeExit,
    isLoading: ({ merge }) => merge.mergeLoading,
    result: ({ merge }) => merge.mergeResult,
  },
  split: {
    start: moderationActions.splitStart,
    exit: moderationActions.splitExit,
    isLoading: ({ split }) => split.splitLoading,
    result: ({ split }) => split.splitResult,
  },
  move: {
    exit: moderationActions.moveExit,
    isLoading: ({ move }) => move.moveLoading,
    result: ({ move }) => move.moveResult,
  },
};

/** What the three forms have alike: the candidates, the choices, and what follows from the result. */
export function useModerationForm(
  name: keyof typeof operations,
  navigation: ScreenInputs['navigation'],
  { topic, onActionComplete }: ParamsOf<'MergeTopicScreen'>,
) {
  const { start, exit, ...select } = operations[name];
  const dispatch = useDispatch();
  useWithoutTabBar(navigation);
  const loadCandidates = useCallback(
    () => void dispatch(moderationActions.dropdownTopicsRequested(topic.id)),
    [dispatch, topic.id],
  );
  useLayoutEffect(() => {
    loadCandidates();
    return () => void dispatch(exit());
  }, [dispatch, loadCandidates, exit]);
  useFocusEffect(
    useCallback(() => {
      if (start) dispatch(start());
    }, [dispatch, start]),
  );

  // While they load, the store still holds the last form's candidates.
  const {
    dropdownTopicsLoading: areCandidatesLoading,
    dropdownTopicsResult,
    dropdownTopicsError,
  } = useAppSelector((state) => state.topicDropdown);
  const candidates = (!areCandidatesLoading && dropdownTopicsResult) || [];
  const [pickedId, pick] = useState<number>();
  const [carryOver, setCarryOver] = useState<CarryOver>({
    subscribersValue: true,
    favoritesValue: true,
    tagsValue: true,
  });

  // An operation of a form that was closed runs on, and its result is not this form's.
  const [isSubmitted, setSubmitted] = useState(false);
  const isLoading = useAppSelector(select.isLoading);
  const result = useAppSelector(select.result);
  const isDone = useHandBack(navigation, isSubmitted ? result : null, onActionComplete, CLOSE_DELAY);

  return {
    candidates,
    areCandidatesLoading,
    haveCandidatesFailed: Boolean(dropdownTopicsError),
    loadCandidates,
    destinationId: pickedId ?? candidates[0]?.ID,
    pick,
    carryOver,
    setCarryOver,
    isLoading,
    submit: (request: Action) => {
      if (isLoading || isDone) return;
      dispatch(request);
      setSubmitted(true);
    },
  };
}

export type ModerationForm = ReturnType<typeof useModerationForm>;
