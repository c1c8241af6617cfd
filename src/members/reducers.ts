/*
 * Joins the reducers of the member features into one group under `sessionReducers`, and takes
 * their part of `RootState` from that same object.
 */
import { requestOf } from '@/store/lists';
import { createByIdTransform } from '@/store/persistence';
import { sessionReducers } from '@/store/slices/reset';
import { combine, type StateOf } from '@/store/slice';
import { friendRequests, profileFriends } from './connections/reducers';
import { members, persistorTransform } from './directory/reducers';
import { xProfile } from './fields/reducers';
import { permissions } from './permissions';
import { profileDetails, profileTabs } from './tabs/reducers';
import { userProfile } from './tabs/userProfile';
import { usersCache } from './users/reducers';

export const memberReducers = sessionReducers({
  usersCache,
  members,
  permissions,
  profileFriends,
  friendRequests,
  blockUser: combine({ blocking: requestOf('BLOCK_USER'), unblocking: requestOf('UNBLOCK_USER') }),
  profileTabs,
  profileDetails,
  userProfile,
  xProfile,
});

/**
 * The type follows the object above, so a slice added there is known to typed selectors without
 * another edit.
 */
declare module '@/store/state' {
  interface RootState extends StateOf<typeof memberReducers> {}
}

/**
 * The keys are those of the slices in `memberReducers` that they transform, so a renamed slice
 * must be renamed here too.
 */
export const memberTransforms = { members: persistorTransform, usersCache: createByIdTransform() };
