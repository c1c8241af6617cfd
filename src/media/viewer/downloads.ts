/*
 * Keeps the state of media downloads in the store. Four actions report the request, the progress,
 * the success and the failure of one item's download, and the slice files each report under its
 * activity and then its media item. A report replaces the item's entry as a whole, and the
 * selector at the end reads that entry back.
 */
import { Map } from 'immutable';
import type { Id } from '@/lib/id';
import { makeAction } from '@/store/action';
import { ActionTypes as Types } from '@/store/actionTypes';
import { slice } from '@/store/slice';
import type { RootState } from '@/store/state';

export const mediaDownloadActions = {
  activityMediaDownloadRequest: (activityId: Id, mediaId: Id) =>
    makeAction(Types.ACTIVITY_MEDIA_DOWNLOAD_REQUESTED, { activityId, mediaId }),
  activityMediaDownloadLoading: (activityId: Id, mediaId: Id, progress: number) =>
    makeAction(Types.ACTIVITY_MEDIA_DOWNLOAD_LOADING, { activityId, mediaId, progress }),
  activityMediaDownloadSuccess: (activityId: Id, mediaId: Id) =>
    makeAction(Types.ACTIVITY_MEDIA_DOWNLOAD_SUCCESS, { activityId, mediaId }),
  activityMediaDownloadFailure: (activityId: Id, mediaId: Id, error?: unknown) =>
    makeAction(Types.ACTIVITY_MEDIA_DOWNLOAD_FAIL, { activityId, mediaId, error }),
};

/**
 * Declaration merging adds the fields of these creators to the store's action types, which is how
 * the reducers below can read `progress` or `error`.
 */
declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof mediaDownloadActions> {}
}

interface Download {
  loading: boolean;
  completed: boolean;
  progress: number;
  error?: unknown;
}
/** By activity, then by media item. */
type Downloads = Record<Id, Map<number, Download> | undefined>;

/**
 * Builds on the defaults, not on the earlier entry: a failure at 40 percent leaves `progress` at
 * 0, and a new request drops the old `error`.
 */
const set = (state: Downloads, { activityId, mediaId }: { activityId: Id; mediaId: Id }, entry: Partial<Download>) => {
  const download = { loading: false, completed: false, progress: 0, ...entry };
  return { ...state, [activityId]: (state[activityId] ?? Map<number, Download>()).set(Number(mediaId), download) };
};

export const mediaDownload = slice<Downloads>(
  {},
  {
    [Types.ACTIVITY_MEDIA_DOWNLOAD_REQUESTED]: (state, action) => set(state, action, { loading: true }),
    [Types.ACTIVITY_MEDIA_DOWNLOAD_LOADING]: (state, action) =>
      set(state, action, { loading: true, progress: action.progress }),
    [Types.ACTIVITY_MEDIA_DOWNLOAD_SUCCESS]: (state, action) => set(state, action, { completed: true, progress: 100 }),
    [Types.ACTIVITY_MEDIA_DOWNLOAD_FAIL]: (state, action) => set(state, action, { error: action.error }),
  },
);

/**
 * Undefined for an item without an entry. The id passes through Number as it does in `set`,
 * because an Immutable map holds '12' and 12 as different keys.
 */
export const getMediaDownloadState = (state: RootState) => (activityId: Id, mediaId: Id) =>
  state.mediaDownload[activityId]?.get(Number(mediaId));
