/*
 * Maps labelled values onto a control that works with positions, and takes its colours from the
 * theme by whether the header is dark. The choice is kept by the owner, which gets the new value
 * through filterClickCallBack.
 */
import { rgba2hex } from '@/lib/colors';
import { useLook, type Look } from '../theme/look';
import { FontWeights } from '../theme';
import { SegmentedControl } from '../widgets';

interface Props<Value> extends Look {
  filters: { label: string; value: Value }[];
  selectedFilter?: Value;
  filterClickCallBack: (value: Value) => unknown;
  headerIsDark?: boolean;
  fontSizeAdjustment?: number;
}

/** Two or three filters as the segments of one control, in colours that suit the header. */
export const SegmentedFilter = <Value extends string | number>(props: Props<Value>) => {
  const { filters, selectedFilter, filterClickCallBack, headerIsDark, fontSizeAdjustment } = props;
  const { global, colors } = useLook(props);

  // The order matters: text of the chosen segment, text of the others, then the ground behind them
  // all.
  const [activeColor, inactiveColor, backgroundColor] = headerIsDark
    ? [colors.lightSearchColor, colors.searchPlaceholderLightColor, colors.lightSearchBg]
    : [colors.searchColor, colors.searchPlaceholderColor, colors.searchBgColor];
  // The selected text would vanish on a pill of its own colour.
  const isHidden = [activeColor, rgba2hex(activeColor ?? '')].includes(colors.headerBg);

  // Positions lead both ways between segments and filters, so the labels must keep the order of
  // the filters. With values a and b and b selected the index is 1; a value that isn't among them
  // gives -1.
  return (
    <SegmentedControl
      values={filters.map(({ label }) => label)}
      selectedIndex={filters.findIndex(({ value }) => value === selectedFilter)}
      onChange={({ nativeEvent }) => filterClickCallBack(filters[nativeEvent.selectedSegmentIndex]!.value)}
      fontStyle={[global.itemMeta, { color: inactiveColor }]}
      activeFontStyle={{ color: activeColor, fontWeight: FontWeights.semiBold }}
      itemBgColor={isHidden ? inactiveColor : colors.headerBg}
      backgroundColor={backgroundColor}
      fontSizeAdjustment={fontSizeAdjustment}
    />
  );
};
