/** The search form's values as the site wants them in a query. */
import type { Query } from '@/api';
import type { Count } from '@/api/records';
import { datePartsOf } from '@/ui/formFields/dates';
import type { FormValues } from '@/ui/formFields/form';
import { valueNames, type FormFieldViewModel } from '@/ui/formFields/viewModel';

export type SearchPair = [name: string, value: string];

const pair = (path: string, value: unknown): SearchPair[] =>
  value === undefined || value === null || value === '' ? [] : [[`bp_ps_search${path}`, String(value as Count)]];

function datePairs(path: string, text: unknown): SearchPair[] {
  const [day, month, year] = (typeof text === 'string' && datePartsOf(text)) || [];
  return Object.entries({ month, day, year }).flatMap(([part, value]) => pair(`${path}[${part}]`, value));
}

function pairsOfField(field: FormFieldViewModel, values: FormValues): SearchPair[] {
  const id = String(field.id);
  return valueNames(field).flatMap((name) => {
    const value = values[name];
    // What follows the field's id in the value's name, such as "[min]" or "[2]".
    const part = name.slice(id.length);
    if (field.type === 'datebox') {
      // One day is asked for as the span from that day to itself.
      const ends = part ? [part] : ['[min]', '[max]'];
      return ends.flatMap((end) => datePairs(`[${id}]${end}`, value));
    }
    if (field.type === 'socialnetworks') return pair(`[${name}]`, value);
    if (field.type === 'checkbox' && part) return pair(`[${id}][]`, value);
    // A lone box that isn't ticked asks for nothing.
    if (field.type === 'checkbox' && !value) return [];
    if (Array.isArray(value)) return value.flatMap((chosen) => pair(`[${id}][]`, chosen));
    return pair(`[${id}]${part}`, value);
  });
}

export const buildSearchPairs = (fields: FormFieldViewModel[], values: FormValues, formId?: Count): SearchPair[] => [
  ...fields.flatMap((field) => pairsOfField(field, values)),
  ...pair('[bp_profile_search]', formId),
];

/** Pairs under one name become a list, which the client sends once for each of its values. */
export function searchPairsToQuery(pairs: readonly SearchPair[] = []): Query {
  const query: Query = {};
  for (const [name, value] of pairs) query[name] = name.endsWith('[]') ? [...(query[name] ?? []), value] : value;
  return query;
}
