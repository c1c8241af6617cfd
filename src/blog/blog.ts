/*
 * Builds the state of the `all` list of posts from the request, loading, success and failure types
 * of the `BLOG` family, and the transform with which that same list is persisted.
 */
import { Map, type List } from 'immutable';
import type { Id } from '@/lib/id';
import { familyOf } from '@/store/actionTypes';
import { createListReducers, createListTransform } from '@/store/lists';
import { combine, slice } from '@/store/slice';

const { request, loading, success, failure } = familyOf('BLOG');

export const blog = combine({
  all: combine({
    /** By the post that the listed ones are related to. */
    ids: slice(Map<string, List<Id>>(), {}),
    ...createListReducers('all', [request], [loading], [success], [failure], []),
  }),
});

export const persistorTransform = createListTransform(['all'], true, true);
