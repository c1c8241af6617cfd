/*
 * Chooses a control by the field's type and connects it to the held values. `ProfileItemField`
 * looks up the value by field id, binds `handleInput` to the field, and passes both to the
 * control. A control reports the complete next value, such as the whole list of ticks, and not
 * just what changed. Choices are drawn with readable names, while the value handed on is the one
 * that the site knows.
 */
import type { ComponentType } from 'react';
import { StyleSheet, Text, TextInput, View, type KeyboardTypeOptions } from 'react-native';
import type { FieldValue, ProfileField } from '@/api/records';
import { RadioList } from '@/content/html/RadioList';
import type { Translate } from '@/i18n';
import { readDate } from '@/lib/dates';
import { encodeEnt } from '@/lib/text';
import { CheckBox } from '@/ui/buttons';
import {
  dateFormatOf,
  DateInput,
  dateToText,
  getInputPlaceholder,
  getMinMaxDateSelection,
  getSocialPlaceholder,
  textToDate,
} from '@/ui/formFields';
import { cleanInput } from '@/ui/forms';
import { LabeledPicker, PickerModal } from '@/ui/pickers';
import { useLook, type Look } from '@/ui/theme/look';
import { asAddresses, asList, asText, optionsOf } from '../records';
import { RichTextField } from './RichTextField';
import type { HandleInput } from './useDraft';
import { chosenOption, valueOfOption, type HeldValues } from './values';

const MUTED_COLOR = '#9FA0A9';
const muted = { color: MUTED_COLOR };

interface ControlProps extends Required<Look> {
  field: ProfileField;
  label: string;
  value?: FieldValue;
  onChange: (value?: FieldValue) => void;
  config: { language?: string };
}

/**
 * An empty `alternate_name` falls back to `name` as well, because of `||`. Whatever its name
 * suggests, `encodeEnt` turns entities into characters: 'Lund &amp; Malmö' is shown as 'Lund &
 * Malmö'.
 */
export const labelOf = ({ alternate_name, name = '' }: ProfileField) => encodeEnt(alternate_name || name);

const placeholderOf = ({ name }: ProfileField, kind: string, t: Translate) =>
  getInputPlaceholder(encodeEnt(name), kind, t);

/**
 * A type that is not listed gives undefined, which leaves the default keyboard.
 */
const keyboards: Record<string, KeyboardTypeOptions> = { email: 'email-address', number: 'numeric' };

/**
 * The held value is decoded for display on each render, and typed text passes through `cleanInput`
 * with the field's type before it is held.
 */
const TextLine = ({ field, label, value, onChange, global, t }: ControlProps) => (
  <TextInput
    accessibilityLabel={label}
    autoCorrect={false}
    autoCapitalize={['website', 'url', 'email'].includes(field.type ?? '') ? 'none' : undefined}
    keyboardType={keyboards[field.type ?? '']}
    placeholder={placeholderOf(field, '', t)}
    placeholderTextColor={MUTED_COLOR}
    value={encodeEnt(asText(value))}
    onChangeText={(text) => onChange(cleanInput(field.type, text))}
    style={[global.profileInput, global.profileInputText]}
  />
);

/**
 * The value is one object with an address per network, so a change copies the others along;
 * sending only the edited address would drop them. An option without a `value` is keyed by its
 * name.
 */
const SocialNetworks = ({ field, value, onChange, global, t }: ControlProps) => (
  <View style={styles.networks}>
    {optionsOf(field).map(({ name, value: network = name }) => (
      <View key={network}>
        <Text style={[global.profileInputDesc, styles.networkName]}>{name}</Text>
        <TextInput
          accessibilityLabel={name}
          autoCorrect={false}
          autoCapitalize="none"
          placeholder={getSocialPlaceholder(name, t)}
          placeholderTextColor={MUTED_COLOR}
          value={asAddresses(value)[network] ?? ''}
          onChangeText={(address) => onChange({ ...asAddresses(value), [network]: address })}
          style={[global.profileInput, global.profileInputText]}
        />
      </View>
    ))}
  </View>
);

/**
 * Ticks are held as raw option names, and only the label is decoded. A new tick goes to the end:
 * with 'Spade' and 'Hoe' held, ticking 'Rake' gives ['Spade', 'Hoe', 'Rake'].
 */
const Checks = ({ field, value, onChange, global, colors }: ControlProps) => {
  const ticked = asList(value);
  return (
    <View style={global.profileInput}>
      {optionsOf(field).map(({ id, name }, at, { length }) => (
        <CheckBox
          key={id}
          align="right"
          label={encodeEnt(name)}
          isChecked={ticked.includes(name)}
          onPress={(isTicked) => onChange(isTicked ? [...ticked, name] : ticked.filter((one) => one !== name))}
          tintColor={colors.primaryColor}
          labelStyle={global.profileInputText}
          uncheckedTextStyle={muted}
          style={[styles.choice, at < length - 1 && global.bottomBorder]}
        />
      ))}
    </View>
  );
};

/**
 * `value` takes the raw name through the picker beside the decoded one, so 'Pots & pans' is what
 * the member reads and 'Pots &amp; pans' is what is reported. Options without a tick are filtered
 * out first.
 */
const MultiSelect = ({ field, label, value, onChange, global, t }: ControlProps) => (
  <PickerModal
    label={label}
    options={optionsOf(field).map(({ id, name }) => ({
      id,
      name: encodeEnt(name),
      value: name,
      checked: asList(value).includes(name),
    }))}
    onChange={(options) => onChange(options.filter(({ checked }) => checked).map((option) => option.value))}
    placeholder={placeholderOf(field, 'select', t)}
    placeholderStyle={muted}
    containerStyle={[global.profileInput, styles.borderless]}
  />
);

