import { requestOf } from '@/store/lists';
import { createByIdCache, createByIdTransform } from '@/store/persistence';
import type { Group } from '@/api/records';
import { sessionReducers } from '@/store/slices/reset';
import { combine, emptySlice, emptySlices, type StateOf } from '@/store/slice';
import { groups, persistorTransform as groupsTransform } from './groups';
import { persistorTransform, socialGroups } from './socialGroups';

export const groupReducers = sessionReducers({
  groups,
  socialGroups,
  groupsCache: createByIdCache<Group>(),
  groupInvites: combine({
    create: requestOf('GROUP_INVITE_CREATE'),
    modify: emptySlice<{ acceptError: string; acceptSuccess: boolean; cancelError: string; cancelSuccess: boolean }>(),
  }),
  groupRequests: emptySlice<{ createError: string }>(),
  singleGroup: emptySlice<{ updatingErrorCode: string; updated: boolean }>(),
  ...emptySlices('groupMembers', 'groupSettings', 'groupTabs', 'profileGroups', 'subgroups'),
});

declare module '@/store/state' {
  interface RootState extends StateOf<typeof groupReducers> {}
}

export const groupTransforms = {
  groups: groupsTransform,
  socialGroups: persistorTransform,
  groupsCache: createByIdTransform(),
};
