/*
 * Supplies the parts that rows of filters are built from: a pill to press, its text, the button
 * for all filters and a placeholder for loading. None of them keeps state; flags in the props pick
 * the colours through inkOf and frameOf. FilterLabel hands no flags to its children, so a caller
 * must give `isActive` and `disabled` to the Label inside as well.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { LayoutRectangle, StyleProp, ViewStyle } from 'react-native';
import { Icon } from '../icons';
import { DelayedLoader, LoadingPlaceholder } from '../loaders';
import { useLook, type Look } from '../theme/look';
import { FontManager, MAX_SCALE_IN_BARS } from '../theme';

interface LabelProps extends Look {
  disabled?: boolean;
  isActive?: boolean;
  children?: ReactNode;
}

/**
 * Disabled wins over active: a label with both flags gets descTextColor, not the link colour.
 */
const inkOf = ({ disabled, isActive }: LabelProps, { colors }: Required<Look>) => {
  if (disabled) return colors.descTextColor;
  return isActive ? colors.linkColor : colors.textColor;
};

/** The text of a chip. */
export const Label = (props: LabelProps) => {
  const look = useLook(props);
  return (
    <Text
      numberOfLines={1}
      maxFontSizeMultiplier={MAX_SCALE_IN_BARS}
      style={[look.global.textAlt, styles.label, { color: inkOf(props, look) }]}
    >
      {props.children}
    </Text>
  );
};

/**
 * Shared by the pill and the button for all filters, so both show the active state alike.
 */
const frameOf = (isActive: boolean | undefined, { global }: Required<Look>) =>
  isActive ? [global.activeBg, global.activeBorder] : styles.inactive;

interface ChipProps extends LabelProps {
  'aria-label'?: string;
  onPress?: () => unknown;
  /**
   * Widens the end margin from 6 to 20, which leaves room after the last pill when the row is
   * scrolled to its end.
   */
  isLast?: boolean;
  style?: StyleProp<ViewStyle>;
  /**
   * Gets the rectangle out of the layout event, with x and y relative to the pill's parent.
   */
  onLayout?: (place: LayoutRectangle) => unknown;
}

/** A pill to press, that may say what is chosen. */
export const FilterLabel = (props: ChipProps) => {
  const { onPress, disabled, isActive, isLast, style, onLayout, children } = props;
  const look = useLook(props);
  // The order of styles below matters: the caller's `style` comes last and so can replace the
  // padding or the frame. The hit slop reaches 7 up and down but not sideways, where neighbours
  // stand only 6 apart and would take each other's presses.
  const { iosSingleFilterWrap, row } = look.global;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      aria-label={props['aria-label']}
      aria-selected={isActive}
      activeOpacity={1}
      hitSlop={{ top: 7, bottom: 7 }}
      disabled={disabled}
      onPress={onPress}
      onLayout={onLayout && (({ nativeEvent }) => void onLayout(nativeEvent.layout))}
    >
      <View
        style={[
          iosSingleFilterWrap,
          row,
          styles.chip,
          { height: FontManager.applyFontHeightAdjustment(30, 'bodyText'), marginEnd: isLast ? 20 : 6 },
          frameOf(isActive, look),
          style,
        ]}
      >
        {children}
      </View>
    </TouchableOpacity>
  );
};

interface AllProps extends Look {
  onPress: () => unknown;
  active?: boolean;
}

/** Opens all filters at once. */
export const AllFiltersButton = (props: AllProps) => {
  const look = useLook(props);
  // The spoken label reuses a text that has a slot for a filter's name; the slot is left empty and
  // trim() removes a space left at either end. The button is 30 by 30, and the slop of 7 on each
  // side makes it 44 to the finger.
  const { global, colors, t } = look;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      aria-label={t('common:filterText', { filterType: '' }).trim()}
      activeOpacity={1}
      hitSlop={7}
      onPress={props.onPress}
    >
      <View style={[global.iosSingleFilterWrap, styles.all, frameOf(props.active, look)]}>
        <Icon
          icon={{ fontIconName: 'filter-alt', weight: 400 }}
          tintColor={props.active ? colors.linkColor : colors.textIconColor}
          styles={styles.allIcon}
        />
      </View>
    </TouchableOpacity>
  );
};

interface PlaceholderProps extends Look {
  navigation?: { isFocused: () => boolean };
  /** In milliseconds: a row that comes sooner needs no placeholder. */
  delay?: number;
}

/** Stands where chips will be. */
export const FilterRowPlaceholder = ({ delay, navigation, colors, global }: PlaceholderProps) => {
  // Both placeholders take the same props. A radius of 15 is half the height of 30, which gives
  // the round ends of a pill.
  const chip = { type: 'metaTextLine', height: 30, width: 100, borderRadius: 15, colors, global, navigation } as const;
  return (
    <DelayedLoader loaderDelay={delay} renderChildrenDirectly>
      <View style={styles.placeholders}>
        <LoadingPlaceholder {...chip} />
        <LoadingPlaceholder {...chip} />
      </View>
    </DelayedLoader>
  );
};

/**
 * Label text is cut to one line at a width of 140. The pill's end padding is smaller than its
 * start padding because an arrow or badge brings its own end margin; rows without arrows set a
 * larger one.
 */
const styles = StyleSheet.create({
  label: { maxWidth: 140 },
  chip: { paddingStart: 12, paddingEnd: 6 },
  inactive: { borderWidth: 1, borderColor: 'rgba(141, 143, 151, 0.3)' },
  all: { width: 30, height: 30, marginEnd: 6, justifyContent: 'center' },
  allIcon: { width: 24, height: 24 },
  placeholders: { flexDirection: 'row', alignSelf: 'flex-start', gap: 5 },
});
