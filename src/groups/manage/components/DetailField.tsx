/*
 * Renders one row of the group form as a single-line input, a long text or a set of checkboxes,
 * depending on the row's kind. The parent owns the value and gets every change through `onChange`.
 * Both text kinds share their props through one hook and give the parent a handle to focus them,
 * so that it can move from field to field. The long text adds a lock that keeps it from catching
 * scroll gestures.
 */
import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View, type TextInputInstance } from 'react-native';
import type { GroupSetting } from '@/api/records';
import { inSentence } from '@/i18n';
import { titleTrim } from '@/lib/text';
import { CheckBox } from '@/ui/buttons';
import { useLook } from '@/ui/theme/look';
import type { Details, DetailRow } from '../details';

export interface Focusable {
  focus: () => void;
}

interface Props {
  field: DetailRow;
  /** The field as the site describes it. A new group has none yet. */
  setting?: GroupSetting;
  value: Details[DetailRow['key']];
  /**
   * Text rows report a string, checkbox rows the whole array of ticks.
   */
  onChange: (value: string | boolean[]) => void;
  ref: (input: Focusable | null) => void;
  /** Goes on to the next field. */
  onNext: () => void;
}

interface TextProps extends Pick<Props, 'onChange' | 'onNext' | 'ref'> {
  field: Extract<DetailRow, { label: unknown }>;
  value: string;
}

/**
 * The mark depends on the row having an `isRequired` key at all; its value isn't read.
 */
const Heading = ({ field }: Pick<TextProps, 'field'>) => {
  const { t, global } = useLook();
  return (
    <Text style={global.groupManageSectionTitle}>
      {t(field.label)}
      {'isRequired' in field && (
        <>
          {' '}
          <Text style={styles.required}>{`(${t('common:required')})`}</Text>
        </>
      )}
    </Text>
  );
};

const useInput = ({ field, value, onChange }: TextProps) => {
  const { t, global, colors } = useLook();
  return {
    accessibilityLabel: t(field.label),
    placeholder: t('common:enter', { item: inSentence(t(field.label)) }),
    placeholderTextColor: colors.descLightTextColor,
    value,
    onChangeText: onChange,
    style: [global.formInput, global.formInputText, styles.input],
  };
};

const Line = (props: TextProps) => (
  <TextInput
    {...useInput(props)}
    ref={props.ref}
    autoCapitalize="none"
    autoCorrect
    returnKeyType="next"
    submitBehavior="submit"
    onSubmitEditing={props.onNext}
  />
);

/** A longer text takes no touches until it is tapped, so that a drag on it scrolls the page. */
const LONG_TEXT = 500;

const LongText = (props: TextProps) => {
  const { global } = useLook();
  const { style, ...usual } = useInput(props);
  const input = useRef<TextInputInstance>(null);
  const [isTapped, setIsTapped] = useState(false);
  // At 499 characters the input stays open, at 500 it locks. Focusing sets `isTapped`, so a text
  // that grows past the limit while being typed doesn't lock until it loses focus.
  const isLocked = !isTapped && props.value.length >= LONG_TEXT;
  // A locked input isn't editable, so the first call only unlocks it and the effect below focuses
  // it after the render. When it is already unlocked the state wouldn't change and no effect would
  // run, hence the direct call.
  const focus = () => (isTapped ? input.current?.focus() : setIsTapped(true));
  // The parent gets this `focus` and not the input's own, so arriving from the previous field
  // unlocks a long text too.
  useImperativeHandle(props.ref, () => ({ focus }));
  useEffect(() => {
    if (isTapped) input.current?.focus();
  }, [isTapped]);
  // While locked, the inner view ignores touches, so a tap reaches the Pressable. It is one
  // accessible element only then; afterwards the input itself is exposed.
  return (
    <Pressable accessible={isLocked} onPress={focus}>
      <View pointerEvents={isLocked ? 'none' : 'auto'}>
        <TextInput
          {...usual}
          ref={input}
          onFocus={() => setIsTapped(true)}
          onBlur={() => setIsTapped(false)}
          editable={!isLocked}
          multiline
          scrollEnabled={false}
          style={[style, global.formTextArea, styles.long]}
        />
      </View>
    </Pressable>
  );
};

/**
 * Draws nothing without a setting or its options. A press sends a new array with one place
 * changed: ticking the second of [true, false, false] gives [true, true, false].
 */
const Boxes = ({ setting, ticks, onChange }: Pick<Props, 'setting' | 'onChange'> & { ticks: readonly boolean[] }) => {
  const { global, colors } = useLook();
  return setting?.options?.map(({ label }, index) => (
    <CheckBox
      key={index}
      align="right"
      tintColor={colors.primaryColor}
      label={titleTrim(label)}
      labelStyle={global.radioBoxTitle}
      isChecked={ticks[index] ?? false}
      onPress={(isTicked) => onChange(ticks.map((one, at) => (at === index ? isTicked : one)))}
    />
  ));
};

/** One row of the form about a group. */
export const DetailField = ({ field, setting, value, ...props }: Props) => {
  // A value that isn't an array counts as no ticks. Returning here also narrows `field` to the
  // rows with a label, which the text inputs need.
  if (field.kind === 'boxes') return <Boxes {...props} setting={setting} ticks={Array.isArray(value) ? value : []} />;
  const text = { ...props, field, value: String(value) };
  return (
    <>
      <Heading field={field} />
      {field.kind === 'line' ? <Line {...text} /> : <LongText {...text} />}
    </>
  );
};

const styles = StyleSheet.create({
  required: { fontSize: 13 },
  input: { marginBottom: 14 },
  long: { minHeight: 150 },
});
