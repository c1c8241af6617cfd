/*
 * Draws a quiz's own form fields and reports their values upwards. What the member enters is held
 * apart from the first values that the fields bring, and the two are merged for both display and
 * report. Complaints about a field come from the parent as lists of ids.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { QuizFormField } from '@/api/records';
import { useTranslation } from '@/i18n';
import { ErrorText } from '@/ui/labels/ErrorText';
import { useTheme } from '@/ui/theme';
import { fieldViews, inset } from './fields';
import { firstValues, valueOfInput, type FormValues } from './values';

interface Props {
  quiz: { form?: QuizFormField[] | false };
  /** On an earlier visit. */
  entered?: FormValues | null;
  /** Field ids. */
  invalidFields: readonly string[];
  invalidEmails: readonly string[];
  /** Told all values, at first and after each change. */
  onFormChange: (values: FormValues) => unknown;
}

/** The fields that a quiz asks for before or after its questions. */
export function QuizForm({ quiz, entered: before, invalidFields, invalidEmails, onFormChange }: Props) {
  const { t } = useTranslation();
  const { global } = useTheme();
  // Memoized so that a quiz without a form keeps the same empty array; a new one at each render
  // would make new values and report them again.
  const fields = useMemo(() => (Array.isArray(quiz.form) ? quiz.form : []), [quiz.form]);
  // The fields may arrive after the form is first drawn.
  const [entered, setEntered] = useState<FormValues>(before ?? {});
  // Entries win over first values, so a field that arrives late brings its own default and
  // overwrites nothing.
  const values = useMemo(() => ({ ...firstValues(fields), ...entered }), [fields, entered]);
  // Calls the newest callback without being a dependency, so a parent that passes a new function
  // at each render isn't told the same values again.
  const report = useEffectEvent(onFormChange);
  useEffect(() => void report(values), [values]);

  const complaint = (text: string) => <ErrorText style={[global.invalidField, inset]}>{text}</ErrorText>;
  return (
    <View style={styles.form}>
      {fields.map((field) => {
        // A type without a view draws nothing, but its first value is still reported.
        const Field = fieldViews.get(field.type);
        const id = String(field.id);
        return (
          Field && (
            <View key={id}>
              {invalidFields.includes(id) && complaint(t('quiz:requiredField'))}
              <Field
                field={field}
                value={values[id]}
                onInput={(input) => setEntered((now) => ({ ...now, [id]: valueOfInput(field, input) }))}
              />
              {invalidEmails.includes(id) && complaint(t('quiz:wrongEmail'))}
            </View>
          )
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: 16 } });
