import { View, type StyleProp, type ViewStyle } from 'react-native';
import { OfflineContent } from '@/ui/lists/OfflineContent';

/** In the place of a course's or a step's page. Custom code that replaces it gets the same two styles. */
export const OfflineView = (props: Record<'containerStyle' | 'emptyListStyle', StyleProp<ViewStyle>>) => (
  <View style={props.containerStyle}>
    <OfflineContent style={props.emptyListStyle} />
  </View>
);
