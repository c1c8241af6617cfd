import { List } from 'immutable';
import { createFieldsTransform } from '@/store/lists';
import type { Group } from '@/api/records';
import { slice } from '@/store/slice';

const initialState = { cache: List<Group>(), lastLoadedPage: 0, isLastPage: false, restoredState: false };

/** The older list of groups, which custom code may keep across starts. */
export const groups = slice(initialState, {});

export const persistorTransform = createFieldsTransform(
  { ...initialState, restoredState: true },
  'cache',
  'lastLoadedPage',
  'isLastPage',
);
