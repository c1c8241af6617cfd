/*
 * Draws one form field from the site's own description of it, choosing the control by the field's
 * type. The controls keep no state: each shows `field.value` and reports a new one through
 * `onChange`, so the caller must pass the changed field back for it to appear. Labels and
 * explanations come from the site, and only the select's placeholder is translated here.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { GroupSetting } from '@/api/records';
import { RadioList } from '@/content/html/RadioList';
import { inSentence } from '@/i18n';
import { titleTrim } from '@/lib/text';
import { CheckBox } from '@/ui/buttons';
import { SelectPicker } from '@/ui/pickers';
import { useLook } from '@/ui/theme/look';

interface Props {
  field: GroupSetting;
  onChange: (value: GroupSetting['value']) => void;
}

const Heading = ({ field }: Props) => (
  <Text role="heading" style={useLook().global.groupManageSectionTitle}>
    {titleTrim(field.label)}
  </Text>
);

const Explanation = ({ field: { description } }: Props) => {
  const { global } = useLook();
  return description ? (
    <Text style={[global.screenDescription, styles.explanation]}>{titleTrim(description)}</Text>
  ) : null;
};

/**
 * The text "0" is truthy in JavaScript, so it is ruled out by name: "0", 0, an empty text and null
 * are unticked, "1" is ticked.
 */
const Tick = ({ field: { label, description, value }, onChange }: Props) => {
  const { global, colors } = useLook();
  return (
    <View>
      <CheckBox
        tintColor={colors.primaryColor}
        align="right"
        label={titleTrim(label)}
        labelStyle={global.radioBoxTitle}
        description={titleTrim(description)}
        descriptionPosition="bottom"
        descriptionStyle={global.radioBoxDesc}
        isChecked={Boolean(value) && value !== '0'}
        onPress={onChange}
      />
    </View>
  );
};

const Select = (props: Props) => {
  const { field, onChange } = props;
  const { t, global, colors } = useLook();
  const label = titleTrim(field.label);
  // Object keys are strings, so a numeric value such as 5 must become "5" to find its label; null
  // and undefined select the empty entry.
  const value = String(field.value ?? '');
  // Disabled options are left out. If the current value is one of them it has no label here, and
  // the trigger shows the placeholder.
  const offered = field.options?.filter(({ disabled }) => !disabled) ?? [];
  // The empty entry stands for no choice; its blank label is falsy, so the trigger falls through
  // to the placeholder.
  const options: Record<string, string> = {
    '': '',
    ...Object.fromEntries(offered.map((option) => [option.value, titleTrim(option.label)])),
  };
  return (
    <View style={styles.select}>
      <Explanation {...props} />
      <Heading {...props} />
      <SelectPicker
        {...{ value, options, onChange }}
        accessibilityLabel={label}
        style={global.selectContainer}
        renderTrigger={() => (
          <Text style={[global.formInputText, !options[value] && { color: colors.descLightTextColor }]}>
            {options[value] || t('common:select', { item: inSentence(label) })}
          </Text>
        )}
      />
    </View>
  );
};

const Radios = (props: Props) => {
  const { field, onChange } = props;
  const { global } = useLook();
  const options = field.options ?? [];
  // Title and description are joined into one piece of HTML for the list. The order of `options`
  // is kept, because the callback below looks up the pressed option by its position.
  const radios = options.map(({ label = '', description = '', value }) => {
    // Compared as text, so that 1 and "1" count as the same choice.
    const selected = String(value) === String(field.value);
    // Labels of the "group-status" field are all semi-bold; in other fields only the selected one
    // is.
    const weight = selected || field.name === 'group-status' ? 600 : 'normal';
    return {
      title: `<p style="font-size: 18px; font-weight: ${weight}; margin: 0">${label}</p>${description}`,
      value,
      selected,
    };
  });
  // The callback hands on the option's original value, not a text made from it. The border
  // separates rows: of three, the first two get one and the last doesn't.
  return (
    <View>
      <Explanation {...props} />
      <RadioList
        radios={radios}
        rowDirection="column"
        callback={(_selected, pressed) => onChange(options[pressed]?.value)}
        itemStyle={(index) => [styles.radio, index < radios.length - 1 && global.bottomBorder]}
      />
    </View>
  );
};

/** One field of a form that the site describes. */
export const SettingField = (props: Props) => {
  switch (props.field.type) {
    case 'heading':
      return <Heading {...props} />;
    case 'checkbox':
      return <Tick {...props} />;
    case 'select':
      return <Select {...props} />;
    case 'radio':
      return <Radios {...props} />;
    // A type without a control here is skipped, so an unfamiliar field doesn't break the rest of
    // the form.
    default:
      return null;
  }
};

const styles = StyleSheet.create({
  explanation: { marginTop: 0, marginBottom: 12 },
  select: { gap: 12 },
  radio: { paddingHorizontal: 0, paddingVertical: 14, marginBottom: 0, borderRadius: 0 },
});
