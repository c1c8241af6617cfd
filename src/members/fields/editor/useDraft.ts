import { useMemo, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import type { FieldValue, ProfileFieldErrors, ProfileFieldGroup } from '@/api/records';
import { useDraft as useTextDraft, useFormDraft } from '@/content/composer/useDraft';
import type { Id } from '@/lib/id';
import { ActionTypes } from '@/store/actionTypes';
import { useRequest } from '@/store/react/useRequest';
import { isEmptyObject } from '@/ui/records';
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

const mapValues = <From, To>(record: Record<string, From>, next: (value: From, key: string) => To) =>
  Object.fromEntries(Object.entries(record).map(([key, value]) => [key, next(value, key)]));

const isSameValue = (one: FieldValue = '', other: FieldValue = '') => JSON.stringify(one) === JSON.stringify(other);

interface Unsaved {
  updates: ByGroup<HeldValues>;
  /** What the site had then. */
  stored: ByGroup<HeldValues>;
}

/** What somebody has saved elsewhere since is newer than what was typed over the old value. */
const withoutOutdated = ({ updates, stored }: Unsaved, now: ByGroup<HeldValues>): ByGroup<HeldValues> =>
  mapValues(updates, (changes = {}, groupId) => {
    const valueIn = (all: ByGroup<HeldValues>, id: string) => all[groupId]?.[id]?.value;
    const isOverSame = ([id]: [string, unknown]) => isSameValue(valueIn(stored, id), valueIn(now, id));
    return Object.fromEntries(Object.entries(changes).filter(isOverSame));
  });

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
  const kept = useTextDraft<Unsaved>(`profile ${kind} ${kind === 'set' ? groups[0]?.id : ''} of ${userId}`);
  const [left, setLeft] = useState<Unsaved | undefined>(kept.draft);
  const [updates, setUpdates] = useState<ByGroup<HeldValues>>({});
  const [errors, setErrors] = useState<ByGroup<ProfileFieldErrors>>({});
  const sent = useRef<{ groupId: Id; changes: HeldValues }>({ groupId: 0, changes: {} });

  const stored = useMemo(
    () => Object.fromEntries(groups.map(({ id, fields }) => [id, initValues(fields, textForm)])),
    [groups, textForm],
  );
  // Before the first field shows, since an editor keeps the text that it begins with.
  if (left && groups.length > 0) {
    setLeft(undefined);
    setUpdates(withoutOutdated(left, stored));
  }
  const values: ByGroup<HeldValues> = useMemo(
    () =>
      mapValues(stored, (held, groupId) => ({
        ...held,
        ...mapValues(updates[groupId] ?? {}, (change, id) => ({ ...held[id], ...change })),
      })),
    [stored, updates],
  );

  const handlers = useMemo(() => {
    const updateStoreValues = <Key extends keyof HeldValue>(groupId: Id, id: Id, key: Key, value: HeldValue[Key]) =>
      setUpdates((all) => ({ ...all, [groupId]: { ...all[groupId], [id]: { ...all[groupId]?.[id], [key]: value } } }));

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
  }, [onInput]);

  /** Whether a group holds anything that the site doesn't have. */
  const isChanged = (groupId: Id) =>
    Object.keys(updates[groupId] ?? {}).some((id) => {
      const [now, before] = [values, stored].map((all) => all[groupId]?.[id]);
      return now?.visibility !== before?.visibility || !isSameValue(now?.value, before?.value);
    });

  useFormDraft(kept, Object.keys(updates).some(isChanged) ? { updates, stored } : left);

  const { send, isSending } = useRequest([ActionTypes.MEMBER_PROFILE_INFO_EDIT_REQUEST_SUCCESS], [], {
    onSuccess: ({ response: { updated } }) => {
      const { groupId, changes } = sent.current;
      if (typeof updated === 'object') return setErrors((all) => ({ ...all, [groupId]: updated }));
      // A set's stored values are not read again, so its changes stay. So does what was typed during the save.
      if (kind === 'group') {
        const unsent = (pending: HeldValues = {}) => Object.entries(pending).filter(([id, one]) => one !== changes[id]);
        setUpdates((all) => ({ ...all, [groupId]: Object.fromEntries(unsent(all[groupId])) }));
      }
      return onSaved();
    },
  });

  const saveHandler = ({ id: groupId, fields }: ProfileFieldGroup) => {
    const changes = updates[groupId] ?? {};
    const toSend = withRadioValues(fields, values[groupId] ?? {}, changes);
    setErrors((all) => ({ ...all, [groupId]: undefined }));
    if (!sendsEmptyForm && isEmptyObject(toSend)) return;
    sent.current = { groupId, changes };
    send(() => dispatch(xProfileActions.saveRequest(userId, formOf(groupId, toSend))));
  };

  return { values, updates, errors, isChanged, saveHandler, isSending, ...handlers };
}

export type Draft = ReturnType<typeof useDraft>;
