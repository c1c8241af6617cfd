import { View } from 'react-native';
import type * as Phone from './index';

/** For tests, which pick by its `onPick`. */
export const DatePicker: typeof Phone.DatePicker = (props) => <View testID="date-picker" {...props} />;
