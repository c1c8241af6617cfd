/*
 * Draws a text field whose placeholder serves as a label that rises when the field has focus or a
 * value. The caller owns the value, while focus and whether the text is hidden are kept here.
 * Focus drives both the label and the colour of the line below. With an icon or
 * `disableLabelAnimation` there is no moving label, and the phone's own placeholder is shown. An
 * error is drawn below the row, outside its fixed height.
 */
import { useEffect, useImperativeHandle, useRef, useState, type Ref, type RefObject } from 'react';
import { StyleSheet, TextInput, useWindowDimensions, View } from 'react-native';
import type { StyleProp, TextInputInstance, TextInputProps, TextStyle, ViewStyle } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { SecretToggle } from '@/ui/formFields';
import { Icon, type IconRecord } from '@/ui/icons';
import { ErrorText } from '@/ui/labels/ErrorText';
import { useTheme } from '@/ui/theme';

/**
 * What a ref to this component holds in place of the phone's own field, which is still reachable
 * through `inputRef`.
 */
export interface FloatingLabelInputHandle {
  focus: () => void;
  blur: () => void;
  isFocused: () => boolean;
  clear: () => void;
  inputRef: RefObject<TextInputInstance | null>;
}

export interface FloatingLabelInputProps extends Omit<TextInputProps, 'ref'> {
  ref?: Ref<FloatingLabelInputHandle>;
  /** Stands before the field. The label then stays inside it as its placeholder. */
  icon?: IconRecord;
  tintColor?: string;
  disableLabelAnimation?: boolean;
  /** Of the line under the field. */
  focusColor?: string;
  blurColor?: string;
  /** Of what lies behind the label. */
  bodyColor?: string;
  /** Adds an eye that shows and hides what is typed. */
  secureToggle?: boolean;
  eyeTintColor?: string;
  /**
   * Replaces the theme's function for the label's two sizes. The typed text doesn't go through it.
   */
  calcFontSize?: (size: number) => number;
  labelStyle?: StyleProp<TextStyle>;
  inputWrapStyle?: StyleProp<ViewStyle>;
  /**
   * Drops the computed height and lets the row grow with the room it is given.
   */
  fluidHeight?: boolean;
  /**
   * Runs after `onFocus`, not instead of it.
   */
  onTextFocus?: TextInputProps['onFocus'];
  /** What is wrong with the value. */
  error?: string | null;
  errorColor?: string;
}

interface LabelProps {
  text?: string;
  isRaised: boolean;
  /** Of its letters at rest in the field and above it. */
  sizes: [number, number];
  style: StyleProp<TextStyle>;
  bodyColor: string;
}

/** Rests in an empty field and rises out of the way of what is typed. Touches go through it to the field. */
const FloatingLabel = ({ text, isRaised, sizes, style, bodyColor }: LabelProps) => {
  // 0 is at rest, 1 is raised. Starting at the right end keeps a field that is mounted with a
  // value from animating its label.
  const position = useSharedValue(isRaised ? 1 : 0);
  useEffect(() => position.set(withTiming(isRaised ? 1 : 0, { duration: 150 })), [position, isRaised]);

  // Halfway up, at 0.5, `top` is 11 and `zIndex` 2. It is rounded because stacking order takes
  // whole numbers.
  const band = useAnimatedStyle(() => ({
    top: interpolate(position.value, [0, 1], [22, 0]),
    zIndex: Math.round(interpolate(position.value, [0, 1], [1, 3])),
  }));
  const letters = useAnimatedStyle(() => ({ fontSize: interpolate(position.value, [0, 1], sizes) }));
  return (
    <Animated.View aria-hidden pointerEvents="none" style={[styles.label, { backgroundColor: bodyColor }, band]}>
      {/* Larger, it would stand in what is typed. */}
      <Animated.Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={[style, letters]}>
        {text}
      </Animated.Text>
    </Animated.View>
  );
};

/**
 * The 20 and 13 are the paddings of `fieldUnderLabel`. With a line height of 19, three lines give
 * 20 + 57 + 13 = 90, and no line count gives 28 + 19 = 47. The caller adds 7 to either.
 */
const heightFor = (lineHeight: number, lines?: number) => (lines ? 20 + lineHeight * lines + 13 : 28 + lineHeight);

