/*
 * The controls that fill in a form: lines and areas of text, pickers, radio buttons, tick boxes
 * and dates. They look their value up in the form store by name and write changes back with
 * `setValue`, which makes the store tell its subscribers and so redraws the control. What is
 * stored depends on the control: a string for text and dates, one value for a single choice, an
 * array by position for several, and a separate name for each tick box of a group. `boxOf` gives
 * them their common frame.
 */
import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput as PhoneInput, View } from 'react-native';
import type { TextInputInstance, TextInputProps as PhoneInputProps } from 'react-native';
import type { Translate } from '@/i18n';
import { CheckBox, CheckRing } from '../buttons';
import { cleanInput, getTextInputProps, type FormTheme } from '../forms';
import { LabeledPicker, PickerModal } from '../pickers';
import type { GlobalStyles } from '../theme';
import { DateInput } from './DateInput';
import { dateToText, getMinMaxDateSelection, textToDate } from './dates';
import { useFormValue, type Form } from './form';
import { SecretToggle } from './SecretToggle';
import { choicesOf, chosenValue, getInputPlaceholder, type DateOptions, type FormFieldViewModel } from './viewModel';

export interface InputProps {
  field: FormFieldViewModel;
  control: Form;
  global: GlobalStyles;
  theme: FormTheme;
  t: Translate;
}

/**
 * Gives a list of styles that callers nest in their own, where later entries win.
 */
const boxOf = ({ theme }: InputProps) => [
  styles.box,
  { backgroundColor: theme.backgroundColor, borderColor: theme.borderColor },
];

interface TextInputProps extends InputProps {
  /** Of the value, where the field has several. */
  name?: string;
  /**
   * Read out by screen readers and used to word the placeholder; falls back to the field's own
   * label.
   */
  label?: string;
  placeholder?: string;
  /** What the phone should know of this field, such as how to fill it in by itself. */
  inputProps?: PhoneInputProps;
}

/** One line of text. The keyboard leads on to the next one. */
export const TextInput = (props: TextInputProps) => {
  // `name` is passed where one field has several values, such as `age[min]`; otherwise the field's
  // id is the name.
  const { field, control, global, theme, t, name = String(field.id), label = field.label, inputProps } = props;
  // The two secret settings are taken out because the state below decides about hiding; the rest
  // goes to the phone's input as it is.
  const { secureToggle, secureTextEntry, ...kind } = getTextInputProps(field);
  // Whether the text is hidden is kept per input and not in the form, so a newly mounted password
  // field starts hidden again.
  const [isHidden, setIsHidden] = useState(Boolean(secureTextEntry));
  const value: string | undefined = useFormValue(control, name);
  const input = useRef<TextInputInstance>(null);

  // Makes this input known to `focusAfter`. The ref is read only when focus is asked for, so it
  // may still be empty now. Taking the name out again on leaving keeps the keyboard from being led
  // to an input that is gone.
  useEffect(() => {
    control.attach(name, { focus: () => input.current?.focus() });
    return () => control.attach(name, null);
  }, [control, name]);

  // The order of the props matters. `kind` and then `inputProps` may replace the defaults above
  // them, such as `returnKeyType`, while the ref, value, hiding, change handler and style below
  // them cannot be replaced. `submitBehavior` keeps the focus on submit, so the handler has to
  // move it: `focusAfter` returns false when no attached input follows, and then the input is
  // blurred.
  return (
    <View style={[boxOf(props), styles.row]}>
      <PhoneInput
        accessibilityLabel={label}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="next"
        submitBehavior="submit"
        placeholder={props.placeholder ?? getInputPlaceholder(label, '', t)}
        placeholderTextColor={theme.placeholderColor}
        onSubmitEditing={() => control.focusAfter(name) || input.current?.blur()}
        {...kind}
        {...inputProps}
        ref={input}
        value={value ?? ''}
        secureTextEntry={isHidden}
        onChangeText={(text) => control.setValue(name, cleanInput(field.type, text))}
        style={[global.formInputText, styles.text, { color: theme.textColor }]}
      />
      {secureToggle && (
        <SecretToggle isHidden={isHidden} onPress={() => setIsHidden(!isHidden)} color={theme.tint} label={label} />
      )}
    </View>
  );
};

