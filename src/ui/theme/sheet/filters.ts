/*
 * Makes the styles of list filters: the bars, the pills and bubbles in them, and the look of an
 * active choice. The active entries set only a few keys, such as a weight and a colour, and so are
 * laid over a normal style.
 */
import { StyleSheet } from 'react-native';
import { DEVICE_WIDTH, GUTTER, LIST_FILTER_HEIGHT, SEGMENT_FILTER_HEIGHT } from '../constants';
import { FontManager } from '../fontManager';
import { centred, inRow, type Ink } from './ink';

export const filters = ({ colors, text, shade, weights, hairline, borderBelow }: Ink) => {
  // The height is fixed, so the text of size 11 has to fit into 20. With 6 units of padding on
  // each side, filterBubble's minimum width of 20 leaves 8 for the text before the bubble widens,
  // and newFilterBubble's 30 leaves 18.
  const bubble = { ...centred, height: 20, paddingHorizontal: 6 } as const;

  // photosSegmentFilterInner leaves one gutter free on each side: were the device 390 wide and
  // GUTTER 16, it would be 358. The result is fixed when the sheet is made.
  return StyleSheet.create({
    subFilterIcon: { width: 20, height: 20, marginLeft: 8 },
    filterTitle: text(20, colors.headingsColor, 'bold'),
    filterListItem: { ...inRow, minHeight: 52, paddingHorizontal: 16 },
    activeListFilter: { color: colors.textColor },
    activeBg: { backgroundColor: shade(colors.primaryColor, 0.08) },
    activeBorder: { borderWidth: hairline, borderColor: shade(colors.primaryColor, 0.4) },
    activeText: { fontWeight: weights.medium, color: colors.primaryColor },
    iosFilterHeader: { paddingHorizontal: GUTTER, backgroundColor: colors.headerBg },
    iosFilterWrap: { ...inRow, justifyContent: 'space-between' },
    iosFilterWrapInner: { ...inRow, height: LIST_FILTER_HEIGHT },
    iosFilterBottomBorder: borderBelow,
    iosSingleFilterWrap: { ...inRow, height: 34, borderRadius: 17 },
    iosSingleFilterText: text(15),
    filter: { ...inRow, height: 34, borderRadius: 17, paddingHorizontal: 14, backgroundColor: colors.filterBg },
    newFilterBubble: {
      ...bubble,
      minWidth: 30,
      borderRadius: 10,
      backgroundColor: shade(colors.primaryColor, 0.1),
    },
    newFilterBubbleText: text(11, colors.primaryColor, 'heavy'),
    filterBubble: { ...bubble, minWidth: 20, borderRadius: 6, backgroundColor: colors.filterBg },
    filterBubbleText: text(11, colors.primaryColor, 'bold'),
    filterLine: { height: hairline, backgroundColor: colors.borderColor },
    filtersRow: { ...inRow, paddingHorizontal: GUTTER },
    filtersMain: { flex: 1 },
    activeFilter: {
      fontWeight: weights.medium,
      borderBottomWidth: 2,
      borderBottomColor: colors.primaryColor,
      opacity: 1,
    },
    filterText: text(16),
    photosSegmentFilterWrapper: {
      ...centred,
      height: FontManager.applyFontHeightAdjustment(SEGMENT_FILTER_HEIGHT, 'bodyText'),
      backgroundColor: colors.headerBg,
    },
    photosSegmentFilterInner: { width: DEVICE_WIDTH - 2 * GUTTER },
  });
};
