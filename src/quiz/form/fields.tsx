/*
 * Supplies the input for each type of form field, looked up in a map by the field's type. All of
 * them are controlled: they draw the value they are given and pass each input to the form, which
 * turns it into the stored value. They share one set of props, so the form can draw any of them
 * without knowing which it has.
 */
import type { ComponentType } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { QuizFormField } from '@/api/records';
import { FloatingLabelInput } from '@/auth/components/FloatingLabelInput';
import { RadioList } from '@/content/html/RadioList';
import { useTranslation } from '@/i18n';
import { escapeHtml } from '@/lib/escape';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Check } from '@/ui/buttons/Check';
import { DateInput } from '@/ui/formFields/DateInput';
import { getInputPlaceholder } from '@/ui/formFields/viewModel';
import { cleanInput } from '@/ui/forms';
import { Icon } from '@/ui/icons';
import { LabeledPicker } from '@/ui/pickers';
import { useTheme } from '@/ui/theme';
import { fromDateValue, toDateValue, type FieldValue } from './values';

/**
 * The value may be of a kind that the field doesn't use, such as undefined for an empty required
 * field, so each view checks the kind before it shows it. An input of false stands for a cleared
 * tick and is not stored as such.
 */
interface Props {
  field: QuizFormField;
  value: FieldValue;
  onInput: (input: FieldValue | false) => void;
}

/** In line with the text of the typed fields. */
export const inset = { paddingStart: 10 };

/**
 * Choices become strings because a chosen value is compared with them strictly: a 3 in the data
 * has to match a stored '3'. Data that is no array gives no choices.
 */
const choicesOf = ({ data }: QuizFormField) => (Array.isArray(data) ? data.map(String) : []);

/**
 * Serves four types, which differ in keyboard, capitals and number of lines. The text is cleaned
 * by type before it is reported, so what appears next is the cleaned text, not the raw keystrokes.
 */
function TextField({ field: { type, fieldname }, value, onInput }: Props) {
  const { global, colors } = useTheme();
  return (
    <FloatingLabelInput
      placeholder={fieldname}
      value={typeof value === 'string' ? value : ''}
      onChangeText={(text) => onInput(cleanInput(type, text))}
      autoCorrect={false}
      autoCapitalize={type === 'email' ? 'none' : undefined}
      keyboardType={type === 'email' ? 'email-address' : type === 'number' ? 'numeric' : 'default'}
      multiline={type === 'textarea'}
      numberOfLines={type === 'textarea' ? 5 : undefined}
      placeholderTextColor={colors.descTextColor}
      focusColor={colors.highlightColor}
      blurColor={colors.borderColor}
      bodyColor="transparent"
      labelStyle={{ fontFamily: global.text.fontFamily }}
      style={global.text}
    />
  );
}

/**
 * Anything but true counts as unticked, so the first press on an empty value reports true and the
 * next one false. The text beside the box toggles too, but is hidden from screen readers and from
 * focus, as the box already bears the same label.
 */
function CheckboxField({ field: { fieldname }, value, onInput }: Props) {
  const { global, colors } = useTheme();
  const toggle = () => onInput(value !== true);
  return (
    <View style={styles.row}>
      <Check
        isChecked={value === true}
        onPress={toggle}
        tintColor={colors.highlightColor}
        accessibilityLabel={fieldname}
      />
      <Pressable aria-hidden focusable={false} onPress={toggle} style={styles.wide}>
        <Text style={global.text}>{fieldname}</Text>
      </Pressable>
    </View>
  );
}

/** A record puts keys that are numbers first, and the empty choice has to lead. */
const keyOf = (choice: string) => `:${choice}`;

/**
 * The empty choice is added in front so that a selection can be taken back. Keys carry a colon
 * that is cut off again on the way out: the choice '2' has the key ':2' and is reported as '2',
 * the empty one has ':' and is reported as ''. Equal choices share a key and appear once.
 */