/** A text field that keeps its label in sight. What isn't named here goes to the phone's own field. */
export const FloatingLabelInput = (props: FloatingLabelInputProps) => {
  const { ref, icon, tintColor, disableLabelAnimation, focusColor, blurColor, bodyColor = '#ffffff' } = props;
  const { secureToggle, eyeTintColor = tintColor, labelStyle, inputWrapStyle, fluidHeight, onTextFocus } = props;
  // `onFocus`, `onBlur` and `secureTextEntry` stay in `field`, so the props set after its spread
  // have to take their place.
  const { error, errorColor, placeholder, placeholderTextColor, value, editable, multiline, style, ...field } = props;
  const theme = useTheme();
  const { calcFontSize = theme.calcFontSize } = props;

  const input = useRef<TextInputInstance>(null);
  const [isFocused, setIsFocused] = useState(false);
  // `secureTextEntry` sets only the first state. After that the eye alone changes it.
  const [isHidden, setIsHidden] = useState(Boolean(props.secureTextEntry));
  // Without a dependency list the handle is made anew on each draw, so `focus` sees the current
  // `editable`.
  useImperativeHandle(ref, () => ({
    // Only an explicit false blocks focus, as a field with `editable` left out can be typed in.
    focus: () => editable !== false && input.current?.focus(),
    blur: () => input.current?.blur(),
    isFocused: () => input.current?.isFocused() ?? false,
    clear: () => input.current?.clear(),
    inputRef: input,
  }));

  const isPlain = Boolean(icon || disableLabelAnimation);
  // With no colour for the current state, no line is drawn at all.
  const lineColor = isFocused ? focusColor : blurColor;
  // Grows with the phone's text size but never shrinks: a scale of 1.5 gives 28.5, and 0.8 still
  // gives 19.
  const lineHeight = 19 * Math.max(1, useWindowDimensions().fontScale);
  // Undefined lets the content decide the height. `inputWrapStyle` comes later in the list and can
  // still override it.
  const height = fluidHeight || icon ? undefined : heightFor(lineHeight, field.numberOfLines) + 7;
  return (
    <>
      <View
        style={[
          styles.row,
          icon ? styles.besideIcon : styles.wrap,
          { height },
          fluidHeight && styles.fluid,
          inputWrapStyle,
        ]}
      >
        {icon && <Icon icon={icon} size={20} tintColor={tintColor} styles={styles.icon} />}
        {!isPlain && (
          <FloatingLabel
            text={placeholder}
            isRaised={isFocused || Boolean(value)}
            sizes={[calcFontSize(16), calcFontSize(12)]}
            style={[{ color: placeholderTextColor }, labelStyle]}
            bodyColor={bodyColor}
          />
        )}
        <TextInput
          accessibilityLabel={placeholder}
          {...field}
          ref={input}
          value={value}
          editable={editable}
          multiline={multiline}
          placeholder={isPlain ? placeholder : undefined}
          placeholderTextColor={placeholderTextColor}
          secureTextEntry={isHidden}
          onFocus={(event) => {
            setIsFocused(true);
            // Called by hand, because this handler replaces the one spread from `field`.
            field.onFocus?.(event);
            onTextFocus?.(event);
          }}
          onBlur={(event) => {
            setIsFocused(false);
            field.onBlur?.(event);
          }}
          style={[
            styles.field,
            icon ? { height: 28 + lineHeight } : styles.fieldUnderLabel,
            !icon && !multiline && { height: 36 + lineHeight },
            lineColor ? { borderBottomWidth: 1, borderBottomColor: lineColor } : undefined,
            style,
          ]}
        />
        {secureToggle && (
          <SecretToggle
            isHidden={isHidden}
            onPress={() => setIsHidden(!isHidden)}
            color={eyeTintColor}
            label={placeholder}
            style={styles.eye}
          />
        )}
      </View>
      {error ? (
        <ErrorText
          style={[
            theme.global.invalidField,
            errorColor ? { color: errorColor } : undefined,
            styles.error,
            icon ? styles.errorBesideIcon : undefined,
          ]}
        >
          {error}
        </ErrorText>
      ) : null}
    </>
  );
};

/**
 * `errorBesideIcon` pulls the error up into the 22 that `besideIcon` leaves below the row, so 22 -
 * 16 = 6 remains between them.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end' },
  wrap: { paddingTop: 10, marginBottom: 8 },
  besideIcon: { marginBottom: 22 },
  fluid: { flex: 1 },
  icon: { width: 25, marginEnd: 14, marginBottom: 13 },
  label: { position: 'absolute', start: 0, end: 0, alignItems: 'flex-start', paddingStart: 10 },
  field: { flex: 1, paddingStart: 10, fontSize: 16 },
  fieldUnderLabel: { paddingTop: 20, paddingBottom: 13 },
  eye: { marginEnd: 10 },
  // Begins where the field's text or its icon does.
  error: { marginBottom: 12, paddingStart: 10 },
  errorBesideIcon: { marginTop: -16, marginBottom: 16, paddingStart: 14 },
});
