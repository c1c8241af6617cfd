import type { AccountSettingsField } from '@/api/records';
import type { FormValues } from '@/ui/formFields';

/** What a field starts with. The site says "ticked" in several ways. */
export const startValueOf = ({ type, value }: AccountSettingsField): string | boolean => {
  if (type === 'checkbox') return [true, 1, '1', 'yes'].some((ticked) => ticked === value);
  return typeof value === 'string' || typeof value === 'number' ? String(value) : '';
};

/** The names of a field's choices by their values. */
export const choicesOf = ({ options }: AccountSettingsField): Record<string, string> =>
  Array.isArray(options) ? Object.fromEntries(options.map(({ value, label }) => [value, label])) : (options ?? {});

export const isChoice = (field: AccountSettingsField) => Object.keys(choicesOf(field)).length > 0;

/** A button of the site's form is pressed by saving the form. */
export const isButton = ({ type }: AccountSettingsField) => type === 'button';

export const hasChanged = (field: AccountSettingsField, values: FormValues) =>
  values[field.name] !== startValueOf(field);

/** Texts are sent as they stand, choices and ticks only where they were changed. */
export const fieldsToSave = (fields: AccountSettingsField[], values: FormValues): FormValues =>
  Object.fromEntries(
    fields.flatMap((field) => {
      const { name, type } = field;
      if (isButton(field)) return [[name, true]];
      if ((type === 'checkbox' || isChoice(field)) && !hasChanged(field, values)) return [];
      return [[name, type === 'email' ? String(values[name]).trim() : values[name]]];
    }),
  );
