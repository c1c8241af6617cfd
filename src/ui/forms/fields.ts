import type { TextInputProps } from 'react-native';
import type { TextKey, Translate } from '@/i18n';
import { emailRegex, numberRegex, urlRegex } from '@/lib/patterns';
import { toLatinDigits } from '@/lib/text';

export interface FormField {
  /** "email", "number", "password" and "url" are treated in their own way. */
  type?: string;
  required?: boolean;
  label?: string;
}

interface FieldInputProps extends Pick<TextInputProps, 'keyboardType' | 'secureTextEntry'> {
  /** Lets the person see what was typed. */
  secureToggle?: boolean;
}

const inputProps: Record<string, FieldInputProps> = {
  email: { keyboardType: 'email-address' },
  number: { keyboardType: 'number-pad' },
  password: { secureTextEntry: true, secureToggle: true },
};

export const getTextInputProps = ({ type = '' }: FormField): FieldInputProps =>
  Object.hasOwn(inputProps, type) ? inputProps[type]! : {};

/** What was typed, without what keyboards add to it and no check of the field would accept. */
export const cleanInput = (type: string | undefined, text: string): string => {
  // They put a blank behind an address that they suggest.
  if (type === 'email') return text.trim();
  return type === 'number' ? toLatinDigits(text) : text;
};

interface FieldError {
  type: 'required' | 'pattern' | '';
  /** Without one the value is valid. */
  message: string;
}

const patterns: Record<string, { pattern: RegExp; message: TextKey }> = {
  number: { pattern: numberRegex, message: 'signup:validationShouldBeNumber' },
  email: { pattern: emailRegex, message: 'signup:validationInvalidEmail' },
  url: { pattern: urlRegex, message: 'signup:validationInvalidUrl' },
};

const valid: FieldError = { type: '', message: '' };

/** What is wrong with a field's value. */
export const getFieldError = (field: FormField, value: string | null | undefined, t: Translate): FieldError => {
  const { type = '', required, label } = field;
  if (!value) {
    return required ? { type: 'required', message: t('signup:validationFieldRequired', { value: label }) } : valid;
  }
  const rule = Object.hasOwn(patterns, type) ? patterns[type] : undefined;
  return !rule || rule.pattern.test(value) ? valid : { type: 'pattern', message: t(rule.message, { value: label }) };
};
