/*
 * Runs one table of cases through `buildSearchPairs`. Each row gives a field without its code, the
 * form's values and the pairs expected; the test makes the view model, builds the pairs and
 * compares them as `name=value` strings. Rows leave out the `bp_ps_search` that begins each name,
 * which the test puts back.
 */
import type { FormFieldRecord } from '@/api/records';
import { formFieldToViewModel, type FormValues } from '@/ui/formFields';
import { buildSearchPairs } from './pairs';

/**
 * Ids count from 0, so `f[0]` and `f[2]` are the boxes of A and C, while a network's value goes by
 * name, as in `f[B]`.
 */
const options = ['A', 'B', 'C'].map((name, id) => ({ id, name }));

test.each<[string, FormFieldRecord, FormValues, string[]]>([
  ['nothing', { type: 'textbox' }, { f: '' }, []],
  ['a text', { type: 'textbox' }, { f: 'paris' }, ['[f]=paris']],
  ['ticks', { type: 'checkbox', options }, { 'f[0]': 'A', 'f[2]': 'C' }, ['[f][]=A', '[f][]=C']],
  ['a lone box without a tick', { type: 'checkbox' }, { f: 0 }, []],
  ['several choices', { type: 'multiselectbox', options }, { f: [undefined, 'B', 'C'] }, ['[f][]=B', '[f][]=C']],
  ['one end of a range', { type: 'number', display: 'range' }, { 'f[min]': '18', 'f[max]': '' }, ['[f][min]=18']],
  ['a network', { type: 'socialnetworks', options }, { 'f[B]': 'abc' }, ['[f[B]]=abc']],
  [
    'a single day as the span of that day',
    { type: 'datebox' },
    { f: '05 March 1990' },
    ['min', 'max'].flatMap((end) => ['month]=March', 'day]=05', 'year]=1990'].map((part) => `[f][${end}][${part}`)),
  ],
  [
    'days, each part under its own name, in both ways of writing them',
    { type: 'datebox', display: 'date_range' },
    { 'f[min]': '05 March 1990', 'f[max]': '24/12/2001' },
    [
      '[f][min][month]=March',
      '[f][min][day]=05',
      '[f][min][year]=1990',
      '[f][max][month]=December',
      '[f][max][day]=24',
      '[f][max][year]=2001',
    ],
  ],
])('a search sends %s, and then the id of its form', (_what, field, values, sent) => {
  const pairs = buildSearchPairs([formFieldToViewModel({ code: 'f', ...field })], values, 7);
  // Order counts too, and the form's id comes last: the row 'nothing' expects just
  // `bp_ps_search[bp_profile_search]=7`.
  expect(pairs.map((pair) => pair.join('='))).toEqual(
    [...sent, '[bp_profile_search]=7'].map((end) => `bp_ps_search${end}`),
  );
});
