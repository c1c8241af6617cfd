import { appendFile } from '@/platform/files';
import type { Fields, LocalFile } from './types';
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

/** Said by those who send a multipart form. */
export const multipart = { 'Content-Type': 'multipart/form-data' };

export type FormPart = [name: string, value: string | number | LocalFile | undefined];

/** A multipart form. A file of no known type goes out as plain bytes, since Android sends none without a type. */
export const formOf = async (parts: FormPart[]) => {
  const form = new FormData();
  for (const [name, value = ''] of parts) {
    if (typeof value === 'object') {
      const { uri, name: fileName, type } = value;
      await appendFile(form, name, { uri, name: fileName || '', type: type || 'application/octet-stream' });
    } else form.append(name, String(value));
  }
  return form;
};

/** Parts that are left out where there is nothing to say. */
export const givenParts = (fields: Record<string, string | number | undefined | null>): FormPart[] =>
  Object.entries(fields).flatMap(([name, value]) => (value ? [[name, value] as FormPart] : []));
