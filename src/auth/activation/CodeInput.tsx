import { useRef, useState } from 'react';
import { StyleSheet, Text, TextInput, View, type TextInputInstance } from 'react-native';
import { toLatinDigits } from '@/lib/text';
import { isRtl } from '@/platform/layoutDirection';
import { getRegFormTheme } from '@/ui/forms';
import { useTheme } from '@/ui/theme';
import { CODE_LENGTH } from './Activation';

const places = Array.from({ length: CODE_LENGTH }, (_, at) => at);

interface Props {
  label: string;
  /** Shown until something else is typed. */
  code: string;
  /** Hears the code once every cell is filled. */
  onFinish: (code: string) => void;
}

/** A cell for each digit of a code, which the phone can also fill in from a message. */
export const CodeInput = ({ label, code: given, onFinish }: Props) => {
  const { colors, global, calcFontSize } = useTheme();
  const theme = getRegFormTheme(colors);
  const [{ code, from }, setTyped] = useState({ code: given, from: given });
  if (from !== given) setTyped({ code: given, from: given });
  const [isFocused, setIsFocused] = useState(false);
  const input = useRef<TextInputInstance>(null);

  const change = (text: string) => {
    const next = toLatinDigits(text).replaceAll(/\D/g, '').slice(0, CODE_LENGTH);
    setTyped({ code: next, from });
    if (next.length === CODE_LENGTH && next !== code) onFinish(next);
  };
  const active = Math.min(code.length, CODE_LENGTH - 1);
  return (
    <View style={styles.cells}>
      {places.map((at) => (
        <View
          key={at}
          style={[
            styles.cell,
            { backgroundColor: theme.backgroundColor, borderColor: theme.borderColor },
            isFocused && at === active && { borderColor: colors.highlightColor, borderWidth: 2 },
          ]}
        >
          <Text style={[global.text, { color: theme.textColor, fontSize: calcFontSize(24) }]}>{code[at]}</Text>
        </View>
      ))}
      <TextInput
        ref={input}
        accessibilityLabel={label}
        keyboardType="number-pad"
        textContentType="oneTimeCode"
        autoComplete="one-time-code"
        caretHidden
        value={code}
        onChangeText={change}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={styles.input}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  // A code is read from left to right in every language.
  cells: { flexDirection: isRtl() ? 'row-reverse' : 'row', alignSelf: 'center', width: '100%', maxWidth: 304, gap: 8 },
  cell: {
    flex: 1,
    height: 54,
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // Lies over the cells, so that a touch on any of them types on, and a long one pastes. Its text is too small to touch:
  // the phone would put the cursor between the digits.
  input: { ...StyleSheet.absoluteFill, color: 'transparent', fontSize: 1, lineHeight: 54 },
});
