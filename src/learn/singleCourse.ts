import { Map, Set } from 'immutable';
import type { Id } from '@/lib/id';
import { createFieldsTransform } from '@/store/lists';
import { slice } from '@/store/slice';

const initialState = {
  /** The steps of each course that was opened. */
  courseTree: Map<Id, object>(),
  /** The courses that were loaded whole. */
  loaded: Set<Id>(),
};

export const singleCourse = slice(initialState, {});

export const persistorTransform = createFieldsTransform(initialState, 'courseTree', 'loaded');
