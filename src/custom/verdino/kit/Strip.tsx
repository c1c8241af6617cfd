import { Children } from 'react';
import { ScrollView, View, type ScrollViewProps } from 'react-native';

interface Props extends ScrollViewProps {
  /** Between the cards, and at both ends. */
  gap?: number;
  inset?: number;
}

/** A row of cards that scrolls sideways. */
export function Strip({ gap = 0, inset = 20, contentContainerStyle, children, ...props }: Props) {
  // A browser pages from card to card, so there each card brings the room before it along.
  const isPaged = props.pagingEnabled;
  const spacing = isPaged ? { paddingEnd: inset } : { gap, paddingHorizontal: inset };
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={[spacing, contentContainerStyle]}
      {...props}
    >
      {isPaged
        ? Children.map(children, (card, at) => (
            <View style={{ flexDirection: 'row', paddingStart: at ? gap : inset }}>{card}</View>
          ))
        : children}
    </ScrollView>
  );
}
