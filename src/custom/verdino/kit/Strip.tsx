import { ScrollView, type ScrollViewProps } from 'react-native';

interface Props extends ScrollViewProps {
  /** Between the cards, and at both ends. */
  gap?: number;
  inset?: number;
}

/** A row of cards that scrolls sideways. */
export const Strip = ({ gap = 0, inset = 20, contentContainerStyle, ...props }: Props) => (
  <ScrollView
    horizontal
    showsHorizontalScrollIndicator={false}
    contentContainerStyle={[{ gap, paddingHorizontal: inset }, contentContainerStyle]}
    {...props}
  />
);
