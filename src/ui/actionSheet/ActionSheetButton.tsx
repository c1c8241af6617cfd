/*
 * Draws one action as a row or as a button of its own, with its icon, label, spinner and switch.
 * `useActionPress` gets all the props and answers with the press handler, whether the action is
 * running, and whether the label gives way to `secondaryLabel`. The rest here turns that and the
 * button's flags into looks. A switch works beside the press: it reports straight to the button's
 * `switchOnValueChange`.
 */
import { useState, type ComponentType } from 'react';
import { ActivityIndicator, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { Switch } from '@/platform/switch';
import { Icon } from '../icons';
import { useLook, type Look } from '../theme/look';
import { useTheme, type ThemeColors } from '../theme';
import type { ActionButtonSpec } from './actions';
import { useActionPress } from './useActionPress';

export interface ActionSheetButtonProps<Item = any> extends Look {
  button: ActionButtonSpec<Item>;
  object: Item;
  closeBottomSheet?: () => void;
  /** Stops the spinner; without it the button's own `getError` tells. */
  error?: unknown;
  /** Looks like a button of its own instead of a row. */
  first?: boolean;
  style?: StyleProp<ViewStyle> | ((button: ActionButtonSpec<Item>) => StyleProp<ViewStyle>);
  textStyle?:
    | StyleProp<TextStyle>
    | ((button: ActionButtonSpec<Item>, textColor: string | undefined) => StyleProp<TextStyle>);
  textColor?: string;
  spinnerColor?: string;
  hideIcons?: boolean;
  Before?: ComponentType;
}

/**
 * Highlight wins over danger when a button has both; the usual colour is for those with neither.
 */
const inkOf = ({ highlight, danger }: ActionButtonSpec, colors: ThemeColors, usual: string | undefined) => {
  if (highlight) return colors.linkColor;
  return danger ? colors.warningColor : usual;
};

/** Shows at once what was chosen; the item has the last word. */
const ActionSwitch = ({ button, label }: { button: ActionButtonSpec; label: string }) => {
  const { switchState = false, switchDisabled, switchOnValueChange } = button;
  const { highlightColor } = useTheme().colors;
  // `given` remembers the `switchState` on which the shown value is based, so a new one from the
  // item can be told from a press.
  const [shown, setShown] = useState({ isOn: switchState, given: switchState });
  // Setting state while rendering makes React start over before anything is painted, so the old
  // value never flashes. It ends after one round, as `given` then equals `switchState`.
  if (shown.given !== switchState) setShown({ isOn: switchState, given: switchState });

  const toggle = (isOn: boolean) => {
    // Keeps `given` as it is, or the line above would undo the press at once. Switched on from
    // false, it holds `isOn` true with `given` false; when the item turns true, both are true and
    // the switch doesn't move.
    setShown({ isOn, given: switchState });
    switchOnValueChange?.(isOn);
  };
  return (
    <Switch
      value={shown.isOn}
      disabled={switchDisabled}
      onValueChange={toggle}
      trackColor={{ true: highlightColor }}
      aria-label={label}
    />
  );
};

/** One action of an item, with everything that lies between a press on it and its outcome. */
export const ActionSheetButton = (props: ActionSheetButtonProps) => {
  const { button, object, first, style, hideIcons, Before } = props;
  const { global, colors, t } = useLook(props);
  const { textColor = colors.textColor } = props;
  const { press, isRunning, hidesLabel } = useActionPress({ ...props, t });

  const ink = inkOf(button, colors, textColor);
  // A function gets the final ink, with highlight and danger already in it. The result is laid
  // over that ink, so a colour in it wins for the label but not for the icon.
  const givenTextStyle = typeof props.textStyle === 'function' ? props.textStyle(button, ink) : props.textStyle;
  // The spinner follows the label's own colour if the style sets one. `flatten` is needed because
  // a style may be a nested list, and it gives undefined for no style.
  const spinnerColor = props.spinnerColor ?? StyleSheet.flatten(givenTextStyle)?.color ?? textColor ?? '#95a0ac';
  const label = t(button.label);
  // Comes last in the label's styles, so a given opacity can't hide that the button is inactive.
  // One with `onInactivePress` is dimmed too, but still takes presses.
  const dimmed = button.isInactive && looks.dimmed;

  // Later styles win: the shared one, then the button's own, then the caller's. While the action
  // runs the label is set as the name, so it stays the same even if `secondaryLabel` stands in its
  // place.
  return (
    <TouchableOpacity
      // VoiceOver would take the row for one thing, and never reach its switch.
      accessible={!button.hasSwitch}
      accessibilityRole="button"
      accessibilityLabel={isRunning ? label : undefined}
      aria-busy={isRunning}
      disabled={button.isInactive && !button.onInactivePress}
      onPress={press}
      hitSlop={first ? 8 : undefined}
      style={[
        first ? global.wrappedTextButton : global.actionButtonWrap,
        looks.row,
        button.style,
        typeof style === 'function' ? style(button) : style,
      ]}
    >
      {Before && <Before />}
      {button.icon && !hideIcons && (
        <View style={[looks.icon, dimmed]}>
          <Icon icon={button.icon} tintColor={ink} size={26} styles={looks.glyph} />
        </View>
      )}
      {hidesLabel ? (
        button.secondaryLabel?.(object, global, ink, t)
      ) : (
        <Text
          style={[
            first ? global.wrappedTextButtonLabel : global.text,
            looks.label,
            { color: ink },
            givenTextStyle,
            dimmed,
          ]}
        >
          {label}
        </Text>
      )}
      {isRunning && <ActivityIndicator size="small" color={spinnerColor} style={looks.spinner} />}
      {button.hasSwitch && (
        <View style={looks.atEnd}>
          <ActionSwitch button={button} label={label} />
        </View>
      )}
    </TouchableOpacity>
  );
};

/**
 * The automatic margin of `atEnd` takes up all free space and so pushes the switch to the far end.
 * `label` may shrink, so a long text wraps instead of pushing the switch out of the row.
 */
const looks = StyleSheet.create({
  row: { flexDirection: 'row' },
  icon: { width: 26, height: 26, marginEnd: 14, alignItems: 'center', justifyContent: 'center' },
  glyph: { width: 26, height: 26 },
  label: { flexShrink: 1 },
  spinner: { marginStart: 10, opacity: 0.7 },
  atEnd: { marginStart: 'auto', paddingStart: 10 },
  dimmed: { opacity: 0.5 },
});
