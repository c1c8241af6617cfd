import type { ComponentType } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { LoadingPlaceholder, type LoadingPlaceholderProps } from '@/ui/loaders';
import { useIsDue } from '@/ui/react/useIsDue';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { calcImageDimensions } from '../cardSize';
import { WidgetTitle, type WidgetTitleProps } from './WidgetHeader';

type Shapes = Pick<LoadingPlaceholderProps, 'navigation'> & Pick<ReturnType<typeof useLook>, 'global' | 'colors'>;

export interface WidgetPlaceholderProps extends WidgetTitleProps, Pick<Shapes, 'navigation'> {
  count?: number;
  /** Nothing shows for this many milliseconds. */
  delay?: number;
}

/**
 * Without a count one item is drawn, and it isn't marked as last, since 1 is compared with
 * undefined. With a count of 4 the items are at 0 to 3, and the one at 3 is last.
 */
const placeholderOf = (Item: ComponentType<{ shapes: Shapes; isLast: boolean }>, arrangement?: ViewStyle) =>
  function WidgetPlaceholder({ count, delay, navigation, ...head }: WidgetPlaceholderProps) {
    const { global, colors } = useLook(head);
    const shapes = { global, colors, navigation };
    // Leaves only after both hooks have run, as React needs the same hooks in each render.
    if (!useIsDue(delay)) return null;
    return (
      <View aria-busy testID="widget-placeholder">
        <View style={[styles.head, { marginTop: head.title ? 1.5 * GUTTER : 10 }]}>
          {Boolean(head.title) && (
            <>
              <WidgetTitle {...head} />
              <LoadingPlaceholder {...shapes} width="15%" height={global.seeLink.fontSize} />
            </>
          )}
        </View>
        <View style={arrangement}>
          {Array.from({ length: count || 1 }, (_, at) => (
            <Item key={at} shapes={shapes} isLast={at + 1 === count} />
          ))}
        </View>
      </View>
    );
  };

/**
 * The border belongs to the text column, so it starts after the avatar, and the last row has none.
 */
export const WidgetListPlaceholder = placeholderOf(({ shapes, isLast }) => (
  <View style={styles.row}>
    <LoadingPlaceholder {...shapes} type="avatar" size={60} />
    <View style={[styles.lines, !isLast && shapes.global.bottomBorder]}>
      <LoadingPlaceholder {...shapes} width="80%" />
      <LoadingPlaceholder {...shapes} width="40%" />
    </View>
  </View>
));

export const WidgetCardsPlaceholder = placeholderOf(
  ({ shapes }) => {
    // On a phone 390 wide, (390 - 34 - 18) / 2 gives a width of 169 and a height of about 124.4. A
    // tablet gets 163 and about 120.
    const { calcWidth: width, calcHeight: height } = calcImageDimensions(true);
    const { blogItemImageStyle, blogItemTitle } = shapes.global;
    return (
      <View style={[styles.card, { width }]}>
        <LoadingPlaceholder {...shapes} type="image" width={width} height={height} style={blogItemImageStyle} />
        <View style={styles.cardLines}>
          <LoadingPlaceholder {...shapes} width="80%" height={blogItemTitle.fontSize} />
          <LoadingPlaceholder {...shapes} width="60%" height={blogItemTitle.fontSize} />
        </View>
      </View>
    );
  },
  { flexDirection: 'row', paddingStart: GUTTER },
);

/**
 * Half a gutter from the row and 0.4 from the face put the first avatar at 0.9 of a gutter. Faces
 * beyond the edge are cut off, as this row doesn't scroll.
 */
export const WidgetAvatarsPlaceholder = placeholderOf(
  ({ shapes }) => (
    <View style={styles.face}>
      <LoadingPlaceholder {...shapes} type="avatar" size={60} />
    </View>
  ),
  { flexDirection: 'row', paddingStart: GUTTER / 2, overflow: 'hidden' },
);

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', marginBottom: 10, marginHorizontal: GUTTER },
  row: { flexDirection: 'row', alignItems: 'center', paddingStart: GUTTER },
  lines: { flex: 1, gap: 6, marginStart: 12, paddingVertical: GUTTER, paddingEnd: GUTTER },
  card: { marginEnd: GUTTER, marginTop: 5, paddingBottom: GUTTER },
  cardLines: { gap: 6, marginTop: 10, paddingEnd: GUTTER },
  face: { paddingStart: GUTTER / 2.5, paddingVertical: GUTTER / 2 },
});