/**
 * Does not attach itself to the form, so the keyboard's way from line to line passes it by, and
 * its return key starts a new line. The text is stored exactly as typed, and of `inputProps` only
 * the style is used.
 */
export const TextArea = (props: Pick<TextInputProps, keyof InputProps | 'label' | 'inputProps'>) => {
  const { field, control, global, theme, t, label = field.label } = props;
  const name = String(field.id);
  return (
    <View style={boxOf(props)}>
      <PhoneInput
        multiline
        accessibilityLabel={label}
        placeholder={field.placeholder ?? getInputPlaceholder(label, '', t)}
        placeholderTextColor={theme.placeholderColor}
        value={useFormValue(control, name) ?? ''}
        onChangeText={(text) => control.setValue(name, text)}
        style={[
          global.formInputText,
          global.formTextArea,
          styles.text,
          { color: theme.textColor },
          props.inputProps?.style,
        ]}
      />
    </View>
  );
};

interface SelectProps extends InputProps {
  label?: string;
}

/** One choice among several, or none. */
export const SingleSelect = (props: SelectProps) => {
  const { field, control, global, theme, t, label = field.label } = props;
  const name = String(field.id);
  const value = useFormValue(control, name);
  const choices = choicesOf(field);
  // The store keeps the value, while the picker works with positions; this leads from one to the
  // other. No match gives -1, and the placeholder is shown.
  const at = choices.findIndex((option) => chosenValue(field, option) === value);
  const text = [global.formInputText, { color: theme.textColor }];
  // The picker's keys are positions with an empty choice put first: `Beans`, `Peas` and `Corn`
  // become 1, 2 and 3 after an empty 0. That is why a choice at position 1 is passed as `'2'`.
  return (
    <LabeledPicker
      hideArrow
      accessibilityLabel={label}
      placeholder={getInputPlaceholder(label, 'select', t)}
      value={at < 0 ? undefined : String(at + 1)}
      options={Object.fromEntries(['', ...choices.map((option) => option.name)].entries())}
      onChange={(key) => {
        // Takes the shift by one back: `'3'` gives position 2, `Corn`. The empty choice gives
        // position -1, hence no option, and `undefined` is stored.
        const option = choices[Number(key) - 1];
        control.setValue(name, option && chosenValue(field, option));
      }}
      dropDownStyle={boxOf(props)}
      pickerStyle={styles.picker}
      itemStyle={text}
      placeholderStyle={{ color: theme.placeholderColor }}
    />
  );
};

/** Any number of choices. */
export const MultiSelect = (props: InputProps & { label?: string }) => {
  const { field, control, global, theme, t, label = field.label } = props;
  const name = String(field.id);
  // Ticks are read from the store once, when the control is mounted. From then on changes go from
  // the picker to the store, and a value set elsewhere does not reach these options.
  const [options] = useState(() => {
    // A choice is ticked when its own position holds something: `['Beans', 'Peas', undefined]`
    // ticks the first two of three.
    const chosen: unknown[] = (control.getValue(name) as unknown[] | undefined) ?? [];
    return choicesOf(field).map(({ id, name: text, value }, at) => ({
      id,
      name: text,
      value,
      checked: chosen[at] !== undefined,
    }));
  });
  // What is written has an entry for every option, `undefined` where it is not ticked. Positions
  // carry the meaning, so entries must not be dropped or reordered.
  return (
    <PickerModal
      label={label}
      global={global}
      options={options}
      placeholder={getInputPlaceholder(label, 'select', t)}
      placeholderStyle={{ color: theme.placeholderColor }}
      valuesTextStyle={{ color: theme.textColor }}
      containerStyle={boxOf(props)}
      onChange={(next) =>
        control.setValue(
          name,
          next.map(({ checked, value }) => (checked ? value : undefined)),
        )
      }
    />
  );
};

