import { lastValueFrom } from 'rxjs';
import type { ForumTopic } from '@/api/records';
import type { Id } from '@/lib/id';
import { isOfType } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import type { Thunk } from '@/store/effects';
import { singleTopicRequestObservable } from './effects';

/** Asks the site for a topic as it is now, whatever the cache holds. Resolves to nothing if it doesn't come. */
export const loadTopic =
  (id: Id): Thunk<Promise<ForumTopic | undefined>> =>
  async (dispatch, getState, io) => {
    const outcome = await lastValueFrom(singleTopicRequestObservable(getState, id, io), { defaultValue: undefined });
    if (!outcome) return undefined;
    dispatch(outcome);
    return isOfType(outcome, ActionTypes.SINGLE_TOPIC_REQUEST_SUCCESS) ? outcome.topic : undefined;
  };
