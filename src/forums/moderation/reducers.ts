/*
 * Keeps the state of the moderation forms: one slice per operation with its loading flag,
 * resulting topic and error code, and one for the candidate topics. The epics read the loading
 * flags before they send, so each way a request can end has to set its flag back to false.
 */
import type { ForumTopic } from '@/api/records';
import { ActionTypes, familyOf } from '@/store/actionTypes';
import { on, slice } from '@/store/slice';
import { reducersWithResetStateOnActionsProvided } from '@/store/slices/reset';
import type { DropdownTopic } from './actions';

/**
 * For 'merge' the fields are mergeLoading, mergeResult and mergeErrorMessageCode.
 */
type Outcome<Name extends string> = Record<`${Name}Loading`, boolean> &
  Record<`${Name}Result`, ForumTopic | null> &
  Record<`${Name}ErrorMessageCode`, string | null>;

/** The slice of one operation, whose name begins each of its fields. */
function outcomeOf<Name extends string>(
  name: Name,
  family: 'TOPIC_MERGE' | 'TOPIC_SPLIT' | 'TOPIC_MOVE',
  clearedBy: string[],
) {
  const { loading, success, failure } = familyOf(family);
  // Builds all three fields anew each time, so no result or error of an earlier request survives
  // the next action. The cast is needed because TypeScript doesn't derive the computed keys.
  const outcome = (isLoading = false, result: ForumTopic | null = null, error: string | null = null) =>
    ({ [`${name}Loading`]: isLoading, [`${name}Result`]: result, [`${name}ErrorMessageCode`]: error }) as Outcome<Name>;
  return slice(outcome(), {
    ...on([loading], () => outcome(true)),
    ...on([success], (_state: Outcome<Name>, { destinationTopic }) => outcome(false, destinationTopic)),
    ...on([failure], (_state: Outcome<Name>, { errorCode }) => outcome(false, null, errorCode)),
    ...on(clearedBy, () => outcome()),
  });
}

interface Dropdown {
  dropdownTopicsLoading: boolean;
  dropdownTopicsResult: DropdownTopic[] | null;
  dropdownTopicsError: string | null;
}

const noTopics: Dropdown = { dropdownTopicsLoading: false, dropdownTopicsResult: null, dropdownTopicsError: null };

/**
 * Loading changes only the flag and keeps the old list. Success and failure start from noTopics,
 * which clears the flag and the other field.
 */
const topicDropdown = slice(noTopics, {
  [ActionTypes.DROPDOWN_TOPICS_IN_PROGRESS]: (state) => ({ ...state, dropdownTopicsLoading: true }),
  [ActionTypes.DROPDOWN_TOPICS_SUCCESS]: (_state, { topics }) => ({ ...noTopics, dropdownTopicsResult: topics }),
  [ActionTypes.DROPDOWN_TOPICS_FAILURE]: (_state, { errorCode }) => ({ ...noTopics, dropdownTopicsError: errorCode }),
});

/**
 * A change of site or a logout resets all four slices. Move has no start action among those that
 * clear it, so it depends on the stop action.
 */
export const moderationReducers = reducersWithResetStateOnActionsProvided(
  ActionTypes.CHANGE_URL,
  ActionTypes.LOGOUT,
)({
  merge: outcomeOf('merge', 'TOPIC_MERGE', [ActionTypes.TOPIC_MERGE_START, ActionTypes.TOPIC_MERGE_LOADING_STOPPED]),
  split: outcomeOf('split', 'TOPIC_SPLIT', [ActionTypes.TOPIC_SPLIT_START, ActionTypes.TOPIC_SPLIT_LOADING_STOPPED]),
  move: outcomeOf('move', 'TOPIC_MOVE', [ActionTypes.TOPIC_MOVE_LOADING_STOPPED]),
  topicDropdown,
});
