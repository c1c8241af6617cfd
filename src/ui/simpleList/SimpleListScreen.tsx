/*
 * Joins the requests, the settings and the filter header of a list into one `AppList`. The props
 * go to `useListRequests` first, as `useListSettings` needs its result; then `getListProps` has
 * the last word on what the list receives. The filters go in as the list's own header component.
 */
import { StyleSheet, View } from 'react-native';
import type { WithConfig } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppList } from '../lists/AppList';
import { FilterArea } from '../lists/FilterArea';
import type { IndexScreenProps } from '../lists/indexScreenProps';
import { useListRequests } from '../lists/useListRequests';
import { useListSettings } from '../lists/useListSettings';
import { withOnlineStatus } from '../lists/withOnlineStatus';
import { useTheme } from '../theme';

export interface SimpleListScreenProps<Item = any> extends IndexScreenProps<Item> {
  hideFilters?: boolean;
}

const Header = (props: SimpleListScreenProps) => {
  const { Before, After, hideFilters, getCount, filter } = props;
  const { colors } = useTheme();
  return (
    <View style={[styles.header, { backgroundColor: colors.headerBg }]}>
      {Before && <Before />}
      <FilterArea inputs={props} count={getCount(filter)} hasFilterRow={!hideFilters} />
      {After && <After />}
    </View>
  );
};

/**
 * Made once out here, so that each render hands on the same object.
 */
const noSearch = { searchTerm: '', searchToggled: false };

const List = (props: SimpleListScreenProps) => {
  const { global } = useTheme();
  // Serves as the list's key: a new hash mounts the list afresh, which drops state such as its
  // scroll position.
  const configHash = useAppSelector(({ config }: WithConfig) => config.hash);
  const requests = useListRequests(props);
  // The offset stands before the spread, so a caller's own `progressViewOffsetAndroid` replaces
  // the 0.
  const settings = useListSettings({ progressViewOffsetAndroid: 0, ...props }, noSearch, requests, 0);
  return (
    <View style={[global.listWrap, styles.list, props.listWrapStyle]}>
      <AppList key={configHash} {...props.getListProps({ ...settings, ListHeaderComponent: <Header {...props} /> })} />
    </View>
  );
};

/** A list that is a part of another screen, without a header that follows it. */
export const SimpleListScreen = withOnlineStatus(List);

const styles = StyleSheet.create({
  header: { width: '100%', justifyContent: 'flex-end' },
  list: { flex: 1, zIndex: 1 },
});
