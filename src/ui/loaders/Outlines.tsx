import { Fragment, type ReactNode } from 'react';
import { View, type ViewStyle } from 'react-native';
import { DelayedLoader } from './DelayedLoader';

interface Props {
  count?: number;
  /** In milliseconds; without one the outlines show at once. */
  delay?: number;
  style?: ViewStyle;
  children: (row: number) => ReactNode;
}

/** Repeats the outline of a row that is on its way. A screen reader finds one busy element for all of them. */
export const Outlines = ({ count = 1, delay, style, children }: Props) => (
  <DelayedLoader loaderDelay={delay} renderChildrenDirectly>
    <View accessible role="progressbar" aria-busy style={style}>
      {Array.from({ length: count }, (_, row) => (
        <Fragment key={row}>{children(row)}</Fragment>
      ))}
    </View>
  </DelayedLoader>
);
