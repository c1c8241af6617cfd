/*
 * Draws a round symbol button and, around it, one that runs an action when pressed.
 * `RoundIconButton` is only the look and handles no press, so an opener of a sheet can use it as
 * well. `RoundActionButton` adds the touchable, starts the action through `useActionRun` and hands
 * its running state back to the look as `loading`, which swaps the symbol for a spinner.
 */
import type { ComponentType } from 'react';
import { ActivityIndicator, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useActionRun, type ActionButtonSpec } from '../actionSheet';
import { inkOn, isColorDark, shadeColor } from '@/lib/colors';
import { useDebouncedPress } from '../buttons/DebouncedTouchable';
import { Icon } from '../icons';
import { useLook, type Look } from '../theme/look';
import { PALE_WHITE_COLOR } from '../theme';

export interface RoundIconButtonProps extends Look {
  /**
   * Only what is drawn, so that a caller can pass a face made up of another icon and label, as the
   * row does for a button that opens a sheet.
   */
  button: Pick<ActionButtonSpec, 'icon' | 'label'>;
  color?: string;
  style?: StyleProp<ViewStyle>;
  withLabel?: boolean;
  labelStyle?: StyleProp<TextStyle>;
  loading?: boolean;
  highlight?: boolean;
  /** Its place in a row. */
  first?: boolean;
  last?: boolean;
}

/**
 * Both the symbol and the box around it, so the two have to change together.
 */
const SYMBOL_SIZE = 26;

/** The look of a round button. */
export const RoundIconButton = (props: RoundIconButtonProps) => {
  const { button, color, style, withLabel, labelStyle, loading, highlight, first, last } = props;
  const { global, colors, t } = useLook(props);
  // A highlighted button ignores `color`: its ink has to be readable on the primary colour.
  const ink = highlight ? inkOn(colors.primaryColor) : (color ?? '#000');
  // Light symbols, as on a dark site, would vanish on the usual circle.
  const ground = isColorDark(ink) ? PALE_WHITE_COLOR : shadeColor(ink, 0.14);
  return (
    <View style={withLabel && styles.column}>
      <View
        style={[
          highlight ? global.wrappedIconButtonHighlight : [styles.circle, { backgroundColor: ground }],
          { marginStart: first || withLabel ? undefined : 10, marginEnd: last || withLabel ? undefined : 10 },
          style,
        ]}
      >
        {loading ? (
          <ActivityIndicator size="small" color={ink} style={styles.spinner} />
        ) : (
          <Icon icon={button.icon} tintColor={ink} size={SYMBOL_SIZE} styles={styles.icon} />
        )}
      </View>
      {withLabel && (
        <View style={styles.label}>
          <Text numberOfLines={2} style={[global.actionIconText, styles.labelText, labelStyle]}>
            {t(button.label)}
          </Text>
        </View>
      )}
    </View>
  );
};

/** The place of a button with its label; narrow phones have less. */
export const labelledPlace = { width: 80, flexShrink: 1, alignItems: 'center' } as const;

/**
 * `loading` is left out because the running action decides it, and `button` is widened from a mere
 * face to the whole action.
 */
export interface RoundActionButtonProps<Item = any> extends Omit<RoundIconButtonProps, 'button' | 'loading'> {
  button: ActionButtonSpec<Item>;
  object: Item;
  /** Of the symbol, for a customer's own button. */
  size?: number;
  /** Stops the spinner; without it the button's own `getError` tells. */
  error?: unknown;
}

/**
 * Handed to `useDebouncedPress`, so that a hasty second tap doesn't run the action twice.
 */
const SECOND_PRESS_GAP = 700;

/** A round button that does at once what it is for. */
export const RoundActionButton = ({ object, error, size = SYMBOL_SIZE, ...look }: RoundActionButtonProps) => {
  const { t } = useLook(look);
  const { run, isRunning } = useActionRun(look.button, object, error);
  // The arrow keeps whatever a press passes along from reaching `run` as an argument.
  const press = useDebouncedPress(() => run(), SECOND_PRESS_GAP);
  // Without `withLabel` there is only a symbol to see, so the touchable itself carries the
  // translated name for screen readers. The spinner is told to them as busy.
  return (
    <TouchableOpacity
      accessibilityRole="button"
      aria-label={t(look.button.label)}
      aria-busy={isRunning}
      activeOpacity={0.9}
      onPress={press}
      style={look.withLabel && labelledPlace}
    >
      <HookComponent
        Default={RoundIconButton as ComponentType<any>}
        Custom={getExternalCodeSetup().profileScreenHooksApi.ActionButton}
        {...look}
        object={object}
        error={error}
        size={size}
        loading={isRunning}
      />
    </TouchableOpacity>
  );
};

/**
 * The circle's margin of 5 counts only where `marginStart` or `marginEnd` is undefined: at the
 * ends of a row and with labels. Elsewhere the 10 on each side wins, which leaves 20 between two
 * unlabelled circles.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center' },
  circle: {
    width: 48,
    height: 48,
    borderRadius: 24,
    marginHorizontal: 5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  icon: { width: SYMBOL_SIZE, height: SYMBOL_SIZE },
  spinner: { opacity: 0.45 },
  label: { minHeight: 40, paddingTop: 10 },
  labelText: { marginTop: 0 },
});
