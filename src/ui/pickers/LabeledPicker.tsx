/*
 * Lays out a label, a description and a bordered row that holds a SelectPicker and an arrow. It
 * keeps no state: the choice lives with the caller, and the props that aren't about looks go on to
 * the picker, which calls back here to have the chosen text drawn.
 */
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { linesOf } from '../react/useHasLargeText';
import { Icon, type IconStyle } from '../icons';
import { useTheme } from '../theme';
import { SelectPicker, type SelectPickerProps } from './SelectPicker';

/**
 * The two left out are set here, so a caller can't replace the drawn text or turn swiping back on.
 */
interface Props extends Omit<SelectPickerProps, 'renderTrigger' | 'disableSwipe'> {
  label?: string;
  labelStyle?: StyleProp<TextStyle>;
  description?: string;
  descriptionStyle?: StyleProp<TextStyle>;
  placeholder?: string;
  placeholderStyle?: StyleProp<TextStyle>;
  dropDownStyle?: StyleProp<ViewStyle>;
  /** Of the chosen text. */
  itemStyle?: StyleProp<TextStyle>;
  /** Of what is pressed. The text stands in its middle. */
  pickerStyle?: StyleProp<ViewStyle>;
  arrowStyle?: IconStyle;
  hideArrow?: boolean;
}

/** A form's row with one choice among several. */
export const LabeledPicker = ({ label, description, placeholder, style, ...props }: Props) => {
  const { labelStyle, descriptionStyle, placeholderStyle, dropDownStyle, itemStyle, pickerStyle, ...others } = props;
  // What remains after both steps is meant for SelectPicker alone; a new prop for this row's looks
  // has to be taken out here too, or it is passed on.
  const { arrowStyle, hideArrow, ...picker } = others;
  const { colors } = useTheme();

  const renderTrigger = (value: string | undefined) => {
    // Options are looked up by value. No value, a value without an option and an empty text all
    // end in the placeholder and its style.
    const text = value === undefined ? '' : picker.options?.[value];
    return (
      <Text numberOfLines={linesOf(1)} style={[itemStyle, !text && placeholderStyle]}>
        {text || placeholder}
      </Text>
    );
  };
  // The visible label also names the picker for screen readers, unless the caller passes an
  // accessibilityLabel, which is spread after it and wins.
  return (
    <View style={style}>
      {label ? <Text style={labelStyle}>{label}</Text> : null}
      {description ? <Text style={descriptionStyle}>{description}</Text> : null}
      <View style={[styles.row, { borderColor: colors.borderColor }, dropDownStyle]}>
        <SelectPicker
          accessibilityLabel={label}
          {...picker}
          pickerWrap={[styles.wide, picker.pickerWrap]}
          renderTrigger={renderTrigger}
          style={[styles.picker, pickerStyle]}
          disableSwipe
        />
        {!hideArrow && (
          <Icon
            icon={{ fontIconName: 'angle-down', weight: 300 }}
            tintColor={colors.textIconColor}
            styles={[styles.arrow, arrowStyle] as IconStyle}
          />
        )}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', borderBottomWidth: StyleSheet.hairlineWidth },
  wide: { flex: 1 },
  // Larger system text makes it higher.
  picker: { minHeight: 50, justifyContent: 'center' },
  arrow: { width: 14, height: 14 },
});
