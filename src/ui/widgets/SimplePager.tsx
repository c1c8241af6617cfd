/*
 * Shows one of its children at a time and lets the owner switch through the `setPage` of its ref.
 */
import { Children, useImperativeHandle, useState, type ReactNode, type Ref } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

interface Props {
  ref?: Ref<{ setPage: (index: number) => void }>;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** Where it starts. */
  selectedTab?: number;
  onPageSelected?: (event: { nativeEvent: { position: number } }) => unknown;
}

/** Pages of which only one is drawn, and which can't be swiped. */
export const SimplePager = ({ ref, children, style, selectedTab = 0, onPageSelected }: Props) => {
  // `selectedTab` counts only on the first render; later changes to it don't turn the page.
  const [page, setPage] = useState(selectedTab);
  useImperativeHandle(ref, () => ({
    setPage: (position) => {
      setPage(position);
      onPageSelected?.({ nativeEvent: { position } });
    },
  }));
  // `toArray` drops null and false children, so positions count only the rest.
  return <View style={style}>{Children.toArray(children)[page]}</View>;
};
