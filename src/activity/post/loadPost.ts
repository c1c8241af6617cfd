import { isRefused } from '@/api';
import type { Activity } from '@/api/records';
import type { Id } from '@/lib/id';
import type { Thunk } from '@/store/effects';
import { getActivityById } from '../cache/selectors';
import type { ActivityRecord } from '../cache/record';

/** Saved without its text as it was written, the post would lose it. */
const isWhole = ({ content }: Pick<ActivityRecord, 'content'>) => content?.raw !== undefined || !content?.rendered;

/** Asks the site for a post or a comment as it is now, with its text as it was written. */
export const loadPost =
  (id: Id): Thunk<Promise<Activity | undefined>> =>
  async (_dispatch, getState, io) => {
    const api = io.getApi(getState().config);
    try {
      const { data } = await api.fetchActivityFull(id, { _embed: true, context: 'edit' }).promise;
      return isWhole(data) ? data : undefined;
    } catch (failure) {
      // A site may give some only in lists, as scheduled posts, that can still be edited.
      const known = isRefused(failure) ? getActivityById(getState())(id) : undefined;
      return known && isWhole(known) ? known : undefined;
    }
  };
