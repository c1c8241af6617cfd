import type { FieldValue, ProfileField } from '@/api/records';
import { twoDigits } from '@/lib/clockTimes';
import { isSameId } from '@/lib/id';
import { textToDate, withMonthNumber } from '@/ui/formFields';
import { asList, asText, optionsOf } from '../records';

export interface HeldValue {
  value?: FieldValue;
  visibility?: string;
}

/** By field id. */
export type HeldValues = Record<string, HeldValue | undefined>;

/** Sets keep their long texts as they were typed; a plain group edits what the site made of them. */
type TextForm = 'rendered' | 'raw';

function storedValue(field: ProfileField, textForm: TextForm) {
  const { raw, unserialized, rendered } = field.data?.value ?? {};
  switch (field.type) {
    case 'checkbox':
    case 'multiselectbox':
      return asList(unserialized);
    case 'socialnetworks':
      return unserialized || [];
    case 'textarea':
      return textForm === 'raw' ? raw : rendered;
    case 'gender':
      return optionsOf(field).find(({ value }) => value === raw)?.name;
    case 'membertypes':
      return optionsOf(field).find(({ id }) => Number(id) === Number.parseInt(asText(raw), 10))?.name;
    default:
      return raw;
  }
}

export const initValues = (fields: readonly ProfileField[] = [], textForm: TextForm): HeldValues =>
  Object.fromEntries(
    fields.map((field) => [
      field.id,
      { value: storedValue(field, textForm) ?? undefined, visibility: field.visibility_level },
    ]),
  );

/** What a choice is sent as. */
export const valueOfOption = (field: ProfileField, at: number) => {
  const option = optionsOf(field)[at];
  if (field.type === 'gender') return option?.value;
  return field.type === 'membertypes' ? option?.id : option?.name;
};

/** The position of the chosen option, or -1. A stored choice is held by its name, a new one as it will be sent. */
export const chosenOption = (field: ProfileField, value: FieldValue | undefined) => {
  const held = asText(value);
  return held
    ? optionsOf(field).findIndex(({ name }, at) => name === held || isSameId(valueOfOption(field, at), held))
    : -1;
};

/** A `radio` or `gender` field with a choice is sent with every save, changed or not. */
export const withRadioValues = (fields: readonly ProfileField[] = [], values: HeldValues, changes: HeldValues) => {
  const sent = { ...changes };
  for (const field of fields.filter(({ type }) => type === 'radio' || type === 'gender')) {
    const at = chosenOption(field, values[field.id]?.value);
    if (at >= 0) sent[field.id] = { ...changes[field.id], value: valueOfOption(field, at) };
  }
  return sent;
};

/** The start of the day that `text` names in `format`, as the site stores it. A text that is no date stays as it is. */
export function toSiteDate(text: string, format = 'DD MMMM YYYY'): string {
  const split = (written: string) => written.split(/[ /.,-]+/);
  const numbers = split(withMonthNumber(text));
  const part = (letter: string) => numbers[split(format).findIndex((token) => token.startsWith(letter))];
  const date = textToDate(['D', 'M', 'Y'].map(part).join('/'));
  if (!date || Number.isNaN(date.getTime())) return text;
  return `${date.getFullYear()}-${twoDigits(date.getMonth() + 1)}-${twoDigits(date.getDate())} 00:00:00`;
}
