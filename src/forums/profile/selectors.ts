import { createSelector } from 'reselect';
import { entitiesFromCache } from '@/store/lists';
import { getRepliesCache, getTopicsMap, idsUnder } from '../topic/selectors';

export const getProfileTopics = createSelector([idsUnder('profileTopics'), getTopicsMap], entitiesFromCache);
export const getProfileReplies = createSelector([idsUnder('profileReplies'), getRepliesCache], entitiesFromCache);
