import { List } from 'immutable';
import type { Id } from '@/lib/id';
import { isOfType } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { listsOf } from '@/store/lists';
import { answering, combine, on, slice, type Reducer } from '@/store/slice';
import { photosGone } from '../records/actions';
import { filters } from './actions';

/** The group whose album is to be filled, or 0 for the member's own albums. */
export const hostOf = (groupId?: Id) => Number(groupId) || 0;

/** These may put photos into an album. */
const mayFillAlbum = [
  ActionTypes.CREATE_ALBUM_REQUEST_SUCCESS,
  ActionTypes.CREATE_GROUP_ALBUM_REQUEST_SUCCESS,
  ActionTypes.MEDIA_UPDATE_SUCCESS,
] as const;

/**
 * All albums fill from one list, so it is emptied as soon as it is asked for on behalf of another group: what a member
 * keeps to themselves must not be there to choose for a group's album.
 */
const hostedList = (stem: 'HOSTED_PHOTOS' | 'HOSTED_VIDEOS') => {
  const request = `${stem}_FETCH_REQUESTED` as const;
  const lists = combine({
    host: slice(
      0,
      on([request], (_: number, { groupId }) => hostOf(groupId)),
    ),
    ...listsOf(filters, `${stem}_FETCH`, {
      resetOn: [`${stem}_RESET`, ...mayFillAlbum, ...photosGone],
      // What was just put into an album must not be there to choose for the next one.
      changeIds: () => on([`${stem}_RESET`, ...mayFillAlbum], () => List<Id>()),
    }),
  });
  const list: Reducer<ReturnType<typeof lists>> = lists;
  return answering<typeof list>(list.types, (state, action) => {
    const isForAnother = isOfType(action, request) && state?.host !== hostOf(action.groupId);
    return list(isForAnother ? undefined : state, action);
  });
};

export const hostedPhotos = hostedList('HOSTED_PHOTOS');
export const hostedVideos = hostedList('HOSTED_VIDEOS');
