/*
 * Keeps the tabs and the settings of groups, each under the group's id as a string, so that 12 and
 * '12' meet in one entry. Tabs share a single loading flag and error text, while settings track
 * both per group in sets.
 */
import { Map, Set } from 'immutable';
import type { GroupSetting, GroupTab } from '@/api/records';
import { ActionTypes } from '@/store/actionTypes';
import { slice } from '@/store/slice';

export const groupTabs = slice(
  { loading: false, byGroupId: Map<string, GroupTab[]>(), error: '' },
  {
    [ActionTypes.SOCIAL_GROUP_TAB_REQUEST_LOADING]: (state, { loading }) => ({ ...state, loading }),
    [ActionTypes.SOCIAL_GROUP_TAB_REQUEST_SUCCESS]: ({ byGroupId }, { response, groupId }) => ({
      loading: false,
      byGroupId: byGroupId.set(String(groupId), response),
      error: '',
    }),
    // Tabs loaded before stay in `byGroupId`, so a failed refresh takes nothing away.
    [ActionTypes.SOCIAL_GROUP_TAB_REQUEST_FAILURE]: (state, { error }) => ({ ...state, loading: false, error }),
  },
);

/** Each group's section "group-settings", which says who may add photos and albums. */
export const groupSettings = slice(
  { loading: Set<string>(), byId: Map<string, GroupSetting[]>(), error: Set<string>() },
  {
    // A new attempt clears the group's earlier error, so the success case doesn't have to.
    [ActionTypes.GROUP_SETTINGS_REQUEST_LOADING]: (state, { groupId }) => ({
      ...state,
      loading: state.loading.add(String(groupId)),
      error: state.error.delete(String(groupId)),
    }),
    [ActionTypes.GROUP_SETTINGS_REQUEST_SUCCESS]: (state, { response, groupId }) => ({
      ...state,
      loading: state.loading.delete(String(groupId)),
      byId: state.byId.set(String(groupId), response),
    }),
    // The fact of failure is kept, not its text; older settings remain in `byId`.
    [ActionTypes.GROUP_SETTINGS_REQUEST_FAILURE]: (state, { groupId }) => ({
      ...state,
      loading: state.loading.delete(String(groupId)),
      error: state.error.add(String(groupId)),
    }),
  },
);
