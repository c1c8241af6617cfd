/*
 * Gathers the reducers of the group features under the names they have in the store, together with
 * the transforms for persistence. How a slice is wrapped here decides what a logout does to it:
 * two go through sessionReducers, seven through reducersWithResetStateOnLogout, and groupMembers
 * and groups go in as they are.
 */
import { createByIdTransform } from '@/store/persistence';
import type { StateOf } from '@/store/slice';
import { reducersWithResetStateOnLogout, sessionReducers } from '@/store/slices/reset';
import { groupsCache } from './cache/reducers';
import { persistorTransform as directoryTransform, socialGroups } from './directory/reducers';
import { groupSettings, groupTabs } from './group/reducers';
import { groupInvites } from './invites/reducers';
import { groups, persistorTransform as legacyTransform } from './legacy/reducers';
import { singleGroup } from './manage/reducers';
import { groupMembers } from './memberList/reducers';
import { profileGroups } from './profile/profileGroups';
import { groupRequests } from './requests/reducers';
import { subgroups } from './subgroups/subgroups';

export const groupReducers = {
  ...sessionReducers({ socialGroups, groupsCache }),
  ...reducersWithResetStateOnLogout({
    groupInvites,
    groupRequests,
    groupSettings,
    groupTabs,
    profileGroups,
    singleGroup,
    subgroups,
  }),
  groupMembers,
  groups,
};

/**
 * RootState takes its fields from groupReducers, so a slice added there is typed for the selectors
 * without a second declaration.
 */
declare module '@/store/state' {
  interface RootState extends StateOf<typeof groupReducers> {}
}

/**
 * Each key is also a key of groupReducers; rename them together.
 */
export const groupTransforms = {
  groups: legacyTransform,
  socialGroups: directoryTransform,
  groupsCache: createByIdTransform(),
};
