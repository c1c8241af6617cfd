/*
 * Draws one field of a site-built form from its view model and ties it to the shared form store.
 * `FormField` first seeds the store with starting values, then picks by type between nothing, a
 * heading, a date field, or a label with an input, a problem and a description. What is typed goes
 * into the store through `setValue`, and comes back through hooks that subscribe to single values
 * and errors. Names are not registered here: whoever owns the form has to do that, since the store
 * checks and sends registered names only.
 */
import { createContext, use, useEffect, useEffectEvent, useState, type ComponentType } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextInputProps, type TextStyle } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import type { Translate } from '@/i18n';
import { isColorDark } from '@/lib/colors';
import { getFormTheme, type FormTheme } from '../forms';
import { ErrorText } from '../labels/ErrorText';
import { FontWeights, useTheme, type GlobalStyles, type ThemeColors } from '../theme';
import { useFormError, useFormValue, useSubmitCount, type Form, type FormValues } from './form';
import * as inputs from './inputs';
import { choicesOf, chosenValue, startValues, type FormFieldViewModel } from './viewModel';

export interface FormFieldProps {
  field: FormFieldViewModel;
  /** The form that keeps the values. */
  control: Form;
  t: Translate;
  config: { language?: string };
  global?: GlobalStyles;
  colors?: ThemeColors;
  calcFontSize?: (size: number) => number;
  /**
   * A string fills the value named after the field; an object fills the two ends of a range. An
   * empty string counts as nothing given.
   */
  initialValue?: string | { min?: string; max?: string };
  formTheme?: (colors: ThemeColors) => FormTheme;
  labelStyle?: StyleProp<TextStyle>;
  /** The member type chosen so far. */
  profileType?: string;
  /**
   * Gets the key of the chosen option, or its id where it has no key, as a string; `undefined`
   * when no option matches the stored value.
   */
  setProfileType?: (type: string | undefined) => void;
  /** What the phone should know of a text field. */
  inputProps?: TextInputProps;
}

interface LabelProps {
  label?: string;
  subLabel?: string;
  theme: FormTheme;
  global: GlobalStyles;
  style?: StyleProp<TextStyle>;
}

/**
 * `style` stands last in the list, so a caller's label style wins over the theme's colour. The
 * sub-label is nested text and takes over colour and size from the text around it.
 */
export const Label = ({ label, subLabel, theme, global, style }: LabelProps) => (
  <Text style={[global.profileInputLabel, { color: theme.labelColor ?? theme.textColor }, style]}>
    {label}
    {subLabel ? <Text style={styles.subLabel}> {subLabel}</Text> : null}
  </Text>
);

/** A red that is read beside texts of the given colour. */
export const getProblemColor = (ink: string | undefined) => (isColorDark(ink ?? '#000') ? '#f0000c' : '#ffb4ab');

/** What is wrong with one of the field's values. */
const Problem = ({ control, name, theme }: { control: Form; name: string; theme: FormTheme }) => {
  const problem = useFormError(control, name);
  // Only a submit raises this count. While somebody types, the key stays the same and so does the
  // mounted text; the next submit mounts a new one.
  const submitCount = useSubmitCount(control);
  return problem ? (
    // Whoever submits the same mistake again hears of it again.
    <ErrorText key={submitCount} style={[styles.problem, { color: getProblemColor(theme.labelColor) }]}>
      {problem}
    </ErrorText>
  ) : null;
};

type Drawn = inputs.InputProps &
  Pick<FormFieldProps, 'config' | 'initialValue' | 'inputProps'> &
  Pick<FormFieldProps, 'labelStyle'>;

/** By the names of the values. */
const givenValues = ({ id }: FormFieldViewModel, value: FormFieldProps['initialValue']): FormValues => {
  // With id 7, `{ min: '18', max: '30' }` becomes `7[min]: '18'` and `7[max]: '30'`. An end left
  // out still gets its key, holding `undefined`.
  if (typeof value !== 'object') return value ? { [id]: value } : {};
  return { [`${id}[min]`]: value.min, [`${id}[max]`]: value.max };
};

/**
 * `name` and `placeholder` come after the spread props, so each end of a range writes to its own
 * value. A field with id `a` keeps them under `a[min]` and `a[max]`.
 */
