/*
 * Draws a round tick mark, either bare or as something to press. Neither form holds state: the
 * pressable one hands its ring props on unchanged and reports a press without a value, so the tick
 * changes only when the owner renders it again with another `isChecked`.
 */
import { StyleSheet, TouchableOpacity, View, type StyleProp, type ViewStyle } from 'react-native';
import { Icon, type IconProps } from '../icons';
import { OPTIONS_INACTIVE_COLOR } from '../theme';

interface BoxProps extends Pick<IconProps, 'fontIconName' | 'tintColor'> {
  isChecked?: boolean;
  /** Of the ring. */
  inactiveTint?: string;
  style?: StyleProp<ViewStyle>;
  iconWeight?: number;
  iconWidth?: number;
  iconHeight?: number;
}

/** A ring that is filled when it is ticked. */
export const CheckRing = ({
  isChecked,
  inactiveTint,
  tintColor,
  style,
  fontIconName = 'check',
  iconWeight = 200,
  iconWidth = 22,
  iconHeight = 22,
}: BoxProps) => {
  return (
    <View style={[looks.ring, { borderColor: inactiveTint || OPTIONS_INACTIVE_COLOR }, style]}>
      {isChecked && (
        <Icon
          icon={{ fontIconName, weight: iconWeight }}
          tintColor={tintColor}
          rtlStyleFix="handled"
          styles={{ width: iconWidth, height: iconHeight }}
        />
      )}
    </View>
  );
};

interface CheckProps extends Pick<BoxProps, 'isChecked' | 'inactiveTint' | 'tintColor' | 'style'> {
  onPress?: () => unknown;
  /**
   * The ring draws no text, so this is what names the box to a screen reader.
   */
  accessibilityLabel?: string;
}

/** A check mark that its owner controls. */
export const Check = ({ onPress, accessibilityLabel, ...ring }: CheckProps) => (
  <TouchableOpacity
    accessibilityRole="checkbox"
    aria-checked={Boolean(ring.isChecked)}
    accessibilityLabel={accessibilityLabel}
    activeOpacity={1}
    hitSlop={11}
    onPress={() => void onPress?.()}
  >
    <CheckRing {...ring} />
  </TouchableOpacity>
);

/**
 * The radius is half of 22, which makes a circle. `Check` adds 11 points of touch area on each
 * side, so its target is 11 + 22 + 11 = 44; another size here needs another `hitSlop` there.
 */
const looks = StyleSheet.create({
  ring: {
    width: 22,
    height: 22,
    borderRadius: 11,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
