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
