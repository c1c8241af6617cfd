import { useMemo, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import type { FieldValue, ProfileFieldErrors, ProfileFieldGroup } from '@/api/records';
import { useDraft as useTextDraft, useFormDraft } from '@/content/composer/useDraft';
import { useOwnChanges, type OwnChanges } from '@/content/composer/useEditedRecord';
import type { Id } from '@/lib/id';
import { isEmptyObject } from '@/lib/records';
import { ActionTypes } from '@/store/actionTypes';
import { useRequest } from '@/store/react/useRequest';
import { xProfileActions } from '../actions';
import { assembleFormData, assembleSetFormData } from '../forms';
import { asText } from '../records';
import { initValues, toSiteDate, withRadioValues, type HeldValue, type HeldValues } from './values';

type ByGroup<Value> = Record<string, Value | undefined>;

export type HandleInput = (
  id: Id,
  required?: boolean,
  isDate?: boolean,
  dateFormat?: string,
) => (value?: FieldValue) => void;
export type HandleVisibility = (id: Id) => (option: { value: string }) => void;

interface Input {
  id: Id;
  groupKey: Id;
  required: boolean;
  isDate: boolean;
  newValue: FieldValue | undefined;
}

/** All that differs between the editor of groups and that of one set. */
const kinds = {
  group: { textForm: 'rendered', formOf: assembleFormData, sendsEmptyForm: false },
  set: { textForm: 'raw', formOf: assembleSetFormData, sendsEmptyForm: true },
} as const;

const isSameValue = (one: FieldValue = '', other: FieldValue = '') => JSON.stringify(one) === JSON.stringify(other);

/** Values and visibilities by "group field part". */
type Flat = Record<string, FieldValue | undefined>;

const flatten = (all: ByGroup<HeldValues>): Flat =>
  Object.fromEntries(
    Object.entries(all).flatMap(([groupId, held = {}]) =>
      Object.entries(held).flatMap(([id, one = {}]) =>
        Object.entries(one).map(([part, value]) => [`${groupId} ${id} ${part}`, value]),
      ),
    ),
  );

const unflatten = (flat: Flat) => {
  const all: Record<string, Record<string, HeldValue>> = {};
  for (const [key, value] of Object.entries(flat)) {
    const [groupId = '', id = '', part = ''] = key.split(' ');
    const group = (all[groupId] ??= {});
    group[id] = { ...group[id], [part]: value };
  }
  return all;
};

/**
 * What a member has entered and not yet saved. The controls show the stored values with these changes laid over them,
 * so nothing that was typed is lost when the groups come back from the site.
 */
export function useDraft(
  kind: keyof typeof kinds,
  userId: Id,
  groups: readonly ProfileFieldGroup[],
  onSaved: () => void,
  onInput?: (input: Input) => unknown,
) {
  const { textForm, formOf, sendsEmptyForm } = kinds[kind];
  const dispatch = useDispatch();
  const [errors, setErrors] = useState<ByGroup<ProfileFieldErrors>>({});
  const sentGroup = useRef<Id>(0);

  const stored = useMemo(
    () => Object.fromEntries(groups.map(({ id, fields }) => [id, initValues(fields, textForm)])),
    [groups, textForm],
  );
  const present = useMemo(() => flatten(stored), [stored]);
  const kept = useTextDraft<OwnChanges<Flat>>(`profile ${kind} ${kind === 'set' ? groups[0]?.id : ''} of ${userId}`);
  const { change, markSent, markSaved, getChanges } = useOwnChanges(present, kept.draft);
  const changes = getChanges();
  const values: ByGroup<HeldValues> = unflatten({ ...present, ...changes?.own });
  const updates: ByGroup<HeldValues> = unflatten(changes?.own ?? {});

  const handlers = useMemo(() => {
    const updateStoreValues = <Key extends keyof HeldValue>(groupId: Id, id: Id, key: Key, value: HeldValue[Key]) =>
      change({ [`${groupId} ${id} ${key}`]: value });

    const handleInput =
      (groupKey: Id): HandleInput =>
      (id, required = false, isDate = false, dateFormat) =>
      (entered) => {
        const newValue = isDate && entered ? toSiteDate(asText(entered), dateFormat) : entered;
        const emptied = required ? undefined : '';
        updateStoreValues(groupKey, id, 'value', (newValue ?? '') === '' ? emptied : newValue);
        onInput?.({ id, groupKey, required, isDate, newValue });
      };

    const handleVisibility =
      (groupId: Id): HandleVisibility =>
      (id) =>
      ({ value }) =>
        updateStoreValues(groupId, id, 'visibility', value === 'onlyme' ? 'adminsonly' : value);

    return { updateStoreValues, handleInput, handleVisibility };
  }, [change, onInput]);

  /** Whether a group holds anything that the site doesn't have. */
  const isChanged = (groupId: Id) =>
    Object.keys(updates[groupId] ?? {}).some((id) => {
      const [now, before] = [values, stored].map((all) => all[groupId]?.[id]);
      return now?.visibility !== before?.visibility || !isSameValue(now?.value, before?.value);
    });

  const { send, isSending, success, getPending } = useRequest(
    [ActionTypes.MEMBER_PROFILE_INFO_EDIT_REQUEST_SUCCESS],
    [ActionTypes.MEMBER_PROFILE_INFO_EDIT_REQUEST_FAILURE],
    {
      onSuccess: ({ response: { updated } }) => {
        if (typeof updated !== 'object') {
          // A set may be missing among the stored ones, so its changes stay.
          if (kind === 'group') markSaved();
          return onSaved();
        }
        markSent();
        return setErrors((all) => ({ ...all, [sentGroup.current]: updated }));
      },
      onRefusal: () => markSent(),
    },
  );
  const others = groups.flatMap(({ id, fields = [] }) =>
    fields.filter(({ type }) => type !== 'textarea').map((field) => `${id} ${field.id} value`),
  );
  // Only long texts are kept. Names, addresses, what is chosen, and who sees it, start as the site has them.
  const written = getChanges((key) => String(key).endsWith(' value') && !others.includes(String(key)));
  useFormDraft(kept, written, {
    getPending,
    isSent: kind === 'set' && success?.response.updated === true,
    isEdit: true,
  });

  const saveHandler = ({ id: groupId, fields }: ProfileFieldGroup) => {
    const toSend = withRadioValues(fields, values[groupId] ?? {}, updates[groupId] ?? {});
    setErrors((all) => ({ ...all, [groupId]: undefined }));
    if (!sendsEmptyForm && isEmptyObject(toSend)) return;
    sentGroup.current = groupId;
    markSent(flatten({ [groupId]: updates[groupId] }));
    send(() => dispatch(xProfileActions.saveRequest(userId, formOf(groupId, toSend))));
  };

  return { values, updates, errors, isChanged, saveHandler, isSending, ...handlers };
}

export type Draft = ReturnType<typeof useDraft>;
