/*
 * Finds the related posts of one post by looking up its stored ids in the blog cache; ids not yet
 * received count as an empty list.
 */
import { createSelector } from 'reselect';
import type { Id } from '@/lib/id';
import { entitiesFromCache } from '@/store/lists';
import type { RootState } from '@/store/state';
import { getBlogCache } from '../posts/selectors';

export const getRelatedPosts = createSelector(
  [({ blogSingleRelatedPosts }: RootState, id: Id) => blogSingleRelatedPosts.get(String(id)), getBlogCache],
  (ids, cache) => entitiesFromCache(ids ?? [], cache),
);
