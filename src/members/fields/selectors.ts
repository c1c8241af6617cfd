/*
 * Reads one member's field groups, and whether they are being loaded, from the xProfile slice.
 */
import { createSelector } from 'reselect';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';

/** This slice has whole numbers as its keys. */
export const userKey = (userId: Id | undefined) => Number.parseInt(String(userId), 10);

export const getXProfileInfo = ({ xProfile }: RootState, userId: Id | undefined) => xProfile.info.get(userKey(userId));

export const isFetchingXProfileInfo = ({ xProfile }: RootState, userId: Id | undefined) =>
  xProfile.loading.has(userKey(userId));

/**
 * A member without an entry gives an empty list. Groups whose `fields` is missing or empty are
 * dropped.
 */
export const removeEmptyFieldGroups = createSelector([getXProfileInfo], (groups = []) =>
  groups.filter(({ fields }) => Array.isArray(fields) && fields.length > 0),
);
