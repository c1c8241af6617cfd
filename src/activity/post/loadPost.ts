import type { Activity } from '@/api/records';
import type { Id } from '@/lib/id';
import type { Thunk } from '@/store/effects';

/** Asks the site for a post or a comment as it is now, with its text as it was written. */
export const loadPost =
  (id: Id): Thunk<Promise<Activity | undefined>> =>
  (_dispatch, getState, io) =>
    io
      .getApi(getState().config)
      .fetchActivityFull(id, { _embed: true, context: 'edit' })
      // Saved without its text as it was written, the post would lose it.
      .promise.then(({ data }) => (data.content?.raw === undefined && data.content?.rendered ? undefined : data))
      .catch(() => undefined);
