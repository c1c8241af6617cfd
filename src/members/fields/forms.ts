/** What is sent to the site when fields are saved or sets are reordered. */
import type { FieldValue } from '@/api/records';
import type { Id } from '@/lib/id';
import type { HeldValues } from './editor/values';
import type { RepeaterSet } from './sets/repeaters';

type Part = [name: string, value: FieldValue | null | undefined];

/** Lists and records go as JSON text; a part without a value is left out. */
function toForm(parts: Part[]) {
  const given = parts.filter(([, value]) => value !== undefined && value !== null && typeof value !== 'boolean');
  // Android refuses to send a multipart form without any part.
  if (!given.length) return {};
  const form = new FormData();
  for (const [name, value] of given) form.append(name, typeof value === 'object' ? JSON.stringify(value) : `${value}`);
  return form;
}

const saveForm = (listParts: (name: string, list: string[]) => Part[]) => (groupId: Id, changes: HeldValues) =>
  toForm(
    // Keys that are whole numbers come in ascending order.
    Object.entries(changes).flatMap(([fieldId, { value, visibility } = {}], at): Part[] => {
      const name = (key: string) => `fields[${at}][${key}]`;
      const valueParts: Part[] = Array.isArray(value) ? listParts(name('value'), value) : [[name('value'), value]];
      return [
        [name('field_id'), fieldId],
        [name('group_id'), groupId],
        ...valueParts,
        [name('visibility_level'), visibility],
      ];
    }),
  );

export const assembleFormData = saveForm((name, list) =>
  list.length ? list.map((item) => [`${name}[]`, item]) : [[name, '']],
);

export const assembleSetFormData = saveForm((name, list) => [[name, [...list].sort()]]);

/** Custom code relies on this spelling. */
export const assembleRepeaterReoderFormData = (sets: readonly RepeaterSet[]) =>
  toForm(
    sets.flatMap(({ fields }, at) =>
      fields.map(({ id, data }): Part => [`fields[${at + 1}][${id}]`, data?.value?.raw]),
    ),
  );
