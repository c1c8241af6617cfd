/*
 * Draws one question of a survey with the control that suits its type, or nothing if members
 * aren't to answer it. Every control starts from the earlier answers and reports changes as a
 * small record of strings, keyed by the id of the field or of one of its inputs. The caller merges
 * these records, so a control must send an empty string to clear an answer; leaving the key out
 * would keep the old one.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';
import type { SurveyField } from '@/api/records';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import { shortContent, titleTrim } from '@/lib/text';
import { CheckRing } from '@/ui/buttons/Check';
import { LabeledPicker, PickerModal } from '@/ui/pickers';
import { useLook } from '@/ui/theme/look';
import { itemsOf } from '../../frame/layout';

/** By the id of their field or input. */
export type Answers = Record<string, string>;

interface Props {
  field: SurveyField;
  /** What was answered before. */
  start?: Answers;
  /**
   * Gets the keys that this question owns, not the answers of the whole form.
   */
  onChange: (answers: Answers) => unknown;
}

/**
 * The id is the choice's place in the list, which stays unique even where two choices share a
 * value. A choice without a value gets an empty string.
 */
const choicesOf = ({ choices }: SurveyField) =>
  itemsOf(choices || []).map((choice, at) => ({ id: at, name: titleTrim(choice?.text), value: choice?.value ?? '' }));

/**
 * A hook, so the controls must call it on every draw, also where it stands inside their JSX.
 */
function useBox() {
  const { colors } = useLook();
  return [styles.box, { borderColor: colors.borderColor }];
}

/**
 * The picker works with places and the answers with values, so both directions are translated.
 * With the values a, b and c, a draft of "b" selects "1", and picking "2" reports "c".
 */
function OneChoice({ field, start = {}, onChange }: Props) {
  const { t, global, colors } = useLook();
  const choices = choicesOf(field);
  // A draft whose value is no longer among the choices finds nothing, and the placeholder shows.
  // For the first choice the test below is on the object, not on its id, which is 0.
  const chosen = choices.find(({ value }) => value === start[field.id]);
  return (
    <LabeledPicker
      accessibilityLabel={titleTrim(field.label)}
      // By place, since values that are numbers would sort themselves.
      options={Object.fromEntries(choices.map(({ id, name }) => [id, name]))}
      value={chosen && String(chosen.id)}
      onChange={(at) => onChange({ [field.id]: choices[Number(at)]?.value ?? '' })}
      placeholder={t('survey:choose')}
      placeholderStyle={{ color: colors.descLightTextColor }}
      itemStyle={global.text}
      dropDownStyle={useBox()}
    />
  );
}

/**
 * Answers take one of two forms. With the inputs 3.1 and 3.2, ticking just the second choice,
 * "Leeks", gives 3.1 an empty string and 3.2 "Leeks". Without inputs the field's own id gets the
 * text ["Leeks"]. Inputs and choices are paired by their place, so the picker has to hand back the
 * full list in the same order.
 */
function SeveralChoices({ field, start = {}, onChange }: Props) {
  const { t, global, colors } = useLook();
  const inputs = itemsOf(field.inputs);
  // A draft may hold a plain text: the site can have made the question one of another kind since then.
  const isTicked = (value: unknown) =>
    inputs.length > 0
      ? inputs.some(({ id }) => start[id] === value)
      : Boolean(start[field.id]?.includes(JSON.stringify(value)));
  // For a field without inputs the value is looked for in the draft's text together with its JSON
  // quotes, so "Leek" isn't taken as ticked where the draft holds "Leeks".
  const options = choicesOf(field).map((choice) => ({ ...choice, checked: isTicked(choice.value) }));

  // Each box has an input of its own. A field without inputs takes the list.
  const answersOf = (touched: typeof options) =>
    inputs.length > 0
      ? Object.fromEntries(inputs.map(({ id }, at) => [id, touched[at]?.checked ? touched[at].value : '']))
      : { [field.id]: JSON.stringify(touched.filter(({ checked }) => checked).map(({ value }) => value)) };

  return (
    <PickerModal
      label={titleTrim(field.label)}
      options={options}
      onChange={(touched) => onChange(answersOf(touched))}
      placeholder={t('survey:choose')}
      placeholderStyle={[global.text, { color: colors.descLightTextColor }]}
      valuesTextStyle={global.text}
      containerStyle={useBox()}
    />
  );
}

