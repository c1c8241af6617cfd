import { useCallback, useMemo, type ComponentType } from 'react';
import { useDispatch } from 'react-redux';
import type { TextKey } from '@/i18n';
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
import type { IconRecord } from '../icons';
import { useLook } from '../theme/look';
import type { AppListProps } from './AppList';
import { IndexScreen } from './IndexScreen';
import type { IndexScreenProps, ListSettings } from './indexScreenProps';
import type { FetchRequest } from './listRequests';

interface RowProps<Item> {
  item: Item;
  index: number;
}

/** What a feature says of one of its lists. */
interface ListDefinition<Item, Props> {
  /** The slice that keeps the list's pages. */
  slice: ListKey | NestedListKey;
  /** Whose list it is, where there is one for each forum, group or member. */
  parentId?: (props: Props) => Id;
  data: (state: RootState, filter: string, parentId: any) => AppListProps<Item>['data'];
  /** Asks for a page; after the search term comes the parent's id, where there is one. */
  request: (filter: any, params: object, refresh: boolean, searchTerm: string, ...more: any[]) => Action;
  Row: ComponentType<RowProps<Item>>;
  /** What an empty list says; both texts are translation keys. */
  empty: { title: TextKey; text?: TextKey; icon: IconRecord };
}

/** What a screen may still say of its list. */
export type ListScreenProps<Item> = Partial<IndexScreenProps<Item>> & { listProps?: AppListProps<Item> };

/**
 * A whole list screen from where its list is kept, how it is asked for and how a row looks:
 *
 *     const ForumsList = listScreen({ slice: 'forums', data: getForums, request: loadForums, Row: ForumRow, empty });
 *
 * It is what a `FilteredListContainer` draws, or a screen by itself, which then names its `filter`.
 */
export const listScreen = <Item, Props extends object = object>(definition: ListDefinition<Item, Props>) => {
  const { slice, Row, empty, request } = definition;
  const renderItem = ({ item, index }: RowProps<Item>) => <Row item={item} index={index} />;

  const ListScreen = (props: ListScreenProps<Item> & Props) => {
    const { filter = 'all', listProps } = props;
    const { t, colors } = useLook();
    const dispatch = useDispatch();
    const parentId = definition.parentId?.(props);

    const kept = useAppSelector((state) => (state[slice] as unknown as Record<string, object>)[filter]);
    const state = useMemo(() => {
      const held = { list: { [filter]: kept } } as { list: Record<string, ListState & NestedListState> };
      return parentId === undefined ? getListState(held, 'list') : getNestedListState(held, 'list', parentId);
    }, [kept, filter, parentId]);
    const data = useAppSelector((root) => definition.data(root, filter, parentId));

    const fetchRequest = useCallback<FetchRequest>(
      (wanted, params, refresh, searchTerm, ...advanced) => {
        const parent = parentId === undefined ? [] : [parentId];
        dispatch(request(wanted, params, refresh, searchTerm, ...parent, ...advanced));
      },
      [dispatch, parentId],
    );
    const getListProps = (settings: ListSettings<Item>): AppListProps<Item> => ({
      ...settings,
      renderItem,
      emptyText: {
        title: t(empty.title),
        text: empty.text && t(empty.text),
        icon: empty.icon,
        color: colors.borderColor,
      },
      ...listProps,
    });

    const list = { ...state, data, fetchRequest, getListProps };
    return <IndexScreen<Item> {...list} {...props} filter={filter} />;
  };
  return ListScreen;
};
