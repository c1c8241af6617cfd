/*
 * Draws a scrollable menu from marker elements that draw nothing themselves. The children are
 * first sorted into groups; each group then shows its other elements, its header and a bordered
 * box of rows. The look shared by the rows is settled once here and handed to each of them, where
 * an item's own styles may override it. The empty text, the spinner and the list's header and
 * footer stand around the groups.
 */
import type { ComponentType, ReactNode, Ref } from 'react';
import {
  ActivityIndicator,
  ScrollView,
  StyleSheet,
  Text,
  View,
  type ScrollViewProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { linesOf } from '../react/useHasLargeText';
import { EmptyListView, type EmptyText } from '../lists/EmptyListView';
import type { GlobalStyles } from '../theme';
import { groupChildren, type Group } from './groups';
import { Header, Item } from './markers';
import { SettingsRow, type RowLook } from './SettingsRow';

export interface SettingsListProps extends RowLook {
  ref?: Ref<any>;
  children?: ReactNode;
  /** Of each group's rows. */
  listStyle?: StyleProp<ViewStyle>;
  /**
   * Gets the ref, the scroll props and the finished content as children, so it has to draw
   * children as `ScrollView` does; it is given no data to render from.
   */
  ListComponent?: ComponentType<any>;
  scrollViewProps?: ScrollViewProps;
  ListHeaderComponent?: ReactNode;
  ListFooterComponent?: ReactNode;
  contentContainerStyle?: StyleProp<ViewStyle>;
  loading?: boolean;
  /** What to say when there are no rows. */
  emptyText?: EmptyText;
  global?: GlobalStyles;
  online?: boolean;
}

/**
 * No children make no group, and rows without a header make one. Two headers without rows make two
 * groups, so the empty text stays away and the headers show.
 */
const hasNoRows = (groups: Group[]) => groups.length < 2 && !groups[0]?.items.length;

const List = (props: SettingsListProps) => {
  const { ListComponent = ScrollView, loading = false, emptyText, global, online } = props;
  // A given `listStyle` replaces the hairlines above and below a group instead of adding to them;
  // only the border colour stays.
  const { listStyle = looks.list } = props;
  const row: RowLook = {
    backgroundColor: props.backgroundColor ?? 'white',
    borderColor: props.borderColor ?? 'black',
    defaultItemSize: props.defaultItemSize ?? 60,
    defaultTitleStyle: props.defaultTitleStyle ?? looks.title,
    colors: props.colors,
    hookApi: props.hookApi,
  };
  // Only direct children are sorted. An `Item` inside a fragment or another component counts as
  // some other element and draws nothing, because the marker itself returns null.
  const groups = groupChildren(props.children);

  // Groups and rows are keyed by position: when an item is inserted above, state held within a row
  // stays with the place, not with the item.
  return (
    <ListComponent ref={props.ref} {...props.scrollViewProps}>
      {props.ListHeaderComponent}
      <View style={props.contentContainerStyle}>
        {emptyText && !loading && hasNoRows(groups) && (
          <EmptyListView global={global} emptyText={emptyText} online={online} />
        )}
        {groups.map(({ header, items, others }, at) => (
          <View key={`group_${at}`}>
            {others}
            {header && Boolean(header.headerText ?? header.headerStyle) && (
              <Text
                role={header.headerText ? 'heading' : undefined}
                numberOfLines={linesOf(1)}
                style={header.headerStyle}
              >
                {header.headerText}
              </Text>
            )}
            <View style={[{ borderColor: row.borderColor }, listStyle]}>
              {items.map((item, index) => (
                <SettingsRow
                  key={`item_${index}`}
                  {...row}
                  item={item}
                  index={index}
                  isLast={index === items.length - 1}
                />
              ))}
            </View>
          </View>
        ))}
      </View>
      {loading && (
        <View style={looks.loader}>
          <ActivityIndicator color={props.colors?.textIconColor} />
        </View>
      )}
      {props.ListFooterComponent}
    </ListComponent>
  );
};

/** A menu of rows in groups, described by `SettingsList.Header` and `SettingsList.Item` elements. */
export const SettingsList = Object.assign(List, { Header, Item });

const looks = StyleSheet.create({
  list: { borderTopWidth: StyleSheet.hairlineWidth, borderBottomWidth: StyleSheet.hairlineWidth },
  title: { fontSize: 16 },
  loader: { height: 70, alignItems: 'center', justifyContent: 'center' },
});