/** One box, or one for each part of a name or an address. */
function Texts({ field, start = {}, onChange }: Props) {
  const { global, colors } = useLook();
  const box = useBox();
  // Hidden parts get no box. If no part is left, a single box stands for the field itself and
  // answers under the field's id.
  const parts = itemsOf(field.inputs).filter(({ isHidden }) => !isHidden);
  const isLong = field.type === 'textarea';
  // Each box reports under its own id, so the parts of a name don't overwrite one another. The
  // earlier answer is a default value, read when the box is mounted; after that the box keeps its
  // own text.
  return (parts.length > 0 ? parts : [{ id: String(field.id), label: undefined }]).map(({ id, label }) => (
    <TextInput
      key={id}
      aria-label={titleTrim(label ?? field.label)}
      placeholder={titleTrim(label)}
      placeholderTextColor={colors.descLightTextColor}
      multiline={isLong}
      defaultValue={start[id]}
      onChangeText={(text) => onChange({ [id]: text })}
      style={[global.text, box, isLong && styles.long]}
    />
  ));
}

/** A box to tick, beside the words that one agrees to. */
function Consent({ field, start = {}, onChange }: Props) {
  // The tick is state here, unlike the texts above, because the ring has to be redrawn at each
  // press.
  const { global, colors } = useLook();
  const words = field.checkboxLabel || field.label || '';
  // The site keeps the words too, as they may change later.
  const [box, text] = itemsOf(field.inputs);
  // Without inputs the id is made up from the field's: field 5 answers under "5.1".
  const boxId = box?.id ?? `${field.id}.1`;
  const [isGiven, setIsGiven] = useState(start[boxId] === '1');

  // `isGiven` is still the value from before the press. If it was false, the box gets "1" and the
  // second input the words; if it was true, both are emptied. Without a second input nothing more
  // is spread in.
  const press = () => {
    setIsGiven(!isGiven);
    onChange({ [boxId]: isGiven ? '' : '1', ...(text && { [text.id]: isGiven ? '' : words }) });
  };
  return (
    <>
      <Pressable
        role="checkbox"
        aria-checked={isGiven}
        aria-label={shortContent(words)}
        onPress={press}
        style={styles.consent}
      >
        <CheckRing isChecked={isGiven} tintColor={colors.primaryColor} />
        <HtmlRenderer source={{ html: words }} baseStyle={global.text} containerStyle={styles.words} />
      </Pressable>
      {Boolean(field.description) && <HtmlRenderer source={{ html: field.description }} baseStyle={global.desc} />}
    </>
  );
}

/**
 * Types that aren't listed here are settled in SurveyQuestion by whether the field has choices.
 */
const controls: Record<string, typeof OneChoice | undefined> = {
  radio: OneChoice,
  select: OneChoice,
  checkbox: SeveralChoices,
  multiselect: SeveralChoices,
  consent: Consent,
};

/** These only lay out the form's web page. */
const unanswered = ['hidden', 'html', 'page', 'section', 'captcha'];

/** The site's administrators fill in some fields later. */
const isForMembers = ({ visibility, adminOnly }: SurveyField) =>
  (!visibility || visibility === 'visible') && !adminOnly;

export function SurveyQuestion(props: Props) {
  const { global } = useLook();
  const { field } = props;
  const { type = '' } = field;
  // A field without a type passes as an empty string, which isn't in the list, so it is still
  // asked.
  if (unanswered.includes(type) || !isForMembers(field)) return null;
  // An unlisted type with choices becomes a picker for one of them, and one without choices
  // becomes text boxes. So "textarea" needs no entry in the table.
  const Control = controls[type] ?? (choicesOf(field).length > 0 ? OneChoice : Texts);
  return (
    <View style={styles.question}>
      <Text style={global.itemTitle}>{titleTrim(field.label)}</Text>
      <Control {...props} />
    </View>
  );
}

const styles = StyleSheet.create({
  question: { gap: 8, marginBottom: 24 },
  box: { minHeight: 50, paddingHorizontal: 12, borderWidth: 1, borderBottomWidth: 1, borderRadius: 10 },
  consent: { flexDirection: 'row', alignItems: 'center', minHeight: 44, gap: 12 },
  words: { flexShrink: 1 },
  long: { minHeight: 110, paddingVertical: 12, textAlignVertical: 'top' },
});
