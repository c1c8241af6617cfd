/*
 * Runs a moderation form from opening to closing. On mount it asks for candidate topics; the
 * choices live in local state, with the title also kept as a draft; `submit` sends the request,
 * and the topic that comes back is passed to useHandBack, which takes the user on from the form.
 * On unmount the exit action tells the epics to stop waiting. The screens only render what the
 * hook returns and build the request action.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useLayoutEffect, useState } from 'react';
import { useDispatch } from 'react-redux';
import type { ForumTopic } from '@/api/records';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { useWithoutTabBar, type ParamsOf, type ScreenInputs } from '@/navigation';
import type { Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { useAppSelector } from '@/store/react/useAppSelector';
import { CLOSE_DELAY, useHandBack } from '../useHandBack';
import { moderationActions, type CarryOver } from './actions';

/**
 * Only merge and split have a start action. For move, gaining focus dispatches nothing.
 */
const operations = {
  merge: {
    start: moderationActions.mergeStart,
    exit: moderationActions.mergeExit,
    success: ActionTypes.TOPIC_MERGE_SUCCESS,
    failure: ActionTypes.TOPIC_MERGE_FAILURE,
  },
  split: {
    start: moderationActions.splitStart,
    exit: moderationActions.splitExit,
    success: ActionTypes.TOPIC_SPLIT_SUCCESS,
    failure: ActionTypes.TOPIC_SPLIT_FAILURE,
  },
  move: {
    start: undefined,
    exit: moderationActions.moveExit,
    success: ActionTypes.TOPIC_MOVE_SUCCESS,
    failure: ActionTypes.TOPIC_MOVE_FAILURE,
  },
} as const;

/** What the moderator has chosen. What they haven't touched is missing. */
interface Choices {
  destinationId?: number;
  carryOver?: CarryOver;
  /** Of a new topic. */
  title?: string;
  isNew?: boolean;
}

/** What the three forms have alike: the candidates, the choices, and what follows from the result. */
export function useModerationForm(
  name: keyof typeof operations,
  navigation: ScreenInputs['navigation'],
  { topic, reply, onActionComplete }: ParamsOf<'MergeTopicScreen'> & Partial<ParamsOf<'SplitReplyScreen'>>,
) {
  const { start, exit, success, failure } = operations[name];
  const dispatch = useDispatch();
  useWithoutTabBar(navigation);
  // Also returned to the form, so that it can ask again after a failure.
  const loadCandidates = useCallback(
    () => void dispatch(moderationActions.dropdownTopicsRequested(topic.id)),
    [dispatch, topic.id],
  );
  // A layout effect runs before the first paint, so loading is already on when the form appears.
  // The cleanup also runs if the topic changes, which ends the old wait before the new request.
  useLayoutEffect(() => {
    loadCandidates();
    return () => void dispatch(exit());
  }, [dispatch, loadCandidates, exit]);
  // Clears the last outcome of this operation each time the form gains focus, which includes
  // coming back from the picker.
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

  // The key names operation and subject, such as 'split of reply 12' or 'merge of topic 1001', so
  // that drafts of different forms stay apart.
  const kept = useDraft<Pick<Choices, 'title'>>(`${name} of ${reply ? `reply ${reply.id}` : `topic ${topic.id}`}`);
  const [choices, setChoices] = useState<Choices | undefined>(kept.draft);
  // Falls back to the first candidate if nothing was chosen or the chosen one is no longer listed.
  // Without candidates it is undefined.
  const picked = candidates.find(({ ID }) => ID === choices?.destinationId) ?? candidates[0];
  // Merges into the earlier choices: setting a title keeps the destination. carryOver is replaced
  // whole, so callers must pass all its flags.
  const choose = (chosen: Choices) => setChoices((all) => ({ ...all, ...chosen }));
  const [destination, setDestination] = useState<ForumTopic>();
  const { send, isSending, ...sending } = useFormRequest(
    [success],
    [failure],
    ({ destinationTopic }) => setDestination(destinationTopic),
    { hasToast: true },
  );
  // An untouched title gives no draft at all, while one that was emptied by hand is still a
  // choice.
  const discard = useFormDraft(kept, choices?.title === undefined ? undefined : { title: choices.title }, sending);
  const isDone = useHandBack(navigation, destination, onActionComplete, CLOSE_DELAY);

  // The order of the spreads matters: choices override the defaults, and the checked destination
  // comes last so that an outdated ID can't win.
  return {
    candidates,
    areCandidatesLoading,
    haveCandidatesFailed: Boolean(dropdownTopicsError),
    loadCandidates,
    choices: {
      isNew: true,
      carryOver: { subscribersValue: true, favoritesValue: true, tagsValue: true },
      ...choices,
      destinationId: picked?.ID,
    },
    choose,
    isLoading: isSending,
    // The form stays up for a moment after success. A press in that time must not repeat the
    // operation.
    submit: (request: Action) => {
      if (!isDone) send(request);
    },
    // The draft goes first; otherwise the cancelled title would be there when the form opens
    // again.
    cancel: () => {
      discard();
      navigation.goBack();
    },
  };
}

export type ModerationForm = ReturnType<typeof useModerationForm>;
