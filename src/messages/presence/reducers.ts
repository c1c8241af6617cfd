/*
 * Holds the last known presence of members and the set of ids to ask about. Fetched lists, threads
 * and blocks add to the set, which the presence effect reads for its requests; the answers are
 * then merged into the map.
 */
import { Map, Set } from 'immutable';
import type { MessageThread, Presence } from '@/api/records';
import type { Id } from '@/lib/id';
import { ActionTypes as Types } from '@/store/actionTypes';
import { changeRecord } from '@/store/lists';
import { BlockTypes } from '@/store/records/contentBlocks';
import { combine, on, slice } from '@/store/slice';

/**
 * Converting to numbers makes "5" and 5 one entry. A missing list adds nothing.
 */
const watch = (watched: Set<number>, ids: readonly Id[] = []) => watched.union(ids.map(Number));
/**
 * Recipients are keyed by id, so the keys are the ids, as strings until `watch` converts them.
 */
const participants = ({ recipients }: MessageThread) => Object.keys(recipients ?? {});

export const userPresence = combine({
  onlineUsers: slice(Map<string, Presence>(), {
    // Members whom the answer doesn't name keep their earlier record.
    [Types.USER_PRESENCE_UPDATE]: (users, { onlineUsers }) => users.merge(onlineUsers),
    [Types.USER_ONLINE_STATUS_UPDATE]: (users, { id }) =>
      changeRecord(users, id, (user) => ({ ...user, status: 'online' })),
  }),
  /** Everybody who was listed since the login. */
  userIdsForOnlineStatus: slice(Set<number>(), {
    [Types.BLOCK_CONTENT_DATA_SUCCESS]: (ids, { block, response }) =>
      block?.type === BlockTypes.PLEXARN_MEMBERS ? watch(ids, response?.result) : ids,
    ...on([Types.FRIENDS_FETCH_SUCCESS, Types.MEMBERS_FETCH_SUCCESS], (ids: Set<number>, { response }) =>
      watch(ids, response.result),
    ),
    [Types.GROUP_MEMBERS_FETCH_SUCCESS]: (ids, { response }) =>
      watch(
        ids,
        response.map(({ id }) => id),
      ),
    [Types.MESSAGES_FETCH_SUCCESS]: (ids, { response }) =>
      watch(ids, Object.values(response.entities.messages ?? {}).flatMap(participants)),
    [Types.THREAD_RECIPIENTS_SUCCESS]: (ids, { response }) => watch(ids, participants(response)),
  }),
});