const NumberInput = (props: Drawn) => {
  const { field, t, theme, global } = props;
  if (field.display === 'number') return <inputs.TextInput {...props} />;
  // With any other display there is no input, though `FormField` still draws the label and
  // description around it.
  if (field.display !== 'range') return null;
  const title = (field.label ?? '').toLowerCase();
  return (
    <View style={styles.range}>
      <View style={styles.end}>
        <inputs.TextInput {...props} name={`${field.id}[min]`} placeholder={t('common:enterRangeMin', { title })} />
      </View>
      <Text style={[global.formInputText, styles.dash, { color: theme.labelColor }]}>-</Text>
      <View style={styles.end}>
        <inputs.TextInput {...props} name={`${field.id}[max]`} placeholder={t('common:enterRangeMax', { title })} />
      </View>
    </View>
  );
};

/**
 * Each network is a value of its own, named by the option's value: field `a` with the option
 * `Nest` stores its text under `a[Nest]`. The last one gets no margin, as the field brings its
 * own.
 */
const SocialNetworks = (props: Drawn) =>
  choicesOf(props.field).map(({ id, name, value }, at, { length }) => (
    <View key={id} style={at < length - 1 && styles.network}>
      <Label label={name} theme={props.theme} global={props.global} style={props.labelStyle} />
      <inputs.TextInput {...props} name={`${props.field.id}[${value}]`} label={name} />
    </View>
  ));

/**
 * `FormField` tests for options in the same way to decide on the label, so the two conditions have
 * to change together.
 */
const Checks = (props: Drawn) =>
  choicesOf(props.field).length ? <inputs.Checkbox {...props} /> : <inputs.SingleCheckbox {...props} />;

/** What each type of field is filled in with. All others are lines of text. */
const inputOf: Record<string, ComponentType<Drawn>> = {
  checkbox: Checks,
  multiselectbox: inputs.MultiSelect,
  radio: inputs.Radio,
  gender: inputs.SingleSelect,
  membertypes: inputs.SingleSelect,
  selectbox: inputs.SingleSelect,
  socialnetworks: SocialNetworks,
  textarea: inputs.TextArea,
  number: NumberInput,
};

/** Whether a field is a line of text, which the keyboard's own key leaves. */
export const isTextField = ({ type }: FormFieldViewModel): boolean =>
  Boolean(type) && !['datebox', 'heading'].includes(type!) && !Object.hasOwn(inputOf, type!);

/**
 * Date fields do not pass through `Input`, so custom code is not asked about them. Each end of a
 * range has its own label and its own problem, looked up by its own name, while the description
 * follows the last end only.
 */
const DateField = (props: Drawn) => {
  const { field, t, control } = props;
  const ends =
    field.display === 'date_range'
      ? [
          { name: `${field.id}[min]`, subLabel: `(${t('common:from').toLowerCase()})` },
          { name: `${field.id}[max]`, subLabel: `(${t('common:to').toLowerCase()})` },
        ]
      : [{ name: String(field.id), subLabel: field.subLabel }];
  return ends.map(({ name, subLabel }, at) => (
    <View key={name} style={styles.field}>
      <Label {...props} label={field.label} subLabel={subLabel} style={props.labelStyle} />
      <inputs.DateSelection {...props} name={name} />
      <Problem control={control} name={name} theme={props.theme} />
      {at === ends.length - 1 && <Description {...props} />}
    </View>
  ));
};

const Description = ({ field, global, theme }: Drawn) =>
  field.description ? (
    <Text style={[global.profileInputDesc, styles.description, { color: theme.labelColor }]}>{field.description}</Text>
  ) : null;

/**
 * Hands the props down to `OwnInput`, which custom code receives as a component and may place
 * deeper in its own tree without passing anything on.
 */
const InputContext = createContext<Drawn | undefined>(undefined);

/**
 * Declared once at module level so that its identity stays the same between renders. A component
 * made inside `Input` would be a new type each time, and React would remount the text input,
 * losing its focus.
 */
