import type { ScrollViewProps } from 'react-native';
import { ScrollView } from 'react-native-gesture-handler';
import { isAndroid } from '@/platform/os';

/**
 * The `renderScrollComponent` of a list of swipe rows. On Android the usual scroll view doesn't end a row's swipe, which
 * then stops the list as soon as the finger strays sideways. This one can only be pulled down where it scrolls, so a short
 * list is a little higher than its view.
 */
export const renderSwipeScroller = isAndroid
  ? (props: ScrollViewProps) => (
      <ScrollView {...props} contentContainerStyle={[props.contentContainerStyle, { minHeight: '101%' }]} />
    )
  : undefined;