function SelectField({ field, value, onInput }: Props) {
  const { t } = useTranslation();
  const { global, colors } = useTheme();
  return (
    <LabeledPicker
      label={field.fieldname}
      accessibilityLabel={field.fieldname}
      options={Object.fromEntries(['', ...choicesOf(field)].map((choice) => [keyOf(choice), choice]))}
      value={keyOf(typeof value === 'string' ? value : '')}
      onChange={(key) => onInput(key.slice(1))}
      placeholder={t('common:selectNoneOption')}
      labelStyle={[global.textAlt, inset, { color: colors.descTextColor }]}
      itemStyle={[global.text, inset]}
    />
  );
}

function Label({ field }: Pick<Props, 'field'>) {
  const { global, colors } = useTheme();
  return <Text style={[global.textAlt, inset, { color: colors.descTextColor }]}>{field.fieldname}</Text>;
}

function RadioField({ field, value, onInput }: Props) {
  const { t } = useTranslation();
  const { global, colors } = useTheme();
  // The stored values stay 'yes' and 'no' in any language; only the titles are translated.
  const yesAndNo = [
    { title: t('quiz:introYes'), value: 'yes' },
    { title: t('quiz:introNo'), value: 'no' },
  ];
  // Only the title is escaped. The value keeps the raw text, so a choice 'A & B' is stored just as
  // the field's data has it.
  const radios =
    field.type === 'yesno'
      ? yesAndNo
      : choicesOf(field).map((choice) => ({ title: escapeHtml(choice), value: choice }));
  // RadioList works with positions, the form with values, so both directions are translated here.
  // A value that matches no choice gives an empty list, and nothing is marked.
  return (
    <>
      <Label field={field} />
      <RadioList
        radios={radios}
        rowDirection="row"
        style={inset}
        selected={radios.flatMap((radio, index) => (radio.value === value ? [index] : []))}
        callback={(_, pressed) => onInput(radios[pressed]?.value)}
        checkedIconColor={colors.highlightColor}
        textStyle={global.text}
      />
    </>
  );
}

/**
 * Only a date value is an object among the kinds a field can hold, so the check leaves out the
 * strings, true and undefined, and the input then starts without a date.
 */
function DateField({ field, value, onInput }: Props) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const language = useAppSelector(({ config }) => config.language);
  return (
    <>
      <Label field={field} />
      <View style={[styles.date, { borderColor: colors.borderColor }]}>
        <DateInput
          config={{ language }}
          oldValue={typeof value === 'object' ? fromDateValue(value) : undefined}
          handleDateInput={(date) => onInput(toDateValue(date))}
          placeholderText={getInputPlaceholder(field.fieldname, 'select', t)}
          accessibilityLabel={field.fieldname}
          isRequired={field.required}
          style={styles.dateInput}
        />
        <View style={styles.arrow}>
          <Icon icon={{ fontIconName: 'angle-down', weight: 300 }} size={14} tintColor={colors.textIconColor} />
        </View>
      </View>
    </>
  );
}

/** By the field's type. */
export const fieldViews = new Map<string | undefined, ComponentType<Props>>([
  ['text', TextField],
  ['textarea', TextField],
  ['number', TextField],
  ['email', TextField],
  ['checkbox', CheckboxField],
  ['select', SelectField],
  ['radio', RadioField],
  ['yesno', RadioField],
  ['date', DateField],
]);

/**
 * The arrow lies over the date input and lets touches through, so a press on it still reaches the
 * input.
 */
const styles = StyleSheet.create({
  row: { ...inset, flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 44 },
  wide: { flex: 1 },
  date: { justifyContent: 'center', borderBottomWidth: StyleSheet.hairlineWidth },
  dateInput: { ...inset, minHeight: 50, justifyContent: 'center' },
  arrow: { position: 'absolute', insetInlineEnd: 0, pointerEvents: 'none' },
});
