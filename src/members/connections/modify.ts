/** Answering a request or an invitation, whether to connect or to join a group. */
import type { Action } from '@/store/action';
import { familyOf, type Family, type FamilyTypes } from '@/store/actionTypes';
import { on, slice } from '@/store/slice';

export type ModifyAction = 'accept' | 'reject' | 'cancel';

export const verbOf = (modifyAction: ModifyAction) => (modifyAction === 'accept' ? 'put' : 'delete');

/** How the last acceptance went, and the last refusal or withdrawal. */
export type ModifyState = Record<`${'accept' | 'cancel'}${'Loading' | 'Success'}`, boolean> &
  Record<`${'accept' | 'cancel'}Error`, string | null>;

const initialState: ModifyState = {
  cancelLoading: false,
  cancelError: null,
  cancelSuccess: false,
  acceptLoading: false,
  acceptError: null,
  acceptSuccess: false,
};

interface Modifying extends Action {
  modifyAction?: string;
  action?: string;
  error?: string;
}

/** The family's actions say what is done in `modifyAction` or in `action`. */
export const modifyStateOf = (family: Family) => {
  const { loading, success, failure }: FamilyTypes = familyOf(family);
  const row = (type: string, flags: (kind: 'accept' | 'cancel', error?: string) => object) =>
    on([type], (state: ModifyState, { action, modifyAction = action, error }: Modifying) => ({
      ...state,
      ...flags(modifyAction === 'accept' ? 'accept' : 'cancel', error),
    }));
  return slice(initialState, {
    ...row(loading, (kind) => ({ [`${kind}Loading`]: true, [`${kind}Error`]: null, [`${kind}Success`]: false })),
    ...row(success, (kind) => ({ [`${kind}Loading`]: false, [`${kind}Success`]: true })),
    ...row(failure, (kind, error) => ({ [`${kind}Loading`]: false, [`${kind}Error`]: error })),
  });
};
