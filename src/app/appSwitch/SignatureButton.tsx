/*
 * Gives the app switcher a button in two forms, filled and outlined, and the column width that its
 * other parts align with. Presses pass through DebouncedTouchable.
 */
import { StyleSheet, Text, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { signatureFont } from '@/ui/theme/signatureFont';
import { DEVICE_WIDTH, TQ_SIGNATURE_ORANGE_COLOR, WHITE_COLOR } from '@/ui/theme';

/**
 * The screen less 20 on either side, but at most 400: a width of 390 gives 350, and one of 800
 * gives 400. It is worked out once, when the module loads.
 */
export const COLUMN_WIDTH = Math.min(DEVICE_WIDTH - 40, 400);

interface Props {
  label: string;
  onPress: () => unknown;
  isOutlined?: boolean;
  /** How long further presses are dropped, in milliseconds. */
  debounce?: number;
  /**
   * Applied last, so it overrides both the filled and the outlined look.
   */
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
}

/** The switcher's own button: it shows before any site has given the app its colours. */
export const SignatureButton = ({ label, onPress, isOutlined, debounce, style, labelStyle }: Props) => (
  <DebouncedTouchable
    onPress={onPress}
    debounce={debounce}
    activeOpacity={0.7}
    style={[styles.button, isOutlined && styles.outlined, style]}
  >
    <Text style={[styles.label, isOutlined && styles.outlinedLabel, labelStyle]}>{label}</Text>
  </DebouncedTouchable>
);

/**
 * The filled form has a border too, in its own colour, so that both forms are equally large and
 * outlining only has to clear the background and recolour the label.
 */
const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    alignSelf: 'center',
    width: COLUMN_WIDTH,
    padding: 12,
    borderWidth: 2,
    borderColor: TQ_SIGNATURE_ORANGE_COLOR,
    borderRadius: 12,
    backgroundColor: TQ_SIGNATURE_ORANGE_COLOR,
  },
  outlined: { backgroundColor: 'transparent' },
  label: { fontSize: 18, ...signatureFont(), color: WHITE_COLOR },
  outlinedLabel: { color: TQ_SIGNATURE_ORANGE_COLOR },
});