/**
 * The picker's keys are one ahead of the option indexes, because key 0 is the empty choice. With
 * Female and Male the options are {0: '', 1: 'Female', 2: 'Male'}; picking Male gives key '2',
 * hence option 1. An index of -1 means that nothing is chosen, and the placeholder shows.
 */
const Select = ({ field, label, value, onChange, global, t }: ControlProps) => {
  const names = optionsOf(field).map(({ name }) => encodeEnt(name));
  const at = chosenOption(field, value);
  // Stands in where `valueOfOption` has no value for the picked key. Member types share this
  // control but then report undefined, not '0'.
  const none = field.type === 'selectbox' ? '0' : undefined;
  return (
    <LabeledPicker
      hideArrow
      accessibilityLabel={label}
      placeholder={placeholderOf(field, 'select', t)}
      value={at < 0 ? undefined : String(at + 1)}
      options={Object.fromEntries(['', ...names].entries())}
      onChange={(key) => onChange(valueOfOption(field, Number(key) - 1) ?? none)}
      dropDownStyle={[global.profileDropdown, styles.borderless]}
      pickerStyle={styles.picker}
      itemStyle={global.profileInputText}
      placeholderStyle={muted}
    />
  );
};

/**
 * `RadioList` works with indexes, so the held value is turned into one and the pressed index back
 * into a value. An index of -1 becomes an empty selection.
 */
const Radios = ({ field, value, onChange, global, colors }: ControlProps) => {
  const options = optionsOf(field);
  const at = chosenOption(field, value);
  return (
    <RadioList
      radios={options.map(({ name }) => ({ title: name }))}
      selected={at < 0 ? [] : [at]}
      callback={(_selected, pressed) => onChange(valueOfOption(field, pressed))}
      checkedColor={colors.textColor}
      uncheckedColor={MUTED_COLOR}
      textStyle={global.profileInputText}
      itemStyle={(index) => [styles.radio, index < options.length - 1 && global.bottomBorder]}
      style={global.profileInput}
    />
  );
};

/**
 * The date is held as text in the format of the app's language and parsed anew on each render.
 * Options in the form of an array give no limits, so undefined is passed on instead.
 */
const DateField = ({ field: { options, is_required }, label, value, onChange, config, global }: ControlProps) => {
  const held = asText(value);
  // Custom code may set it as forms write it.
  const date = textToDate(held) ?? readDate(held, true);
  // Text that neither parser can read yields an invalid date, whose time is NaN. The input then
  // gets undefined and starts without a date.
  return (
    <DateInput
      {...getMinMaxDateSelection(Array.isArray(options) ? undefined : options)}
      config={config}
      isRequired={is_required}
      accessibilityLabel={label}
      oldValue={Number.isNaN(date.getTime()) ? undefined : date}
      dateFormate={dateFormatOf(config.language)}
      handleDateInput={(chosen) => onChange(dateToText(chosen, config.language))}
      placeholderColor={MUTED_COLOR}
      style={global.profileDropdown}
    />
  );
};

const LongText = ({ value, onChange, t }: ControlProps) => (
  <RichTextField html={asText(value)} placeholder={t('profile:textareaPl')} onChange={onChange} />
);

/** All other types are lines of text. */
const controls: Record<string, ComponentType<ControlProps>> = {
  checkbox: Checks,
  multiselectbox: MultiSelect,
  datebox: DateField,
  selectbox: Select,
  membertypes: Select,
  radio: Radios,
  gender: Radios,
  socialnetworks: SocialNetworks,
  textarea: LongText,
};

export interface ProfileItemFieldProps extends Look {
  formItem: ProfileField;
  /**
   * Keyed by field id. It may be missing altogether, and the control then gets an undefined value.
   */
  values?: HeldValues;
  handleInput: HandleInput;
  config: { language?: string };
}

/** The control that fits a field's type. */
export const ProfileItemField = (props: ProfileItemFieldProps) => {
  const { formItem: field, values, handleInput, config } = props;
  // A missing or unlisted type, such as 'url' or 'number', ends up as a line of text.
  const Control = controls[field.type ?? ''] ?? TextLine;
  // A date is reported as text, which cannot be read back without its format: 05/03/1990 is in
  // March or in May depending on it. So the format goes along with the handler, for dates only.
  const isDate = field.type === 'datebox';
  return (
    <Control
      // Pickers and the rich-text editor read their value once, so they start anew when the site has another one.
      key={Control === TextLine ? undefined : JSON.stringify(field.data?.value?.raw)}
      {...useLook(props)}
      field={field}
      label={labelOf(field)}
      value={values?.[field.id]?.value}
      onChange={handleInput(
        field.id,
        Boolean(field.is_required),
        isDate,
        isDate ? dateFormatOf(config.language) : undefined,
      )}
      config={config}
    />
  );
};

const styles = StyleSheet.create({
  networks: { gap: 10 },
  networkName: { marginTop: 0, marginBottom: 4 },
  choice: { minHeight: 46 },
  radio: { minHeight: 46, marginBottom: 0, paddingHorizontal: 0, borderRadius: 0 },
  borderless: { borderWidth: 0, borderBottomWidth: 0 },
  picker: { minHeight: 46 },
});
