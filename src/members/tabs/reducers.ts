/*
 * Keeps two parts of the state: the tabs of each member, with the ids whose tabs are loading, and
 * the details of a profile. Member ids are turned into strings before use, because Immutable's
 * `Map` and `Set` treat 7 and '7' as different keys.
 */
import { Map, Set } from 'immutable';
import type { ProfileTab } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';
import { on, slice } from '@/store/slice';

const noTabs = { loading: Set<string>(), byUserId: Map<string, ProfileTab[]>() };

/** The tabs of each member's profile. */
export const profileTabs = slice(noTabs, {
  // Tabs already held stay in `byUserId` while newer ones load.
  [ActionTypes.PROFILE_TABS_FETCH_LOADING]: (state, { userId }) => ({
    ...state,
    loading: state.loading.add(String(userId)),
  }),
  [ActionTypes.PROFILE_TABS_FETCH_SUCCESS]: ({ loading, byUserId }, { userId, tabs }) => ({
    loading: loading.delete(String(userId)),
    byUserId: byUserId.set(String(userId), tabs),
  }),
  // A failure keeps them too; its message isn't stored.
  [ActionTypes.PROFILE_TABS_FETCH_FAILURE]: (state, { userId }) => ({
    ...state,
    loading: state.loading.delete(String(userId)),
  }),
  // Which tabs a profile has depends on who looks at it.
  ...on([ActionTypes.VIEW_AS_SWITCH_SUCCESS, ActionTypes.VIEW_AS_RESTORE_SUCCESS], () => noTabs),
});

interface ProfileDetails {
  isLoading: boolean;
  details: { tabs?: ProfileTab[] } | null;
  errorCode?: string | null;
}

export const profileDetails = slice<ProfileDetails>(
  { isLoading: false, details: null, errorCode: null },
  {
    [ActionTypes.PROFILE_DETAILS_LOADING]: (state) => ({ ...state, isLoading: true }),
    [ActionTypes.PROFILE_DETAILS_LOADED]: (state, { details }) => ({ ...state, isLoading: false, details }),
    // `details` from an earlier load stay.
    [ActionTypes.PROFILE_DETAILS_FAILED]: (state, { errorCode }) => ({ ...state, isLoading: false, errorCode }),
  },
);
