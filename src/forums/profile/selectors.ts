/*
 * Joins the ids of each profile list with the cached records, recomputing only when one of them
 * changes.
 */
import { createSelector } from 'reselect';
import { entitiesFromCache, idsUnder } from '@/store/lists';
import { getRepliesCache, getTopicsMap } from '../topic/selectors';

export const getProfileTopics = createSelector([idsUnder('profileTopics'), getTopicsMap], entitiesFromCache);
export const getProfileReplies = createSelector([idsUnder('profileReplies'), getRepliesCache], entitiesFromCache);
