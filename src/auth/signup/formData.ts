import { getExternalCodeSetup } from '@/hooks';
import type { Translate } from '@/i18n';
import { getFieldError } from '@/ui/forms';
import { datePartsOf, valueNames, type Form, type FormFieldViewModel, type FormValues } from '@/ui/formFields';

/** Before a member type is chosen, sites ask the fields of "null". */
const isOf = (memberType: string | undefined, { member_type }: FormFieldViewModel) =>
  !Array.isArray(member_type) || !member_type.length || member_type.includes(memberType ?? 'null');

export const isShownTo = (memberType: string | undefined) => (field: FormFieldViewModel) =>
  isOf(memberType, field) || Boolean(field.member_type?.includes('null'));

/** The site alone knows how many boxes are to be ticked. */
const unchecked = ['checkbox', 'multiselectbox', 'socialnetworks'];

const isEmpty = (value: unknown) => value === undefined || value === null || value === '';

const problemOf = (field: FormFieldViewModel, value: any, t: Translate): string | undefined =>
  field.required && isEmpty(value)
    ? `${field.label}${t('signup:validateFeildModal')}`
    : getFieldError(field, value, t).message || undefined;

/** Has the form check and send what is shown now. What was typed into other fields waits there. */
export const registerSignupFields = (
  form: Form,
  fields: FormFieldViewModel[],
  memberType: string | undefined,
  t: Translate,
) => {
  const { signUpInputsValidation } = getExternalCodeSetup().authApi;
  form.unregisterAll();
  for (const field of fields) {
    const isRuled = !unchecked.includes(field.type!) && isOf(memberType, field);
    for (const fieldName of valueNames(field)) {
      const doValidation = () => {
        if (isRuled) form.register(fieldName, (value) => problemOf(field, value, t));
      };
      // Sent in any case, in the order of the form.
      form.register(fieldName);
      if (typeof signUpInputsValidation === 'function') {
        signUpInputsValidation({ doValidation, fieldName, field, register: form.register, t });
      } else doValidation();
    }
  }
};

type Part = [name: string, value: unknown];

const isGiven = (value: unknown) => value !== undefined && value !== null;

/** Lists go out as `name[]` and records as `name[key]`, one part for each value. */
const partsOf = (name: string, value: unknown): Part[] => {
  if (Array.isArray(value)) return value.filter(isGiven).map((one) => [`${name}[]`, one]);
  if (typeof value !== 'object' || value === null) return [[name, value]];
  return Object.entries(value).flatMap(([key, one]): Part[] => (isGiven(one) ? [[`${name}[${key}]`, one]] : []));
};

const emailNames = ['email', 'signup_email'];

/** The form as the site takes it, and whom it is for. */
export const buildSignupFormData = (fields: FormFieldViewModel[], values: FormValues) => {
  const ticked = new Set(fields.filter(({ type }) => type === 'checkbox').flatMap(valueNames));
  const date = fields.find(({ type }) => type === 'datebox');
  const toParts = ([name, value]: Part): Part[] => {
    const option = ticked.has(name) && /^(.*)\[\d+\]$/.exec(name);
    if (option) return [[`${option[1]}[]`, value]];
    const parts = String(date?.id) === name && datePartsOf(value as string);
    if (parts) return ['day', 'month', 'year'].map((unit, at) => [`${name}_${unit}`, parts[at]]);
    return partsOf(name, value);
  };

  const form = new FormData();
  for (const [name, value] of Object.entries(values).flatMap(toParts)) form.append(name, String(value));
  const signupEmail = emailNames.map((name) => values[name]).findLast(isGiven) as string | undefined;
  return { form, signupEmail };
};
