import type { ComponentType } from 'react';
import type { TextKey } from '@/i18n';
import type { Id } from '@/lib/id';
import type { IconRecord } from '../icons';
import { useLook } from '../theme/look';
import type { AppListProps } from './AppList';
import { IndexScreen } from './IndexScreen';
import type { IndexScreenProps, ListSettings } from './indexScreenProps';
import { useListSource, type ListSource } from './useListSource';

interface RowProps<Item> {
  item: Item;
  index: number;
}

/** What a feature says of one of its lists. */
export interface ListDefinition<Item, Props> extends ListSource<AppListProps<Item>['data']> {
  /** Whose list it is, where there is one for each forum, group or member. */
  parentId?: (props: Props) => Id;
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
  const { Row, empty } = definition;
  const renderItem = ({ item, index }: RowProps<Item>) => <Row item={item} index={index} />;

  const ListScreen = (props: ListScreenProps<Item> & Props) => {
    const { filter = 'all', listProps } = props;
    const { t, colors } = useLook();
    const source = useListSource(definition, filter, definition.parentId?.(props));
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

    return <IndexScreen<Item> {...source} getListProps={getListProps} {...props} filter={filter} />;
  };
  return ListScreen;
};
