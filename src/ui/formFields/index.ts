/** Forms that a site puts together: sign-up, profile fields, member search, feedback. */
export { DateInput } from './DateInput';
export { dateFormatOf, datePartsOf, dateToText, getMinMaxDateSelection, textToDate, withMonthNumber } from './dates';
export { createForm, useForm, useAllValues, useFormValue, type Form, type FormValues } from './form';
export { FormField, getProblemColor, isTextField, type FormFieldProps } from './FormField';
export { SecretToggle } from './SecretToggle';
export * from './viewModel';
