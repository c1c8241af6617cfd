/*
 * Renders a pressable icon: the touchable takes the press and holds a spinner while `loading`,
 * otherwise an `Icon`, followed by whatever `renderText` returns. The button's style is layered
 * from the base look, then `touchableStyle`, then the underlay, row and margin settings, so later
 * layers win. Props not named here are spread last and override the touchable's own.
 */
import type { ComponentType, ReactNode } from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  TouchableOpacity,
  type ImageResizeMode,
  type StyleProp,
  type TouchableOpacityProps,
  type ViewStyle,
} from 'react-native';
import type { GlyphName } from './FontIcon';
import { Icon, type IconRecord, type IconStyle } from './Icon';

export interface IconButtonProps extends Omit<TouchableOpacityProps, 'style' | 'onPress'> {
  /**
   * Without a function here the button is disabled, as it is while `loading`.
   */
  pressHandler?: () => unknown;
  loading?: boolean;
  icon?: IconRecord;
  fontIconName?: GlyphName;
  size?: number;
  tintColor?: string;
  /** Of the icon; `touchableStyle` is that of the button around it. */
  style?: IconStyle;
  rtlStyleFix?: string;
  resizeMode?: ImageResizeMode;
  touchableStyle?: StyleProp<ViewStyle>;
  /** Given, even as false, it puts the icon on a disc. */
  withUnderlay?: boolean;
  underlayTheme?: 'dark' | 'light';
  /**
   * Goes to the touchable and also fills the disc; if it is left out or empty, `underlayTheme`
   * picks the disc's colour.
   */
  underlayColor?: string;
  /** What stands beside the icon. */
  renderText?: () => ReactNode;
  TouchableComponent?: ComponentType<any>;
  fixAlign?: boolean;
  fixAlignLeft?: boolean;
  fixAlignRight?: boolean;
  [input: string]: unknown;
}

const underlayColors = { dark: 'rgba(0,0,0,0.7)', light: 'rgba(255,255,255,0.9)' };

/**
 * `fixAlign` wins: both set give -10, `fixAlignLeft` alone 20, neither 0. Applied after
 * `touchableStyle`, even the 0 replaces a `marginLeft` given there.
 */
const leftMargin = (fixAlign: boolean, fixAlignLeft: boolean) => {
  if (fixAlign) return -10;
  return fixAlignLeft ? 20 : 0;
};

/** An icon to press. */
export const IconButton = ({
  pressHandler,
  loading = false,
  icon,
  fontIconName,
  size,
  tintColor,
  style,
  rtlStyleFix,
  resizeMode,
  touchableStyle,
  withUnderlay,
  underlayTheme = 'dark',
  underlayColor,
  renderText,
  TouchableComponent = TouchableOpacity,
  fixAlign = false,
  fixAlignLeft = false,
  fixAlignRight = false,
  ...others
}: IconButtonProps) => (
  <TouchableComponent
    accessibilityRole="button"
    activeOpacity={1}
    underlayColor={underlayColor}
    onPress={pressHandler}
    disabled={typeof pressHandler !== 'function' || loading}
    style={[
      looks.button,
      touchableStyle,
      withUnderlay !== undefined && [
        looks.underlay,
        { backgroundColor: underlayColor || underlayColors[underlayTheme] },
      ],
      renderText && looks.row,
      { marginLeft: leftMargin(fixAlign, fixAlignLeft) },
      fixAlignRight && looks.closeToRight,
    ]}
    {...others}
  >
    {loading ? (
      <ActivityIndicator color={tintColor} />
    ) : (
      <Icon
        icon={icon}
        fontIconName={fontIconName}
        size={size}
        tintColor={tintColor}
        styles={style}
        rtlStyleFix={rtlStyleFix}
        resizeMode={resizeMode}
      />
    )}
    {renderText?.()}
  </TouchableComponent>
);

/**
 * The disc is round because its radius is half of 32; the padding of 5 a side leaves 22 for the
 * icon.
 */
const looks = StyleSheet.create({
  button: { padding: 5 },
  underlay: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
  row: { flexDirection: 'row', alignItems: 'center' },
  closeToRight: { marginRight: -10 },
});
