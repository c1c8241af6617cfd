/*
 * Joins the ids kept under `tagTopics` with the topics map, memoized by reselect.
 */
import { createSelector } from 'reselect';
import { entitiesFromCache, idsUnder } from '@/store/lists';
import { getTopicsMap } from '../topic/selectors';

export const getTagTopics = createSelector([idsUnder('tagTopics'), getTopicsMap], entitiesFromCache);
