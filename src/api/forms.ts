import type { Fields } from './records';
import { isArray, isObject } from './validators';

type Plain = string | number | boolean | null;

const pair = (name: string, value: unknown) =>
  `${encodeURIComponent(name)}=${encodeURIComponent((value as Plain) ?? '')}`;

/** Form text of single values; a field without a value is left out. */
export const flatForm = (fields: Fields) =>
  Object.entries(fields)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => pair(name, value))
    .join('&');

const nestedPairs = (name: string, value: unknown): string[] =>
  isArray(value) || isObject(value)
    ? Object.entries(value).flatMap(([key, inner]) => nestedPairs(`${name}[${key}]`, inner))
    : value === undefined
      ? []
      : [pair(name, value)];

/** Form text of records and lists within one another, in bracket notation: `ids[0]=5`. */
export const nestedForm = (fields: Fields) =>
  Object.entries(fields)
    .flatMap(([name, value]) => nestedPairs(name, value))
    .join('&');
