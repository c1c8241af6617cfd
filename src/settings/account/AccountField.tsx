/*
 * Draws one field of an account form and ties it to the form by the field's name. The value lives
 * in the form, from where it is read on each render, and ticks and choices are written back to it.
 * Headings, ticks and choices are tried in this order, and what remains becomes a line of text.
 */
import { useState } from 'react';
import { StyleSheet, Text, View, type TextInputProps } from 'react-native';
import type { AccountSettingsField } from '@/api/records';
import { shortContent } from '@/lib/text';
import { CheckBox } from '@/ui/buttons';
import { useFormValue, type Form } from '@/ui/formFields';
import { LabeledPicker } from '@/ui/pickers';
import { useLook } from '@/ui/theme/look';
import { Field } from '../components/formParts';
import { choicesOf, isChoice } from './fields';

interface Props {
  field: AccountSettingsField;
  control: Form;
  inputProps?: TextInputProps;
}

/** One entry of a form of the account settings: a heading, a tick, a choice or a line of text. */
export const AccountField = ({ field, control, inputProps }: Props) => {
  const { global, colors } = useLook();
  const { name, type, headline } = field;
  const label = shortContent(field.label ?? '');
  const value = useFormValue(control, name);
  // A picker goes on with its own choice, so it begins anew when the site has another value.
  const [own, setOwn] = useState({ value, version: 0 });
  // A value that differs from own came from outside, so the new version changes the picker's key
  // and mounts it afresh. If the site turns "a" into "b", version 0 becomes 1 and the picker
  // starts with "b".
  if (isChoice(field) && value !== own.value) setOwn({ value, version: own.version + 1 });

  if (headline) return <Field control={control} id={name} type="heading" label={shortContent(headline)} />;
  // Comes before the test for choices, so a checkbox that also has options stays a tick.
  if (type === 'checkbox') {
    return (
      <View style={styles.tick}>
        <CheckBox
          align="right"
          label={label}
          labelStyle={global.privacySettingsItemText}
          tintColor={colors.highlightColor}
          inactiveTint={colors.textIconColor}
          isChecked={value === true}
          onPress={(isTicked) => control.setValue(name, isTicked)}
        />
      </View>
    );
  }
  if (isChoice(field)) {
    const options = choicesOf(field);
    return (
      <View style={styles.choice}>
        <Text style={global.profileInputLabel}>{label}</Text>
        <LabeledPicker
          key={own.version}
          accessibilityLabel={label}
          value={value}
          options={options}
          onChange={(chosen) => {
            // Noting the choice here as well keeps own equal to the form's value. Otherwise the
            // member's own choice would look like one from the site and remount the picker.
            setOwn({ ...own, value: chosen });
            control.setValue(name, chosen);
          }}
          itemStyle={global.formInputText}
          dropDownStyle={[styles.box, { borderColor: colors.borderColor }]}
        />
      </View>
    );
  }
  // Types without an input of their own fall back to a plain text box.
  const textType = type === 'email' || type === 'password' ? type : 'textbox';
  return <Field {...{ control, label, inputProps }} id={name} type={textType} />;
};

const styles = StyleSheet.create({
  tick: { marginTop: -8, marginBottom: 12 },
  choice: { marginBottom: 20 },
  box: { borderWidth: StyleSheet.hairlineWidth, borderRadius: 12, paddingHorizontal: 14 },
});