export const Radio = (props: InputProps) => {
  const { field, control, global, theme } = props;
  const name = String(field.id);
  const chosen = useFormValue(control, name);
  return (
    <View role="radiogroup" aria-label={field.label} style={boxOf(props)}>
      {choicesOf(field).map((option) => {
        // Pressing the chosen option stores the same value again, so a choice can be changed here
        // but not taken back.
        const isChosen = option.value === chosen;
        return (
          <Pressable
            key={option.id}
            role="radio"
            aria-checked={isChosen}
            onPress={() => control.setValue(name, option.value)}
            style={styles.choice}
          >
            <CheckRing isChecked={isChosen} tintColor={theme.tint} inactiveTint={theme.inactiveTint} />
            <Text style={[global.formInputText, styles.choiceName, { color: theme.textColor }]}>{option.name}</Text>
          </Pressable>
        );
      })}
    </View>
  );
};

/**
 * One box with one stored value. `Checkbox` uses `[value, undefined]`, so an unticked option is
 * left out of what is sent; `SingleCheckbox` uses `[1, 0]`, and as 0 counts as given, an explicit
 * no is sent.
 */
interface TickProps extends InputProps {
  name: string;
  label: string;
  /** What is kept when it is ticked, and when not. */
  values: [ticked: unknown, empty: unknown];
  /**
   * Also decides the label's colour: the text colour when set, the label colour when not.
   */
  align?: string;
}

const Tick = ({ control, global, theme, name, label, values, align }: TickProps) => {
  const [ticked, empty] = values;
  // Only a value strictly equal to the ticked one shows a tick, so a name with nothing stored yet
  // looks unticked.
  return (
    <CheckBox
      isChecked={useFormValue(control, name) === ticked}
      onPress={(isTicked) => control.setValue(name, isTicked ? ticked : empty)}
      label={label}
      labelStyle={[global.formInputText, { color: align ? theme.textColor : theme.labelColor }]}
      tintColor={theme.tint}
      inactiveTint={theme.inactiveTint}
      align={align}
    />
  );
};

/** One box for each option. */
export const Checkbox = (props: InputProps) => (
  <View style={boxOf(props)}>
    {choicesOf(props.field).map(({ id, name, value }, at) => (
      <Tick
        key={id}
        {...props}
        name={`${props.field.id}[${at}]`}
        label={name}
        values={[value, undefined]}
        align="right"
      />
    ))}
  </View>
);

/** One box that says yes or no to the field itself. */
export const SingleCheckbox = (props: InputProps) => {
  // The whole wording goes beside the box: `News` and `weekly` become `News weekly`.
  const { id, label = '', subLabel } = props.field;
  return <Tick {...props} name={String(id)} label={subLabel ? `${label} ${subLabel}` : label} values={[1, 0]} />;
};

interface DateSelectionProps extends InputProps {
  name: string;
  label?: string;
  config: { language?: string };
}

/**
 * Translates between the stored text and the picker's `Date`. 5 March 1990 is stored as `05 March
 * 1990`, or as `05/03/1990` where the language runs from right to left. A text that cannot be read
 * as a date counts as no date.
 */
export const DateSelection = (props: DateSelectionProps) => {
  const { field, control, theme, t, name, label = field.label, config } = props;
  // For date fields the options hold lists such as years, not choices, hence the cast. Years from
  // 2005 down to 1950 allow 1 January 1950 to 31 December 2005.
  return (
    <DateInput
      {...getMinMaxDateSelection(field.options as DateOptions)}
      config={config}
      isRequired={field.required}
      accessibilityLabel={label}
      placeholderText={t('common:selectDate')}
      textColor={theme.textColor}
      placeholderColor={theme.placeholderColor}
      oldValue={textToDate(useFormValue(control, name))}
      handleDateInput={(date) => control.setValue(name, dateToText(date, config.language))}
      style={[boxOf(props), styles.date]}
    />
  );
};

/**
 * `flex: 1` on the text leaves the secret toggle its fixed width at the end of the row.
 */
const styles = StyleSheet.create({
  box: {
    minHeight: 48,
    borderRadius: 12,
    borderWidth: StyleSheet.hairlineWidth,
    borderBottomWidth: StyleSheet.hairlineWidth,
    paddingHorizontal: 14,
    justifyContent: 'center',
  },
  row: { flexDirection: 'row', alignItems: 'center' },
  text: { flex: 1, minHeight: 46, padding: 0 },
  picker: { minHeight: 46 },
  choice: { minHeight: 48, flexDirection: 'row', alignItems: 'center' },
  choiceName: { flex: 1, marginStart: 12 },
  date: { alignItems: 'flex-start' },
});
