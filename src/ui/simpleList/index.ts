/** What lists share that have no frame of their own. */
import { Dimensions, StyleSheet } from 'react-native';

export { SectionTitleHeader } from './SectionTitleHeader';
export { SimpleListScreen, type SimpleListScreenProps } from './SimpleListScreen';

export const listStyles = StyleSheet.create({
  listContainer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  listWrap: { flex: 1, overflow: 'hidden' },
  pagerItem: { flex: 1, width: Dimensions.get('window').width },
});
