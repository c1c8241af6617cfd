/*
 * Looks up cached groups; keys are strings, so ids are converted first.
 */
import type { Id } from '@/lib/id';
import type { RootState } from '@/store/state';

export const getGroupsMap = ({ groupsCache }: RootState) => groupsCache.byId;

export const getGroup = (state: RootState, id: Id | null | undefined) => getGroupsMap(state).get(String(id));
