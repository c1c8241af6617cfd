import { StyleSheet } from 'react-native';
import { DEVICE_WIDTH } from '../theme/constants';

/** For the list screens of custom code. */
export const listStyles = StyleSheet.create({
  listContainer: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  listWrap: { flex: 1, overflow: 'hidden' },
  pagerItem: { flex: 1, width: DEVICE_WIDTH },
});
