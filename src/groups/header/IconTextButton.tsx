/*
 * Draws a button with one line of text and an optional glyph on either side. IconTextButton keeps
 * onPress and style for the touchable and passes the other props to ButtonFace, which draws the
 * content but isn't pressable itself, so that another touchable, such as the role menu in a
 * group's header, can wrap the same face.
 */
import { ActivityIndicator, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon, type GlyphName } from '@/ui/icons';
import { MAX_SCALE_IN_BARS, useTheme } from '@/ui/theme';

interface FaceProps {
  label: string;
  /** The glyph before the label, or after it. */
  before?: GlyphName;
  after?: GlyphName;
  isSecondary?: boolean;
  /** A spinner takes the first glyph's place. */
  loading?: boolean;
}

/**
 * While loading, the spinner appears even if no glyph was named for the front, and the glyph after
 * the label stays.
 */
export const ButtonFace = ({ label, before, after, isSecondary, loading }: FaceProps) => {
  const { global, colors } = useTheme();
  const ink = isSecondary ? colors.secondaryButtonColor : colors.primaryButtonColor;
  // Without a name this gives undefined, which React renders as nothing.
  const glyph = (fontIconName?: GlyphName) =>
    fontIconName && (
      <Icon
        icon={{ fontIconName, weight: 400 }}
        size={20}
        tintColor={ink}
        rtlStyleFix={fontIconName === 'check' ? 'handled' : undefined}
      />
    );
  return (
    <View style={styles.face}>
      {loading ? <ActivityIndicator size="small" color={ink} /> : glyph(before)}
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={MAX_SCALE_IN_BARS}
        style={[isSecondary ? global.buttonSecondaryLabel : global.buttonPrimaryLabel, styles.label]}
      >
        {label}
      </Text>
      {glyph(after)}
    </View>
  );
};

interface Props extends FaceProps {
  onPress: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/** The buttons of a group's header and of its page "About". */
export const IconTextButton = ({ onPress, style, ...face }: Props) => {
  // The loading flag also disables the touchable below, so a second press can't repeat a request
  // that is still running.
  const { global } = useTheme();
  return (
    <DebouncedTouchable
      accessibilityLabel={face.label}
      aria-busy={face.loading}
      disabled={face.loading}
      debounce={500}
      onPress={onPress}
      style={[face.isSecondary ? global.buttonSecondary : global.button, styles.button, style]}
    >
      <ButtonFace {...face} />
    </DebouncedTouchable>
  );
};

const styles = StyleSheet.create({
  button: { minHeight: 44, borderRadius: 8, paddingHorizontal: 10 },
  face: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 6 },
  label: { flexShrink: 1 },
});
