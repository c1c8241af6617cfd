/*
 * Shows a field with the names of the ticked options and, on a press, a sheet where they can be
 * ticked or cleared. The component keeps its own array of options; a toggle puts a new array in
 * that state and hands the same array to the owner at once. Closing the sheet therefore commits
 * nothing and undoes nothing, whichever button does it.
 */
import { Fragment, useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Icon } from '../icons';
import { BottomModal, SheetScrollView } from '../modals';
import { DEVICE_HEIGHT, FontWeights, useTheme, type GlobalStyles } from '../theme';
import { withChoice } from './choices';
import { PickerBar } from './PickerBar';

export interface PickerOption {
  id: string | number;
  name: string;
  /**
   * Carried along for the owner; nothing in this component reads it.
   */
  value?: unknown;
  checked: boolean;
}

interface Props<Option extends PickerOption> {
  /** As they are at the start. */
  options?: readonly Option[];
  /** Gets all options after each touch. */
  onChange: (options: Option[]) => unknown;
  /** What is chosen, for a screen reader. */
  label?: string;
  /**
   * Draws a row in place of the built-in one and must call `toggle` itself to change anything. If
   * it returns null or undefined the built-in row is shown, so an option can't be hidden this way.
   */
  renderItem?: (option: Option, index: number, toggle: (option: Option) => void) => ReactNode;
  placeholder?: string;
  placeholderStyle?: StyleProp<TextStyle>;
  valuesTextStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  global?: GlobalStyles;
}

const check = { fontIconName: 'check', weight: 300 } as const;

/**
 * The box for the tick keeps its width when it is empty, so the name doesn't move as the option is
 * toggled.
 */
const Row = ({ option, onPress }: { option: PickerOption; onPress: () => void }) => {
  const { colors, global } = useTheme();
  return (
    <Pressable
      role="checkbox"
      aria-checked={option.checked}
      onPress={onPress}
      style={[styles.row, { borderColor: colors.borderColor }]}
    >
      <Text style={[global.text, styles.name]}>{option.name}</Text>
      <View style={styles.check}>
        {option.checked && <Icon icon={check} size={14} tintColor={colors.textColor} rtlStyleFix="handled" />}
      </View>
    </Pressable>
  );
};

/** A field with any number of choices, which are ticked in a list at the bottom of the screen. */
export const PickerModal = <Option extends PickerOption>({ onChange, renderItem, ...props }: Props<Option>) => {
  const theme = useTheme();
  const { global = theme.global } = props;
  // The initializer runs once per mount, so options passed later aren't taken over. Anything but
  // an array counts as an empty list.
  const [options, setOptions] = useState(() => (Array.isArray(props.options) ? (props.options as Option[]) : []));
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);

  // Matches by `id` alone, so ids must be unique: two options with the same one would flip
  // together. The flipped option is a copy, which leaves the owner's objects as they were.
  const toggle = ({ id }: Option) => {
    const next = options.map((option) => (option.id === id ? { ...option, checked: !option.checked } : option));
    setOptions(next);
    onChange(next);
  };

  // In the order of the options, not of the ticking. With none ticked the joined text is empty,
  // which is falsy, so the placeholder shows instead.
  const names = options.filter(({ checked }) => checked).map(({ name }) => name);
  return (
    <>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        aria-label={props.label && withChoice(props.label, names.join(', '))}
        onPress={() => setIsOpen(true)}
        style={[global.formInput, styles.field, props.containerStyle]}
      >
        <Text
          style={[global.formInputText, styles.values, !names.length && props.placeholderStyle, props.valuesTextStyle]}
        >
          {names.join(', ') || props.placeholder}
        </Text>
      </Pressable>
      <BottomModal visible={isOpen} onRequestClose={close}>
        <PickerBar global={global} cancelText="Cancel" doneText="Done" onCancel={close} onDone={close}>
          <SheetScrollView style={styles.list}>
            {options.map((option, index) => (
              <Fragment key={option.id}>
                {renderItem?.(option, index, toggle) ?? <Row option={option} onPress={() => toggle(option)} />}
              </Fragment>
            ))}
          </SheetScrollView>
        </PickerBar>
      </BottomModal>
    </>
  );
};

/**
 * On a screen 800 high the list grows with its rows up to 200 and scrolls from there.
 */
const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center', paddingVertical: 12 },
  values: { flex: 1 },
  list: { maxHeight: DEVICE_HEIGHT / 4, flexGrow: 0 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingVertical: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  name: { fontWeight: FontWeights.medium },
  check: { width: 14, marginStart: 4 },
});
