/*
 * The building blocks that settings forms share: an explaining text, a card around the fields, a
 * field tied to a form control, and a submit button with the reason of the last failure. Values
 * live in the control that the caller makes, and the caller also tells whether a request is
 * running, so nothing here holds state. Styles from the theme come first in each list, so the
 * local ones win.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppButton } from '@/ui/buttons';
import { FormField, type FormFieldProps, type FormFieldViewModel } from '@/ui/formFields';
import { ErrorText } from '@/ui/labels/ErrorText';
import { useLook } from '@/ui/theme/look';

/** What a form is for, above it. */
export const Hint = ({ children }: { children: string }) => {
  const { global, colors } = useLook();
  return <Text style={[global.text, styles.hint, { color: colors.descTextColor }]}>{children}</Text>;
};

/** Holds fields, each of which leaves room below itself. */
export const FormCard = ({ children }: { children: ReactNode }) => {
  const { global } = useLook();
  return <View style={[global.tabLinksContainer, global.settingsFormContainer, styles.card]}>{children}</View>;
};

type FieldProps = Omit<FormFieldViewModel, 'options'> &
  Partial<Pick<FormFieldViewModel, 'options'>> &
  Pick<FormFieldProps, 'control' | 'inputProps'>;

/**
 * The view model requires `options`, so a field without a choice hands on an empty list.
 * `inputProps` are spread after `style`: a caller that passes its own style replaces the
 * textarea's minimum height of 140.
 */
export const Field = ({ control, inputProps, options = [], ...field }: FieldProps) => {
  const { t } = useLook();
  const config = useAppSelector((state) => state.config);
  const style = field.type === 'textarea' ? styles.letter : undefined;
  return <FormField {...{ control, t, config }} inputProps={{ style, ...inputProps }} field={{ ...field, options }} />;
};

interface SubmitProps {
  label: string;
  isSending: boolean;
  /** Why the last try failed. */
  error?: string | null;
  disabled?: boolean;
  onPress: () => unknown;
}

/**
 * The old error is hidden while a new try runs. Both `disabled` and `isSending` block the button,
 * but only `disabled` dims it, so a running request keeps full opacity.
 */
export const SubmitButton = ({ isSending, error, disabled = false, ...button }: SubmitProps) => {
  const { global } = useLook();
  return (
    <>
      {error && !isSending ? <ErrorText style={[global.settingsFormErrorText, styles.hint]}>{error}</ErrorText> : null}
      <AppButton
        {...button}
        debounce={0}
        loading={isSending}
        disabled={disabled || isSending}
        style={[styles.button, disabled && styles.disabled]}
      />
    </>
  );
};

const styles = StyleSheet.create({
  hint: { marginBottom: 16 },
  card: { paddingBottom: 0, marginBottom: 20 },
  letter: { minHeight: 140 },
  button: { minHeight: 46, borderRadius: 12 },
  disabled: { opacity: 0.5 },
});
