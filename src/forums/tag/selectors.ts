import { createSelector } from 'reselect';
import { entitiesFromCache } from '@/store/lists';
import { getTopicsMap, idsUnder } from '../topic/selectors';

export const getTagTopics = createSelector([idsUnder('tagTopics'), getTopicsMap], entitiesFromCache);
