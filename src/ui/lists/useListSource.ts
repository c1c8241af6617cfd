import { useCallback, useMemo } from 'react';
import { useDispatch } from 'react-redux';
import type { Id } from '@/lib/id';
import type { Action } from '@/store/action';
import {
  getListState,
  getNestedListState,
  type ListKey,
  type ListState,
  type NestedListKey,
  type NestedListState,
} from '@/store/lists';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import type { FetchRequest } from './listRequests';

/** Where a list is kept, and how it is asked for. */
export interface ListSource<Data> {
  /** The slice that keeps the list's pages. */
  slice: ListKey | NestedListKey;
  data: (state: RootState, filter: string, parentId: any) => Data;
  /** Asks for a page; after the search term comes the parent's id, where there is one. */
  request: (filter: any, params: object, refresh: boolean, searchTerm: string, ...more: any[]) => Action;
}

/** The props with which a list frame reads a list from the store and asks for its pages. */
export const useListSource = <Data>(
  { slice, data: select, request }: ListSource<Data>,
  filter = 'all',
  parentId?: Id,
) => {
  const dispatch = useDispatch();

  const kept = useAppSelector((state) => (state[slice] as unknown as Record<string, object>)[filter]);
  const state = useMemo(() => {
    const held = { list: { [filter]: kept } } as { list: Record<string, ListState & NestedListState> };
    return parentId === undefined ? getListState(held, 'list') : getNestedListState(held, 'list', parentId);
  }, [kept, filter, parentId]);
  const data = useAppSelector((root) => select(root, filter, parentId));

  const fetchRequest = useCallback<FetchRequest>(
    (wanted, params, refresh, searchTerm, ...advanced) => {
      const parent = parentId === undefined ? [] : [parentId];
      dispatch(request(wanted, params, refresh, searchTerm, ...parent, ...advanced));
    },
    [dispatch, request, parentId],
  );
  return { ...state, filter, data, fetchRequest };
};
