/*
 * Draws the pieces of the matrix board: the title of a cell, a value as a pill, and the dashed
 * placeholder. Both kinds of title are HTML and go through `HtmlRenderer` with `deadLinks` and
 * narrow images. Theme colours pass through `onWhite` or `inkOn` first, so that the text contrasts
 * with what lies behind it.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { deadLinks } from '@/content/html/fallbackLinks';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { imgRendererSvg } from '@/content/html/renderers';
import { TruncatedHtml } from '@/content/html/TruncatedHtml';
import { inkOn, isColorDark } from '@/lib/colors';
import { Icon } from '@/ui/icons';
import { FontWeights, useTheme } from '@/ui/theme';
import type { OptionInputs } from './MatrixDragBoard';

/** The board is white on every site, where a dark site's light text couldn't be read. */
const onWhite = (color: string) => (isColorDark(color) ? color : 'rgb(33,28,68)');

/**
 * Both props are strings, so `memo` skips the redraw while their contents are equal, even if the
 * board passes a new cell object.
 */
export const MatrixCellTitle = memo(({ title, backgroundColor }: { title: string; backgroundColor: string }) => {
  const { global, colors } = useTheme();
  return (
    <HtmlRenderer
      source={{ html: title }}
      allowedAllTags
      baseStyle={{ ...global.text, color: onWhite(colors.textColor) }}
      renderersProps={deadLinks}
      renderers={{ img: imgRendererSvg({ maxWidth: 60 }) }}
      containerStyle={[styles.cellTitle, { backgroundColor }]}
    />
  );
});

/** A value as a pill, coloured while it floats or lies on a cell. */
export const MatrixValue = memo(
  ({ option, isDragging, bound, xLocationCallback }: OptionInputs & { bound?: boolean }) => {
    const { global, colors } = useTheme();
    // A bound value keeps the highlight colour at rest, a free one has it just while it is
    // dragged.
    const isColoured = bound || isDragging;
    const color = isColoured ? inkOn(colors.highlightColor) : onWhite(colors.textColor);
    // The grip reports its own x plus 20: after the padding of 16, in a row from left to right,
    // that is 36. When `inSheet` is set, the pill's `color` is left out, because it was picked for
    // the pill's background.
    return (
      <View style={[styles.pill, { backgroundColor: isColoured ? colors.highlightColor : '#fff' }]}>
        <View style={styles.grip} onLayout={({ nativeEvent }) => xLocationCallback?.(nativeEvent.layout.x + 20)}>
          <Icon
            icon={{ fontIconName: 'grip-v', weight: 400 }}
            tintColor={isColoured ? color : '#C6C6C8'}
            styles={styles.icon}
          />
        </View>
        <View style={styles.title}>
          <TruncatedHtml
            content={option.title}
            size={90}
            showModalOnMore
            skipLoading
            style={{ color: isColoured ? color : colors.linkColor }}
          >
            {(html, inSheet) => (
              <HtmlRenderer
                source={{ html }}
                allowedAllTags
                baseStyle={{ ...global.textAlt, fontWeight: FontWeights.semiBold, ...(!inSheet && { color }) }}
                renderersProps={deadLinks}
                renderers={{ img: imgRendererSvg({ maxWidth: 50 }) }}
              />
            )}
          </TruncatedHtml>
        </View>
      </View>
    );
  },
);

export const MatrixPlaceholder = () => <View style={styles.placeholder} />;

/**
 * At the minimum height of 40 the pill's radius of 20 makes its ends half circles. The grip takes
 * no touches itself, so they go to the views around it.
 */
const styles = StyleSheet.create({
  cellTitle: { alignSelf: 'stretch', marginVertical: 8 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 40,
    paddingHorizontal: 16,
    paddingVertical: 4,
    borderRadius: 20,
  },
  grip: { pointerEvents: 'none' },
  icon: { width: 10, height: 15 },
  title: { flexShrink: 1 },
  placeholder: {
    flex: 1,
    borderRadius: 20,
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderColor: '#385DFF',
    backgroundColor: '#EDEEF2',
  },
});
