import type { DateOptions, FormFieldRecord, FormOption } from '@/api/records';
import type { Translate } from '@/i18n';
import { titleTrim } from '@/lib/text';

export interface FieldOption {
  id: string | number;
  key: string | number;
  /** What is shown, and what is sent. */
  name: string;
  value?: string | number;
  isDefaultOption: boolean;
}

/** A field of a site's form, ready to be shown. */
export interface FormFieldViewModel {
  type?: string;
  /** The name under which the value is kept, or the beginning of several such names. */
  id: string | number;
  group?: string | number;
  label?: string;
  description?: string;
  required?: boolean;
  /** A date's options say between which years it lies. */
  options: FieldOption[] | DateOptions;
  /** Who is asked; nobody named means everybody. */
  member_type?: string[];
  display?: string;
  subLabel?: string;
  placeholder?: string;
}

export type { DateOptions, FormFieldRecord };

export const isDefaultOption = ({ is_default_option }: Pick<FormOption, 'is_default_option'>): boolean =>
  is_default_option !== '0' && Boolean(is_default_option);

const optionsOf = (type: string | undefined, options: FormFieldRecord['options']): FormFieldViewModel['options'] => {
  if (type === 'datebox') return options as DateOptions;
  if (Array.isArray(options)) {
    return options.map((option: FormOption) => ({
      id: option.id,
      key: option.key || option.id,
      name: titleTrim(option.name),
      value: option.value || (type === 'membertypes' ? option.id : option.name),
      isDefaultOption: isDefaultOption(option),
    }));
  }
  if (typeof options !== 'object' || options === null) return [];
  return Object.entries(options).map(([key, text]) => ({
    id: key,
    key,
    name: titleTrim(String(text)),
    value: String(text),
    isDefaultOption: false,
  }));
};

/** Fields that are known by their code are of a type of their own. */
const special: Record<string, (field: FormFieldRecord) => Pick<FormFieldRecord, 'type' | 'label'>> = {
  field_any_contains: ({ label }) => ({ type: 'textbox', label }),
  heading_label: ({ value }) => ({ type: 'heading', label: value }),
};

export const formFieldToViewModel = (field: FormFieldRecord): FormFieldViewModel => {
  const { code = '' } = field;
  const { type, label } = Object.hasOwn(special, code) ? special[code]!(field) : field;
  if (!type) return { ...field, id: code, options: [] };
  return {
    type,
    id: code || field.id!,
    group: field.group,
    label: titleTrim(label || field.name),
    description: titleTrim(field.description),
    required: Boolean(field.required),
    options: optionsOf(type, field.options),
    member_type: field.member_type,
    display: field.display,
  };
};

/** A heading counts even without a type. */
export const filterValidFormFields = (fields: readonly FormFieldViewModel[]) =>
  fields.filter(({ type, id }) => type || id === 'heading_label');

/** Custom code relies on this spelling. */
export const addOptionalSubLableToFormField = <Field extends FormFieldViewModel>(
  field: Field,
  t: Translate,
): Field => ({
  ...field,
  subLabel: field.required ? '' : t('signup:optionalFieldSubLabel'),
});

export const choicesOf = ({ options }: FormFieldViewModel): FieldOption[] => (Array.isArray(options) ? options : []);

/** The names under which a field's values are kept. */
export const valueNames = (field: FormFieldViewModel): string[] => {
  const { id, type, display } = field;
  const choices = choicesOf(field);
  // These have no input.
  if (type === 'heading' || (type === 'number' && !['number', 'range'].includes(display ?? ''))) return [];
  if (type === 'socialnetworks') return choices.map(({ value }) => `${id}[${value}]`);
  if (type === 'checkbox' && choices.length) return choices.map((_, at) => `${id}[${at}]`);
  if (display === 'date_range' || (type === 'number' && display === 'range')) return [`${id}[min]`, `${id}[max]`];
  return [String(id)];
};

/** Fields of which the site knows the choices by their ids. */
const chosenById = ['field_learndash_courses', 'field_xprofile_gender'];

/** What is kept for one choice among several. */
export const chosenValue = ({ id }: FormFieldViewModel, option: FieldOption) =>
  chosenById.some((name) => name.includes(String(id))) ? option.id : (option.value ?? option.name);

/** What the site has ticked or chosen beforehand. */
export const startValues = (field: FormFieldViewModel): Record<string, unknown> => {
  const choices = choicesOf(field);
  if (field.type === 'checkbox' && !choices.length) return { [field.id]: 0 };
  const chosen = choices.find((option) => option.isDefaultOption);
  if (!chosen) return {};
  switch (field.type) {
    case 'checkbox':
      return Object.fromEntries(
        choices.flatMap((option, at) => (option.isDefaultOption ? [[`${field.id}[${at}]`, option.value]] : [])),
      );
    case 'multiselectbox':
      return { [field.id]: choices.map((option) => (option.isDefaultOption ? option.value : undefined)) };
    case 'radio':
      return { [field.id]: chosen.value };
    case 'gender':
    case 'membertypes':
    case 'selectbox':
      return { [field.id]: chosenValue(field, chosen) };
    default:
      return {};
  }
};

export const getInputPlaceholder = (label?: string | null, kind?: string, t?: Translate): string => {
  const item = (label ?? '').toLowerCase();
  return t ? t(kind === 'select' ? 'common:select' : 'common:enter', { item }) : item;
};

export const getSocialPlaceholder = (label: string | undefined, t: Translate): string =>
  t('profile:enterSocialUrl', { url: getInputPlaceholder(label) });
