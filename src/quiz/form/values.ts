/*
 * Defines what a form holds and converts between inputs and stored values. Dates are kept as parts
 * in local time, with months from 1, while Date counts them from 0: a month of '12' becomes 11.
 */
import type { QuizFormField } from '@/api/records';
import { twoDigits } from '@/lib/clockTimes';

export interface DateValue {
  day: string;
  month: string;
  year: string;
}

/** Nothing, where a required field is empty. */
export type FieldValue = string | true | DateValue | undefined;

/** By field id. */
export type FormValues = Record<string, FieldValue>;

export const toDateValue = (date: Date): DateValue => ({
  day: twoDigits(date.getDate()),
  month: twoDigits(date.getMonth() + 1),
  year: String(date.getFullYear()),
});

export const fromDateValue = ({ day, month, year }: DateValue) =>
  new Date(Number(year), Number(month) - 1, Number(day));

/**
 * An empty input or false becomes undefined in a required field and '' in an optional one.
 */
export const valueOfInput = ({ required }: QuizFormField, input: FieldValue | false): FieldValue =>
  input || (required ? undefined : '');

export const firstValues = (fields: QuizFormField[]): FormValues =>
  Object.fromEntries(
    fields.map((field) => [field.id, field.type === 'date' ? toDateValue(new Date()) : valueOfInput(field, '')]),
  );
