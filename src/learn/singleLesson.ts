/*
 * Keeps lessons and lists of topics by id, with the lessons whose video was watched, and names all
 * three fields for the transform that stores them.
 */
import { Map, Set, type List } from 'immutable';
import type { Id } from '@/lib/id';
import { createFieldsTransform } from '@/store/lists';
import type { LearnTopic, Lesson } from '@/api/records';
import { slice } from '@/store/slice';

const initialState = {
  cache: Map<Id, Lesson>(),
  topicsCache: Map<Id, List<LearnTopic>>(),
  /** The lessons whose video has played to its end. */
  videoWatched: Set<Id>(),
};

export const singleLesson = slice(initialState, {});

export const persistorTransform = createFieldsTransform(initialState, 'cache', 'topicsCache', 'videoWatched');
