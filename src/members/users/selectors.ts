import { createSelector } from 'reselect';
import type { MemberRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';

export const getUsersMap = ({ usersCache }: RootState) => usersCache.byId;

export const getCachedUser = (state: RootState, id: Id | undefined) => getUsersMap(state).get(String(id));

/** The current member; false for a guest. */
export const authSelector = ({ auth, user }: RootState) => auth.isLoggedIn && user.userObject;

export const getCurrentUserId = ({ user }: RootState) => user.userObject?.id;

type Named = { id?: Id };

/** A link may name a member by an id in a text. */
const asMember = createSelector([(given: Named) => given], (given): MemberRecord => ({
  ...given,
  id: Number(given.id ?? 0),
}));

/** The member whom a screen's route names, else the one who is logged in; in the newest copy that the app has. */
export const selectUser = <Name extends string>(
  state: RootState,
  { route }: { route: { params?: { [Key in NoInfer<Name>]?: Named } } },
  name: Name,
): MemberRecord | undefined => {
  const given = route.params?.[name];
  const user = given ? asMember(given) : state.user.userObject;
  return getCachedUser(state, user?.id) ?? user;
};
