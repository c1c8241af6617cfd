import type { ProfileFieldGroup, ProfileField } from '@/api/records';
import { asText, isFilled } from '../records';

/** One copy of a repeater group's fields, with its own values. */
export interface RepeaterSet {
  /** The group's. */
  id: number;
  repeater_enabled: true;
  title: string;
  /** Each has the id and the data of this set's entry. */
  fields: ProfileField[];
  canDelete: boolean;
}

/** The fields of each set, by the set's position. A set of which nothing is kept is an empty list. */
function fieldsBySet({ fields = [] }: ProfileFieldGroup, isKept: (field: ProfileField) => boolean) {
  const length = Math.max(0, ...fields.map(({ repeater_data }) => repeater_data?.length ?? 0));
  return Array.from({ length }, (_, at) =>
    fields
      .flatMap((field) => {
        const data = field.repeater_data?.[at];
        return data ? [{ ...field, data, id: data.id }] : [];
      })
      .filter(isKept),
  );
}

const textOf = ({ data }: ProfileField) => {
  const raw = data?.value?.raw;
  return asText(Array.isArray(raw) ? raw[0] : raw);
};

export const formatRepeaterData = (group: ProfileFieldGroup, deleted: readonly number[] = []): RepeaterSet[] =>
  fieldsBySet(group, ({ id }) => !deleted.includes(id))
    .map((fields, at): RepeaterSet => ({
      id: group.id,
      repeater_enabled: true,
      title: fields.map(textOf).find(Boolean) ?? '',
      fields,
      canDelete: at === 0 ? !group.fields?.[0]?.is_required : Boolean(fields.at(-1)?.can_delete),
    }))
    .filter(({ fields }) => fields.length);

/** For each set, the fields that are filled in. */
export const viewRepeaterFields = (group: ProfileFieldGroup): ProfileField[][] =>
  fieldsBySet(group, ({ data }) => isFilled(data?.value?.raw)).filter((fields) => fields.length);

/** Sets have no id of their own, but their entries do. */
export const keyOfSet = ({ fields }: RepeaterSet) => fields[0]?.id ?? 0;

/** `order` holds the sets' keys; an empty one leaves them as they are. */
export const inOrder = (sets: readonly RepeaterSet[], order: readonly number[]) =>
  [...sets].sort((one, other) => order.indexOf(keyOfSet(one)) - order.indexOf(keyOfSet(other)));