const OwnInput = () => {
  // Holds only below `Input`, which provides the context; anywhere else this is `undefined`.
  const props = use(InputContext)!;
  // The type is known to be set, because `FormField` returns before this for a field without one.
  // A type missing from the table, such as `email`, gets a line of text.
  const Own = inputOf[props.field.type!] ?? inputs.TextInput;
  return <Own {...props} />;
};

/** Custom code may put another input in the place of the app's own, or something around it. */
const Input = (props: Drawn) => {
  const { field, t, theme, control, initialValue } = props;
  // The custom component is called as a plain function, not mounted as an element, so any hooks in
  // it count as hooks of `Input`. `setValue` can be handed over by itself because the store's
  // functions use closures, not `this`.
  const { SignUpInputComponent } = getExternalCodeSetup().authApi;
  return (
    <InputContext value={props}>
      {typeof SignUpInputComponent === 'function' ? (
        SignUpInputComponent({
          DefaultComponent: OwnInput,
          label: field.label,
          t,
          field,
          setValue: control.setValue,
          theme,
          initialValue,
        })
      ) : (
        <OwnInput />
      )}
    </InputContext>
  );
};

/** The member type decides which other fields there are, whether the person has chosen it or custom code. */
const useMemberType = ({ field, control, profileType = '', setProfileType }: FormFieldProps) => {
  const value = useFormValue(control, String(field.id));
  // An effect event sees the latest `profileType` and callback without being a dependency, so a
  // change in either does not run the effect again.
  const tell = useEffectEvent(() => {
    if (field.type !== 'membertypes' || field.member_type?.includes(profileType)) return;
    // The store keeps the chosen value, not the option, so the option is looked up again. One with
    // id 3 and no key is reported as `'3'`.
    const option = choicesOf(field).find((choice) => chosenValue(field, choice) === value);
    setProfileType?.(option && String(option.key || option.id));
  });
  // Also runs after the first draw, so a member type that was seeded as a default is reported
  // without anybody touching the field.
  useEffect(() => tell(), [value]);
};

/** One field of a form that a site has put together: its name, what it is filled in with, and what there is to say. */
export const FormField = ({ formTheme = getFormTheme, ...props }: FormFieldProps) => {
  const look = useTheme();
  const { global = look.global, colors = look.colors, calcFontSize = look.calcFontSize, field, control } = props;
  const theme = formTheme(colors);
  const drawn: Drawn = { ...props, global, theme };
  const { type, label, subLabel } = field;
  // The initializer runs once, before the inputs first read the store. Given values win over the
  // field's own defaults, and values already in the store win over both: default `Peas` and given
  // `Corn` start as `Corn`, but a stored `Beans` stays. Seeding notifies no listener, which is why
  // it can happen while rendering.
  useState(() => control.seed({ ...startValues(field), ...givenValues(field, props.initialValue) }));
  useMemberType(props);
  // Comes after the hooks, which have to run in the same order on every render. A field without a
  // type shows nothing, yet its starting values are in the store.
  if (!type) return null;
  if (type === 'heading') {
    return (
      <Text
        role="heading"
        style={[global.text, styles.heading, { color: theme.labelColor, fontSize: calcFontSize(18) }]}
      >
        {label}
      </Text>
    );
  }
  if (type === 'datebox') return <DateField {...drawn} />;
  // A checkbox without options carries the label beside its box; a label above would say it twice.
  const namesItself = type === 'checkbox' && !choicesOf(field).length;
  return (
    <View style={styles.field}>
      {!namesItself && <Label {...drawn} label={label} subLabel={subLabel} style={props.labelStyle} />}
      <Input {...drawn} />
      <Problem control={control} name={String(field.id)} theme={theme} />
      <Description {...drawn} />
    </View>
  );
};

const styles = StyleSheet.create({
  field: { marginBottom: 20 },
  heading: { marginTop: 8, marginBottom: 16, fontWeight: FontWeights.semiBold },
  subLabel: { fontWeight: FontWeights.regular, opacity: 0.7 },
  problem: { marginTop: 6, fontSize: 13 },
  description: { opacity: 0.75 },
  range: { flexDirection: 'row', alignItems: 'center' },
  end: { flex: 1 },
  dash: { marginHorizontal: 8 },
  network: { marginBottom: 10 },
});
