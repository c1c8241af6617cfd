/*
 * Puts a ring, a label and an optional description together as one checkbox. The shown state is
 * worked out on each render from the owner's value or else the held one, and the ring, the label's
 * style and the screen reader's state all follow it. A press reports the opposite of what is
 * shown.
 */
import { useState, type ComponentProps } from 'react';
import { StyleSheet, Text, TouchableOpacity, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { CheckRing } from './Check';

interface Props extends Omit<ComponentProps<typeof CheckRing>, 'style'> {
  /** An owner that passes it decides on each press; without it the box ticks itself. */
  isChecked?: boolean;
  onPress?: (isChecked: boolean) => unknown;
  label?: string;
  labelStyle?: StyleProp<TextStyle> | ((isChecked: boolean) => StyleProp<TextStyle>);
  uncheckedTextStyle?: StyleProp<TextStyle>;
  description?: string;
  descriptionStyle?: StyleProp<TextStyle>;
  descriptionPosition?: 'top' | 'bottom';
  /** "right" puts the box after the label. */
  align?: string;
  style?: StyleProp<ViewStyle>;
  /** Of the row that holds box and label. */
  innerStyle?: StyleProp<ViewStyle>;
  boxStyle?: StyleProp<ViewStyle>;
}

export const CheckBox = (props: Props) => {
  const { label, labelStyle, description, descriptionPosition = 'top', align, style, innerStyle, boxStyle } = props;
  const { onPress, uncheckedTextStyle, descriptionStyle, ...ring } = props;
  const [held, setHeld] = useState(Boolean(props.isChecked));
  // With `??`, an owner's false counts as a decision; just undefined or null falls back to the
  // held value.
  const isChecked = props.isChecked ?? held;
  const isBoxLast = align === 'right';

  const press = () => {
    // This is stored even while an owner decides, but has no effect then: with `isChecked` fixed
    // at true, two presses both report false.
    setHeld(!isChecked);
    onPress?.(!isChecked);
  };

  // The order matters: `ring` still carries the owner's raw `isChecked` and the `style` meant for
  // the touchable, and the two props after the spread replace them.
  const box = <CheckRing {...ring} isChecked={isChecked} style={boxStyle} />;
  const details = description ? <Text style={descriptionStyle}>{description}</Text> : null;
  return (
    <>
      {descriptionPosition === 'top' && details}
      <TouchableOpacity
        accessibilityRole="checkbox"
        aria-checked={isChecked}
        aria-label={label}
        activeOpacity={0.9}
        onPress={press}
        style={[looks.target, style]}
      >
        <View style={[looks.row, innerStyle]}>
          {!isBoxLast && box}
          <Text
            style={[
              isBoxLast ? looks.labelBefore : looks.labelAfter,
              typeof labelStyle === 'function' ? labelStyle(isChecked) : labelStyle,
              !isChecked && uncheckedTextStyle,
            ]}
          >
            {label}
          </Text>
          {isBoxLast && box}
        </View>
      </TouchableOpacity>
      {descriptionPosition === 'bottom' && details}
    </>
  );
};

const looks = StyleSheet.create({
  target: { minHeight: 44, justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center' },
  labelBefore: { flex: 1, marginEnd: 10 },
  labelAfter: { flexShrink: 1, marginStart: 10 },
});
