import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { slice } from '@/store/slice';

interface PermissionsState {
  /** What the member may create and join, as the site names it. A missing one forbids nothing. */
  data: Record<string, boolean>;
  loading: boolean;
  error: string | null;
}

export const permissions = slice<PermissionsState>(
  { data: {}, loading: false, error: null },
  {
    [ActionTypes.PERMISSIONS_REQUEST]: (state) => ({ ...state, loading: true, error: null }),
    [ActionTypes.PERMISSIONS_REQUEST_SUCCESS]: (state, action) => ({
      ...state,
      loading: false,
      data: action.permissions,
    }),
    [ActionTypes.PERMISSIONS_REQUEST_FAILURE]: (_, { error }) => ({ data: {}, loading: false, error }),
  },
);

export const permissionsSuccess = (granted: Record<string, boolean>) =>
  makeAction(ActionTypes.PERMISSIONS_REQUEST_SUCCESS, { permissions: granted });
export const permissionsFailure = (error: string) => makeAction(ActionTypes.PERMISSIONS_REQUEST_FAILURE, { error });

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof permissionsSuccess | typeof permissionsFailure> {}
}
